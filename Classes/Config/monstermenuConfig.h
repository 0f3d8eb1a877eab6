#pragma once
#include "Table.h"

// The monster book: one entry for each kind of monster, under the id of the monster that stands for the kind.
struct monstermenuConfig {
    int id = 0;
    TextGroup name;
    TextGroup attack;   // how it fights
    TextGroup habitat;  // where it is met
    TextGroup desc;
    int level = 0;

    static Columns columns() {
        return {{"id", &monstermenuConfig::id},         {"name", &monstermenuConfig::name},
                {"attack", &monstermenuConfig::attack}, {"habitat", &monstermenuConfig::habitat},
                {"desc", &monstermenuConfig::desc},     {"level", &monstermenuConfig::level}};
    }
};
using monstermenuConfigMgr = Table<int, monstermenuConfig, "monstermenu">;
