/*
 * Turns study points into recipes. FillFurnace proposes which points to use, DevelopPower weighs
 * them and CalDevelopChances turns the power into chances for the five qualities. Develop then
 * receives a quality already settled, picks a recipe for it, and only there are coins and points
 * taken from the town. A recipe already known gives part of the points back.
 */
#include "Develop.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "Recipes.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "itemConfig.h"
#include "logConfig.h"
#include "workshopConfig.h"

namespace {

// Shared by DevelopPower and MaxDevelopPower, so that the maximum is exactly a furnace full of
// rare points.
constexpr float kRarePower = 9.2f;

DataManager& Town() {
    return *DataManager::Instance();
}

// All that the furnace can bring at that level for that part. What novices carry comes with the first one.
std::vector<const formulaConfig*> Findable(int recipeLevel, int part) {
    constexpr int firstLevel = 10;
    std::vector<const formulaConfig*> recipes;
    for (const int id : RecipesOf(formulaConfig::Gear)) {
        const formulaConfig& recipe = formulaConfigMgr::Instance()[id];
        const bool fits = recipe.lv == recipeLevel || (recipeLevel == firstLevel && recipe.lv == 1);
        if (fits && itemConfigMgr::Instance()[recipe.itemId].part == part) recipes.push_back(&recipe);
    }
    return recipes;
}

// Where none has the quality, the next lower one is asked.
std::vector<int> FindableOf(int quality, int recipeLevel, int part) {
    std::vector<int> ids;
    // The candidates are fetched once and searched again at each lower quality. If 4 is asked and
    // there are just 2 and 3, those of 3 come back; higher ones are never tried, so the list can
    // stay empty.
    for (const auto recipes = Findable(recipeLevel, part); ids.empty() && quality >= 1; --quality)
        for (const formulaConfig* recipe : recipes)
            if (recipe->quality == quality) ids.push_back(recipe->id);
    return ids;
}

bool IsKnown(int recipe) {
    return std::ranges::count(Town().formula, recipe) > 0;
}

int Sum(const StudyPoints& points) {
    return std::accumulate(points.begin(), points.end(), 0);
}

}  // namespace

