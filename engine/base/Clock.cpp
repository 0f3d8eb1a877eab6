/*
 * Tells the system's time, or a fixed one while `stopped` holds a value. Every reading of the
 * present goes through Now(), so Set() and Advance() reach them all until Release().
 */
#include "Clock.h"

#include <chrono>
#include <optional>

namespace Clock {
static std::optional<double> stopped;

double Now() {
    return stopped ? *stopped
                   : std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

std::int64_t Seconds() {
    return static_cast<std::int64_t>(Now());
}

std::tm Local(std::int64_t seconds) {
    const std::time_t time = seconds;
    std::tm result{};
    localtime_r(&time, &result);
    return result;
}

std::string Text(std::int64_t seconds, const char* pattern) {
    const std::tm time = Local(seconds);
    char buffer[64];
    return {buffer, std::strftime(buffer, sizeof buffer, pattern, &time)};
}

void Set(double seconds) {
    stopped = seconds;
}

void Advance(double seconds) {
    // Also stops a clock that was running, at the present time plus the seconds.
    stopped = Now() + seconds;
}

void Release() {
    stopped.reset();
}

}  // namespace Clock
