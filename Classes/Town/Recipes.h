#pragma once
#include <vector>

// Which recipes the town knows without research, by the levels of its shops. All answers are recipe ids, in order.

std::vector<int> GetDeflautFormula();  // the novice's six, known from the start
std::vector<int> GetFormula(int building, int level);
std::vector<int> GetAssociationlFormula(int level);  // medals

const std::vector<int>& RecipesOf(int type);  // a formulaConfig::Type; all of them, known or not

struct formulaConfig;

namespace Helper {
// Everybody knows how to cook and brew; but that building has to be good enough, and its ingredients known.
bool IsFoodCanMake(const formulaConfig& recipe, int building);
}  // namespace Helper
