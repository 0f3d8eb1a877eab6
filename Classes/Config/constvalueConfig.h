#pragma once
#include "Table.h"

// The game's tuning numbers by their dotted names. For some of them the value is the id of a series (seriesConfig.h).
struct constvalueConfig {
    std::string_view name;
    int id = 0;
    float value = 0;
    std::string_view category;
    std::string_view description;

    static Columns columns() {
        return {{"name", &constvalueConfig::name},
                {"id", &constvalueConfig::id},
                {"value", &constvalueConfig::value},
                {"category", &constvalueConfig::category},
                {"description", &constvalueConfig::description}};
    }
};
using constvalueConfigMgr = Table<std::string_view, constvalueConfig, "constvalue">;
