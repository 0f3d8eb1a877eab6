/*
 * Tells how far each god has risen and lets the mayor pay for prayers. The level of the church
 * limits the gods and sets the price of a try.
 */
#include "Gods.h"

#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Random.h"
#include "Townsfolk.h"
#include "buildingConfig.h"
#include "prayConfig.h"

namespace Helper {

std::vector<int> OpenGods() {
    const bool small = DataManager::Instance()->BuildingLevel(Building::Church) <= 1;
    std::vector<int> gods;
    // Up to church level 1 only gods with an odd id answer.
    for (const prayConfig& god : prayConfigMgr::Instance())
        if (!small || god.id % 2 == 1) gods.push_back(god.id);
    return gods;
}

int GodLevel(int god) {
    return DataManager::Instance()->prayInfoMap[god].level;
}

int GodLevelLimit() {
    return std::clamp(DataManager::Instance()->BuildingLevel(Building::Church), 1, kHighestGod);
}

int PrayersLeft(int god) {
    const auto& pray = DataManager::Instance()->prayInfoMap[god];
    // The next level takes a hundred points more than the last: at level 2 with 120 points, 300 -
    // 120 = 180 are left.
    return (pray.level + 1) * 100 - pray.points;
}

int GetPrayCount(int god) {
    return static_cast<int>(std::ranges::count_if(EntityManager::Instance()->Townsmen(),
                                                  [&](const Hero* hero) { return hero->prayId == god; }));
}

int PrayerPrice(int tries) {
    return GodLevelLimit() * tries * 500;
}

std::vector<int> DoGodAlgo(int god, int tries) {
    DataManager& town = *DataManager::Instance();
    // The town must be able to pay for all tries, though only those made are charged in the end.
    if (!town.CanPayCoins(PrayerPrice(tries))) return {};
    std::vector<int> results;
    while (std::ssize(results) < tries && GodLevel(god) < GodLevelLimit()) {
        const int drawn = Random::Int(0, 100);
        // Above 95 counts 2, from 81 to 95 nothing, and up to 80 it is 1.
        results.push_back(drawn > 95 ? 2 : drawn > 80 ? 0 : 1);
        if (results.back() > 0) UpdatePrayLevel(GodLevelLimit(), god, results.back());
    }
    town.PayCoins(PrayerPrice(static_cast<int>(results.size())));
    return results;
}

}  // namespace Helper
