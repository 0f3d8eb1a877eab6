// What inn, pub and alchemy shop offer to heroes: dishes, drinks, potions. Each can be taken off the table, and its
// price set, in the panel beside the list.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UIPropSellItemInfo;

class UIPropSell : public Screen<UIPropSell> {
public:
    static void Bind(Binder<UIPropSell>& layout);
    void OnHide(Node* sender, int event);  // shows what is out of stock, or hides it
    void Refresh();

protected:
    void OnEntered() override;

private:
    CellGrid* mContainer = nullptr;
    Button* mCheckBtn = nullptr;
    Label *mText = nullptr, *mTitle = nullptr;
    UIPropSellItemInfo* mInfo = nullptr;
    std::vector<int> mGoods;
    bool mShowAll = false;
};

class UIPropSellItem : public Screen<UIPropSellItem> {
public:
    static void Bind(Binder<UIPropSellItem>& layout);
    void UpdateInfo(int itemKey, bool chosen);
    void OnSelect(Node*, int) { CellGrid::Press(*this); }
    void OnOpenState(Node* sender, int event);

private:
    Sprite *mIcon = nullptr, *mBagIcon = nullptr;
    Label *mResTotal = nullptr, *mName = nullptr, *mPrice = nullptr, *mPircePercent = nullptr;
    Button *mBtnSelect = nullptr, *mOpenState = nullptr;
    int mItem = 0;
};

class UIPropSellItemInfo : public Screen<UIPropSellItemInfo> {
public:
    static void Bind(Binder<UIPropSellItemInfo>& layout);
    void UpdateInfo(int itemKey);
    void UpdatePrice(int price);
    void OnOpen(Node* sender, int event);
    void OnSetPrice(Node* sender, int event);

private:
    Label *mName = nullptr, *mIntro = nullptr, *mBaseCoin = nullptr, *mCoin = nullptr;
    Node* mBtnOpen = nullptr;  // the tick of what is on sale
    class UIFoodExpGroup* mEffects = nullptr;
    int mItem = 0;
};
