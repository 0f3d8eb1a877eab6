// Research, medals, boosting and breaking up, as the player presses his way through them.
#include "BatchDialogs.h"
#include "DataManager.h"
#include "Develop.h"
#include "GoodsCells.h"
#include "Random.h"
#include "ScreenTest.h"
#include "UICropProcess.h"
#include "UIDevelop.h"
#include "UIEquBoost.h"
#include "UIEquBoostSelect.h"
#include "UIEquDisassemble.h"
#include "UIManufacture.h"
#include "UIManufactureSp.h"
#include "UITown.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

// Workshop and laboratory stand at level 1 and the town has 100000 coins, so a test fails for want
// of them only if it changes them itself.
struct WorkshopScreensTest : ScreenTest {
    static constexpr int Sword(int quality) { return itemConfig::KeyOf(11110, quality); }

    WorkshopScreensTest() {
        town.build[Building::Workshop] = town.build[Building::Laboratory] = {1};
        town.coin = 100000;
    }
    // Puts an unsold iron sword of the given quality at the end of the first shelf. The order of
    // the calls is the order in stock, which needn't be the order on the screen.
    void Keep(int quality) {
        town.shop[0].push_back(
            std::make_shared<shopItemInfo>(shopItemInfo{0, Sword(quality), 1, 100, SaleFlag::Unsold, 100}));
    }
};

}  // namespace

TEST_F(WorkshopScreensTest, TheFurnaceBurnsPointsAndFindsARecipe) {
    town.studyPoints = {0, 25, 0};
    Root()->Add(UIDevelop::createNode("UIDevelop.ccbi"));
    EXPECT_TRUE(Shows("0/20"));
    // One click fills the furnace with 20 of the 25 points, and no more than that.
    Press("One click");
    EXPECT_TRUE(Shows("20/20"));
    EXPECT_TRUE(Shows("43%")) << "of the third quality";
    EXPECT_TRUE(Shows("57%")) << "and the rest of the second";
    // Pressing the kind that is chosen already must not empty the furnace, nor may stepping to the
    // left where there is no other level.
    for (Button* kind : All<Button>(Root()))
        if (kind->Highlighted()) kind->Press();
    UIDevelop::Self()->OnLeft(nullptr, Released);
    EXPECT_TRUE(Shows("20/20")) << "for the kind that is lit already, of the only level";
    // These points arrive after the furnace was filled. Research must take its 20 from what is
    // there now, which gives 3 and 5; writing back an earlier count would lose the 3.
    town.studyPoints[0] += 3;  // heroes' orders go on teaching
    const size_t known = town.formula.size();
    Press("Research");
    EXPECT_EQ(town.formula.size(), known + 1);
    EXPECT_EQ(town.studyPoints, (StudyPoints{3, 5, 0}));
    EXPECT_TRUE(Shows("No." + std::to_string(Helper::LastDeveloped())));
    EXPECT_TRUE(Shows("0/20"));
}

TEST_F(WorkshopScreensTest, TheFurnaceStaysColdWhereNothingNewCanCome) {
    const struct {
        int unknown;
        StudyPoints points;
        const char* reason;
    } cases[] = {{Sword(3), {20, 0, 0}, "This fire finds only what you know. Qualities still missing: Superior"},
                 {Sword(1), {0, 20, 0}, "This fire finds only what you know. Qualities still missing: Ordinary"},
                 {0, {0, 20, 0}, "You know every recipe of this level and kind."}};
    for (const auto& [unknown, points, reason] : cases) {
        town.formula.clear();
        // Every number in the range is taken as known except the one that the case is about. With
        // 0 none is left out, and everything is known.
        for (int recipe = 111101; recipe < 1000000; ++recipe)
            if (recipe != unknown) town.formula.push_back(recipe);
        town.studyPoints = points;
        Node* furnace = Root()->Add(UIDevelop::createNode("UIDevelop.ccbi"));
        Press("One click");
        Press("Research");
        EXPECT_TRUE(Shows(reason));
        // A refusal must cost neither points nor coins.
        EXPECT_EQ(town.studyPoints, points);
        EXPECT_EQ(town.coin, 100000);
        furnace->Remove();
    }

    // The last case has left every recipe known. Now those from 990000 to 999999 are forgotten,
    // such as 999101, and the count for swords must notice it.
    std::erase_if(town.formula, [](int recipe) { return recipe / 10000 == 99; });
    const Helper::Collected swords = Helper::CollectedRecipes(10, 1);
    EXPECT_LT(swords.known, swords.total) << "what novices carry comes from the same fire";
}

