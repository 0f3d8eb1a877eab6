/*
 * Decides which recipes a building can offer and sorts them for display. LearnShopRecipes fills
 * the town's list of known recipes, from which CraftList picks for the gear shops; the farm and
 * the alchemy shop draw on the whole table instead and are held back by IsFoodCanMake. IsCraftOpen
 * then tells whether a listed recipe may be made at the shop's level.
 */
#include "CraftList.h"

#include <algorithm>

#include "Craft.h"
#include "DataManager.h"
#include "NpcBufferHelper.h"
#include "Recipes.h"
#include "buildingConfig.h"

namespace {

bool IsFood(const formulaConfig& recipe) {
    return recipe.type == formulaConfig::Dish || recipe.type == formulaConfig::Drink;
}

// At the farm 1 means drinks and any other number but 0 means meals. Gear belongs to the shop
// whose number NpcId gives for the recipe.
bool Makes(int building, int foodType, const formulaConfig& recipe) {
    switch (building) {
        case Building::AlchemyShop:
            return recipe.type == formulaConfig::Potion && Helper::IsFoodCanMake(recipe, building);
        case Building::Farm:
            return IsFood(recipe) &&
                   (foodType == 0 || recipe.type == (foodType == 1 ? formulaConfig::Drink : formulaConfig::Dish)) &&
                   Helper::IsFoodCanMake(recipe, building);
        default:
            return recipe.type == formulaConfig::Gear && Helper::NpcId(recipe.id) == building;
    }
}

}  // namespace

void Helper::LearnShopRecipes() {
    DataManager& town = *DataManager::Instance();
    // Merging skips what is known, so this can run again at any time. All levels from 2 up to the
    // present one are gone through, which makes up for any that were missed.
    VecMerge(GetDeflautFormula(), town.formula);
    for (const int shop : {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop})
        for (int level = 2; level <= town.BuildingLevel(shop); ++level) VecMerge(GetFormula(shop, level), town.formula);
}

std::vector<int> Helper::CraftList(int building, int foodType, bool inStock) {
    const DataManager& town = *DataManager::Instance();
    const bool everybodyKnows = building == Building::Farm || building == Building::AlchemyShop;
    std::vector<const formulaConfig*> recipes;
    const auto take = [&](const formulaConfig& recipe) {
        if (Makes(building, foodType, recipe) && (!inStock || IsEnoughRes(recipe.id))) recipes.push_back(&recipe);
    };
    if (everybodyKnows)
        for (const formulaConfig& recipe : formulaConfigMgr::Instance()) take(recipe);
    else
        for (const int id : town.formula) take(formulaConfigMgr::Instance()[id]);
    std::ranges::sort(recipes, std::greater(), [&](const formulaConfig* recipe) {
        const bool hearted = std::ranges::count(town.equLike, recipe->id) == 0;
        // All keys sort downwards. The id comes last to settle ties, so the order doesn't depend
        // on when a recipe was learned.
        return std::tuple(hearted, recipe->lv, recipe->quality, recipe->bookNo, recipe->id);
    });
    std::vector<int> ids;
    for (const formulaConfig* recipe : recipes) ids.push_back(recipe->id);
    return ids;
}

bool Helper::IsCraftOpen(int building, int recipe) {
    const bool isShop = building >= Building::WeaponShop && building <= Building::JewelleryShop;
    // A shop of level 3 opens recipes up to level 30. Other buildings are not limited here.
    return !isShop || formulaConfigMgr::Instance()[recipe].lv <= 10 * DataManager::Instance()->BuildingLevel(building);
}
