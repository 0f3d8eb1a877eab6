#pragma once
#include "Table.h"

// When heroes talk: for each place (0 the town map, 99 the street, else a building) and what they do there, the lines
// and faces to choose from, how likely they are, and how long they wait and stay, in seconds. On the map and in the
// street, `situation` is the building that the hero is heading for.
struct wordConfig {
    int group = 0;
    int situation = 0;
    IntList emojiList;
    IntList lineList;
    int chance = 0;  // in percent
    int delayMin = 0;
    int delayMax = 0;
    int showMin = 0;
    int showMax = 0;

    static Columns columns() {
        return {{"group", &wordConfig::group},         {"situation", &wordConfig::situation},
                {"emojiList", &wordConfig::emojiList}, {"lineList", &wordConfig::lineList, Ref{"wordtext.id"}},
                {"chance", &wordConfig::chance},       {"delayMin", &wordConfig::delayMin},
                {"delayMax", &wordConfig::delayMax},   {"showMin", &wordConfig::showMin},
                {"showMax", &wordConfig::showMax}};
    }
};
using wordConfigMgr = Table2<wordConfig, "word">;
