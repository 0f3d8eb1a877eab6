#pragma once
#include "Table.h"

// The groups in which monsters fight, and what every hero of the team gains that beats them.
struct armyConfig {
    int id = 0;
    int level = 0;               // heroes above it learn less
    std::array<int, 9> slots{};  // three rows of three, the front row first
    int experience = 0;
    int coinsMin = 0;
    int coinsMax = 0;
    int box = 0;  // of loot
    int reputation = 0;

    static Columns columns() {
        return {{"id", &armyConfig::id},
                {"level", &armyConfig::level},
                {"slot", &armyConfig::slots, Ref{"monster.id"}},
                {"experience", &armyConfig::experience},
                {"coinsMin", &armyConfig::coinsMin},
                {"coinsMax", &armyConfig::coinsMax},
                {"box", &armyConfig::box, Ref{"box.id"}},
                {"reputation", &armyConfig::reputation}};
    }
};
using armyConfigMgr = Table<int, armyConfig, "army">;
