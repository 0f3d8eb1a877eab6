// Percentages of money, times and chances: 32-bit floats at each step, so that everyone rounds alike. Callers cut the
// result where their rule cuts it.
#pragma once

inline float Raise(float value, float percent) {
    return (1 + percent / 100) * value;
}

inline float Lower(float value, float percent) {
    return (1 - percent / 100) * value;
}
