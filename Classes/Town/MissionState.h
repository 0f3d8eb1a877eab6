// Teams and where they go: the mission board, the dungeons, the balloon's expeditions.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <utility>
#include <vector>

struct MissionState {
    static constexpr int teamCount = 10, teamSize = 9;
    static constexpr int missonCount = 25;
    static constexpr int missonOpen = -1, missonWon = 100;  // states of a mission; 0 to 9: the team that is on it

    std::vector<int> teamIds;         // nine hero ids a team, -1 for an empty place; places 0 to 2 are the front row
    std::vector<int> missonIds;       // pairs: mission id, -1 for an empty place, and its state
    std::map<int, int> missonRecord;  // how often a completed mission may still be taken
    int missonRefreshTime = 0;        // seconds until the board is drawn anew
    std::map<int, int> duplicate{{100, 1}};                  // opened areas: area x 100 to 1
    std::map<int, std::pair<int, std::int64_t>> offlineMap;  // leading hero: run code, end second
    std::vector<int> monsterIds;                             // the monster book, in order of the first victory

    struct mainQuestInfo {
        int questId = 0;
        int star = 0;
        int statePoints = 0;  // 0 to 100
        int pricePercent = 100;
    };
    std::map<int, mainQuestInfo> mainQuestInfoMap;
    std::array<int, 4> ad{};
};
