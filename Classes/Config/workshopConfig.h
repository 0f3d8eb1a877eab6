#pragma once
#include "Table.h"

// What a piece of research in the workshop takes at each development level, and the power from which each of the five
// qualities can come of it.
struct workshopConfig {
    int level = 0;
    int needPoints = 0;
    int recipeLevel = 0;
    std::array<int, 5> tierPower{};  // up to here reaches the band of quality 1, 2, ... 5
    int coinPrice = 0;

    static Columns columns() {
        return {{"level", &workshopConfig::level},
                {"needPoints", &workshopConfig::needPoints},
                {"recipeLevel", &workshopConfig::recipeLevel},
                {"tierPower", &workshopConfig::tierPower},
                {"coinPrice", &workshopConfig::coinPrice}};
    }
};
using workshopConfigMgr = Table<int, workshopConfig, "workshop">;
