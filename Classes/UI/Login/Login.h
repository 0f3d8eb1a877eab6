// The title scene: the first that the player sees, and where the town's home button leads. From here he starts, chooses
// language and volumes, and reads the notice.
#pragma once
#include "Events.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Login : public Screen<Login> {
public:
    static void Bind(Binder<Login>& layout);
    static std::unique_ptr<Scene> createScene(std::string_view layout);  // whatever the name, there is one title scene

    void UpdateUserID();
    void UpdateLanguageUi(int language);

    void OnSetting(Node* sender, int event);
    void OnAbout(Node* sender, int event);
    void OnRepair(Node* sender, int event);
    void OnArchive(Node* sender, int event);
    void OnStart(Node* sender, int event);
    void OnFriend(Node* sender, int event);
    void OnOption(Node* sender, int event);

private:
    void OnLoaded() override;
    void OnEntered() override;
    void OnLeaving() override;
    void OpenArchives();

    Label *mVersion = nullptr, *mUserID = nullptr;
    Node* mOptionBg = nullptr;
    Sprite *mLogo = nullptr, *mStartTip = nullptr;
};

void DoLogin();
void DoLoginCb(int ok);  // the channel's login has ended; 1 when it worked

namespace Helper {
void setBMFontFilePath(Label* label, int language);
}
