#pragma once
#include "Table.h"

// What a hero gains in each unit of time that passed while nobody played, by his battle score. The brackets overlap,
// the higher one counts; bracket n needs world area n to be open.
struct timefoundConfig {
    int id = 0;
    int scoreMin = 0;
    int scoreMax = 0;
    float worldExpRate = 0;
    float townCoinRate = 0;
    int heroExpRate = 0;
    float reputationRate = 0;
    int heroCoinRate = 0;

    static Columns columns() {
        return {{"id", &timefoundConfig::id},
                {"scoreMin", &timefoundConfig::scoreMin},
                {"scoreMax", &timefoundConfig::scoreMax},
                {"worldExpRate", &timefoundConfig::worldExpRate},
                {"townCoinRate", &timefoundConfig::townCoinRate},
                {"heroExpRate", &timefoundConfig::heroExpRate},
                {"reputationRate", &timefoundConfig::reputationRate},
                {"heroCoinRate", &timefoundConfig::heroCoinRate}};
    }
};
using timefoundConfigMgr = Table<int, timefoundConfig, "timefound">;
