/*
 * Answers which recipes belong to a type, shop level or building by filtering the recipe table,
 * whose order the id lists keep.
 */
#include "Recipes.h"

#include "Discovery.h"
#include "NpcBufferHelper.h"
#include "TownState.h"
#include "formulaConfig.h"

template <class Wanted>
static std::vector<int> Select(Wanted wanted) {
    std::vector<int> ids;
    for (const formulaConfig& recipe : formulaConfigMgr::Instance())
        if (wanted(recipe)) ids.push_back(recipe.id);
    return ids;
}

const std::vector<int>& RecipesOf(int type) {
    // Built on the first call and kept, so the returned reference stays valid. A type without any
    // recipe makes at() throw.
    static const std::map<int, std::vector<int>> byType = [] {
        std::map<int, std::vector<int>> found;
        for (const formulaConfig& recipe : formulaConfigMgr::Instance()) found[recipe.type].push_back(recipe.id);
        return found;
    }();
    return byType.at(type);
}

std::vector<int> GetDeflautFormula() {
    return Select([](const formulaConfig& recipe) {
        return recipe.type == formulaConfig::Gear && recipe.lv == 1 && recipe.quality == 1;
    });
}

std::vector<int> GetFormula(int building, int level) {
    return Select([&](const formulaConfig& recipe) {
        // Shop levels unlock recipes in steps of ten: level 1 gives those of lv 0, level 3 those
        // of lv 20. Each call answers one step, not the ones below it.
        return recipe.type == formulaConfig::Gear && recipe.quality == 1 && recipe.lv == (level - 1) * 10 &&
               Helper::NpcId(recipe.id) == building;
    });
}

std::vector<int> GetAssociationlFormula(int level) {
    return Select(
        [&](const formulaConfig& recipe) { return recipe.type == formulaConfig::Medal && recipe.lv == level * 10; });
}

bool Helper::IsFoodCanMake(const formulaConfig& recipe, int building) {
    // A building of level 3 manages recipes up to lv 30. Ingredient slots with an id or number
    // below 1 are empty and don't stand in the way.
    return 10 * OpenTown().BuildingLevel(building) >= recipe.lv &&
           std::ranges::all_of(
               recipe.res, [](const MaterialCost& cost) { return cost.id < 1 || cost.num < 1 || IsFinded(cost.id); });
}
