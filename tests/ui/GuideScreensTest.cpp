// Sign-in, achievements, capsules, and heroes who ask for another class.
#include "AchievementHelper.h"
#include "CapsuleShow.h"
#include "ClassChange.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "ScreenTest.h"
#include "UIAchievement.h"
#include "UIBoxDrop.h"
#include "UIChangeClassList.h"
#include "UIGashapon.h"

namespace {

struct GuideScreensTest : ScreenTest {};

}  // namespace

TEST_F(GuideScreensTest, AReachedAchievementPaysItsDiamondsOnce) {
    AchievementHelper::Instance()->UpdateAchievement(Quest::FreeRolls, -1, 1, true);
    // The purse is emptied after the achievement has been reached, so whatever lies in it after
    // the press was paid by that press.
    town.diamond = 0;
    Root()->Add(UIAchievement::createNode("UIAchievement.ccbi"));
    Press("Receive");
    const int earned = town.diamond;
    EXPECT_GT(earned, 0);
    UIAchievement::Self()->Remove();
    Root()->Add(UIAchievement::createNode("UIAchievement.ccbi"));
    // Opened a second time, the screen must find nothing left in the group of reached ones, or the
    // same diamonds could be fetched again.
    EXPECT_EQ(AchievementHelper::Instance()->CheckAchievement(1).reached.size(), 0u);
}

TEST_F(GuideScreensTest, ATabOfAchievementsHasABadgeWhileARewardWaitsBehindIt) {
    // Builds a screen for the count and removes it again, so both numbers come from a newly opened
    // screen and the difference of one is the badge alone.
    const auto pictures = [this] {
        auto* list = Root()->Add(UIAchievement::createNode("UIAchievement.ccbi"));
        const auto visible = std::ranges::count_if(All<Sprite>(list), &Sprite::VisibleInTree);
        list->Remove();
        return visible;
    };
    const auto before = pictures();
    AchievementHelper::Instance()->UpdateAchievement(Quest::WorldLevel, -1, 10, false);
    EXPECT_EQ(pictures(), before + 1);
}

TEST_F(GuideScreensTest, CapsulesCostRunes) {
    OpenSlot(0);
    Root()->Add(UIGashapon::createNode("UIGashapon.ccbi"));
    town.rune = 50;
    Press("Draw 10 times");
    // Ten draws cost 45: 50 - 45 = 5. The second press finds too little and must leave the 5
    // alone, without going below zero.
    EXPECT_EQ(town.rune, 5);
    Press("Draw 10 times");
    EXPECT_EQ(town.rune, 5);
    // Opening the slot again reads what was stored, so the payment has to be on record as soon as
    // the draw is made.
    OpenSlot(0);
    EXPECT_EQ(town.rune, 5) << "who closes the game doesn't draw anew";
}

TEST_F(GuideScreensTest, AHeroChangesHisClassWhenTheMayorAgrees) {
    auto made = EntityManager::Instance()->MakeHero(1);
    made->MoveIn(12);
    // The reference is taken before the pointer is moved away; the hero himself stays at the same
    // address, now owned by the manager.
    Hero& hero = *made;
    EntityManager::Instance()->RegisterEntity(std::move(made), false);
    // Hero 1 asks for class 2, the same number that the list is told below and that the filter
    // looks for at the end.
    town.changeClassInfoMap[hero.id] = {hero.id, 2, 5};
    auto list = UIChangeClassList::createNode("UIChangeClassList.ccbi");
    list->SetData(2);
    Root()->Add(std::move(list));
    Press("Agree");
    EXPECT_EQ(hero.classId, 2);
    EXPECT_TRUE(Helper::FilterChangeClassByTarget(2).empty());
}

TEST_F(GuideScreensTest, CapsulesOpenOneByOneAndShowTheWholeSeriesInTheEnd) {
    Root()->Add(UIGashapon::createNode("UIGashapon.ccbi"));
    town.rune = 45;
    Press("Draw 10 times");
    ASSERT_NE(CapsuleShow::Self(), nullptr);
    // Runs second by second until the show has closed itself. The bound of 40 makes a show that
    // never ends fail the test instead of hanging it.
    for (int second = 0; CapsuleShow::Self() && second < 40; ++second)
        for (int i = 0; i < 10; ++i) Frame(0.1f);
    EXPECT_EQ(CapsuleShow::Self(), nullptr);
    EXPECT_NE(UIBoxDrop::Self(), nullptr);
}

TEST_F(GuideScreensTest, ASinglePrizeWaitsForItsWinner) {
    for (const bool skips : {false, true}) {
        UIGashapon* machine = Root()->Add(UIGashapon::createNode("UIGashapon.ccbi"));
        town.rune = 5;
        Press("Draw once");
        // The first round lets 100 frames of 0.1 seconds pass, ten seconds in all, before it
        // skips; the second skips at once. Only after the early skip may the box with the prize
        // open.
        for (int i = 0; i < 100 && !skips; ++i) Frame(0.1f);
        ASSERT_TRUE(CapsuleShow::Self());
        Press("Skip");
        EXPECT_FALSE(CapsuleShow::Self());
        EXPECT_EQ(UIBoxDrop::Self() != nullptr, skips) << "he hasn't seen it yet";
        machine->Remove();
    }
}
