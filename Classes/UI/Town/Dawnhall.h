// The start scene.
#pragma once

class Dawnhall {
public:
    // Set while the time spent away is replayed: the town's timers rest, and no level-up message shows.
    static inline bool bUpdateLock = false;
};
