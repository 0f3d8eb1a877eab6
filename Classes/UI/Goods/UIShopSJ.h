// The player's shelf in one of his shops (tag 1 weapons, 2 armour, 3 jewellery): what is on sale there, at what price.
#pragma once
#include "CellGrid.h"
#include "GoodsState.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UINewEquInfo;

class UIShopSJ : public Screen<UIShopSJ> {
public:
    static void Bind(Binder<UIShopSJ>& layout);
    void OnDel(Node*, int);
    void OnModify(Node*, int);

private:
    void OnEntered() override;
    void LoadItems();
    void Choose(size_t index);
    void Reprice(int price);

    CellGrid* mContainer = nullptr;
    UINewEquInfo* mEqu = nullptr;
    Node* mInfo = nullptr;
    Label *mTip = nullptr, *mText = nullptr;
    ShopItems mGoods;
    ShopItem mChosen;
};

// A piece on a shelf: the player's own, whose price stands beside its worth, or a hero's, who asks less and less.
class UIShopSJItem : public Screen<UIShopSJItem> {
public:
    static void Bind(Binder<UIShopSJItem>& layout);
    void UpdateInfo(const shopItemInfo& good, bool chosen);

private:
    NineSlice* mBk = nullptr;
    Sprite *mEquipmentShade0 = nullptr, *mEquipment = nullptr;
    Label *mLevel = nullptr, *mName = nullptr, *mPrice = nullptr, *mPircePercent = nullptr, *mSeller = nullptr,
          *mTime = nullptr;
    NineSlice* mTimeBar = nullptr;  // how much of the first price is left
};
