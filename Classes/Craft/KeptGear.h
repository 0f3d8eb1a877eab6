// Gear that is neither on sale nor sold: what the refining institute works with.
#pragma once
#include "GoodsState.h"

namespace Helper {

ShopItems KeptGear();           // the most demanding first, then the best
bool IsRefinable(int itemKey);  // the institute's level is high enough for it

}  // namespace Helper
