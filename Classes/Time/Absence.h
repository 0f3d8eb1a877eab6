// The time that passed while nobody played. The town lives through the first half hour of it in large steps, some of
// them at a time, so that the screen goes on; what lies beyond is worked out at once.
#pragma once
#include <optional>

#include "Gains.h"

// The queues, the mission board and the special recruitment go by the clock, however short the absence was and however
// long the town itself has lived.
void CatchUpWithClock(int seconds);

class Absence {
public:
    static constexpr int Shortest = 181;  // seconds; heroes don't notice what is shorter

    // More time to live through. Of an absence that the start reports only a part counts. False when nothing of it
    // does. With the report of the last absence still unread, the next one tells of both.
    bool Add(int seconds, bool atStart, bool unread = false);
    bool IsRunning() const { return mLeft > 0; }
    void Step();         // up to three minutes
    float Left() const;  // from 1 to 0

    int Seconds() const { return mSeconds; }
    int Counted() const { return mCounted; }  // less than that when it was longer than a town can wait
    Gains Gained() const { return mBefore ? mBefore->Gained() : Gains(); }  // since it began

private:
    std::optional<TownBefore> mBefore;
    int mSeconds = 0, mCounted = 0;
    int mLeft = 0, mWhole = 0;  // half seconds
};
