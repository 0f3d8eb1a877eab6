#include "Chapters.h"

#include "TownTest.h"
#include "buildingConfig.h"

struct ChaptersTest : TownTest {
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
    EXPECT_EQ(Told(), (std::vector{0, 1, 3, 4, 5, 7}));
    town.build[Building::WeaponShop].level = 1;
    EXPECT_EQ(NextChapter(), 6);
    town.build[Building::WeaponShop].level = 2;
    EXPECT_EQ(NextChapter(), -1);
}

TEST_F(ChaptersTest, ATownThatHasGrownByItselfNeedsNone) {
    town.worldLevel = 10;
    EXPECT_EQ(NextChapter(), -1);
    EXPECT_EQ(UserData::GetIntValue("YD7", -1), 1) << "help with the buildings waits for this one";
}

TEST_F(ChaptersTest, OnlyATownWithNothingToLoseRecruitsAnew) {
    InitGame();
    FinishChapter(0);
    const int coins = town.coin, diamonds = town.diamond;
    const auto breakOff = [&](int heroesThere, int diamondsThere) {
        heroes.Clear(false);
        for (int id = 1; id <= heroesThere; ++id) AddHero(id);
        town.coin = 7;
        town.diamond = diamondsThere;
        UserData::SetIntValue("YD1", -1);
        return NextChapter();
    };
    ASSERT_EQ(breakOff(2, 300), 1);
    BeginChapter(1);
    EXPECT_EQ(heroes.GetCount(), 0);
    EXPECT_EQ(town.coin, coins);
    EXPECT_EQ(town.diamond, diamonds);
    EXPECT_EQ(breakOff(3, 300), 3);
    EXPECT_EQ(breakOff(2, diamonds + 1), 3) << "they were bought";
    FinishChapter(4);
    EXPECT_NE(breakOff(0, 0), 1);
}

TEST_F(ChaptersTest, GoOnInATownThatHasGrownMeanwhile) {
    for (int id = 1; id <= 16; ++id) AddHero(id);
    for (const int chapter : {0, 1, 3, 4}) FinishChapter(chapter);
    EXPECT_EQ(NextChapter(true), 5);
    EXPECT_EQ(NextChapter(), -1);
}
