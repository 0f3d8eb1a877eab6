// A monster of the group that a party fights at this moment. It is made anew for each group and never saved.
#pragma once
#include "Fighter.h"
#include "monsterConfig.h"

struct Monster : Fighter {
    explicit Monster(int configId);
    const monsterConfig& config;

    // Draws the army of a group and puts its monsters into nine places, -1 for an empty one. Answers the army, or -1.
    static int LoadMonsterFromCsv(int layer, std::vector<int>& places, bool bossGroup);
};
