#pragma once
#include "Reward.h"
#include "Table.h"

// A mission of the mission map: two for each world area, each one open after the one before it.
struct missonConfig {
    int id = 0;
    TextGroup verb;  // follows the mission area's name: "Mine Mountain" + "explore"
    int type = 0;    // 1: of the main line, which has the first slot of the list to itself
    int star = 0;
    int level = 0;
    int needBuild = 0;  // the building that must have reached needBuildLv
    int needBuildLv = 0;
    int times = 0;      // 1: can be completed once; anything else: again and again
    int preMisson = 0;  // must have been completed before; 0: none
    int map = 0;        // the mission area, a group of forceConfig
    float posX = 0;
    float posY = 0;
    Records<Reward> awards;
    int worldExp = 0;
    int exp = 0;  // for each hero sent, as reputation
    int reputation = 0;
    TextGroup desc;

    static Columns columns() {
        return {{"id", &missonConfig::id},
                {"verb", &missonConfig::verb},
                {"type", &missonConfig::type},
                {"star", &missonConfig::star},
                {"level", &missonConfig::level},
                {"needBuild", &missonConfig::needBuild},
                {"needBuildLv", &missonConfig::needBuildLv},
                {"times", &missonConfig::times},
                {"preMisson", &missonConfig::preMisson, Ref{"misson.id"}},
                {"map", &missonConfig::map, Ref{"force.id"}},
                {"posX", &missonConfig::posX},
                {"posY", &missonConfig::posY},
                {"awards", &missonConfig::awards},
                {"worldExp", &missonConfig::worldExp},
                {"exp", &missonConfig::exp},
                {"reputation", &missonConfig::reputation},
                {"desc", &missonConfig::desc}};
    }
};
using missonConfigMgr = Table<int, missonConfig, "misson">;
