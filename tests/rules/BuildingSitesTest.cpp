/*
 * Takes a building from the check of its conditions through payment and building site to its next
 * level, finished early for diamonds. An empty answer from StartBuilding doesn't prove that work
 * has begun, as a building at its highest level gives it too. So the tests also look at
 * BuildingSite, which is -1 while nothing is being built.
 */
#include "BuildingSites.h"

#include "TownTest.h"
#include "buildingConfig.h"

struct BuildingSitesTest : TownTest {
    BuildingSitesTest() {
        town.build[Building::TownHall] = {1};
        town.coin = 1000000;
    }
};

TEST_F(BuildingSitesTest, ABuildingRisesWhenItIsPaidAndItsTimeIsOver) {
    constexpr int stone = 981;
    town.build[Building::TownHall] = {2};
    town.build[Building::WeaponShop] = {1};
    town.buildTradeInfoMap[Building::WeaponShop].upgradeVisitors = 50;
    // The price takes 5 of these 12 stones, which leaves 7.
    town.bag[stone] = 12;
    ASSERT_EQ(Helper::StartBuilding(Building::WeaponShop), "");
    EXPECT_EQ(town.coin, 1000000 - 3000);
    EXPECT_EQ(town.bag[stone], 7);
    EXPECT_EQ(town.BuildingSite(), Building::WeaponShop);
    EXPECT_NE(Helper::StartBuilding(Building::ArmourShop), "") << "one at a time";
    EXPECT_EQ(town.BuildingLevel(Building::WeaponShop), 1);

    // Exactly the price of the seconds left, so finishing has to bring the diamonds down to 0.
    town.diamond = DataHelper::FastBuilding(Helper::BuildSeconds(Building::WeaponShop));
    EXPECT_TRUE(Helper::FinishBuilding(Building::WeaponShop));
    EXPECT_EQ(town.BuildingLevel(Building::WeaponShop), 2);
    EXPECT_EQ(Helper::VisitorsMissing(Building::WeaponShop), 200 - 50) << "who has come counts for the next level, too";
    EXPECT_EQ(town.diamond, 0);
    EXPECT_EQ(town.BuildingSite(), -1);
}

TEST_F(BuildingSitesTest, WhatIsShortIsSaidAndNothingIsTaken) {
    town.coin = 1;
    EXPECT_EQ(Helper::CheckBuildState(Building::WeaponShop), -3);
    EXPECT_NE(Helper::StartBuilding(Building::WeaponShop), "");
    EXPECT_EQ(town.coin, 1);
    EXPECT_EQ(town.BuildingSite(), -1);

    town.coin = 1000000;
    // Nothing but the coins has changed, so the -3 came from the price.
    EXPECT_EQ(Helper::CheckBuildState(Building::WeaponShop), 3);
    town.build[Building::WeaponShop] = {1};
    EXPECT_EQ(Helper::CheckBuildState(Building::WeaponShop), 0) << "the town hall has to rise first";
    EXPECT_NE(Helper::BuildCondition(Building::WeaponShop), "");
    town.build[Building::WeaponShop] = {7};
    EXPECT_EQ(Helper::StartBuilding(Building::WeaponShop), "");
    EXPECT_EQ(town.BuildingSite(), -1) << "it can't rise any more";
}
