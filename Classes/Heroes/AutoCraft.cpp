// Pieces made to order: from the materials that a hero carries, for a fee. What he wore before is gone.
#include <algorithm>

#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Market.h"
#include "Payment.h"
#include "Random.h"
#include "Recipes.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "itemConfig.h"

namespace {

const formulaConfig& Recipe(int id) {
    return formulaConfigMgr::Instance()[id];
}

// Level times quality, so level 3 with quality 2 is worth as much as level 6 with quality 1.
int Worth(int recipe) {
    return Recipe(recipe).lv * Recipe(recipe).quality;
}

int Fee(int recipe) {
    // A percentage of the price in whole coins, with the fraction dropped.
    return itemConfig::Of(recipe).price * Helper::kOrderFee / 100;
}

bool IsBagItemEnough(const Hero& hero, const MaterialCost& cost) {
    // An entry that asks for less than 1 is always met.
    return cost.num < 1 || DataHelper::CountOf(hero.bag, cost.id) >= cost.num;
}

bool CanOrder(const Hero& hero, int recipe) {
    return hero.coin >= Fee(recipe) && std::ranges::all_of(Recipe(recipe).res, [&](const MaterialCost& cost) {
               return IsBagItemEnough(hero, cost);
           });
}

// What the town can make for that part of him: at least as good as what he wears there, and something else.
std::vector<int> FilterFormula(const Hero& hero, int part) {
    // Parts count from 1, slots from 0. With an empty slot (-1) a worth of 1 is enough; otherwise
    // what he wears is looked up as a recipe too.
    const int worn = hero.GetEqu(part - 1), least = worn == -1 ? 1 : Worth(worn);
    // A copy, so the filter leaves the town's own list whole.
    std::vector<int> recipes = DataManager::Instance()->formula;
    std::erase_if(recipes, [&](int recipe) {
        return itemConfig::Of(recipe).part != part || Worth(recipe) < least || recipe == worn ||
               !hero.IsCanUse(recipe) || !CanOrder(hero, recipe);
    });
    return recipes;
}

// One of the recipes, or 0 when there is none.
int Order(Hero& hero, int building, const std::vector<int>& recipes) {
    if (recipes.empty()) return 0;
    // Nothing is checked from here on: the caller must pass only recipes that went through
    // CanOrder, or bag and purse could fall below zero.
    const int recipe = recipes[Random::Int(0, static_cast<int>(recipes.size()) - 1)];
    for (const MaterialCost& cost : Recipe(recipe).res)
        if (cost.id > 0) hero.bag[cost.id] -= cost.num;
    const int fee = Fee(recipe);
    hero.Pay(
        {.building = building, .price = fee, .line = kLog.MadeToOrder(hero, ItemCode(itemConfig::IdOf(recipe)), fee)});
    return recipe;
}

}  // namespace

bool Hero::AutoCraft(int part) {
    if (IsVisitor() || part < 1 || part > 6 || equState[part - 1] == 1) return false;
    const int shop = Helper::ShopOf(part);
    // Draws below 26 stop him, so he goes on about three times in four.
    if (!DataManager::Instance()->ShopSetting(shop).autoCraft || Random::Int(0, 100) < 26) return false;
    const int made = Order(*this, shop, FilterFormula(*this, part));
    if (made == 0) return false;
    // He changes only after Order has paid; when it returns 0, he keeps his old piece, and mood
    // and study points stay the same.
    UpdateEquipment(part - 1, made);
    AddMoodPoint(1);
    createStudyPointsByEqu(made, itemConfig::QualityOf(made));
    return true;
}

bool Hero::AutoCraftTools() {
    DataManager& town = *DataManager::Instance();
    // Draws below 66 stop him, so only about one try in three goes on.
    if (!town.ShopSetting(Building::AlchemyShop).autoCraft || Random::Int(0, 100) < 66) return false;
    std::vector<int> recipes = RecipesOf(formulaConfig::Potion);
    // Potions that the town has in store are not made to order.
    std::erase_if(recipes,
                  [&](int recipe) { return DataHelper::CountOf(town.bag, recipe) > 0 || !CanOrder(*this, recipe); });
    const int made = Order(*this, Building::AlchemyShop, recipes);
    if (made == 0) return false;
    // The potion goes into his own bag, not the town's.
    ++bag[made];
    AddMoodPoint(3);
    return true;
}
