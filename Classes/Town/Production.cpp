// Orders of the workshop, and the skills that the class halls study.
#include <algorithm>

#include "DataManager.h"
#include "formulaConfig.h"
#include "skillConfig.h"

using enum DataManager::OrderCode;

void DataManager::FinishManufacture(int formulaId) {
    // A duration of 0 makes the order due at once. Its entry and start second stay until
    // DelManufactureMap removes them, and a recipe without an order is left alone.
    if (const auto order = manufactureMap.find(formulaId); order != manufactureMap.end()) order->second.second = 0;
}

void DataManager::DelManufactureMap(int formulaId) {
    manufactureMap.erase(formulaId);
    manufactureItemMap.erase(formulaId);
}

DataManager::ManufactureOrder DataManager::ManufactureMapItem(int formulaId) const {
    ManufactureOrder order;
    const auto found = manufactureItemMap.find(formulaId);
    if (found == manufactureItemMap.end()) return order;
    for (const auto& [code, amount] : found->second) {
        // The list mixes amounts under special codes with the ids of consumed things, so the codes
        // must be tested before the split at 1000.
        if (code == kCoins)
            order.coins = amount;
        else if (code == kChance)
            order.chance = amount;
        else if (code == kQuality)
            order.quality = amount;
        else
            (code >= 1000 ? order.items : order.materials).push_back(code);
    }
    return order;
}

// Works out the number of pieces from what was consumed: if the recipe needs 4 of a material and
// the order used 12, it makes 3. The first ingredient found in the order decides; without an order
// or a match the answer is 1.
int DataManager::ManufactureItemNum(int formulaId) const {
    const auto order = manufactureItemMap.find(formulaId);
    if (order == manufactureItemMap.end()) return 1;
    for (const MaterialCost& need : formulaConfigMgr::Instance()[formulaId].res) {
        if (need.id < 1 || need.num < 1) continue;
        const auto used = std::ranges::find(order->second, need.id, &std::pair<int, int>::first);
        if (used != order->second.end()) return used->second / need.num;
    }
    return 1;
}

std::vector<int> DataManager::GetStudySkills(int buildingId, int classId, int level) const {
    std::vector<int> skills;
    for (const skillConfig& row : skillConfigMgr::Instance())
        if (row.hallBuildingId == buildingId && row.classId == classId && row.minHeroLevel <= level &&
            (skills.empty() || skills.back() != row.id))
            skills.push_back(row.id);
    return skills;
}

skillInfo* DataManager::CurStudyingSkill(int buildingId) {
    for (auto& [id, study] : skill) {
        const auto levels = skillConfigMgr::Instance().Group(id);
        if (study.startTime < 1 || levels.empty() || levels.front().hallBuildingId != buildingId) continue;
        // The map key is copied into the record so that the caller can tell which skill the
        // pointer belongs to. The pointer leads into the map and must not outlive that entry.
        study.skillId = id;
        return &study;
    }
    return nullptr;
}
