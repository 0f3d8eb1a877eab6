/*
 * Ticks timers frame by frame and checks how often they call and how much time they hand over.
 * Scheduling the same owner and name again replaces the timer, even from within its own call.
 */
#include "Timers.h"

#include <gtest/gtest.h>

struct TimersTest : testing::Test {
    void Run(float seconds, float frame) {
        for (int i = 0, n = static_cast<int>(seconds / frame + 0.5f); i < n; ++i) timers.Tick(frame);
    }
    Timers timers;
    int calls = 0;
    float passed = 0;
    Timers::Call count = [this](float dt) { ++calls, passed += dt; };
};

TEST_F(TimersTest, CallsAsOftenAsTheIntervalSaysWhateverTheFrame) {
    struct Case {
        float interval, frame;
        int calls;
    };
    for (const Case& c :
         {Case{1, 1 / 30.0f, 10}, Case{0.1f, 1 / 30.0f, 100}, Case{0.01f, 1 / 30.0f, 1000}, Case{0, 1 / 32.0f, 320}}) {
        calls = 0, passed = 0;
        // Interval 0 calls once a frame, 320 times in 10 seconds; 0.01 needs about three calls in
        // a frame.
        timers.Schedule(this, "count", c.interval, count);
        Run(10.001f, c.frame);
        EXPECT_NEAR(calls, c.calls, 1) << c.interval;
        EXPECT_NEAR(passed, 10, 0.11) << c.interval;
    }
}

TEST_F(TimersTest, ASlowTimerLeavesAFrameBetweenTwoCallsAndOwesAtMostOne) {
    timers.Schedule(this, "pass", 0.05f, count);
    // The tick spans 60 intervals but makes one call with all 3 seconds. The two short ticks bring
    // one more.
    timers.Tick(3);
    EXPECT_EQ(calls, 1);
    EXPECT_FLOAT_EQ(passed, 3);
    timers.Tick(0.01f);
    timers.Tick(0.01f);
    EXPECT_EQ(calls, 2);
}

TEST_F(TimersTest, MayStopAndReplaceItselfFromItsOwnCall) {
    timers.Schedule(this, "once", 1, [this](float) {
        EXPECT_TRUE(timers.IsScheduled(this, "once"));
        // The last argument allows one repeat, so two calls come and the timer ends.
        timers.Schedule(this, "once", 2, count, 1);
    });
    Run(1, 0.5f);
    EXPECT_EQ(calls, 0);
    Run(10, 0.5f);
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(timers.IsScheduled(this, "once"));
}
