/*
 * Plays through the chapters that introduce a new town and checks which of them comes next.
 * NextChapter names a chapter or gives -1, BeginChapter prepares the town for it or refuses, and
 * FinishChapter ticks it off. A chapter that was begun but not finished is offered again, so
 * beginning it twice must neither pay twice nor take away what was earned.
 */
#include "Chapters.h"

#include "MissonBoard.h"
#include "Requests.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct ChaptersTest : TownTest {
    // Finishes each chapter as soon as it is named; otherwise NextChapter would name the same one
    // again and the loop would not end.
    std::vector<int> Told() {
        std::vector<int> chapters;
        for (int next = NextChapter(); next != -1; next = NextChapter()) {
            chapters.push_back(next);
            FinishChapter(next);
        }
        return chapters;
    }
};

TEST_F(ChaptersTest, ComeInTheirOrderAndWhenTheTownIsReady) {
    InitGame();
    EXPECT_EQ(Told(), (std::vector{0, 1, 3, 4, 5, 7, 6}));
    UserData::SetIntValue("YD6", -1);
    EXPECT_FALSE(BeginChapter(NextChapter())) << "nothing is made without a weapon shop";
    town.build[Building::WeaponShop].level = 2;
    EXPECT_TRUE(BeginChapter(NextChapter()));
}

TEST_F(ChaptersTest, ATownThatHasGrownByItselfNeedsNone) {
    town.worldLevel = 10;
    EXPECT_EQ(NextChapter(), -1);
    EXPECT_EQ(UserData::GetIntValue("YD7", -1), 1) << "help with the buildings waits for this one";
    UserData::SetIntValue("YD7", -1);  // as older games have left it
    town.worldLevel = 1;
    EXPECT_EQ(NextChapter(), -1);
}

TEST_F(ChaptersTest, GoOnWhateverBecomesOfTheTownMeanwhile) {
    InitGame();
    BeginChapter(0);
    for (int id = 1; id <= 16; ++id) AddHero(id);
    town.worldLevel = 10;
    town.AddDiamond(30, Flow::Gain);
    town.missonIds[0] = -1;
    Helper::PublishRes(Building::Guild, 101, 1);
    ASSERT_TRUE(town.IsHasTask(-1));
    EXPECT_EQ(Told(), (std::vector{0, 3, 4, 5, 7, 6})) << "who has heroes needn't pay for others";
}

TEST_F(ChaptersTest, RecruitingBeginsAnewWhereThatCostsNothing) {
    InitGame();
    FinishChapter(0);
    const int coins = town.coin, diamonds = town.diamond;
    // Leaves chapter 1 in the middle with the given heroes and diamonds and 7 coins, as a player
    // would who has spent the rest.
    const auto breakOff = [&](int heroesThere, int diamondsThere) {
        BeginChapter(1);
        heroes.Clear(false);
        for (int id = 1; id <= heroesThere; ++id) AddHero(id);
        town.coin = 7;
        town.diamond = diamondsThere;
        return NextChapter();
    };
    ASSERT_EQ(breakOff(2, 300), 1);
    // Marks one of the two heroes, so that a new beginning has to tell him from the recruited one,
    // who goes.
    heroes.GetEntityFromID(1)->spId = 2;
    BeginChapter(1);
    EXPECT_EQ(heroes.GetCount(), 1);
    EXPECT_TRUE(heroes.IsSpHeroExist(2)) << "he was won, not recruited";
    EXPECT_EQ(town.coin, coins);
    EXPECT_EQ(town.diamond, diamonds);
    // 300 diamonds went back to the amount at the start; 30 more than that amount have to stay.
    ASSERT_EQ(breakOff(2, diamonds + 30), 1);
    BeginChapter(1);
    EXPECT_EQ(town.diamond, diamonds + 30) << "they were earned";
    EXPECT_EQ(breakOff(3, 300), 3);
}

TEST_F(ChaptersTest, WhoBuildsBeforeHeRecruitsHearsOfItAndKeepsWhatHeHas) {
    InitGame();
    FinishChapter(0);
    town.worldLevel = 4;
    town.coin = 7;
    AddHero(1);
    town.ResetRecruitTime(true);
    ASSERT_EQ(NextChapter(), 1);
    BeginChapter(1);
    EXPECT_EQ(town.CalRecruitTime(), 0) << "newcomers come at once";
    EXPECT_EQ(town.coin, 7);
    EXPECT_EQ(heroes.GetCount(), 1);
}

TEST_F(ChaptersTest, TheFirstMissionPaysOnceAndIsNotCalledBack) {
    InitGame();
    const int coins = town.coin;
    // Begun three times, but the 1000 coins may come once.
    for (int start = 0; start < 3; ++start) ASSERT_TRUE(BeginChapter(3));
    EXPECT_EQ(town.coin, coins + 1000);
    for (const int chapter : {0, 1}) FinishChapter(chapter);
    EXPECT_EQ(NextChapter(), 3);
    town.SetMissonState(kFirstMission, 0);
    EXPECT_EQ(NextChapter(), 4);
}
