#pragma once
#include "Table.h"

// The stories that keepers tell. None is written yet, so that their cards stay blank.
struct npcstoryConfig {
    int id = 0;
    TextGroup name;
    TextGroup text;

    static Columns columns() {
        return {{"id", &npcstoryConfig::id}, {"name", &npcstoryConfig::name}, {"text", &npcstoryConfig::text}};
    }
};
using npcstoryConfigMgr = Table<int, npcstoryConfig, "npcstory">;
