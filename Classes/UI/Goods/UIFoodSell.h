// The food stall: its tag says whether it has dishes (1) or drinks (2). What is chosen shows beside the list, with its
// price and whether heroes get it at all.
#pragma once
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"

class UIFoodSell : public Screen<UIFoodSell> {
public:
    static void Bind(Binder<UIFoodSell>& layout);
    void OnOpen(Node* sender, int event);
    void OnSetPrice(Node* sender, int event);
    void UpdatePrice(int price);

private:
    void OnEntered() override;
    void Choose(int food);

    CellGrid* mContainer = nullptr;
    Label *mName = nullptr, *mIntro = nullptr, *mBaseCoin = nullptr, *mCoin = nullptr;
    Node* mBtnOpen = nullptr;  // the tick of what is on sale
    std::vector<int> mFoods;
};
