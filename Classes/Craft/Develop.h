// New recipes for gear, found at the workshop's furnace: research points are its fuel, and the hotter it burns, the
// better the recipe may be. What comes out may be known already; then a part of the fuel is left.
#pragma once
#include <array>
#include <vector>

#include "Quality.h"

struct workshopConfig;

using StudyPoints = std::array<int, 3>;  // ordinary, advanced and rare ones

namespace Helper {

int MaxDevelopLevel();  // by the workshop's own; there are no recipes beyond the seventh
float DevelopPower(const StudyPoints& points);
float MaxDevelopPower(const workshopConfig& level);
int DevelopCoins(const workshopConfig& level);

QualityChances CalDevelopChances(const workshopConfig& level, int power);  // a cold furnace has none

// Spreads fuel by chance until the furnace has all that this level needs, or everything that the town has.
StudyPoints FillFurnace(const workshopConfig& level);

// A recipe for that part of the equipment (1 to 6). Where none has the quality, the next lower one is asked.
int GetRandomFormulaByLev(int recipeLevel, int quality, int part);

struct Collected {
    int known = 0, total = 0;
};
Collected CollectedRecipes(int recipeLevel, int part);
std::vector<int> MissingQualities(int recipeLevel, int part);  // those with recipes that nobody knows

struct Developed {
    int recipe = 0;
    bool isNew = false;
    StudyPoints left{};  // of the fuel, when the recipe was known
};
// Takes coins and points, which must be there, and saves.
Developed Develop(const workshopConfig& level, const StudyPoints& points, int quality, int part);
int LastDeveloped();  // its number in the collection book; -1 before the first one

}  // namespace Helper
