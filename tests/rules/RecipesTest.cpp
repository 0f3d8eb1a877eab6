/*
 * Checks which formula ids belong to a shop's number at a given level, including levels that bring
 * none; the test runs without a fixture, as no town is needed.
 */
#include "Recipes.h"

#include <gtest/gtest.h>

namespace {

using Ids = std::vector<int>;

TEST(Recipes, AreKnownByTheLevelsOfTheShops) {
    EXPECT_EQ(GetDeflautFormula(), (Ids{999101, 999201, 999301, 999401, 999501, 999601}));
    EXPECT_EQ(GetFormula(5, 1), Ids{});
    EXPECT_EQ(GetFormula(5, 2), (Ids{111101, 121101, 131101, 141101}));
    EXPECT_EQ(GetFormula(6, 2), (Ids{211101, 212101, 213101, 221101, 222101, 223101, 231101, 232101, 233101}));
    EXPECT_EQ(GetFormula(7, 8), (Ids{310701, 320701}));
    EXPECT_EQ(GetFormula(8, 2), Ids{});
    EXPECT_EQ(GetAssociationlFormula(2), Ids{9912});
}

}  // namespace
