#pragma once
#include "Table.h"

// An expedition: a journey of fixed length that is not fought but reported. 1 to 7 lead to the world areas, 101 to 103
// collect resources. The player chooses one of three options. Both together are a run: one number below 0.
struct expeditionConfig {
    static constexpr int RunOf(int id, int option) { return -(id * 10 + option); }
    static constexpr int IdOf(int run) { return -run / 10; }
    static constexpr int OptionOf(int run) { return -run % 10; }  // 1 to 3

    struct Option {
        int duration = 0;  // seconds
        int cost = 0;      // coins
        int firstBox = 0;
        int secondBox = 0;  // only while the leader is still there at the return
        int heroExp = 0;
    };

    int id = 0;
    TextGroup name;
    float mapX = 0;  // on the full picture of the world map
    float mapY = 0;
    int unlockMission = 0;
    int minLevel = 0;  // at least one hero must have it
    std::array<Option, 3> options;

    static Columns columns() {
        return {{"id", &expeditionConfig::id},
                {"name", &expeditionConfig::name},
                {"mapX", &expeditionConfig::mapX},
                {"mapY", &expeditionConfig::mapY},
                {"unlockMission", &expeditionConfig::unlockMission, Ref{"misson.id"}},
                {"minLevel", &expeditionConfig::minLevel},
                {"option",
                 &expeditionConfig::options,
                 {{"Duration", &Option::duration},
                  {"Cost", &Option::cost},
                  {"FirstBox", &Option::firstBox, Ref{"box.id"}},
                  {"SecondBox", &Option::secondBox, Ref{"box.id"}},
                  {"HeroExp", &Option::heroExp}}}};
    }
};
using expeditionConfigMgr = Table<int, expeditionConfig, "expedition">;
