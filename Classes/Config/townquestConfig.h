#pragma once
#include "Table.h"

// What a town must have reached before it may step up a class (townclassConfig.h).
struct townquestConfig {
    enum class Kind { None, BuildingLevel, WorldLevel, Heroes, SpecialHeroes, HeroesOfLevel, AreasOpened };

    int id = 0;
    Kind kind = Kind::None;
    int param = 0;  // the building, or the level of the heroes
    int target = 0;
    TextGroup text;

    static Columns columns() {
        return {{"id", &townquestConfig::id},
                {"kind", &townquestConfig::kind},
                {"param", &townquestConfig::param},
                {"target", &townquestConfig::target},
                {"text", &townquestConfig::text}};
    }
};
using townquestConfigMgr = Table<int, townquestConfig, "townquest">;
