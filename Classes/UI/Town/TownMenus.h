// The town's two menus: the row of buttons for what the mayor does all day, and the one that folds out for all else.
#pragma once
#include "Screen.h"

class UITownBottomMenuNew : public Screen<UITownBottomMenuNew> {
public:
    static void Bind(Binder<UITownBottomMenuNew>& layout);

private:
    void OnEntered() override;
    Node* mLevelUp = nullptr;  // on the hammer while something can be built
};

class UITownMenu : public Screen<UITownMenu> {
public:
    static void Bind(Binder<UITownMenu>& layout);
    void OnMenu(Node* sender, int event);

private:
    void OnEntered() override;
    void UpdateWarningTip();

    Node *mMenu = nullptr, *mWarningTip0 = nullptr, *mWarningTip1 = nullptr, *mWarningTip2 = nullptr,
         *mWarningTip3 = nullptr;
    bool mFriendWaits = false;
};
