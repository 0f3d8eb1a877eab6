#pragma once
#include "Table.h"

// The keepers of six buildings by level: the experience that reaches it, and the bonuses shown while they are there.
struct npclvConfig {
    struct Buff {
        int id = 0;  // an upgrade of npcbufferConfig.h, whose text names the bonus
        float value = 0;
    };

    int npc = 0;
    int lv = 0;
    int exp = 0;       // of this step
    int totalExp = 0;  // since level 0
    std::array<Buff, 6> buffs{};

    static Columns columns() {
        return {{"npc", &npclvConfig::npc, Ref{"building.type"}},
                {"lv", &npclvConfig::lv},
                {"exp", &npclvConfig::exp},
                {"totalExp", &npclvConfig::totalExp},
                {"buff", &npclvConfig::buffs, {{"Id", &Buff::id, Ref{"npcbuffer.id"}}, {"Value", &Buff::value}}}};
    }
};
using npclvConfigMgr = Table2<npclvConfig, "npclv">;
