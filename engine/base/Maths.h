// Percentages of money, times and chances: 32-bit floats at each step, so that everyone rounds alike. Callers cut the
// result where their rule cuts it.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

inline float Raise(float value, float percent) {
    return (1 + percent / 100) * value;
}

inline float Lower(float value, float percent) {
    return (1 - percent / 100) * value;
}

// The whole part. What is too large for an int stays at its limit, and no number at all (0 / 0) counts as 0.
inline int Cut(double value) {
    using Int = std::numeric_limits<int>;
    return value != value ? 0 : static_cast<int>(std::clamp<double>(value, Int::min(), Int::max()));
}

// What one number is of another, to the nearest percent. All of nothing is 100 %.
inline int Percent(int part, int whole) {
    return whole == 0 ? 100 : Cut(std::round(100.0 * part / whole));
}

// A balance after a change: never below 0, and never beyond what an int holds.
inline int Added(int balance, std::int64_t change) {
    return static_cast<int>(std::clamp<std::int64_t>(balance + change, 0, std::numeric_limits<int>::max()));
}
