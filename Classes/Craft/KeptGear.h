// Gear that is neither on sale nor sold: what the refining institute works with.
#pragma once
#include "GoodsState.h"

namespace Helper {

ShopItems KeptGear();           // the most demanding first, then the best
bool IsRefinable(int itemKey);  // the institute's level is high enough for it

// Uses the piece up. Lists that still hold it skip it, and the next save leaves it out.
inline void UseUp(shopItemInfo& piece) {
    piece.saleTime = -1;
}

}  // namespace Helper
