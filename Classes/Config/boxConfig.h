#pragma once
#include "Table.h"

// A box of loot: up to six treasure boxes, each with its own chance in percent. Armies, expeditions, award packs and
// three talents name boxes; Heroes/Drops/ rolls them. Nothing opens the boxes that bear the id of a piece
// of gear, and their treasure boxes were never packed.
struct boxConfig {
    struct Entry {
        int trueBoxId = 0;
        int chance = 0;
    };

    int id = 0;
    Records<Entry> entries;  // 101:15 102:3

    static Columns columns() {
        return {{"id", &boxConfig::id}, {"entries", &boxConfig::entries, Ref{"truesurebox.id"}}};
    }
};
using boxConfigMgr = Table<int, boxConfig, "box">;
