// Puts rewards into the town.
#pragma once
#include <string>

#include "Reward.h"

struct tokenshopConfig;

namespace Helper {

// Nobody is told. The answer is what the player shall see of it: of a random recipe the one drawn, of an adventurer his
// level.
Reward newDropFun(const Reward& reward);

// Delivers a product of the diamond shop, named by its id; `paid` thanks the player for real money. False when there is
// no such product, or when the disk was full: then the town has it and stores all of it as soon as it can.
bool BuySuccess(const std::string& productId, bool paid);
// Without a key that counts how often it was bought there is no bonus for the first time.
bool PackageGift(const tokenshopConfig& product, const std::string& countKey);

}  // namespace Helper
