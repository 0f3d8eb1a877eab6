#pragma once
#include "Table.h"

// The daily tasks: do something `target` times and claim the diamonds.
struct dailyConfig {
    static constexpr int LogIn = 1;

    int id = 0;
    TextGroup text;  // with a %d for the target
    int rewardIcon = 0;
    int rewardDiamonds = 0;
    int target = 0;

    static Columns columns() {
        return {{"id", &dailyConfig::id},
                {"text", &dailyConfig::text},
                {"rewardIcon", &dailyConfig::rewardIcon},
                {"rewardDiamonds", &dailyConfig::rewardDiamonds},
                {"target", &dailyConfig::target}};
    }
};
using dailyConfigMgr = Table<int, dailyConfig, "daily">;
