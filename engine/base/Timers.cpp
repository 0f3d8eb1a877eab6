/*
 * Counts the time of each timer down in Tick and calls those that are due. Ending a timer only
 * marks it, and Tick walks a copy of the list and throws the marked ones out at the end, so a call
 * can start, stop or replace timers, its own among them. Find passes over marked ones, so one that
 * was replaced in a call does no harm while it still stands in the list.
 */
#include "Timers.h"

#include <algorithm>

namespace {
constexpr float kFrame = 1.0f / 30;
}

struct Timers::Timer {
    const void* target;
    std::string name;
    float interval;
    Call call;
    int repeat;
    float due;  // until the next call
    float sinceCall = 0;
    bool held = false, ended = false;
};

Timers& Timers::Instance() {
    // Never destroyed: services that end with the process still find it.
    static Timers* timers = new Timers;
    return *timers;
}

std::shared_ptr<Timers::Timer> Timers::Find(const void* target, std::string_view name) const {
    for (const auto& timer : mTimers)
        if (timer->target == target && timer->name == name && !timer->ended) return timer;
    return nullptr;
}

void Timers::Schedule(const void* target, std::string_view name, float interval, Call call, int repeat, float delay) {
    Unschedule(target, name);
    mTimers.push_back(std::make_shared<Timer>(
        Timer{target, std::string(name), interval, std::move(call), repeat, delay > 0 ? delay : interval}));
}

void Timers::Unschedule(const void* target, std::string_view name) {
    if (const auto timer = Find(target, name)) timer->ended = true;
}

void Timers::UnscheduleAll(const void* target) {
    for (const auto& timer : mTimers)
        if (timer->target == target) timer->ended = true;
}

bool Timers::IsScheduled(const void* target, std::string_view name) const {
    return Find(target, name) != nullptr;
}

void Timers::Hold(const void* target, bool held) {
    for (const auto& timer : mTimers)
        if (timer->target == target) timer->held = held;
}

void Timers::Tick(float dt) {
    const auto timers = mTimers;  // calls may add and end timers; new ones start with the next frame
    for (const auto& timer : timers) {
        if (timer->ended || timer->held) continue;
        timer->due -= dt;
        timer->sinceCall += dt;
        while (timer->due <= 0 && !timer->ended && !timer->held) {
            const bool fast = timer->interval > 0 && timer->interval < kFrame;
            // At an interval of 0.5, a timer that is 0.15 late is due again in 0.35; one that is
            // 1.4 late is due in the next frame, and the rest is forgotten.
            timer->due += timer->interval;
            // A slow timer keeps its beat, but never owes more than one call.
            if (!fast) timer->due = std::max(timer->due, 0.0f);
            // A fast timer of 0.01 in a frame of 0.025 is called twice, with 0.01 and then with
            // the remaining 0.015.
            const float passed = fast && timer->due <= 0 ? timer->interval : timer->sinceCall;
            timer->sinceCall -= passed;
            // Settled before the call, so that the last call finds its name free and can schedule
            // it again. A `repeat` of 2 makes three calls; Forever is below 0 and never counts
            // down.
            if (timer->repeat == 0) timer->ended = true;
            if (timer->repeat > 0) --timer->repeat;
            timer->call(passed);
            if (!fast) break;
        }
    }
    std::erase_if(mTimers, [](const auto& timer) { return timer->ended; });
}

void Timers::Clear() {
    // The marks are for a Tick under way, whose copy of the list still holds these timers.
    for (const auto& timer : mTimers) timer->ended = true;
    mTimers.clear();
}
