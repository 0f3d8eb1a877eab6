// New recipes for gear, found at the workshop's furnace: research points are its fuel, and the hotter it burns, the
// better the recipe may be. What comes out may be known already; then a part of the fuel is left.
#pragma once
#include <array>

struct workshopConfig;

using StudyPoints = std::array<int, 3>;  // ordinary, advanced and rare ones

namespace Helper {

int MaxDevelopLevel();  // by the workshop's own; there are no recipes beyond the seventh
float DevelopPower(const StudyPoints& points);
float MaxDevelopPower(const workshopConfig& level);
int DevelopCoins(const workshopConfig& level);

using DevelopChances = std::array<int, 5>;  // percent, for each quality
DevelopChances CalDevelopChances(const workshopConfig& level, int power);
struct DevelopRate {
    int quality = 1, chance = 0;
};
DevelopRate BestRate(const DevelopChances& chances);     // the highest quality within reach
DevelopRate CalTrueRate(const DevelopChances& chances);  // draws the quality of the next recipe

// Spreads fuel by chance until the furnace has all that this level needs, or everything that the town has.
StudyPoints FillFurnace(const workshopConfig& level);

// A recipe for that part of the equipment (1 to 6). Where none has the quality, the next lower one is asked.
int GetRandomFormulaByLev(int recipeLevel, int quality, int part);

struct Collected {
    int known = 0, total = 0;
};
Collected CollectedRecipes(int recipeLevel, int part);
bool MayFindNew(int recipeLevel, const DevelopChances& chances, int part);  // or is all within reach known?

struct Developed {
    int recipe = 0;
    bool isNew = false;
    StudyPoints left{};  // of the fuel, when the recipe was known
};
// Takes coins and points, which must be there, and saves.
Developed Develop(const workshopConfig& level, const StudyPoints& points, int quality, int part);
int LastDeveloped();  // its number in the collection book; -1 before the first one

}  // namespace Helper
