#pragma once
#include "Product.h"

// What the town cooks for its stall: category 1 dishes, 2 drinks.
using foodConfig = Product;
using foodConfigMgr = Table<int, foodConfig, "food">;
