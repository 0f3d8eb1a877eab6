// A claimed achievement keeps the second of its claim as its progress: as a negative number, which no deed reaches.
#pragma once

inline constexpr int kClaimEpoch = 1514739661;

// Both ways.
constexpr int ClaimTime(int secondOrProgress) {
    return kClaimEpoch - secondOrProgress;
}
