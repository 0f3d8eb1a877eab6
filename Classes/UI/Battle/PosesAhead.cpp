#include "PosesAhead.h"

#include <algorithm>
#include <ctime>

void PosesAhead::Draw(Canvas& canvas) {
    constexpr std::clock_t kInAFrame = CLOCKS_PER_SEC * 4 / 1000;
    const std::clock_t start = std::clock();  // of the processor: a busy machine must not delay it
    while (!mWanted.empty() && std::clock() - start < kInAFrame) {
        Wanted& next = mWanted.front();
        const Skeleton* const figure = next.figure.Get();
        if (!figure || !figure->DrawAhead(canvas, next.motion, next.pose++)) mWanted.erase(mWanted.begin());
        // By turns: everybody walks before the first one strikes.
        std::ranges::stable_partition(mWanted, [=](const Wanted& other) { return other.figure.Get() != figure; });
    }
}
