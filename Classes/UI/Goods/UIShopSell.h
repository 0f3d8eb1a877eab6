// What heroes no longer need and offer to the town, cheaper by the hour. The tag says which tab opens first.
#pragma once
#include "CellGrid.h"
#include "GoodsScreen.h"

class UINewEquInfo;

class UIShopSell : public GoodsScreen<UIShopSell> {
public:
    static void Bind(Binder<UIShopSell>& layout);
    void SeekBargain() { mSeeksBargain = true; }  // the next list begins with the best one
    void OnBuy(Node*, int);
    void OnBuyAll(Node* sender, int event);

private:
    void OnEntered() override;
    void LoadItems() override;
    void ShowNewList() override;
    void Inform(int index, bool chosen);

    CellGrid* mContainer = nullptr;
    UINewEquInfo* mEqu = nullptr;
    Node* mInfo = nullptr;
    Label *mTip = nullptr, *mText = nullptr, *mNeedCoin = nullptr, *mTapFirst = nullptr;
    Button* mBtnBuy = nullptr;
    ShopItems mGoods;
    ShopItem mShown;  // beside the list
    bool mSeeksBargain = false;
    bool mChosen = false;  // by a tap: only then it can be bought
};
