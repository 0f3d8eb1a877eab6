/*
 * Runs one timed order of many pieces for each recipe. StartBatch checks everything, takes coins,
 * materials and forging gear, and notes what it took in manufactureItemMap and the start and
 * duration in manufactureMap. The time left is worked out from the clock, so nothing here counts
 * down. CancelBatch pays back from those notes, while CollectBatch draws the quality from them
 * before it deletes the order. MakeAtOnce does without an order and delivers straight away.
 */
#include "Batch.h"

#include <algorithm>

#include "Clock.h"
#include "Craft.h"
#include "CraftList.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Quality.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "itemConfig.h"
#include "logConfig.h"

namespace {

DataManager& Town() {
    return *DataManager::Instance();
}

const formulaConfig* Find(int recipe) {
    return formulaConfigMgr::Instance().Find(recipe);
}

Quest::Type QuestOf(int itemKey) {
    constexpr Quest::Type quests[] = {Quest::WeaponsMade, Quest::ArmourMade, Quest::JewelleryMade};
    return quests[DataHelper::FilterItems(itemKey)];
}

// What the order's goods, each as often as it stands there, need of the warehouse.
bool GearIsThere(std::span<const int> gear, int count) {
    // With gear {A, A, B} and 3 pieces to make, the warehouse must hold 6 of A and 3 of B. An
    // empty list passes.
    return std::ranges::all_of(
        gear, [&](int key) { return DataHelper::CountOf(Town().bag, key) >= count * std::ranges::count(gear, key); });
}

}  // namespace

namespace Helper {

// The scarcest thing decides: 7 of a material at 2 each allow 3 pieces, 90 coins at 40 allow 2, so
// the answer is 2. Costs of zero are left out, as they would divide by zero, and a recipe that
// costs nothing gives 0 rather than an endless number.
int CalMaxMakeNum(int recipe) {
    const formulaConfig* row = Find(recipe);
    if (!row) return 0;
    std::vector<int> limits;
    for (const MaterialCost& cost : row->res)
        if (cost.num > 0) limits.push_back(DataHelper::CountOf(Town().bag, cost.id) / cost.num);
    if (const int price = CraftCoins(recipe); price > 0) limits.push_back(Town().coin / price);
    return limits.empty() ? 0 : std::ranges::min(limits);
}

bool MakeAtOnce(int recipe, int count) {
    if (count < 1 || count > CalMaxMakeNum(recipe)) return false;
    DoCraft(recipe, count);
    Town().UpdateBagItemNum(recipe, count);
    return true;
}

std::vector<int> ForgingGear() {
    std::vector<int> gear;
    for (const auto& [key, count] : Town().bag)
        if (count > 0 && IsGear(key)) gear.insert(gear.end(), count, key);
    return gear;
}

ForgedQuality LikelyQuality(int recipe, std::span<const int> gear) {
    constexpr float onePercent = 0.01f;
    const QualityChances chances = CalQualityChances(recipe, gear);
    // Goes from the top down, so the first hit is the best. With an own quality of 2 and chances
    // of 0.004 for 5 and 0.2 for 4, the answer is 4 at 0.2.
    for (int quality = 5; quality > itemConfig::QualityOf(recipe); --quality)
        if (chances[quality - 1] >= onePercent) return {quality, chances[quality - 1]};
    return {itemConfig::QualityOf(recipe), 1};
}

bool StartBatch(int recipe, int count, std::span<const int> gear) {
    const formulaConfig* row = Find(recipe);
    if (!row || row->type != formulaConfig::Gear || gear.size() > kMostForged) return false;
    if (count < 1 || count > CalMaxMakeNum(recipe)) return false;
    if (Town().IsManufacture(recipe) || !GearIsThere(gear, count)) return false;
    const ForgedQuality likely = LikelyQuality(recipe, gear);
    auto& order = Town().manufactureItemMap[recipe];
    // The coins are noted at today's price, so a refund stays the same when the price changes
    // later.
    order = {{DataManager::kChance, static_cast<int>(likely.chance * 100)},
             {DataManager::kQuality, likely.quality},
             {DataManager::kCoins, count * CraftCoins(recipe)}};
    for (const MaterialCost& cost : row->res)
        if (cost.id > 0) order.emplace_back(cost.id, count * cost.num);
    for (const int key : gear) {
        order.emplace_back(key, count);
        Town().UpdateBagItemNum(key, -count);
    }
    DoCraft(recipe, count);
    Town().manufactureMap[recipe] = {Clock::Seconds(), count * CraftSeconds(recipe)};
    return true;
}

int BatchSeconds(int recipe) {
    const auto order = Town().manufactureMap.find(recipe);
    // No order and a finished one both give 0, so a caller that must tell them apart looks for the
    // order first, as FinishBatch does.
    if (order == Town().manufactureMap.end()) return 0;
    const auto [start, duration] = order->second;
    return duration > 0 ? static_cast<int>(std::max<std::int64_t>(start + duration - Clock::Seconds(), 0)) : 0;
}

bool FinishBatch(int recipe) {
    if (!Town().IsManufacture(recipe) || !Town().FinishNow(static_cast<float>(BatchSeconds(recipe)))) return false;
    Town().FinishManufacture(recipe);
    return true;
}

bool CancelBatch(int recipe) {
    const auto order = Town().manufactureItemMap.find(recipe);
    if (order == Town().manufactureItemMap.end()) return true;
    // Asked before anything is handed back, so a full vault leaves the order untouched.
    if (!Town().CanTakeCoins(Town().ManufactureMapItem(recipe).coins)) return false;
    for (const auto& [code, amount] : order->second) {
        if (code == DataManager::kCoins)
            Town().AddCoin(amount, true);
        else if (code > 0)
            Town().UpdateBagItemNum(code, amount);
    }
    Town().DelManufactureMap(recipe);
    Town().Save(true);
    return true;
}

std::optional<Batch> CollectBatch() {
    const auto finished =
        std::ranges::find_if(Town().manufactureMap, [](const auto& order) { return BatchSeconds(order.first) == 0; });
    if (finished == Town().manufactureMap.end()) return {};
    const int recipe = finished->first;
    // One draw for the whole order: all its pieces get the same quality.
    const int quality = DrawQuality(CalQualityChances(recipe, Town().ManufactureMapItem(recipe).items));
    Batch batch{itemConfig::KeyOf(itemConfig::IdOf(recipe), quality), Town().ManufactureItemNum(recipe)};
    Town().UpdateBagItemNum(batch.itemKey, batch.count);
    Town().achievements.UpdateAchievement(QuestOf(batch.itemKey), -1, batch.count, true);
    // Each piece rolls for itself. createStudyPointsByEqu has already credited the town, so this
    // sum is a report and must not be added again. Sort 0 brings nothing and would index before
    // the array.
    for (int i = 0; i < batch.count; ++i)
        if (const auto [sort, points] = createStudyPointsByEqu(batch.itemKey, quality); sort > 0)
            batch.points[sort - 1] += points;
    Town().DelManufactureMap(recipe);
    Town().WriteLog(Building::TownHall, kLog.LargeOrder(ItemCode(itemConfig::IdOf(batch.itemKey)), batch.count));
    Town().Save(true);
    return batch;
}

}  // namespace Helper
