/*
 * Puts the clock to a chosen time and releases it, writes calendar times in a fixed zone, and pins
 * how percentages are cut.
 */
#include "Clock.h"

#include <gtest/gtest.h>

#include "Maths.h"

TEST(ClockTest, StandsWhereATestPutsIt) {
    Clock::Set(1000.75);
    Clock::Advance(60);
    EXPECT_EQ(Clock::Now(), 1060.75);
    EXPECT_EQ(Clock::Seconds(), 1060);
    Clock::Release();
    EXPECT_GT(Clock::Now(), 1.7e9);
}

TEST(ClockTest, WritesLocalCalendarTime) {
    // POSIX counts zones westward, so XYZ-8 is eight hours ahead of UTC.
    setenv("TZ", "XYZ-8", 1);
    tzset();
    EXPECT_EQ(Clock::Text(0, "%Y/%m/%d %H:%M:%S"), "1970/01/01 08:00:00");
    EXPECT_EQ(Clock::Local(86400).tm_mday, 2);
    EXPECT_EQ(Clock::Text(0, "%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y%Y"), "");
    unsetenv("TZ");
    tzset();
}

TEST(MathsTest, PercentagesAreCutAsPlayersSeeThem) {
    EXPECT_EQ(static_cast<int>(Lower(500, 10)), 450);
    EXPECT_EQ(static_cast<int>(Raise(500, -10)), 450);
    // On paper this is 3150; the cast cuts a result just below it.
    EXPECT_EQ(static_cast<int>(Raise(3000, 5)), 3149);
}
