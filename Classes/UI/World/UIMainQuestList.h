// The wanted board on the square: a monster for each land that has been reached, and the bounty that each hero earns
// who defeats it, by the stars that the mayor sets.
#pragma once
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"
#include "UIBossStateLevel.h"

class UIMainQuestList : public Screen<UIMainQuestList> {
public:
    static void Bind(Binder<UIMainQuestList>& layout) { layout.Member("mContainer", &UIMainQuestList::mContainer); }

private:
    void OnEntered() override;
    void OnLeaving() override;
    CellGrid* mContainer = nullptr;
};

class UIMainQuestListItem : public Screen<UIMainQuestListItem> {
public:
    static void Bind(Binder<UIMainQuestListItem>& layout);
    void UpdateInfo(int area);

private:
    void OnStar(Node* sender, int event);  // by tag: no bounty, or one to three stars

    Sprite* mIcon = nullptr;
    Label *mName = nullptr, *mIntro = nullptr, *mNeedCoin = nullptr;
    Node* mStars = nullptr;
    UIBossStateLevel* mActivity = nullptr;
    int mArea = 0, mBounty = 0;  // coins for each hero
};