namespace Helper {

int MaxDevelopLevel() {
    constexpr int highest = 7;
    return std::clamp(Town().BuildingLevel(Building::Workshop), 1, highest);
}

float DevelopPower(const StudyPoints& points) {
    // Points of 10 ordinary, 5 advanced and 1 rare give 18 + 30 + 9.2 = 57.2.
    const float ordinary = 1.8f * static_cast<float>(points[0]);
    return ordinary + 6.0f * static_cast<float>(points[1]) + kRarePower * static_cast<float>(points[2]);
}

float MaxDevelopPower(const workshopConfig& level) {
    return static_cast<float>(level.needPoints) * kRarePower;
}

int DevelopCoins(const workshopConfig& level) {
    return Cut(Lower(static_cast<float>(level.coinPrice), NpcBufferHelper::NewNpcBuffer(Research::RecipePrice)));
}

QualityChances CalDevelopChances(const workshopConfig& level, int power) {
    std::array<int, 5> percents{};
    // Each band starts where the one before ends, so tierPower must rise strictly or the division
    // fails. With bands up to 100, 200, 400, 800 and 1600, a power of 250 gives 100, 97, 10, 0 and
    // 0 percent: the third is 50 / 200 * 0.4225.
    int from = 0;
    float share = 1;
    for (size_t i = 0; i < percents.size(); ++i) {
        const int to = level.tierPower[i];
        const float reached = static_cast<float>(power - from) / static_cast<float>(to - from);
        percents[i] = Cut(std::clamp(reached * share * 100, 0.0f, 100.0f));
        from = to;
        share *= 0.65f;
    }
    // A quality that fails makes the next lower one more likely, and what is left has the first.
    constexpr std::array comfort = {0, 15, 10, 5};
    // The first quality is either certain or, below one percent of its band, out of reach.
    QualityChances chances{percents[0] < 1 ? 0.0f : 1.0f};
    for (size_t i = 1; i < chances.size(); ++i) {
        if (percents[i] < 1) continue;
        // The extra goes to a quality whose next higher one is possible too. The test for i < 4
        // keeps the look ahead inside the array.
        const int percent = percents[i] + (i < 4 && percents[i + 1] >= 1 ? comfort[i] : 0);
        // 10 percent becomes 11 / 101, about 0.109, and 100 becomes exactly 1. The cap is needed
        // because the extra can lead beyond that.
        chances[i] = std::min(static_cast<float>(percent + 1) / 101, 1.0f);
    }
    return chances;
}

StudyPoints FillFurnace(const workshopConfig& level) {
    StudyPoints left = Town().studyPoints, placed{};
    // When the stock doesn't exceed the need, all of it goes in without a draw. Otherwise points
    // remain for every round below, so the loop comes to an end.
    if (Sum(left) <= level.needPoints) return left;
    while (Sum(placed) < level.needPoints) {
        const int drawn = Random::Int(0, Sum(left));
        int reach = 0;
        for (size_t sort = 0; sort < left.size(); ++sort) {
            reach += left[sort];
            // Sorts are drawn by how many are left: of 50, 30 and 20, a draw up to 50 takes the
            // first, up to 80 the second, and above that the third. Empty sorts are skipped, or a
            // draw of 0 would push their count below zero.
            if (left[sort] == 0 || drawn > reach) continue;
            --left[sort];
            ++placed[sort];
            break;
        }
    }
    return placed;
}

int GetRandomFormulaByLev(int recipeLevel, int quality, int part) {
    constexpr int noviceDagger = 999101;
    const std::vector<int> recipes = FindableOf(quality, recipeLevel, part);
    return recipes.empty() ? noviceDagger : recipes[Random::Int(0, static_cast<int>(recipes.size()) - 1)];
}

Collected CollectedRecipes(int recipeLevel, int part) {
    const auto recipes = Findable(recipeLevel, part);
    const auto known = std::ranges::count_if(recipes, [](const formulaConfig* recipe) { return IsKnown(recipe->id); });
    return {static_cast<int>(known), static_cast<int>(recipes.size())};
}

std::vector<int> MissingQualities(int recipeLevel, int part) {
    // The set drops repeats and puts the qualities in rising order.
    std::set<int> missing;
    for (const formulaConfig* recipe : Findable(recipeLevel, part))
        if (!IsKnown(recipe->id)) missing.insert(recipe->quality);
    return {missing.begin(), missing.end()};
}

Developed Develop(const workshopConfig& level, const StudyPoints& points, int quality, int part) {
    Developed found{.recipe = GetRandomFormulaByLev(level.recipeLevel, quality, part)};
    NpcBufferHelper::CalExp4(Building::Workshop, found.recipe);
    Town().PayCoins(DevelopCoins(level));
    // Heroes' orders may have earned more while the furnace was filled.
    for (size_t sort = 0; sort < points.size(); ++sort) Town().studyPoints[sort] -= points[sort];

    // Asked before the recipe is added to the list, after which it would count as known.
    found.isNew = !IsKnown(found.recipe);
    if (found.isNew) {
        Town().formula.push_back(found.recipe);
        Town().achievements.UpdateAchievement(Quest::Recipes, -1, 1, true);
        Town().WriteLog(Building::Workshop, kLog.FoundRecipe(RecipeCode(found.recipe)));
    } else {
        const float least = Constant("WorkShop.LvReserchPointsBackMinR") / 100;
        const float most = Constant("WorkShop.LvReserchPointsBackMaxR") / 100;
        for (size_t sort = 0; sort < points.size(); ++sort) {
            if (points[sort] < 1) continue;
            // At a drawn share of 0.25, 40 points return 10. Each sort draws its own share, and
            // the result is also kept for the caller.
            found.left[sort] = Cut(static_cast<float>(points[sort]) * Random::Real(least, most));
            Town().studyPoints[sort] += found.left[sort];
        }
    }
    Town().SaveWith([&] {
        // Keeps the book number, not the recipe's id, and a repeated find leaves the old one
        // standing.
        if (found.isNew) UserData::SetIntValue(SlotKey::LastRecipe, formulaConfigMgr::Instance()[found.recipe].bookNo);
    });
    return found;
}

int LastDeveloped() {
    return UserData::GetIntValue(SlotKey::LastRecipe, -1);
}

}  // namespace Helper
