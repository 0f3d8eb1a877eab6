// Puts rewards into the town.
#pragma once
#include "Reward.h"

namespace Helper {

// Nobody is told. The answer is what the player shall see of it: of a random recipe the one drawn, of an adventurer his
// level.
Reward newDropFun(const Reward& reward);

}  // namespace Helper
