// Breaking gear up at the refining institute: half of what a piece was made of, or more, comes back.
#pragma once
#include <map>

#include "KeptGear.h"

namespace Helper {

constexpr size_t kMostDisassembled = 20;  // at once

// What these pieces give, by material. Shares of several pieces add up; what stays below a whole one is lost.
std::map<int, int> EquDisassembleAlgo(const ShopItems& pieces);
void Disassemble(ShopItems pieces);  // and saves

}  // namespace Helper
