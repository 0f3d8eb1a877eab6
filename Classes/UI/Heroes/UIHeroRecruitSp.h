// What the special recruitment shall look for. While it looks, the order stands and its time runs.
#pragma once
#include <array>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UITalentItem;

class UIHeroRecruitSp : public Screen<UIHeroRecruitSp> {
public:
    static void Bind(Binder<UIHeroRecruitSp>& layout);
    UIHeroRecruitSp() { TakeAllTouches(); }

    void UpdateInfo();
    void OnGender(Node* sender, int event);  // by tag
    void OnAge(Node* sender, int event);
    void OnLevel(Node* sender, int event);
    void OnTalent(Node* sender, int event);  // by tag: which of the three
    void OnCheck(Node* sender, int event);   // by tag: any age (0), any level (1), no talent (2 to 4)
    void OnYes(Node* sender, int event);
    void OnCancel(Node* sender, int event);
    void OnBack(Node*, int) { Remove(); }

private:
    void OnEntered() override;

    std::array<Button*, 3> mGenders{}, mTalents{};
    std::array<Button*, 5> mChecks{};
    Slider *mAge = nullptr, *mLevel = nullptr;
    Label *mAgeText = nullptr, *mLevelText = nullptr, *mNeedCoin = nullptr, *mTime = nullptr;
    Label* mNote = nullptr;
    Button* mBtnYes = nullptr;
    Node* mRunning = nullptr;
};

// Chooses a trait among those that the town has seen. Its Data says for which place of the order.
class UIHeroRecruitSpSetting2 : public Screen<UIHeroRecruitSpSetting2> {
public:
    static void Bind(Binder<UIHeroRecruitSpSetting2>& layout);
    UIHeroRecruitSpSetting2() { TakeAllTouches(); }
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

private:
    void OnEntered() override;

    CellGrid* mContainer = nullptr;
    Label* mText = nullptr;
    Button* mBtnYes = nullptr;
    std::vector<int> mTalents;
};

class UIHeroRecruitSpSetting2Item : public Screen<UIHeroRecruitSpSetting2Item> {
public:
    static void Bind(Binder<UIHeroRecruitSpSetting2Item>& layout);
    void LoadGift(int talent, bool chosen);
    void OnClick(Node*, int) { CellGrid::Press(*this); }

private:
    UITalentItem* mTalent = nullptr;
    Sprite* mSelectTag = nullptr;
};
