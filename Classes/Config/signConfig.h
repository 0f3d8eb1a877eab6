#pragma once
#include "Reward.h"
#include "Table.h"

// The rewards of the seven sign-in days, by the town's class level.
struct signConfig {
    int id = 0;
    Records<Reward> rewards;

    static Columns columns() { return {{"id", &signConfig::id}, {"rewards", &signConfig::rewards}}; }
};
using signConfigMgr = Table<int, signConfig, "sign">;
