/*
 * Picks recipe ids out of the formula table, in table order, by handing Select a different
 * condition for each source of recipes.
 */
#include "Recipes.h"

#include "formulaConfig.h"
#include "itemConfig.h"

template <class Wanted>
static std::vector<int> Select(Wanted wanted) {
    std::vector<int> ids;
    for (const formulaConfig& recipe : formulaConfigMgr::Instance())
        if (wanted(recipe)) ids.push_back(recipe.id);
    return ids;
}

// The building that sells what a hero wears there: weapon shop 5, armour shop 6, jewellery shop 7.
static int ShopOf(int part) {
    return part < 1 || part > 6 ? 0 : part == 1 ? 5 : part <= 4 ? 6 : 7;
}

std::vector<int> GetDeflautFormula() {
    return Select(
        [](const formulaConfig& recipe) { return recipe.type == 1 && recipe.lv == 1 && recipe.quality == 1; });
}

// Level 1 asks for lv 0, level 3 for lv 20. The default recipes, with lv 1, never fit here, as
// only multiples of ten do.
std::vector<int> GetFormula(int building, int level) {
    return Select([&](const formulaConfig& recipe) {
        return recipe.type == 1 && recipe.quality == 1 && recipe.lv == (level - 1) * 10 &&
               ShopOf(itemConfigMgr::Instance()[recipe.itemId].part) == building;
    });
}

// Here level 1 already means lv 10, and quality plays no part.
std::vector<int> GetAssociationlFormula(int level) {
    return Select([&](const formulaConfig& recipe) { return recipe.type == 2 && recipe.lv == level * 10; });
}
