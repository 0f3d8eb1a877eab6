// A plus or a minus that goes on counting while it is held. Its layout names one handler for all that can happen to it:
// "down", "press", "outside" and "cancel".
#pragma once
#include <functional>

#include "Control.h"

inline void CountWhileHeld(Node& screen, int event, const std::function<void()>& step) {
    constexpr const char* held = "Hold";
    constexpr float pause = 0.01f, first = 0.3f;
    const bool counts = event == TouchDown || (event == Released && !screen.IsScheduled(held));  // pressed by code
    screen.Unschedule(held);
    if (counts) step();
    if (event == TouchDown)
        screen.Schedule(
            held, pause, [step](float) { step(); }, Timers::Forever, first);
}
