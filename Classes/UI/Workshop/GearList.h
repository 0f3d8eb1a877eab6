// Kept gear to choose from, for boosting and breaking up: what is above the institute's level is red and says why.
#pragma once
#include <functional>

#include "CellGrid.h"
#include "KeptGear.h"

class GearList {
public:
    struct Rules {
        std::function<bool(const ShopItem& piece)> chosen;
        std::function<void(const ShopItem& piece)> press;
        bool anyLevel = false;
    };
    void Open(CellGrid* grid, Rules rules);
    void Show(const ShopItems& pieces);
    void Refresh() { mGrid->Refresh(); }
    const ShopItems& Pieces() const { return mPieces; }

private:
    void Press(const ShopItem& piece) const;

    CellGrid* mGrid = nullptr;
    Rules mRules;
    ShopItems mPieces;
};
