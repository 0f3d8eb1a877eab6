/*
 * Sorts goods by working out three numbers for each key and comparing them in turn. Both forms of
 * SortEqu fill a list, one from bag counts and one from shop pieces, and hand it to HighestFirst.
 * Attributes come from EquAttribute, which scales the item's base figure by its quality.
 */
#include "SortEqu.h"

#include <algorithm>

#include "DataHelper.h"
#include "Goods.h"
#include "Maths.h"
#include "formulaConfig.h"
#include "itemConfig.h"

namespace {

using Values = std::array<float, 3>;

Values ValuesOf(int key, int order) {
    const formulaConfig& recipe = formulaConfigMgr::Instance()[key];
    const auto number = [](int value) { return static_cast<float>(value); };
    if (order == 0) return {number(recipe.lv), number(recipe.quality), number(recipe.itemId)};
    // Order 7 is quality and has no attribute, so the later orders shift by one more: order 3
    // reads attribute 2, order 8 reads attribute 6 and order 10 attribute 8.
    const int first = order == 7 ? recipe.quality : Helper::EquAttribute(key, order < 7 ? order - 1 : order - 2);
    return {number(first), number(recipe.lv), number(recipe.itemId)};
}

void HighestFirst(std::vector<SortItem>& items, int order) {
    std::ranges::stable_sort(items, std::greater(),
                             [order](const SortItem& item) { return ValuesOf(item.key, order); });
}

}  // namespace

float Helper::QualityPoint(int itemKey) {
    static const std::array<float, 10> points = [] {
        std::array<float, 10> found;
        for (int quality = 0; quality < 10; ++quality) {
            // A factor that isn't positive becomes 1, so such a quality leaves the attribute
            // unscaled.
            const float raised = Series("Material.QualityPointE", quality);
            found[quality] = raised > 0 ? raised : 1;
        }
        return found;
    }();
    return points[itemConfig::QualityOf(itemKey)];
}

int Helper::EquAttribute(int itemKey, int attribute) {
    return Cut(QualityPoint(itemKey) * itemConfig::Of(itemKey).attributes[attribute]);
}

std::vector<SortItem> Helper::SortEqu(const std::map<int, int>& counts, int order) {
    std::vector<SortItem> kinds, pieces;
    for (const auto& [key, count] : counts)
        if (count > 0) kinds.push_back({key, nullptr});
    // Kinds are sorted first and spread into copies afterwards, so equal pieces stay together,
    // numbered from 0.
    HighestFirst(kinds, order);
    for (const SortItem& kind : kinds)
        for (int copy = 0; copy < (DataHelper::IsMaterial(kind.key) ? 1 : counts.at(kind.key)); ++copy)
            pieces.push_back({kind.key, nullptr, copy});
    return pieces;
}

std::vector<SortItem> Helper::SortEqu(const ShopItems& goods, int order) {
    std::vector<SortItem> items;
    for (const ShopItem& good : goods)
        if (good && good->saleTime != -1) items.push_back({good->itemKey, good});
    HighestFirst(items, order);
    return items;
}
