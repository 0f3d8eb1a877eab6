// The buildings, and what their levels and the town's class and research bring.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <string>

struct buildingInfo {
    int level = 0;  // 0 while the first construction runs
    int state = 0;  // 1 while a construction or an upgrade runs
    std::int64_t endTime = 0;
};

struct BuildingState {
    int BuildingLevel(int id) const;  // 0 when it is missing
    int BuildingSite() const;         // the one that is worked on, the first of several; -1

    std::string townName;
    int townNameId = -1;  // -1: a name that the player typed
    int townSkin = 0;
    std::map<int, buildingInfo> build;  // by building id; a building without an entry is not built

    int townClassLevel = 0;
    std::map<int, int> townClassValues;  // bonuses of all classes reached, by kind; not saved
    std::map<int, std::int64_t> townup;  // research: the second it ends, 0 once it is finished

    std::int64_t plazaRewardTime = 0, townRewardTime = 0;  // when the fountain and the rent were last collected
    std::array<int, 4> hallLeader{-1, -1, -1, -1};         // hero ids: warriors, mages, priests, thieves

    struct buildTradeInfo {
        int buildingId = 0;
        int visitors = 0, trades = 0, tradeCoins = 0;  // this month
        int upgradeVisitors = 0;                       // towards the next upgrade
    };
    std::map<int, buildTradeInfo> buildTradeInfoMap;
};
