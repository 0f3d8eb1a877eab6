#pragma once
#include "Table.h"

// A layer of the world outside the town. Groups 1 to 7 are the world areas, groups 101 to 702 the mission areas, two in
// each (101 and 102 in area 1). Floors count up from 1, the last one is the boss floor; floor 99 is the road that leads
// there.
struct forceConfig {
    int id = 0;  // the group
    int floor = 0;
    TextGroup name;
    int sceneLayer = 0;  // the layer whose scenery the battle shows: area * 100 + floor
    int kind = 0;        // 1 world area, 2 mission area
    std::string_view levelRange;
    IntList armyIds;     // each with equal chance; an army that stands twice comes twice as often
    int bossArmyId = 0;  // the last group of a floor
    IntList groupRange;  // fewest and most monster groups on a floor
    int roadLength = 0;  // a road gets groups until their march adds up to this
    int dropBoxId = 0;
    int worldExp = 0;       // for each beaten group
    IntList dropMaterials;  // what screens promise for the area; the boxes of its armies hold it, and more
    TextGroup desc;

    static Columns columns() {
        return {{"id", &forceConfig::id},
                {"floor", &forceConfig::floor},
                {"name", &forceConfig::name},
                {"sceneLayer", &forceConfig::sceneLayer},
                {"kind", &forceConfig::kind},
                {"levelRange", &forceConfig::levelRange},
                {"armyIds", &forceConfig::armyIds, Ref{"army.id"}},
                {"bossArmyId", &forceConfig::bossArmyId, Ref{"army.id"}},
                {"groupRange", &forceConfig::groupRange},
                {"roadLength", &forceConfig::roadLength},
                {"dropBoxId", &forceConfig::dropBoxId, Ref{"box.id"}},
                {"worldExp", &forceConfig::worldExp},
                {"dropMaterials", &forceConfig::dropMaterials, Ref{"material.id"}},
                {"desc", &forceConfig::desc}};
    }
};
using forceConfigMgr = Table2<forceConfig, "force">;
