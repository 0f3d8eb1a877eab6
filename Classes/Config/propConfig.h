#pragma once
#include "Product.h"

// What the alchemists brew from wild finds: category 1 life potions, 2 magic potions.
using propConfig = Product;
using propConfigMgr = Table<int, propConfig, "prop">;
