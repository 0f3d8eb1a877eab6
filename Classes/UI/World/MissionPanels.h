// What opens from the map of the world, and from where a team is manned for it. The tag says which mission or land.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"
#include "UIBossStateLevel.h"

// Who asks for a mission, and why. A touch goes on to the standing teams.
class UIMissonIntro : public Screen<UIMissonIntro> {
public:
    static void Bind(Binder<UIMissonIntro>& layout);
    UIMissonIntro() { LetTouchesThrough(); }

private:
    void OnEntered() override;
    Label *mNpc = nullptr, *mText = nullptr;
};

// What a mission asks for and what it brings.
class UIMissonAward : public Screen<UIMissonAward> {
public:
    static void Bind(Binder<UIMissonAward>& layout);

private:
    void OnLoaded() override { CloseOutside(mBox, On::Ended); }
    void OnEntered() override;
    void OnClick(Node*, int);

    Node* mBox = nullptr;
    Sprite* mMissonStar = nullptr;
    Label *mMissonName = nullptr, *mMissonInto = nullptr, *mLevel = nullptr;
    std::array<Button*, 7> mIcon{};
    std::array<Label*, 7> mItemNum{};
    Button* mAcceptMisson = nullptr;
    std::vector<Reward> mRewards;
};

// The dungeon of a land: what is found there, how active its monsters are, and the fee that the town takes from every
// hero who goes there. The mayor sets it once the land is open.
class UIMainMissonInfo : public Screen<UIMainMissonInfo> {
public:
    static void Bind(Binder<UIMainMissonInfo>& layout);
    void OnSelect(Node*, int);
    void OnPrice(Node*, int);

private:
    void OnLoaded() override { CloseOutside(mBox, On::Ended); }
    void OnEntered() override;
    void ShowFee();
    void SetFee(int coins);

    Node* mBox = nullptr;
    Sprite* mIcon = nullptr;
    Label *mFuBenName = nullptr, *mTextTTF = nullptr, *mPrice = nullptr;
    CellGrid* mContainer = nullptr;
    Button *mPriceTag = nullptr, *mAcceptMisson = nullptr;
    UIBossStateLevel* mActivity = nullptr;
};
