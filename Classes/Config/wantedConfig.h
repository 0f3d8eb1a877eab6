#pragma once
#include "Table.h"

// The bounty on the monster of a world area's dungeon: coins for each hero of the team, by the level that the player
// has set for the dungeon. Looked up by area, never by id.
struct wantedConfig {
    int id = 0;
    int area = 0;
    int monsterId = 0;
    int coin1Star = 0;
    int coin2Star = 0;
    int coin3Star = 0;
    int level = 0;  // where the heroes of the area begin
    int price = 0;  // what each hero pays to enter the dungeon

    static Columns columns() {
        return {{"id", &wantedConfig::id},
                {"area", &wantedConfig::area},
                {"monsterId", &wantedConfig::monsterId, Ref{"monstermenu.id"}},
                {"coin1Star", &wantedConfig::coin1Star},
                {"coin2Star", &wantedConfig::coin2Star},
                {"coin3Star", &wantedConfig::coin3Star},
                {"level", &wantedConfig::level},
                {"price", &wantedConfig::price}};
    }
};
using wantedConfigMgr = Table<int, wantedConfig, "wanted">;
