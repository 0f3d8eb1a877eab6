// What the game is measured by. Times are milliseconds of the thread that runs it, unless a name says otherwise.
#pragma once
#include <algorithm>
#include <ctime>

#include "Quads.h"

inline double Took(auto&& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
    };
    const double start = now();
    work();
    return now() - start;
}

// Other programs on the machine only ever make it slower.
inline double Least(int times, auto&& work) {
    double least = Took(work);
    while (--times > 0) least = std::min(least, Took(work));
    return least;
}

// A figure beside its goal, and how often it was missed.
void Tell(const char* what, double is, double goal, const char* unit = "ms");
// A usual frame, also beside the bare pictures that it shows.
void TellFrame(const char* what, const Window& window, auto&& frame) {
    constexpr int series = 8, frames = 40;
    const double takes = Least(series, [&] {
        for (int i = 0; i < frames; ++i) frame();
    });
    const Quads quads(window);
    const double bare = Least(series, [&] {
        for (int i = 0; i < frames; ++i) quads.Draw();
    });
    Tell(what, takes / frames, 10);
    Tell("    beside its bare pictures", takes / bare, 1.3, "");
}

void MeasureTown(Window& window);
void MeasureFight(Window& window);
void MeasureNight(Window& window);
