#pragma once
#include "Table.h"

// Boxes once meant for watching advertisements, in two groups, with two waiting times in seconds. Nothing opens them.
struct adConfig {
    int group = 0;
    int index = 0;
    int boxId = 0;
    int time1 = 0;
    int time2 = 0;

    static Columns columns() {
        return {{"group", &adConfig::group},
                {"index", &adConfig::index},
                {"boxId", &adConfig::boxId, Ref{"box.id"}},
                {"time1", &adConfig::time1},
                {"time2", &adConfig::time2}};
    }
};
using adConfigMgr = Table2<adConfig, "ad">;
