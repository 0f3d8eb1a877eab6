// The time that passed while nobody played, however that came about: the game was closed, ended or killed, another town
// was open, the window was minimised, the machine slept. A town knows until when it has lived, and is saved with that
// moment; what has passed since is made up for as soon as it is open again.
//
// Its heroes live through the first half hour of it in large steps, some of them at a time, so that the screen goes on;
// what lies beyond is worked out at once.
#pragma once
#include "Gains.h"

int SecondsAway();  // since the open town lived last

// The queues, the mission board and the special recruitment go by the clock, however short the absence was and however
// long its heroes live through it.
void CatchUpWithClock(int seconds);

class Absence {
public:
    // More time to live through. Of an absence that the start reports only a part counts, and the report begins with
    // the town as it was opened. False when it is too short to be noticed: it waits for the next one. With the report
    // of the last absence still unread, the next one tells of both.
    bool Add(int seconds, bool atStart, bool unread = false);
    bool IsRunning() const { return mLeft > 0; }
    void Step();         // up to three minutes
    float Left() const;  // from 1 to 0

    int Seconds() const { return mSeconds; }
    int Counted() const { return mCounted; }           // what the heroes have made of them
    Gains Gained() const { return mBefore.Gained(); }  // since it began

private:
    void KeepWhatIsLeft() const;  // for the next time that the town is opened

    TownBefore mBefore;
    int mSeconds = 0, mCounted = 0;
    int mLeft = 0, mWhole = 0;  // half seconds
    int mReplayed = 0;          // seconds of the absence that these stand for
};
