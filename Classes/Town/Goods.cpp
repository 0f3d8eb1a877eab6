// The warehouse and the player's requests, and the sorting of equipment for the screens.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "SortEqu.h"
#include "TownView.h"
#include "formulaConfig.h"
#include "itemConfig.h"

void DataManager::UpdateBagItemNum(int key, int delta) {
    const auto found = bag.find(key);
    if (found != bag.end())
        found->second = static_cast<int>(std::clamp<std::int64_t>(std::int64_t{found->second} + delta, 0, 2147483647));
    else if (delta > 0)
        bag[key] = delta;
}

void DataManager::MapMerge(std::map<int, int>& from, std::map<int, int>& into, bool clearFrom) {
    for (const auto& [key, count] : from) into[key] += count;
    if (clearFrom) from.clear();
}

bool DataManager::IsHasTask(int materialId) const {
    return std::ranges::any_of(task, [&](const auto& each) {
        return each.second.remaining > 0 && (materialId == -1 || materialId == each.first);
    });
}

bool DataManager::Discover(int materialId) {
    const materialConfig* material = DataHelper::FindMaterial(materialId);
    return material && material->tradeClass == 1 && task.try_emplace(materialId).second;
}

void Helper::CheckNewMaterial(int materialId) {
    DataManager* town = DataManager::Instance();
    if (!town->Discover(materialId)) return;
    if (std::ranges::count(town->eventIds, materialId) == 0) town->eventIds.push_back(materialId);
    TownView::Current().MaterialFound();
}

namespace {

using Values = std::array<float, 3>;

Values ValuesOf(int key, int order) {
    const formulaConfig& recipe = formulaConfigMgr::Instance()[key];
    const auto number = [](int value) { return static_cast<float>(value); };
    if (order == 0) return {number(recipe.lv), number(recipe.quality), number(recipe.itemId)};
    if (order == 7) return {number(recipe.quality), number(recipe.lv), 0};
    return {itemConfigMgr::Instance()[key / 10].attributes[order < 7 ? order - 1 : order - 2], 0, 0};
}

void HighestFirst(std::vector<SortItem>& items, int order) {
    std::ranges::stable_sort(items, std::greater(),
                             [order](const SortItem& item) { return ValuesOf(item.key, order); });
}

}  // namespace

std::vector<SortItem> Helper::SortEqu(const std::map<int, int>& counts, int order) {
    std::vector<SortItem> kinds, pieces;
    for (const auto& [key, count] : counts)
        if (count > 0) kinds.push_back({key, nullptr});
    HighestFirst(kinds, order);
    for (const SortItem& kind : kinds)
        pieces.insert(pieces.end(), DataHelper::IsMaterial(kind.key) ? 1 : counts.at(kind.key), kind);
    return pieces;
}

std::vector<SortItem> Helper::SortEqu(const ShopItems& goods, int order) {
    std::vector<SortItem> items;
    for (const ShopItem& good : goods)
        if (good && good->saleTime != -1) items.push_back({good->itemKey, good});
    HighestFirst(items, order);
    return items;
}
