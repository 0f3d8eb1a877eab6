// The first page of the roster: the chosen hero's figure and what he is doing, which stay beside all other pages, his
// attributes with the share of his gear, what he wears, and how he feels.
#pragma once
#include <array>

#include "Button.h"
#include "NineSlice.h"
#include "Progress.h"
#include "RosterPanel.h"
#include "Screen.h"
#include "ShownAttributes.h"
#include "Sprite.h"

class UIHeroAttr : public Screen<UIHeroAttr, RosterPanel> {
public:
    static void Bind(Binder<UIHeroAttr>& layout);

    void UpdateInfo() override;
    void ShowLock();
    void ShowAttrUI(bool show);  // hides all but his figure, for another page

    void OnDel(Node* sender, int event);
    void OnUpdate(Node* sender, int event);
    void OnTrace(Node* sender, int event);
    void OnGuanZhuYes(Node* sender, int event);
    void OnSignName(Node* sender, int event);

private:
    void ShowFigure(const Hero& hero);
    void ShowPerson(const Hero& hero);
    void ShowGear(const Hero& hero);
    void ShowState(const Hero& hero);
    static void ShowEquInfo(int slot);

    Node *mSpine = nullptr, *mSignName = nullptr, *mBoost = nullptr;
    Label *mName = nullptr, *mLevel = nullptr, *mMaxLevel = nullptr, *mAge = nullptr, *mRarityTag = nullptr;
    Label *mZhiYe = nullptr, *mPosText = nullptr, *mZhanDouLi = nullptr, *mPosition = nullptr;
    Sprite *mSex = nullptr, *mHeroQuality = nullptr, *mType = nullptr, *mPosTag = nullptr, *mGuanZhuYes = nullptr;
    Button* mRaise = nullptr;  // lit when he can rise a grade
    AttributeLabels mBare{}, mGeared{};
    std::array<Button*, 6> mGear{};
    std::array<Sprite*, 6> mIcons{}, mLocks{};
    std::array<Label*, 6> mLevels{};
    std::array<Progress*, 6> mWear{};
    std::array<int, 3> mLook{};
    NineSlice *mExpBar = nullptr, *mFatigueBar = nullptr, *mMoodBar = nullptr;
    Label *mExpBarNum = nullptr, *mFatigueNum = nullptr, *mMoodNum = nullptr;
};

// The sign of those whose month it is.
class UIBoostTip : public Screen<UIBoostTip> {
public:
    static void Bind(Binder<UIBoostTip>& layout) { layout.Press("OnTip", &UIBoostTip::OnTip); }
    void OnTip(Node* sender, int event);
};
