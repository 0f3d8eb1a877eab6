#pragma once
#include "Table.h"

// The award packs that the game server grants for a redeem code, by the award index of its reply. The player never sees
// the name; it says what the box holds.
struct awardinfo_cmConfig {
    int id = 0;
    int limit = 0;  // 99: none
    std::string_view name;
    int boxId = 0;

    static Columns columns() {
        return {{"id", &awardinfo_cmConfig::id},
                {"limit", &awardinfo_cmConfig::limit},
                {"name", &awardinfo_cmConfig::name},
                {"boxId", &awardinfo_cmConfig::boxId, Ref{"box.id"}}};
    }
};
using awardinfo_cmConfigMgr = Table<int, awardinfo_cmConfig, "awardinfo_cm">;
