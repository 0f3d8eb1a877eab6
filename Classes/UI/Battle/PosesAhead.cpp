#include "PosesAhead.h"

#include <chrono>

void PosesAhead::Draw(Canvas& canvas) {
    using Clock = std::chrono::steady_clock;
    constexpr auto kInAFrame = std::chrono::milliseconds(4);
    const Clock::time_point start = Clock::now();
    while (!mWanted.empty() && Clock::now() - start < kInAFrame) {
        Wanted& next = mWanted.front();
        if (!next.figure || !next.figure->DrawAhead(canvas, next.motion, next.pose++)) mWanted.erase(mWanted.begin());
    }
}
