/*
 * Checks festivals: who can be invited, what the town pays, how often one may be held in a month
 * and what the news says. DoGalaEvent does the whole step, from refusal to payment and counting,
 * and the tests read its result, the purses and GalasLeft. The allowance is three a month and
 * MonthEvent renews it.
 */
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
    // A copy of both values, so it can be compared after Reopen has replaced the town's own.
    const std::pair left(town.coin, town.diamond);
    // Makes sure something was paid; otherwise the comparison after reopening would prove nothing.
    EXPECT_NE(left, std::pair(1000, 1000));
    ASSERT_TRUE(Reopen());  // the game has ended without a further save
    EXPECT_EQ(std::pair(town.coin, town.diamond), left);
    // The count survived together with the payment, so reopening gives back neither the money nor
    // the festival.
    EXPECT_EQ(Helper::GalasLeft(), 2);
    town.MonthEvent(1);
    EXPECT_EQ(Helper::GalasLeft(), 3);
}

TEST_F(GalasTest, ThreeFestivalsAMonthArePaidForAndMakeHeroesGlad) {
    constexpr int coins500 = 3;
    Hero& guest = AddHero(1);
    town.coin = 499;
    EXPECT_FALSE(Helper::DoGalaEvent(coins500, 1)) << "too dear";
    town.coin = 20000;
    ASSERT_TRUE(Helper::DoGalaEvent(coins500, 1));
    EXPECT_EQ(town.coin, 19500);
    EXPECT_GE(guest.coin, 500);
    // These two use up the month's allowance of three, so that the next call fails for that
    // reason, with plenty of coins left.
    Helper::DoGalaEvent(coins500, 1);
    Helper::DoGalaEvent(coins500, 1);
    EXPECT_FALSE(Helper::DoGalaEvent(coins500, 1));
}

TEST_F(GalasTest, NobodyIsPaidForWhomAFestivalCannotMakeGladder) {
    constexpr int watermelon = 1;
    town.coin = 20000;
    EXPECT_FALSE(Helper::DoGalaEvent(watermelon, 1)) << "nobody lives here";
    Hero& guest = AddHero(1);
    // One below the ceiling of 255, so he can still gain and counts as a guest. At 255 he no
    // longer does, and the refusal leaves the coins untouched.
    guest.moodPoint = 254;
    EXPECT_EQ(Helper::MostGuests(watermelon), 1);
    guest.moodPoint = 255;
    EXPECT_FALSE(Helper::DoGalaEvent(watermelon, 1));
    EXPECT_EQ(town.coin, 20000);
}

TEST_F(GalasTest, AWelcomeForVisitorsIsHeldForTheWholeTown) {
    constexpr int welcome = 6;
    AddHero(1);
    town.coin = 35000;
    for (const int percent : {50, 100}) {
        // The second argument is 2 although one hero lives here. It does not multiply the price:
        // two welcomes at 15000 take 35000 down to 5000. Their effects add up, 50 percent and then
        // 100.
        const auto news = Helper::DoGalaEvent(welcome, 2);
        ASSERT_TRUE(news);
        EXPECT_EQ(*news, std::vector{Helper::TextFromCode(Helper::Message<int>(3117), percent)});
    }
    EXPECT_EQ(town.coin, 5000) << "each is paid once";
}
