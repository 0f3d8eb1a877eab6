// Building and raising houses, from the list of all and from the plots of the map.
#include "BuildingPlots.h"
#include "BuildingSites.h"
#include "DataManager.h"
#include "Messages.h"
#include "ScreenTest.h"
#include "UIBuilding.h"
#include "UIConfirmDlg.h"
#include "buildingConfig.h"

namespace {

struct BuildingListTest : ScreenTest {
    BuildingListTest() {
        town.build[Building::TownHall] = {1};
        town.coin = 1000000;
    }
};

}  // namespace

TEST_F(BuildingListTest, TheListAndThePlotBeginTheWork) {
    Root()->Add(UIBuilding::createNode("UIBuilding.ccbi"));
    Press("Possible");
    Press("Build");
    const int site = town.BuildingSite();
    ASSERT_NE(site, -1);
    // An end long past makes the work overdue, so that it can be completed without moving the
    // clock.
    town.build[site].endTime = 1;
    town.CompleteBuilding(site, false);
    // With the list gone, the next "Build" can only be the button of the plot's dialog.
    UIBuilding::Self()->Remove();

    // The tag tells the dialog which house its plot is for.
    Root()->Add(UIAddBuildingDlg::createNode("UIAddBuildingDlg.ccbi"), 0, Building::Farm);
    EXPECT_TRUE(Shows("1x1")) << "of the plot";
    Press("Build");
    EXPECT_EQ(town.BuildingSite(), Building::Farm);
}

TEST_F(BuildingListTest, WhatIsPossibleIsListedAndSaysWhatItBrings) {
    town.build[Building::TownHall] = {3};
    town.build[Building::Inn] = {1};
    for (const int stone : {981, 982, 983}) town.bag[stone] = 1000;
    Root()->Add(UIBuilding::createNode("UIBuilding.ccbi"));
    const std::string upgrade = "Lv.2: 20 beds to rest in, and all kinds of delicious food.";
    Press("Possible");
    EXPECT_FALSE(Shows(upgrade)) << "too few visitors";
    EXPECT_NE(Helper::StartBuilding(Building::Inn), "");
    town.buildTradeInfoMap[Building::Inn].upgradeVisitors = 1000;
    // The tab is pressed again because the list was filled before the visitors came.
    Press("Possible");
    EXPECT_TRUE(Shows(upgrade));
    Press("Upgrade");
    EXPECT_EQ(town.BuildingSite(), Building::Inn);
    EXPECT_FALSE(Shows("Town Hall")) << "the player still looks at what is possible";

    // Replacing the whole entry also wipes the end time of the upgrade that was just begun, so the
    // inn is back at level 1 and no work is running. What keeps the list empty now is the lack of
    // coins.
    town.build[Building::Inn] = {1};
    town.coin = 0;
    Press("Possible");
    EXPECT_TRUE(Shows(Helper::TextFromCode(3334)));
}

TEST_F(BuildingListTest, AnotherTabBeginsAtItsBeginning) {
    for (const int stone : {981, 982, 983}) town.bag[stone] = 1000;
    Root()->Add(UIBuilding::createNode("UIBuilding.ccbi"));
    auto* list = All<CellGrid>(Root()).front();
    for (const char* tab : {"Possible", "All"}) {
        list->ScrollTo(6);
        // The grid keeps no cell that is far out of view, so a missing first cell proves that it
        // was scrolled. The same grid is asked again after the press, so a tab must refill it
        // rather than replace it.
        ASSERT_FALSE(list->CellAt(0));
        Press(tab);
        EXPECT_TRUE(list->CellAt(0)) << tab;
    }
}

TEST_F(BuildingListTest, ACardShowsWhatItsNextLevelStillTakes) {
    auto* card = Root()->Add(UIBuildingItem::createNode("UIBuildingItem.ccbi"));
    town.build[Building::Inn] = {1};
    card->UpdateInfo(Building::Inn);
    EXPECT_TRUE(Shows("50")) << "visitors";
    // At the highest level there are no visitors left to ask for, so the number has to vanish.
    town.build[Building::Inn] = {Helper::GetBuildMaxLv(Building::Inn)};
    card->UpdateInfo(Building::Inn);
    EXPECT_FALSE(Shows("50")) << "there is no next one";

    // Counts the visible bars of the card, whichever they are; the test only compares two counts.
    const auto bars = [card] { return std::ranges::count_if(All<NineSlice>(card), &Node::VisibleInTree); };
    constexpr int builder = 9007;
    AddHero(1).talents[builder] = 1;
    ASSERT_EQ(Helper::StartBuilding(Building::Church), "");
    card->UpdateInfo(Building::Church);
    const auto empty = bars();
    // Bringing the end nearer by half the building time looks to the card like half the work done.
    // One more bar is visible then, the filling, which was hidden at zero.
    town.build[Building::Church].endTime -= Helper::BuildSeconds(Building::Church) / 2;
    card->UpdateInfo(Building::Church);
    EXPECT_EQ(bars(), empty + 1) << "the work has begun with nothing done, however fast the builders are";
}

TEST_F(BuildingListTest, WhoHurriesWorkThatHasEndedPaysForNothingMore) {
    ASSERT_EQ(Helper::StartBuilding(Building::Church), "");
    town.diamond = 1000;
    Root()->Add(UIBuilding::createNode("UIBuilding.ccbi"));
    Press("Complete");
    // The work ends while the question about hurrying it is still open.
    town.build[Building::Church].endTime = 1;
    town.CompleteBuilding(Building::Church, false);
    // Read only after the work is complete, since beginning it may have cost coins; from here on
    // nothing may be taken.
    const int coins = town.coin;
    EXPECT_FALSE(UIConfirmDlg::Self()) << "there is nothing left to ask about";
    EXPECT_EQ(town.coin, coins);
    EXPECT_EQ(town.diamond, 1000);
    EXPECT_EQ(town.BuildingSite(), -1);
}
