// A running scene for tests: frames that the test counts, a finger that it moves.
#pragma once
#include <gtest/gtest.h>

#include "Director.h"
#include "Touches.h"

struct Stage : testing::Test {
    Stage() {
        Director::Instance().Run(std::make_unique<Scene>());
        Touches::Instance().PlayerActs();  // somebody has just opened it
        Pause();
    }
    void TearDown() override { Director::Instance().Quit(); }
    Scene* Root() { return Director::Instance().RunningScene(); }
    void Frame(float dt = 1 / 30.0f) { Director::Instance().Frame(dt); }

    // So many frames later, no time, what comes is not the second half of a double tap.
    void Pause() {
        for (int frame = 0; frame < 7; ++frame) Frame(0);
    }
    void Tap(Vec2 at) {
        Pause();
        Drag(at, at);
    }
    void Drag(Vec2 from, Vec2 to) {
        Touches::Instance().Began(0, from);
        for (int step = 1; step <= 4; ++step) {
            Touches::Instance().Moved(0, from + (to - from) * (step / 4.0f));
            Frame();
        }
        Touches::Instance().Ended(0, to);
    }
};
