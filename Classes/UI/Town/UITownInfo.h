// Two windows about the town: what the diamond cards give and how long they last, and the people in numbers, with the
// tax that they pay.
#pragma once
#include <array>

#include "Label.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UITownInfo : public Screen<UITownInfo> {
public:
    static void Bind(Binder<UITownInfo>& layout);
    static void ShowInfo();

private:
    void OnLoaded() override;
    void OnEntered() override;
    void ShowCards();

    Sprite* mBg = nullptr;
    Label *mText4 = nullptr, *mText5 = nullptr;
};

// Its layout is UITownInfo3.json.
class UITownInfo2 : public Screen<UITownInfo2> {
public:
    static void Bind(Binder<UITownInfo2>& layout);
    void valueChanged1(Node* sender, int event);

private:
    void OnLoaded() override { CloseOutside(mBg, On::Ended); }
    void OnEntered() override;
    void ShowPeople();
    void ShowTax();

    Node* mBg = nullptr;
    Label *mSexNum0 = nullptr, *mSexNum1 = nullptr, *mAge = nullptr, *mLevel = nullptr, *mFatigue = nullptr,
          *mMood = nullptr, *mTex = nullptr, *mTaxTip = nullptr;
    std::array<Label*, 5> mTargets{};
    std::array<Sprite*, 7> mStars{};
    Slider* mBar = nullptr;
};
