#pragma once
#include "Reward.h"
#include "Table.h"

// The prizes of the capsule machine: one row is drawn by weight, then one item of its pool, then a count.
struct cachaboxConfig {
    int id = 0;
    RewardKind kind = RewardKind::None;
    IntList pool;
    int minCount = 0;  // for a new adventurer his lowest and highest quality
    int maxCount = 0;
    IntList levelRange;  // of a new adventurer
    int weight = 0;

    static Columns columns() {
        return {{"id", &cachaboxConfig::id},
                {"kind", &cachaboxConfig::kind},
                {"pool", &cachaboxConfig::pool},
                {"minCount", &cachaboxConfig::minCount},
                {"maxCount", &cachaboxConfig::maxCount},
                {"levelRange", &cachaboxConfig::levelRange},
                {"weight", &cachaboxConfig::weight}};
    }
};
using cachaboxConfigMgr = Table<int, cachaboxConfig, "cachabox">;
