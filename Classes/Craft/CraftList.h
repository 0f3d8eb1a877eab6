// Which recipes a shop works by, and in which order the mayor sees them.
#pragma once
#include <vector>

namespace Helper {

void LearnShopRecipes();        // what the town knows without research, by the levels of its shops
int CraftCoins(int recipe);     // what one job costs today
int CraftPlaces(int building);  // how many jobs the shop's level allows, bought places included
// Of what this shop makes: the hearted first, the most demanding on top. `foodType`: 0 all, 1 drinks, 2 meals; only the
// farm knows the difference. `inStock` leaves what the materials suffice for.
std::vector<int> CraftList(int building, int foodType, bool inStock);
bool IsCraftOpen(int building, int recipe);  // the shop's level is high enough for it

}  // namespace Helper
