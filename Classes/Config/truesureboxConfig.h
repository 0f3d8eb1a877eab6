#pragma once
#include "Reward.h"
#include "Table.h"

// A treasure box: one of its entries comes out, the heavier the likelier. An entry reads 3:101:1:2:25, one or two
// pieces of material 101 at weight 25; an entry of kind 9 is another treasure box, opened in its place.
struct truesureboxConfig {
    struct Entry {
        RewardKind kind = RewardKind::None;
        int itemId = 0;
        int minCount = 0;
        int maxCount = 0;
        int weight = 0;
    };

    int id = 0;
    Records<Entry> entries;

    static Columns columns() { return {{"id", &truesureboxConfig::id}, {"entries", &truesureboxConfig::entries}}; }
};
using truesureboxConfigMgr = Table<int, truesureboxConfig, "truesurebox">;
