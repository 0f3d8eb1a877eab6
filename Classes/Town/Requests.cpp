/*
 * Runs the boards on which the town asks for materials and crops. ResFilter picks what a board
 * lists, the publishing functions write the wanted units into DataManager's task map, and
 * FitResQuests trims them when limits have changed. Both boards share that map, and the material's
 * category decides which one it belongs to.
 */
#include "Requests.h"

#include <algorithm>

#include "DataManager.h"
#include "Discovery.h"
#include "Goods.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "buildingConfig.h"

namespace {

DataManager& Town() {
    return *DataManager::Instance();
}

int FarmLevel() {
    // Without a farm this still answers 1, so the board can list crops of the first quality.
    // DiscoverCrops therefore checks the real level itself.
    return std::max(Town().BuildingLevel(Building::Farm), 1);
}
bool Grows(const materialConfig& material) {
    return material.category == materialConfig::Ingredients && material.quality <= FarmLevel();
}
void CountPublished(int building) {
    constexpr int materials = 8, crops = 9;
    Town().UpdateDaily(building == Building::Farm ? crops : materials, 1);
}

}  // namespace

namespace Helper {

std::vector<int> ResFilter(int building, int& limit) {
    const bool farm = building == Building::Farm;
    limit = farm ? FarmLevel() * 100 : ResMaxStoreNum(building);
    std::vector<int> materials;
    for (const materialConfig& each : materialConfigMgr::Instance())
        if (each.tradeClass == 1 &&
            (farm ? Grows(each) : each.category != materialConfig::Ingredients && IsFinded(each.id)))
            materials.push_back(each.id);
    return materials;
}

int ResMaxStoreNum(int building) {
    return building == Building::Farm ? Town().BuildingLevel(building) * 100 : DataHelper::kMostOfOne;
}

int MaxPublishNum(int building) {
    return 50 * Town().BuildingLevel(building);
}
int MaxPublishNum(const materialConfig& material) {
    return MaxPublishNum(material.category == materialConfig::Ingredients ? Building::Farm : Building::Guild);
}

int ResPrice(const materialConfig& material) {
    const bool grown = material.category == materialConfig::Ingredients;
    const auto research = grown ? Research::CropPrice : Research::MaterialPrice;
    return Cut(Lower(static_cast<float>(material.unitPrice), NpcBufferHelper::NewNpcBuffer(research)));
}

int ResWanted(int material) {
    const auto request = Town().task.find(material);
    // A material that was never asked for counts as 0, and the lookup doesn't add it to the map.
    return request == Town().task.end() ? 0 : std::max(request->second.remaining, 0);
}

void PublishRes(int building, int material, int units) {
    const int published = std::clamp(units, 0, MaxPublishNum(building));
    // Replaces the old request, where PublishPaid adds to it. Publishing 0 units thus clears it,
    // and still counts for the daily task.
    Town().task[material] = {published, published};
    CountPublished(building);
}

void UpdateAllResQuestItem(int building, std::span<const int> materials, int units) {
    const int published = std::clamp(units, 0, MaxPublishNum(building));
    // Changes materials that already have an entry and skips the rest of the list. However many
    // change, the daily task advances by one.
    for (auto& [material, request] : Town().task)
        if (std::ranges::count(materials, material) > 0) request = {published, published};
    CountPublished(building);
}

void FitResQuests(int building, std::span<const int> materials) {
    const int most = MaxPublishNum(building);
    for (auto& [material, request] : Town().task) {
        if (std::ranges::count(materials, material) == 0) continue;
        request.total = std::clamp(request.total, 0, most);
        // Total has to be trimmed first, as it bounds what remains: with a limit of 100, 150 open
        // of 180 becomes 100 of 100.
        request.remaining = std::clamp(request.remaining, 0, request.total);
    }
}

void DiscoverCrops() {
    // Needed because Grows treats a missing farm as level 1 and would reveal crops too early.
    if (Town().BuildingLevel(Building::Farm) < 1) return;
    for (const materialConfig& each : materialConfigMgr::Instance())
        if (Grows(each)) Town().Discover(each.id);
}

}  // namespace Helper
