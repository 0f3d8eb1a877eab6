// Calls that come again and again. A timer belongs to a pair of target and name; the target is any address.
//
// An interval shorter than a frame fires several times in the frame; any longer one fires at most once, so that a
// slow call leaves the screen a frame before the next. Calls get the real time since the last one and do not drift.
// A timer may be stopped, replaced or asked for from inside its own call.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Timers {
public:
    static constexpr int Forever = -1;
    using Call = std::function<void(float)>;

    static Timers& Instance();

    // The first call comes after `interval`, or after `delay` when that is above 0; `repeat` more follow, or no end.
    // The same name on the same target again replaces the old timer and starts from 0. An interval of 0: every frame.
    void Schedule(const void* target, std::string_view name, float interval, Call call, int repeat = Forever,
                  float delay = 0);
    void Unschedule(const void* target, std::string_view name);
    void UnscheduleAll(const void* target);
    bool IsScheduled(const void* target, std::string_view name) const;
    // A held target's timers keep their place and wait.
    void Hold(const void* target, bool held);

    void Tick(float dt);
    void Clear();

private:
    struct Timer;
    std::shared_ptr<Timer> Find(const void* target, std::string_view name) const;
    std::vector<std::shared_ptr<Timer>> mTimers;
};
