/*
 * Tells the time as the sum of the launch time, the seconds counted since and an offset, of which
 * a usable answer from the server corrects only the offset. One timer counts the seconds, another
 * asks again every 60; the answer comes back as an event. The offset is also stored, and the next
 * start begins with it.
 */
#include "TimeHelper.h"

#include <utility>

#include "Clock.h"
#include "HttpHelper.h"
#include "News.h"
#include "ServerReply.h"
#include "Store.h"
#include "Timers.h"

namespace Helper {

static constexpr const char* kDeviceIsBehind = "deviceIsBehind";  // seconds

TimeHelper* TimeHelper::Instance() {
    static TimeHelper helper;
    return &helper;
}

TimeHelper::TimeHelper() : serverOffset(Store::GetLong(kDeviceIsBehind, 0)), launchTime(Clock::Seconds()) {
    Ask();
    Timers::Instance().Schedule(this, "localTime", 1, [this](float seconds) { runTime += seconds; });
    Timers::Instance().Schedule(this, "serverTime", 60, [this](float) { Ask(); });
    Events& events = Events::Instance();
    mServerTime = events.Listen(Answers::Time, [this](const Event& event) { OnServerTime(event); });
    // No timer runs in the background.
    mReturned = events.Listen(News::Returned, [this](const Event& event) {
        runTime += event.Number();
        mHasRested = mIsAsked;
    });
}

TimeHelper::~TimeHelper() {
    Timers::Instance().UnscheduleAll(this);
    Events::Instance().Remove(mServerTime);
    Events::Instance().Remove(mReturned);
}

std::int64_t TimeHelper::Now() const {
    return launchTime + static_cast<std::int64_t>(runTime) + serverOffset;
}

void TimeHelper::GetServerTime(const char* tag) {
    HttpHelper::Instance()->doPostEx("/api/gettime", "", tag, true);
}

void TimeHelper::Ask() {
    mIsAsked = true;
    GetServerTime(Answers::Time.word);
}

// While the app rested, an answer may have waited for it: nobody knows how old that is.
void TimeHelper::OnServerTime(const Event& event) {
    mIsAsked = false;
    // The doubtful answer is dropped and the question put again; the exchange clears the mark, so
    // the next answer counts.
    if (std::exchange(mHasRested, false)) return Ask();
    ReadSuccess(event, [this](const Json& data) {
        if (!data.Has("timestamp")) return;
        constexpr std::int64_t endOfTheYear9999 = 253402300799;
        const std::int64_t serverTime = data["timestamp"].Long();
        if (serverTime < 1 || serverTime > endOfTheYear9999) return;
        bServerTimeKnown = true;
        // Solves Now() for the offset: with a launch at 1000 and a runTime of 20.7, an answer of
        // 2000 gives 980, and Now() is 1000 + 20 + 980 = 2000.
        serverOffset = serverTime - launchTime - static_cast<std::int64_t>(runTime);
        // Measured against the device's clock of this moment, since the next start takes its
        // launchTime from that clock and begins with a runTime of 0.
        Store::SetInt(kDeviceIsBehind, serverTime - Clock::Seconds());
    });
}

std::string ToTimeString(std::int64_t seconds) {
    return Clock::Text(seconds, "%Y/%m/%d %H:%M:%S");
}

}  // namespace Helper
