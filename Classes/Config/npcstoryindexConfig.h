#pragma once
#include "Table.h"

// Which stories each keeper tells, in the order of the page, and the keeper's level that opens each of them.
struct npcstoryindexConfig {
    enum class Unlock { Never, KeeperLevel };

    int npcId = 0;
    int storyId = 0;
    Unlock unlockType = Unlock::Never;
    int unlockNpc = 0;
    int unlockLevel = 0;

    static Columns columns() {
        return {{"npcId", &npcstoryindexConfig::npcId, Ref{"building.type"}},
                {"storyId", &npcstoryindexConfig::storyId, Ref{"npcstory.id"}},
                {"unlockType", &npcstoryindexConfig::unlockType},
                {"unlockNpc", &npcstoryindexConfig::unlockNpc, Ref{"building.type"}},
                {"unlockLevel", &npcstoryindexConfig::unlockLevel}};
    }
};
using npcstoryindexConfigMgr = Table2<npcstoryindexConfig, "npcstoryindex">;
