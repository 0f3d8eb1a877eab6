// The game's main scene, which stands for as long as a save slot is open: the town's map, the overlay above it, and the
// two ticks by which the town lives. It also lives through the time that passed without the player, and reports it.
#pragma once
#include "Absence.h"
#include "Screen.h"

class Dawnhall : public Screen<Dawnhall> {
public:
    static void Open();  // shows the town of the slot that was just loaded
    static std::unique_ptr<Scene> createScene();
    bool IsCovered() const;  // the player is in a room, or something is open over the town

    // Set while the time spent away is replayed: the town's ticks rest, and no level-up message shows.
    static inline bool bUpdateLock = false;
    // The code is the message to read meanwhile, -1 at the start, when a part of the time counts and tips are shown.
    // False when the absence is too short to be noticed yet.
    bool DoOfflineAlgo(int seconds, int tipCode);

private:
    void OnEntered() override;
    void OnLeaving() override;
    // The next chapter of the tutorial, as soon as nothing covers the town.
    void FollowChapters();
    bool OpenChapter();
    void Welcome();
    void Return(int seconds);  // to the open game
    void Replay(float dt, int tipCode);

    Absence mAbsence;
    int mChapter = -1;  // the last one that was opened
    int mTimesTold = 0;
};
