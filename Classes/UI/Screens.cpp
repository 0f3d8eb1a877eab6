// Every class that layouts may name, in alphabetical order. A new screen is a line here, its two sources beside this
// file, and its layouts in assets/layouts/. A test opens them all.
#include "Screens.h"

#include "AllScreens.h"

void RegisterScreens() {
    LayoutClasses::Add<PanZoomLayer>();
    LayoutClasses::Add<SortNode>();
    LayoutClasses::Add<UIAutoFitNode>();
    LayoutClasses::Add<UIConfirmDlg>();
    LayoutClasses::Add<UILabel>();
    LayoutClasses::Add<UITextTip>();
    LayoutClasses::Add<UITouchEffectLayer>();
}
