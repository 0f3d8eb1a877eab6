#pragma once
#include "Product.h"

// The farm's crops. The crop of an ingredient has the id 830000 + the last digit of the ingredient's.
using corpConfig = Product;
using corpConfigMgr = Table<int, corpConfig, "corp">;
