// The achievements by their tabs: what can be claimed first, then what is under way.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"

class UIAchievement : public Screen<UIAchievement> {
public:
    static void Bind(Binder<UIAchievement>& layout);
    void Claim(int index);

private:
    void OnEntered() override { ShowTab(1); }
    void ShowTab(int category);
    void OnClaimAll(Node*, int);

    CellGrid* mContainer = nullptr;
    Node* mTabs = nullptr;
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
    Label *mName = nullptr, *mIntro = nullptr, *mDiamond = nullptr, *mProgress = nullptr;
    NineSlice* mBar = nullptr;
    Node *mBtn = nullptr, *mDone = nullptr;
    int mIndex = 0;
};
