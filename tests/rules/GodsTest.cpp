// Prayers that the mayor pays for.
#include "Gods.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct GodsTest : TownTest {};

TEST_F(GodsTest, TheChurchSaysWhoAnswersAndHowHighTheyRise) {
    // Without a church the limit is still 1, and it rises from level 2 on. The price follows the
    // limit: ten prayers cost 5000 at limit 1 and 35000 at limit 7, so one costs 500 for each
    // level of the limit.
    for (const auto& [church, gods, limit] : {std::tuple{0, 3, 1}, {1, 3, 1}, {2, 6, 2}, {9, 6, 7}}) {
        town.build[Building::Church].level = church;
        EXPECT_EQ(std::ssize(Helper::OpenGods()), gods);
        EXPECT_EQ(Helper::GodLevelLimit(), limit);
        EXPECT_EQ(Helper::PrayerPrice(10), limit * 5000);
    }
}

TEST_F(GodsTest, PrayersRaiseAGodUntilTheChurchIsTooSmall) {
    town.build[Building::Church].level = 2;
    town.prayInfoMap[1].points = 96;
    // At limit 2 a prayer costs 1000, so four are one coin too dear. An empty result means that
    // nothing was done.
    town.coin = 3999;
    EXPECT_TRUE(Helper::DoGodAlgo(1, 4).empty()) << "too dear";
    town.coin = 10000;
    // 96 gives two points, 80 and below one, 81 and 95 none. From 96 points the first two prayers
    // lead to 99 and the fifth to 100, which raises the god to level 1 and starts the count again.
    // The sixth leaves 1 of the 200 points for the next level, hence 199 left.
    Random::Script({96, 80, 81, 95, 0, 0});
    EXPECT_EQ(Helper::DoGodAlgo(1, 6), (std::vector{2, 1, 0, 0, 1, 1}));
    EXPECT_EQ(town.coin, 4000);
    EXPECT_EQ(Helper::GodLevel(1), 1);
    EXPECT_EQ(Helper::PrayersLeft(1), 199);
    // 197 + 1 + 2 = 200 reaches level 2, the limit of this church. The third prayer is neither
    // held nor paid, so 2000 are taken and not 3000.
    town.prayInfoMap[1].points = 197;
    Random::Script({0, 96});
    EXPECT_EQ(Helper::DoGodAlgo(1, 3), (std::vector{1, 2}));
    EXPECT_EQ(town.coin, 2000) << "what would change nothing costs nothing";
    EXPECT_TRUE(Helper::DoGodAlgo(1, 1).empty());
    EXPECT_EQ(town.coin, 2000);
}

TEST_F(GodsTest, OnlyTownsmenCountAsBlessed) {
    AddHero(1).prayId = 3;
    AddHero(2).prayId = 3;
    heroes.GetEntityFromID(2)->stationMark = Hero::Visitor;
    AddHero(3).prayId = 1;
    // Hero 1 alone counts: the second is a visitor and the third prays to another god.
    EXPECT_EQ(Helper::GetPrayCount(3), 1);
}
