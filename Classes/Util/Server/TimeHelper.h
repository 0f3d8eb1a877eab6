// The game's clock: the server's time, carried on by the seconds that the app runs. It also keeps account, for each
// save slot, of the time that passed while the app didn't run, which the town lives through when the slot is next
// opened.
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

    // The town has lived through an absence while the app was open: the next start must not count it again.
    void AddReplayed(int seconds);

    std::int64_t serverOffset = 0;
    std::int64_t launchTime;
    float runTime = 0;
    bool bServerTimeKnown = false;

private:
    void OnTick(float seconds);
    void OnServerTime(const Event& event);
    void Account(std::int64_t serverTime);
    Events::Handle mServerTime, mReturned;
    bool mOfflineAccounted = false;  // once a start
};

// "2024/03/05 07:08:09" where the player lives.
std::string ToTimeString(std::int64_t seconds);

}  // namespace Helper
