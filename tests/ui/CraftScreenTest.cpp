// The crafting screen: from the first recipe to the finished piece on the shelf.
#include "CraftCells.h"
#include "CraftDialogs.h"
#include "DataManager.h"
#include "News.h"
#include "ScreenTest.h"
#include "UIConfirmDlg.h"
#include "UICraft.h"
#include "buildingConfig.h"

namespace {

// Starts with a weapon shop of level 1, two empty places in its queue and enough gold and
// diamonds, but an empty-handed crafter: tests that need materials fill the bag themselves.
struct CraftScreenTest : ScreenTest {
    CraftScreenTest() {
        town.build[Building::WeaponShop] = {1};
        town.craft[Building::WeaponShop].resize(2);
        town.coin = 100000;
        town.diamond = 5000;
    }
    UICraft& Open() {
        auto screen = UICraft::createNode("UICraft.ccbi");
        screen->SetTag(1);
        return *Root()->Add(std::move(screen));
    }
};

}  // namespace

TEST_F(CraftScreenTest, WhatIsMadeGoesOnTheShelf) {
    for (int material = 100; material < 1000; ++material) town.bag[material] = 500;
    Open();
    Press("Make");
    auto& queue = town.craft[Building::WeaponShop];
    ASSERT_GT(queue[0].seconds, 0);
    EXPECT_EQ(queue[1].formulaId, 0);
    // One of the two places is already in use, so MAX can add only one more piece. The next press
    // of Make then has to be refused.
    Press("MAX");
    EXPECT_GT(queue[1].formulaId, 0);
    Press("Make");
    EXPECT_TRUE(Shows("All places are taken"));
    // Finishes the piece without waiting. The screen is told by Refresh before the click, which
    // then collects the piece instead of treating it as work in progress.
    queue[0].seconds = 0;
    UICraft::Self()->Refresh();
    UICraft::Self()->ClickItems2ByIndex(0);
    EXPECT_EQ(town.shop[0].size(), 1);
    EXPECT_TRUE(Shows("Research points gained"));
}

TEST_F(CraftScreenTest, ALongQueueShowsWhatHasJoinedItAndLaterWhatIsLeft) {
    for (int material = 100; material < 1000; ++material) town.bag[material] = 500;
    auto& places = town.craft[Building::WeaponShop];
    places.resize(8);
    Open();
    // Takes the last grid in the tree as the queue, so the test depends on the order of the grids
    // in the layout.
    CellGrid* queue = All<CellGrid>(Root()).back();
    for (int piece = 0; piece < 6; ++piece) Press("Make");
    // The sixth piece has index 5. Its cell exists only if the grid has moved along with the
    // growing queue.
    EXPECT_TRUE(queue->CellAt(5));
    // With five of six pieces finished, collecting makes the queue much shorter. The grid then has
    // to show its beginning and not stay at a place that has become empty.
    for (int done = 0; done < 5; ++done) places[done].seconds = 0;
    UICraft::Self()->Refresh();
    UICraft::Self()->ClickItems2ByIndex(1);
    EXPECT_TRUE(queue->CellAt(0));
}

TEST_F(CraftScreenTest, APlaceThatIsBoughtIsInThePriceOfAllAtOnce) {
    for (int material = 100; material < 1000; ++material) town.bag[material] = 500;
    // The queue has places 0 and 1, so index 2 is the one for sale. After MAX no place may be left
    // without a recipe, the new one included.
    Open().ClickItems2ByIndex(2);
    Press("MAX");
    EXPECT_EQ(std::ranges::count(town.craft[Building::WeaponShop], 0, &ProductionState::craftInfo::formulaId), 0);
}

TEST_F(CraftScreenTest, ARecipeThatIsAskedForComesIntoView) {
    constexpr int noviceDagger = 999101;
    // At this level the list is long enough to leave the dagger out of view at first, which the
    // check before DoSelect makes sure of.
    town.build[Building::WeaponShop] = {7};
    UICraft& screen = Open();
    Frame();
    EXPECT_FALSE(Shows("Novice Dagger"));
    screen.DoSelect(noviceDagger);
    Frame();
    const auto cells = All<UICraftItem1>(Root());
    // Searches within the recipe cells, because the name of the selected recipe could also stand
    // elsewhere on the screen.
    EXPECT_TRUE(std::ranges::any_of(cells, [](UICraftItem1* cell) {
        return std::ranges::any_of(All<Label>(cell), [](Label* label) { return label->Text() == "Novice Dagger"; });
    }));
    screen.DoSelect(1);  // no recipe of this shop: nothing changes
    EXPECT_TRUE(Shows("Novice Dagger"));
}

TEST_F(CraftScreenTest, MissingMaterialsCanBeBoughtByWhoCanPayTheRest) {
    Open();
    Press("Make");
    EXPECT_EQ(town.craft[Building::WeaponShop][0].formulaId, 0);
    // Keeps the old sum for later and leaves 10 coins while the offer is open. Gold has to be
    // checked again on Confirm, and with so little of it Make must not even make the offer.
    const int coins = std::exchange(town.coin, 10);  // spent meanwhile
    Press("Confirm");
    EXPECT_TRUE(Shows("Not enough gold!"));
    Press("Make");
    EXPECT_FALSE(UICraftBuyRes::Self());
    EXPECT_EQ(town.diamond, 5000);
    town.coin = coins;
    // With one of each material the offer covers only the rest. Emptying the bag makes more
    // missing than the dialog had priced.
    for (int material = 100; material < 1000; ++material) town.bag[material] = 1;
    Press("Make");
    town.bag.clear();  // a worker has used them
    // The price has changed, so this press must take no diamonds. It only brings up the new price,
    // which the second press accepts.
    Press("Confirm");
    EXPECT_EQ(town.diamond, 5000);
    Press("Confirm");  // the new price
    EXPECT_LT(town.diamond, 5000);
    EXPECT_GT(town.craft[Building::WeaponShop][0].formulaId, 0);
}

TEST_F(CraftScreenTest, ARecipeBeyondTheShopSaysWhatItNeeds) {
    town.build[Building::WeaponShop] = {0};
    Open().OnMaking(nullptr, Released);
    EXPECT_TRUE(Shows("Lv.0 Weapon Shop"));
}

TEST_F(CraftScreenTest, OnlyTheShopItselfAsksAnewWhenItHasGrown) {
    for (int material = 100; material < 1000; ++material) town.bag[material] = 500;
    Open();
    Press("Make");
    Frame();
    All<UICraftItem2>(Root()).front()->OnClose(Root(), Released);
    // Stops here without a dialog, since the check after the event would otherwise say nothing
    // about the event.
    ASSERT_TRUE(UIConfirmDlg::Self());
    // The Inn is another building than the one on screen, so its completion must leave the open
    // question alone.
    Events::Instance().Send(News::BuildingCompleted, Building::Inn);
    EXPECT_TRUE(UIConfirmDlg::Self());
}
