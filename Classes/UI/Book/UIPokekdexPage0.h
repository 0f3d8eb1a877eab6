// The book's page of special heroes. Who lives in the town is lit; others can be invited for hero cards.
#pragma once
#include <array>
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "ScrollView.h"
#include "Sprite.h"

class UIPokekdexPage0 : public Screen<UIPokekdexPage0> {
public:
    static void Bind(Binder<UIPokekdexPage0>& layout);
    void DoSelect(int specialHero);
    void OnConvert(Node* sender, int event);

private:
    void OnEntered() override;
    void UpdateCardNum();

    CellGrid* mContainer = nullptr;
    ScrollView *mContainer0 = nullptr, *mInfoContainer = nullptr;
    Label *mName = nullptr, *mGetIntro = nullptr, *mIntro = nullptr, *mZhiYe = nullptr, *mCardCost = nullptr;
    std::array<Sprite*, 5> mStars{};
    Sprite* mType = nullptr;
    Node* mAniContainer = nullptr;
    std::vector<int> mHeroes;
    int mChosen = -1;
};

// Says whether a hero can be invited, by its timelines.
class UIHeroConvert : public Screen<UIHeroConvert> {};

class UIPokekdexPage0Item : public Screen<UIPokekdexPage0Item> {
public:
    static void Bind(Binder<UIPokekdexPage0Item>& layout);
    void UpdateInfo(int specialHero, bool chosen);
    void OnInfo(Node*, int) { CellGrid::Press(*this); }

private:
    Sprite *mQuality = nullptr, *mHead = nullptr, *mSelectSprite = nullptr;
    Label* mPower = nullptr;
    UIHeroConvert* mDuiHuanTip = nullptr;
};
