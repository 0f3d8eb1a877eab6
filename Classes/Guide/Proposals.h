// What the town had better make or buy next. The advisor writes when there is such a thing, and the screens that his
// letters and the daily tasks open begin with it. Recipes and materials, the best first.
#pragma once
#include <vector>

class Hero;

namespace Helper {

std::vector<int> GearRecipes(int part);  // all that its shop is good enough for
// Those of them to make: for this hero what he can wear, and otherwise what some hero would rather wear than his own.
// What can be made at once comes first.
std::vector<int> GearToMake(int part, const Hero* wearer = nullptr);
bool RunsShort(int good);  // with a quarter of what the warehouse holds of each
// For inn, pub or alchemy shop: what runs short there, while its materials abound.
std::vector<int> ProductsToMake(int house);
// On the black market: of what the town has too little for a recipe that it works by, or for its next building.
std::vector<int> MaterialsToBuy();

}  // namespace Helper
