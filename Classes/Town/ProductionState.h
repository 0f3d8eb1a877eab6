// What the town makes and learns: queues, recipes, research points, class skills, crops.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <utility>
#include <vector>

// A class-hall skill and the study of its next level.
struct skillInfo {
    int level = 0;
    int studySeconds = 0;
    std::int64_t startTime = 0;  // below 1 when no study runs
    int skillId = 0;
};

struct ProductionState {
    struct craftInfo {
        int formulaId = 0;  // 0: a free slot
        float seconds = 0;  // left; at or below 0 the product waits to be collected
        int paid = 0;       // coins; 0 in towns that kept no note of it
    };
    std::map<int, std::vector<craftInfo>> craft;  // by building id

    std::vector<int> formula;  // developed recipes
    std::array<int, 3> studyPoints{};
    std::vector<int> equLike;  // recipes that have no heart in the crafting screen

    std::map<int, std::pair<std::int64_t, int>> manufactureMap;          // recipe: start second, duration; not saved
    std::map<int, std::vector<std::pair<int, int>>> manufactureItemMap;  // recipe: what its order consumed; not saved

    std::map<int, skillInfo> skill;
    std::map<int, int> skillPrice;  // what the player adds to a skill's price

    struct corpInfo {
        int cropId = 0;
        bool open = true;
    };
    std::map<int, corpInfo> corpInfoMap;
};
