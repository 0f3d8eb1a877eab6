// The achievements by their tabs: what can be claimed first, then what is under way.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "KeepUp.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIAchievement : public Screen<UIAchievement> {
public:
    static void Bind(Binder<UIAchievement>& layout);
    void Claim(int index);

private:
    void OnEntered() override {
        KeepUp(*this, [this] { Follow(); });
    }
    void ShowTab(int category);
    void Follow();  // each achievement in its place
    void OnClaimAll(Node*, int);
    void OnRec(Node* sender, int event);  // a chest, by its tag
    void Reload();

    CellGrid* mContainer = nullptr;
    Node* mTabs = nullptr;
    std::array<Sprite*, 3> mTabMark{};  // something can be claimed there
    std::array<Button*, 3> mChest{};
    std::array<Sprite*, 3> mChestMark{};
    Label *mNum = nullptr, *mPoints = nullptr;
    Button* mBtnAll = nullptr;
    std::vector<int> mIndexes, mReached;
    int mCategory = 1;
};

class UIAchievementItem : public Screen<UIAchievementItem> {
public:
    static void Bind(Binder<UIAchievementItem>& layout);
    void UpdateInfo(int index);

private:
    Label *mName = nullptr, *mIntro = nullptr, *mDiamond = nullptr, *mPoint = nullptr, *mProgress = nullptr;
    NineSlice* mBar = nullptr;
    Node *mBtn = nullptr, *mDone = nullptr;
    int mIndex = 0;
};
