/*
 * Turns the open town's stock, recipes and building levels into lists of what to make or buy. For
 * gear, the recipes of a part that its shop may craft are narrowed to those that suit a hero.
 * Products and purchases are instead judged by comparing the bag with thresholds worked out here.
 */
#include "Proposals.h"

#include <algorithm>

#include "Craft.h"
#include "CraftList.h"
#include "DataHelper.h"
#include "EntityManager.h"
#include "Equipment.h"
#include "Market.h"
#include "Storekeeping.h"
#include "TownState.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

const TownState& Town() {
    return OpenTown();
}
int Held(int good) {
    return DataHelper::CountOf(Town().bag, good);
}

}  // namespace

std::vector<int> Helper::GearRecipes(int part) {
    LearnShopRecipes();
    const int shop = ShopOf(part);
    std::vector<int> recipes = CraftList(shop, 0, false);
    std::erase_if(recipes, [&](int id) { return itemConfig::Of(id).part != part || !IsCraftOpen(shop, id); });
    return recipes;
}

std::vector<int> Helper::GearToMake(int part, const Hero* wearer) {
    const std::vector<Hero*> townsmen = EntityManager::Instance()->Townsmen();
    std::vector<int> recipes = GearRecipes(part);
    std::erase_if(recipes, [&](int recipe) {
        const auto suits = [recipe](const Hero* hero) { return BetterItem(*hero, recipe); };
        return !(wearer ? suits(wearer) : std::ranges::any_of(townsmen, suits));
    });
    // Stable, so that the order of the recipes survives within both halves.
    std::ranges::stable_partition(recipes, IsEnoughResAndCoin);
    return recipes;
}

bool Helper::RunsShort(int good) {
    constexpr int perGuildLevel = 50;
    // Multiplied before divided: guild level 1 gives 50 / 4 = 12, so 11 pieces run short and 12
    // don't; level 3 gives 37.
    return Held(good) < perGuildLevel * Town().BuildingLevel(Building::Guild) / 4;
}

std::vector<int> Helper::ProductsToMake(int house) {
    constexpr int abounds = 6;
    std::vector<int> products = FilterProp(house);
    // One scarce material is enough to drop a product. A recipe that takes 2 of something needs 12
    // of it in the warehouse.
    std::erase_if(products, [&](int product) {
        return !RunsShort(product) ||
               std::ranges::any_of(formulaConfigMgr::Instance()[product].res, [&](const MaterialCost& need) {
                   return need.id > 0 && Held(need.id) < abounds * need.num;
               });
    });
    std::ranges::stable_sort(products, {}, Held);
    return products;
}

std::vector<int> Helper::MaterialsToBuy() {
    std::map<int, int> needs;
    const auto add = [&needs](const auto& price) {
        // The largest single demand counts, not the sum: recipes that take 3 and 8 make a need of
        // 8.
        for (const MaterialCost& cost : price) needs[cost.id] = std::max(needs[cost.id], cost.num);
    };
    for (const int id : Town().formula) {
        const formulaConfig& recipe = formulaConfigMgr::Instance()[id];
        if (recipe.type == formulaConfig::Gear && IsCraftOpen(ShopOf(itemConfig::Of(id).part), id)) add(recipe.res);
    }
    for (const int house : {Building::Inn, Building::Pub, Building::AlchemyShop})
        for (const int product : FilterProp(house)) add(formulaConfigMgr::Instance()[product].res);
    // Only the row just above the level that a building has now, so 1 for one that doesn't stand
    // yet.
    for (const buildingConfig& level : buildingConfigMgr::Instance())
        if (level.level == Town().BuildingLevel(level.type) + 1) add(level.res);
    std::vector<int> materials;
    for (const auto& [material, offer] : Town().marketInfoMap)
        if (offer.amount > 0 && Held(material) < DataHelper::CountOf(needs, material)) materials.push_back(material);
    return materials;
}
