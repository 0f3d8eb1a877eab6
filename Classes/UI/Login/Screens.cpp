// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllLogin.h"

// Makes each class known to LayoutClasses under its own type, which is how a layout can name it.
// It must run before a layout that uses one of them is loaded, and a new class for layouts needs
// its line here.
void AddLoginScreens() {
    LayoutClasses::Add<Login>();
    LayoutClasses::Add<LoginPreview>();
    LayoutClasses::Add<LoginTown>();
    LayoutClasses::Add<UIAboutTeam>();
    LayoutClasses::Add<UIAboutUs>();
    LayoutClasses::Add<UIArchive>();
    LayoutClasses::Add<UIArchiveDeleteDlg>();
    LayoutClasses::Add<UIArchiveItem>();
    LayoutClasses::Add<UIArchiveSaveDlg2>();
    LayoutClasses::Add<UIArchiveWaiting>();
    LayoutClasses::Add<UILanguageSetting2>();
    LayoutClasses::Add<UILanguageSetting>();
    LayoutClasses::Add<UINewArchive>();
    LayoutClasses::Add<UIPrivacyStep0>();
    LayoutClasses::Add<UIPrivacyStep1>();
    LayoutClasses::Add<UISetting>();
    LayoutClasses::Add<UIStory>();
    LayoutClasses::Add<UISysNotify>();
    LayoutClasses::Add<UITransferArchive>();
}
