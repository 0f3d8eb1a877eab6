// A claimed achievement keeps the second of its claim as its progress: as a negative number, which no deed reaches.
#pragma once
#include <cstdint>

inline constexpr int kClaimEpoch = 1514739661;

// Both ways.
constexpr std::int64_t ClaimTime(std::int64_t secondOrProgress) {
    return kClaimEpoch - secondOrProgress;
}
