// The game's clock: the server's time, carried on by the seconds that the app runs. Until the server has answered, it
// is the device's time, less what that was wrong by at the last answer: otherwise a clock that is a day ahead would
// bring a new day and a long absence with each start.
#pragma once
#include <cstdint>
#include <string>

#include "Events.h"

namespace Helper {

class TimeHelper {
public:
    static TimeHelper* Instance();
    TimeHelper();
    ~TimeHelper();

    std::int64_t Now() const;  // seconds since 1970 on the server's clock

    // The answer comes as the event `tag`.
    void GetServerTime(const char* tag);

    std::int64_t serverOffset;
    std::int64_t launchTime;
    double runTime = 0;
    bool bServerTimeKnown = false;

private:
    void Ask();
    void OnServerTime(const Event& event);
    Events::Handle mServerTime, mReturned;
    bool mIsAsked = false, mHasRested = false;  // the app, since it asked
};

// "2024/03/05 07:08:09" where the player lives.
std::string ToTimeString(std::int64_t seconds);

}  // namespace Helper
