// Breaking gear up at the refining institute: half of what a piece was made of, or more, comes back.
#pragma once
#include <map>

#include "KeptGear.h"

namespace Helper {

constexpr size_t kMostDisassembled = 20;  // at once

// What these pieces give at least, by material. Shares of several pieces add up; what stays below a whole one is lost.
// Research adds a percentage, and what that leaves of a whole one is the chance of one more.
std::map<int, int> EquDisassembleAlgo(const ShopItems& pieces);
std::map<int, int> Disassemble(ShopItems pieces);  // what they gave; and saves

}  // namespace Helper
