/*
 * Compares Random with a std::mt19937 of the same seed, checks its ranges and its scripted
 * numbers, and makes sure that Whim draws without moving it.
 */
#include "Random.h"

#include <gtest/gtest.h>

#include <climits>
#include <random>

TEST(RandomTest, TakesOneDrawForEveryCall) {
    Random::Seed(7);
    std::mt19937 twister(7);
    // Even a range of one value takes a draw, which is why three are discarded below.
    EXPECT_EQ(Random::Int(3, 3), 3);
    EXPECT_GE(Random::Int(INT_MIN, INT_MAX), INT_MIN);
    Random::Real(2, 4);
    twister.discard(3);
    EXPECT_EQ(Random::Real(), static_cast<float>(twister()) * 0x1p-32f);
}

TEST(RandomTest, GivesEveryValueOfARangeAlikeWithBothEnds) {
    Random::Seed(1);
    std::map<int, int> seen;
    for (int i = 0; i < 70000; ++i) ++seen[Random::Int(-3, 3)];
    ASSERT_EQ(seen.size(), 7u);
    EXPECT_EQ(seen.begin()->first, -3);
    // 70000 draws over seven values make 10000 for each; 500 is more than five standard
    // deviations.
    for (const auto& [value, times] : seen) EXPECT_NEAR(times, 10000, 500) << value;
}

TEST(RandomTest, FollowsAScriptBeforeTheTwister) {
    Random::Script({5, 0.25, 0.5});
    EXPECT_EQ(Random::Int(1, 100), 5);
    EXPECT_EQ(Random::Real(), 0.25f);
    EXPECT_EQ(Random::Real(10, 20), 15);
    // The three scripted numbers are used up by the three calls above.
    EXPECT_EQ(Random::Scripted(), 0);
    Random::Script({101});
    // A scripted number outside the range throws instead of being bent into it.
    EXPECT_THROW(Random::Int(1, 100), std::out_of_range);
    Random::Seed(1);
}

TEST(RandomTest, LeavesTheRulesAloneWhenScreensDraw) {
    Random::Seed(3);
    const int first = Random::Int(0, 1000000);
    Random::Seed(3);
    for (int i = 0; i < 1000; ++i) {
        const int picture = Whim::Int(1, 4);
        ASSERT_TRUE(picture >= 1 && picture <= 4);
        ASSERT_LE(Whim::Real(2, 3), 3);
    }
    EXPECT_EQ(Random::Int(0, 1000000), first);
}
