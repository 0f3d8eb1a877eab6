// What the open town is and has, for whoever only looks at it: a changed operation of DataManager.h costs them nothing.
// The members stand in the headers of their topics.
#pragma once
#include "AchievementHelper.h"
#include "BuildingState.h"
#include "ChronicleState.h"
#include "DaytAccelerateHelper.h"
#include "GoodsState.h"
#include "MissionState.h"
#include "PeopleState.h"
#include "ProductionState.h"
#include "PurseState.h"

// All that goes with the town when another one is opened.
struct TownState : PurseState, BuildingState, GoodsState, ProductionState, PeopleState, MissionState, ChronicleState {
    DaytAccelerateHelper calendar;
    AchievementHelper achievements;

protected:
    float mTiredFor = 0;      // seconds since heroes last grew tired
    std::int64_t mClock = 0;  // when the town last looked at it
    bool mLoaded = false;     // this town is what the open slot holds; no other may be saved over it
};

const TownState& OpenTown();
bool SaveTown();  // at once, with everybody in it; false when the disk is full, which the player is told