TEST_F(WorkshopScreensTest, AHeldButtonAddsPointsUntilItIsLetGo) {
    constexpr Vec2 add = {882, 501};
    town.studyPoints = {50, 0, 0};
    Root()->Add(UIDevelop::createNode("UIDevelop.ccbi"));
    Touches::Instance().Began(0, add);
    Frame();
    // A touch that is broken off after one frame has added one point, and the 30 frames after it
    // must add none.
    Touches::Instance().CancelAll();
    for (int i = 0; i < 30; ++i) Frame();
    EXPECT_TRUE(Shows("1/20"));
    Touches::Instance().Began(0, add);
    // Held for 60 frames, the button fills the furnace and stops at 20, although there are 50
    // points.
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_TRUE(Shows("20/20"));
    Touches::Instance().Ended(0, add);
}

TEST_F(WorkshopScreensTest, AMedalIsMadeAtAPress) {
    town.bag = {{971, 2}};
    Root()->Add(UIManufactureSp::createNode("UIManufactureSp.ccbi"));
    Press("Make");
    EXPECT_TRUE(Shows("Synthesis succeeded!"));
    // One medal takes both stones, so the second press finds none and the filter hides the medal.
    EXPECT_TRUE(Shows("0/2"));
    EXPECT_TRUE(Shows("1")) << "the medal beside its picture";
    Press("Make");
    EXPECT_TRUE(Shows("Not enough material!"));
    Press("Possible");
    EXPECT_FALSE(Shows("Bronze medal")) << "only what can be made";
}

TEST_F(WorkshopScreensTest, ADoubleTapMakesOneMedal) {
    constexpr int stone = 971;
    town.bag = {{stone, 4}};
    Root()->Add(UIManufactureSp::createNode("UIManufactureSp.ccbi"));
    for (const Button* button : All<Button>(Root())) {
        if (button->Title() != "Make") continue;
        const Vec2 at = button->NodeToWorld({20, 20});
        Tap(at);
        // A drag from a point to itself is a second touch right after the first. It must not make
        // another medal: 4 stones become 2 and not 0. The separate tap after it does count.
        Drag(at, at);
        EXPECT_EQ(town.bag[stone], 2);
        Tap(at);
        EXPECT_EQ(town.bag[stone], 0) << "who wants another one presses again";
    }
}

TEST_F(WorkshopScreensTest, WhatNobodyBoughtMakesAnotherPieceBetter) {
    for (const int quality : {1, 5, 5, 5, 5, 5, 5, 5, 5}) Keep(quality);
    Root()->Add(UIEquBoost::createNode("UIEquBoost.ccbi"));
    Press("Intensify");
    Frame();
    // The taps cover two rows of six cells, more than the eight swords need, so that all of them
    // are chosen wherever they lie.
    for (const float y : {520.0f, 400.0f})
        for (float x = 220; x < 800; x += 108) Tap({x, y});
    EXPECT_TRUE(Shows("8/8"));
    EXPECT_TRUE(Shows("100%"));
    Press("Intensify");
    // Using up pieces of the best quality needs a second confirmation, even at a chance of 100
    // percent.
    EXPECT_TRUE(Shows("This uses up good gear, such as Iron sword (Legend). Go on?"));
    Press("Confirm");
    EXPECT_EQ(town.shop[0].front()->itemKey, Sword(5));
    EXPECT_TRUE(Shows("Everything in the warehouse has the best quality already."));
}

