#include "Galas.h"

#include "TownTest.h"

struct GalasTest : TownTest {};

TEST_F(GalasTest, AFestivalIsPaidForAndCountedTogetherWhateverHappensNext) {
    constexpr int watermelons = 1;
    AddHero(1, 2, 10).moodPoint = 0;
    town.coin = 1000;
    town.diamond = 1000;
    town.Save(true);
    ASSERT_TRUE(Helper::DoGalaEvent(watermelons, 1));
    const std::pair left(town.coin, town.diamond);
    EXPECT_NE(left, std::pair(1000, 1000));
    ASSERT_TRUE(Reopen());  // the game has ended without a further save
    EXPECT_EQ(std::pair(town.coin, town.diamond), left);
    EXPECT_EQ(Helper::GalasLeft(), 2);
    town.MonthEvent(1);
    EXPECT_EQ(Helper::GalasLeft(), 3);
}
