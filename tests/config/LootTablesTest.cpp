// What the build's own check cannot know of treasure boxes and recipes.
#include <gtest/gtest.h>

#include "formulaConfig.h"
#include "itemConfig.h"
#include "materialConfig.h"
#include "truesureboxConfig.h"

TEST(TreasureBoxes, CanBeOpened) {
    const auto& treasures = truesureboxConfigMgr::Instance();
    for (const auto& box : treasures)
        for (const auto& entry : box.entries) {
            // Equal minCount and maxCount are allowed and fix the number; a weight of 0 is not.
            EXPECT_TRUE(entry.weight > 0 && entry.minCount > 0 && entry.minCount <= entry.maxCount) << box.id;
            const bool medal = entry.itemId >= 991 && entry.itemId <= 993;  // promised, but never packed
            // Ids 991 to 993 may lack a row; any other box inside a box must have one, or it could
            // not be opened.
            EXPECT_TRUE(entry.kind != RewardKind::TreasureBox || medal || treasures.Find(entry.itemId)) << box.id;
            EXPECT_FALSE(entry.kind == RewardKind::Material && entry.itemId >= materialConfig::PurpleDiamond)
                << box.id << ": what is counted in the purse has a kind of its own, and in a bag it would be lost";
        }
}

TEST(Recipes, MakeTheItemOfTheirId) {
    // A recipe's id has to be what KeyOf makes of its item and quality, so that these two alone
    // lead to the recipe.
    for (const auto& recipe : formulaConfigMgr::Instance())
        EXPECT_EQ(itemConfig::KeyOf(recipe.itemId, recipe.quality), recipe.id);
    const auto& boots = formulaConfigMgr::Instance()[223203];
    EXPECT_EQ(boots.res[1].id, 101);  // no other quality of them needs cloth
    EXPECT_EQ(boots.res[1].num, 5);
}
