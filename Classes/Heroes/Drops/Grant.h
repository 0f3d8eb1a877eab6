// Puts rewards where they belong: into the hands of a hero, into what a hired one carries home, or into the town.
#pragma once
#include <string>

#include "Boxes.h"

class Hero;
struct tokenshopConfig;

namespace Helper {

// The caller tells the player, but for recipes that a hero finds. `hero`: who receives it, null for the town; `equip`:
// he puts on what is better than what he wears. The answer is what the player shall see of it: of a random recipe the
// one drawn, of an adventurer his level.
Reward newDropFun(const Reward& reward, Hero* hero = nullptr, bool equip = false);
Drops OpenBoxId(int boxId, Hero* hero = nullptr);  // draws what is in it and hands it out
// The message that says why a gift would bring the town nothing: there is no such thing, or the town has it. 0 when it
// can be given.
int WhyNotGiven(const Reward& gift);

// Delivers a product of the diamond shop, named by its id; `paid` thanks the player for real money. False when there is
// no such product, or when the disk was full: then the town has it and stores all of it as soon as it can.
bool BuySuccess(const std::string& productId, bool paid);
int TimesBought(const tokenshopConfig& product);  // by this town
bool IsSoldOut(const tokenshopConfig& product);   // it may have no more of it
// Without a key that counts how often it was bought there is no bonus for the first time.
Drops ContentsOf(const tokenshopConfig& product, const std::string& countKey);
bool PackageGift(const tokenshopConfig& product, const std::string& countKey);

}  // namespace Helper
