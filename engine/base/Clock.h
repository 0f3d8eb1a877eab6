// The wall clock, which may jump either way. Timers and actions don't run on it.
#pragma once
#include <cstdint>
#include <ctime>
#include <string>

namespace Clock {

double Now();            // seconds since 1970, UTC
std::int64_t Seconds();  // the same in whole seconds

// Calendar time where the player lives.
std::tm Local(std::int64_t seconds);
std::string Text(std::int64_t seconds, const char* pattern);  // "%Y/%m/%d %H:%M:%S"; empty above 63 characters

// For tests: the clock stands still at this time until it is set or moved again.
void Set(double seconds);
void Advance(double seconds);
void Release();

}  // namespace Clock