TEST_F(WorkshopScreensTest, ABoostedPieceStaysChosen) {
    for (const int quality : {3, 3, 1, 2, 2}) Keep(quality);
    Root()->Add(UIEquBoost::createNode("UIEquBoost.ccbi"));
    Frame();
    Tap({652, 520});  // the last one
    // The fifth cell holds the sword of quality 1, though it was the third to be put in stock: the
    // screen has an order of its own. The pointer is kept to recognise this very piece later.
    const ShopItem chosen = UIEquBoostItemInfo::Self()->boost.Target();
    ASSERT_EQ(chosen->itemKey, Sword(1));
    Random::Script({0, 0.99});  // not the third quality, but certainly the second
    for (const ShopItem& piece : town.shop[0])
        if (itemConfig::QualityOf(piece->itemKey) == 2) UIEquBoostItemInfo::Self()->boost.Toggle(piece);
    Press("Intensify");
    EXPECT_TRUE(Shows("Success! Quality of Iron sword: Excellent"));
    // The piece has a new quality and so may have a new place in the list, but the choice must
    // follow the piece and not the cell.
    EXPECT_EQ(UIEquBoostItemInfo::Self()->boost.Target(), chosen);
}

TEST_F(WorkshopScreensTest, GearThatComesMeanwhileMovesNothing) {
    constexpr int many = 60;
    // Without a laboratory no piece can be chosen, which the red text shows.
    town.build[Building::Laboratory] = {0};
    for (int i = 0; i < many; ++i) Keep(1);
    Root()->Add(UIEquBoost::createNode("UIEquBoost.ccbi"));
    auto* list = All<CellGrid>(Root()).front();
    list->ScrollTo(many - 1);
    // The cell is looked up anew at each call, since the list may have put another in its place.
    const auto level = [list] { return dynamic_cast<UIHouseBagItem*>(list->CellAt(many - 1))->Text()->Tint(); };
    EXPECT_EQ(level(), Color::Red) << "nothing can be chosen";
    Keep(2);
    town.build[Building::Laboratory] = {1};
    Frame(1.1f);
    // The first cell doesn't exist while the list is scrolled to its end. If it did, the refresh
    // would have thrown the player back to the top.
    ASSERT_FALSE(list->CellAt(0)) << "it stays where the player reads";
    EXPECT_EQ(level(), Color::White);
    EXPECT_FALSE(UIEquBoostItemInfo::Self()->boost.Target());
}

TEST_F(WorkshopScreensTest, TheChoiceForABoostEndsWithThePieceThatItIsAbout) {
    for (const int quality : {1, 2, 2}) Keep(quality);
    Root()->Add(UIEquBoost::createNode("UIEquBoost.ccbi"));
    Press("Intensify");
    ASSERT_TRUE(UIEquBoostSelect::Self());
    // A sale time of -1 marks a piece that is gone, while its entry stays on the shelf. The next
    // refresh must close the selection and choose another piece.
    UIEquBoostItemInfo::Self()->boost.Target()->saleTime = -1;
    Frame(1.1f);
    EXPECT_FALSE(UIEquBoostSelect::Self());
    EXPECT_TRUE(UIEquBoostItemInfo::Self()->boost.Target()) << "another one";
}

TEST_F(WorkshopScreensTest, GearIsBrokenUpIntoWhatThePanelShows) {
    Keep(1);
    town.shop[0].push_back(std::make_shared<shopItemInfo>(shopItemInfo{0, 111201, 1, 100, SaleFlag::Unsold, 100}));
    Root()->Add(UIEquDisassemble::createNode("UIEquDisassemble.ccbi"));
    Frame();
    Tap({220, 520});
    // The first cell can't be chosen because the refinery's level is too low; the count goes up
    // only with the second.
    EXPECT_TRUE(Shows("Lv.2 Refinery")) << "the better sword is beyond it";
    Tap({330, 520});
    EXPECT_TRUE(Shows("1/20"));
    Press("Disassemble");
    EXPECT_TRUE(town.bag.empty()) << "it asks first";
    Press("Confirm");
    EXPECT_TRUE(Shows("0/20"));
    EXPECT_TRUE(Shows("You got Copper ore x1, Crystal fragment x1."));
    EXPECT_EQ(town.bag, (std::map<int, int>{{201, 1}, {301, 1}}));
    // Breaking up leaves the entry on the shelf and marks it as gone, so code that goes through
    // the shelf has to look at the sale time.
    EXPECT_EQ(town.shop[0].front()->saleTime, -1);
}

