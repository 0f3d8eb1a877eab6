/*
 * Looks up what finished research is worth, by upgrade or by item. For an item, its part leads to
 * the building that makes it, the building to a row of research ids, and the column asked for to
 * an upgrade. Its value counts only once the end time kept in the town's state has come, so each
 * answer depends on the clock.
 */
#include "NpcBufferHelper.h"

#include <algorithm>

#include "Clock.h"
#include "TownState.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

constexpr int kFirstPubItem = 811701;

// The research that shortens the work of each building, makes it cheaper and teaches more. Inn and pub cook with the
// farm's.
struct Keeper {
    // A 0 in points means no research. It is looked up like any other id and gives 0 as long as
    // the town has no upgrade 0.
    int building, time, coin, points;
};
constexpr Keeper kKeepers[] = {
    {Building::Inn, Research::MealTime, Research::MealPrice, 0},
    {Building::WeaponShop, Research::WeaponTime, Research::WeaponPrice, Research::WeaponPoints},
    {Building::ArmourShop, Research::ArmourTime, Research::ArmourPrice, Research::ArmourPoints},
    {Building::JewelleryShop, Research::JewelleryTime, Research::JewelleryPrice, Research::JewelleryPoints},
    {Building::Pub, Research::MealTime, Research::MealPrice, 0},
    {Building::AlchemyShop, Research::PotionTime, Research::PotionPrice, 0}};

// The member pointer chooses the column, so time, coins and points share one search. Items that no
// keeper in the table makes get 0.
float BonusFor(int itemKey, int Keeper::*research) {
    const auto keeper = std::ranges::find(kKeepers, Helper::NpcId(itemKey), &Keeper::building);
    return keeper == std::end(kKeepers) ? 0 : NpcBufferHelper::NewNpcBuffer(keeper->*research);
}

}  // namespace

float NpcBufferHelper::NewNpcBuffer(int upgradeId) {
    return Helper::IsUpdateOk(upgradeId) ? npcbufferConfigMgr::Instance()[upgradeId].value : 0;
}

float NpcBufferHelper::EquBuffTime(int itemKey) {
    // Turned negative because it shortens the work: research worth 10 gives -10 per cent.
    return -BonusFor(itemKey, &Keeper::time);
}
float NpcBufferHelper::EquBuffCoin(int itemKey) {
    return -BonusFor(itemKey, &Keeper::coin);
}
float NpcBufferHelper::EquBuffPoint(int itemKey) {
    return BonusFor(itemKey, &Keeper::points);
}

// An early end is kept as 0. The last second counts as over.
bool Helper::IsUpdateOk(int upgradeId) {
    const auto& research = OpenTown().townup;
    const auto found = research.find(upgradeId);
    // With an end at 100, research is unfinished at 99.0 and finished at 99.5. An end of 0 lies
    // far in the past and passes as well. An upgrade never begun has no entry and is not finished.
    return found != research.end() && static_cast<double>(found->second) - Clock::Now() < 1;
}

int Helper::NpcId(int itemKey) {
    switch (itemConfig::Of(itemKey).part) {
        case 1:
            return Building::WeaponShop;
        case 2:
        case 3:
        case 4:
            return Building::ArmourShop;
        case 5:
        case 6:
            return Building::JewelleryShop;
        case 18:
            return Building::AlchemyShop;
        case 20:
            // Dishes and drinks share part 20; only the item id tells the inn's from the pub's.
            return itemConfig::IdOf(itemKey) < kFirstPubItem ? Building::Inn : Building::Pub;
        default:
            return -1;
    }
}

bool Heler::IsHasTownUpdate() {
    // Finished research keeps its entry, so the end times must be compared; a map with entries
    // does not mean that work goes on.
    return std::ranges::any_of(OpenTown().townup,
                               [](const auto& research) { return research.second > Clock::Seconds(); });
}
