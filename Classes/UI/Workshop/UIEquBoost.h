// Boosting: a kept piece to choose, and beside the list what others can make of it.
#pragma once
#include <array>

#include "Boost.h"
#include "GearList.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIEquBoostItemInfo;

class UIEquBoost : public Screen<UIEquBoost> {
public:
    static void Bind(Binder<UIEquBoost>& layout);
    void LoadItems();

private:
    void OnEntered() override;
    void Follow();
    void Choose(const ShopItem& target);

    CellGrid* mContainer = nullptr;
    Label* mText = nullptr;
    Node* mIdle = nullptr;  // in place of the panel, while nothing is chosen
    UIEquBoostItemInfo* mInfo = nullptr;
    GearList mList;
};

// The chosen piece, the qualities within its reach, and the places for what is sacrificed.
class UIEquBoostItemInfo : public Screen<UIEquBoostItemInfo> {
public:
    static void Bind(Binder<UIEquBoostItemInfo>& layout);
    void Choose(const ShopItem& target);
    void UpdateInfo();
    void OnChoose(Node* sender, int event);  // opens the choice of what is sacrificed
    void OnBoost(Node* sender, int event);   // goes through with it; opens the choice while there is none
    Boost boost;

private:
    Sprite *mQuality1 = nullptr, *mIcon1 = nullptr;
    Label* mLevel = nullptr;
    std::array<Label*, 4> mRates{};  // of the qualities 2 to 5, as the next two
    std::array<NineSlice*, 4> mRateBars{};
    std::array<Sprite*, 4> mIcons{};
    std::array<Sprite*, Boost::most> mPlaceQualitys{}, mPlaceIcons{};
};
