// The chests that lie among the town's materials: 984 coins, 985 stones, 986 books of experience.
#pragma once
#include <vector>

#include "Reward.h"

namespace Helper {

constexpr int kChestsAtOnce = 10;
int ChestsToOpen(int chest);                // as many as there are and the vault has room for
std::vector<Reward> OpenChests(int chest);  // those; the town has what was in them

}  // namespace Helper