TEST_F(WorkshopScreensTest, APieceThatBreaksDownIntoNothingSaysSo) {
    constexpr int novice = 999301;
    town.shop[0].push_back(std::make_shared<shopItemInfo>(shopItemInfo{0, novice, 1, 100, SaleFlag::Unsold, 100}));
    Root()->Add(UIEquDisassemble::createNode("UIEquDisassemble.ccbi"));
    Frame();
    Tap({220, 520});
    const std::string name(itemConfig::Of(novice).name);
    EXPECT_TRUE(Shows("On its own, " + name + " breaks down into nothing."));
    // The reason is shown and the button can't be pressed, so the piece can't be lost for nothing.
    EXPECT_FALSE(CanPress("Disassemble"));
}

TEST_F(WorkshopScreensTest, ALargeOrderGoesFromItsMaterialsToTheWarehouse) {
    constexpr int dagger = 999101;
    town.build[Building::WeaponShop] = {1};
    for (int material = 100; material < 1000; ++material) town.bag[material] = 50;
    town.bag[Sword(5)] = 3;
    // The copy is taken before anything is ordered, so that Cancel can be checked against the
    // whole bag and not just the sword.
    const auto before = town.bag;
    Clock::Set(1700000000);
    Root()->Add(UIManufacture::createNode("UIManufacture.ccbi"));
    ASSERT_EQ(itemConfig::IdOf(UIManufacture::Self()->Recipe()), itemConfig::IdOf(dagger));
    Press("Add");
    Frame();
    Tap({350, 520});
    EXPECT_TRUE(Shows("1/10"));
    Press("Confirm");
    Press("Amount to produce");
    UIManufactureBatch::Self()->OnOk(nullptr, Released);
    ASSERT_TRUE(town.IsManufacture(dagger));
    // The order takes its ingredients at once: one of the 3 swords is gone before any work is
    // done. Cancel must give back all materials and the coins as well.
    EXPECT_EQ(town.bag[Sword(5)], 2);
    Press("Cancel");
    EXPECT_EQ(town.bag, before);
    EXPECT_EQ(town.coin, 100000);

    UIManufacture::Self()->ShowSelectItems({Sword(5)});
    Press("Amount to produce");
    UIManufactureBatch::Self()->OnOk(nullptr, Released);
    // The clock jumps ahead by 100000 seconds, which is long enough for the order to be finished
    // when CheckManufacture looks.
    Clock::Set(1700100000);
    Random::Script({0.5});  // one in two becomes a legend, with so much stronger a blade in it
    auto overlay = UITown::createNode("UITown.ccbi");
    overlay->CheckManufacture();
    EXPECT_FALSE(town.IsManufacture(dagger));
    // The dagger was ordered as 999101 and comes out as 999105: same item, better quality. The log
    // below names it by 99910, without the quality.
    EXPECT_EQ(town.bag[999105], 1);
    EXPECT_TRUE(Shows("x1"));
    EXPECT_EQ(town.buildingLogs[Building::TownHall].back(), "78|i99910|1");
}

TEST_F(WorkshopScreensTest, TheKitchenCooksAsManyPortionsAsItCanPay) {
    constexpr int bread = 810001, flour = 801;
    town.bag = {{flour, 5}};
    // A portion takes 2 flour and 200 coins. After the first there is flour for another, but 199
    // coins are one too few, and the refused press takes neither.
    town.coin = 399;
    Root()->Add(UICropProcess::createNode("UICropProcess.ccbi"));
    EXPECT_TRUE(Shows("1/2"));
    Press("Make");
    EXPECT_EQ(town.bag, (std::map<int, int>{{flour, 3}, {bread, 1}}));
    Press("Make");
    EXPECT_TRUE(Shows("Not enough gold!"));
    EXPECT_EQ(town.coin, 199);
}
