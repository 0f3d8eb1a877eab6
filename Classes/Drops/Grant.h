// Puts rewards into the town.
#pragma once
#include "Reward.h"

namespace Helper {

// Nobody is told. A kind that nothing stands behind grants nothing.
void newDropFun(const Reward& reward);

}  // namespace Helper
