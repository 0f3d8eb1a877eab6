// How an expedition of the balloon ends: who comes home, and with what.
#pragma once
#include <optional>

#include "Boxes.h"

struct ExpeditionReport {
    int expedition = 0;
    std::vector<int> heroes;  // the leader first
    bool together = false;    // the leader is still with them, and so was the luck
    Drops finds;              // as the player shall see them
};

namespace Helper {
float PlentyOfFinds(bool together);  // what a whole party, the balloon and research make of each find, one by one
// The leader's party or else the first that is due, or nothing. It has its rewards and is on its way into the town.
std::optional<ExpeditionReport> SettleExpedition(int leader = 0);
}  // namespace Helper
