#pragma once
#include "Table.h"

// The stories that keepers tell the mayor, a page a row: six little novels that meet at one table in the end. Which
// page opens at which level stands in npcstoryindexConfig.
struct npcstoryConfig {
    int id = 0;
    TextGroup name;
    TextGroup text;

    static Columns columns() {
        return {{"id", &npcstoryConfig::id}, {"name", &npcstoryConfig::name}, {"text", &npcstoryConfig::text}};
    }
};
using npcstoryConfigMgr = Table<int, npcstoryConfig, "npcstory">;
