#pragma once
#include "MaterialCost.h"
#include "Table.h"

// The five grades of a hero, and what the guild asks for to let him rise from each of them to the next.
struct qualityConfig {
    int id = 0;
    TextGroup name;
    int reputationCost = 0;
    std::array<MaterialCost, 3> res{};
    int guildLevel = 0;

    static Columns columns() {
        return {{"id", &qualityConfig::id},
                {"name", &qualityConfig::name},
                {"reputationCost", &qualityConfig::reputationCost},
                {"res", &qualityConfig::res, MaterialCost::columns()},
                {"guildLevel", &qualityConfig::guildLevel}};
    }
};
using qualityConfigMgr = Table<int, qualityConfig, "quality">;
