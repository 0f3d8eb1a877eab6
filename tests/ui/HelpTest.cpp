/*
 * Checks when a building's explanation opens by itself and how its pages turn. The fixture hangs
 * the town map in the root and keeps a plain pointer to it, through which IsExplained enters a
 * building, notes whether help came up and closes both again. Visits and finished chapters carry
 * over within a test, so the order of the checks matters.
 */
#include "BuildingScene.h"
#include "Chapters.h"
#include "DataManager.h"
#include "MainTown.h"
#include "ScreenTest.h"
#include "UIHelp.h"

struct HelpTest : ScreenTest {
    HelpTest() { map = Root()->Add(MainTown::createNode("MainTown.ccbi")); }
    bool IsExplained(int building) {
        map->Open(building);
        const bool explained = UIHelp::Self() != nullptr;
        if (explained) Root()->GoBack();
        BuildingScene::Current()->Remove();
        return explained;
    }
    MainTown* map;
};

TEST_F(HelpTest, ABuildingIsExplainedOnTheFirstVisitAfterTheTutorial) {
    EXPECT_FALSE(IsExplained(Building::Church));
    FinishChapter(7);
    EXPECT_TRUE(IsExplained(Building::Church));
    EXPECT_FALSE(IsExplained(Building::Church));
    EXPECT_TRUE(IsExplained(Building::Pub));
    town.worldLevel = 15;
    EXPECT_FALSE(IsExplained(Building::Inn));
}

TEST_F(HelpTest, LeafsThroughAllPagesInBothDirections) {
    Root()->Add(UIHelp::createNode("UIHelp.ccbi"));
    EXPECT_TRUE(Shows("1/22"));
    EXPECT_TRUE(Shows("Hello, welcome to the world of adventurers!"));
    UIHelp::Self()->ShowHelp(-1);
    EXPECT_TRUE(Shows("22/22"));
    // Taken as a step, 2 runs past the last page and starts over: 22 + 2 - 22 = 2.
    UIHelp::Self()->ShowHelp(2);
    EXPECT_TRUE(Shows("2/22"));
    EXPECT_TRUE(Shows("[Revive]\nWhoever falls pays for the treatment, as far as the purse allows."));
}
