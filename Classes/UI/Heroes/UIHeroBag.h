// The roster's page of what the chosen hero carries: his goods, his food, and his purse once he trusts the mayor.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "RosterPanel.h"
#include "Screen.h"
#include "SortEqu.h"

class UIHeroBag : public Screen<UIHeroBag, RosterPanel> {
public:
    static void Bind(Binder<UIHeroBag>& layout);
    void UpdateInfo() override;
    void OnTrade(Node* sender, int event);
    void OnTip(Node* sender, int event);

private:
    void OnEntered() override;

    CellGrid* mContainer = nullptr;
    Label *mFood = nullptr, *mCoin = nullptr, *mEmpty = nullptr;
    Button* mTradeBtn = nullptr;
    std::vector<SortItem> mGoods;  // each piece of gear by itself, materials and props in heaps
};
