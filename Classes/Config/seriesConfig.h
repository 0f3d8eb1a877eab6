#pragma once
#include "Table.h"

// Numbers that go with a level: a series for each curve of experience, cost, capacity or chance. The constants whose
// value is a series (constvalueConfig.h) say which one.
struct seriesConfig {
    int series = 0;
    int level = 0;
    float value = 0;

    static Columns columns() {
        return {{"series", &seriesConfig::series}, {"level", &seriesConfig::level}, {"value", &seriesConfig::value}};
    }
};
using seriesConfigMgr = Table2<seriesConfig, "series">;
