#include "TimeHelper.h"

#include "Clock.h"
#include "HttpHelper.h"
#include "Maths.h"
#include "ServerReply.h"
#include "Store.h"
#include "Timers.h"
#include "UserData.h"

namespace Helper {
namespace {

constexpr int kSlots = 3;

// Only towns whose first heroes have been chosen take part. A damaged one waits for its repair.
template <class Use>
void ForEachTown(Use use) {
    const Store::Batch batch;
    for (int slot = 0; slot < kSlots; ++slot) try {
            if (GetIntData("YD4", slot, -1) != -1) use(slot);
        } catch (const LostValue&) {
        }
}

}  // namespace

TimeHelper* TimeHelper::Instance() {
    static TimeHelper helper;
    return &helper;
}

TimeHelper::TimeHelper() : launchTime(Clock::Seconds()) {
    GetServerTime("serverTime");
    Timers::Instance().Schedule(this, "localTime", 1, [this](float seconds) { OnTick(seconds); });
    Timers::Instance().Schedule(this, "serverTime", 60, [this](float) { GetServerTime("serverTime"); });
    Events& events = Events::Instance();
    mServerTime = events.Listen("serverTime", [this](const Event& event) { OnServerTime(event); });
    // No timer runs in the background.
    mReturned = events.Listen("OfflineMsg", [this](const Event& event) { runTime += event.Number(); });
}

TimeHelper::~TimeHelper() {
    Timers::Instance().UnscheduleAll(this);
    Events::Instance().Remove(mServerTime);
    Events::Instance().Remove(mReturned);
}

std::int64_t TimeHelper::Now() const {
    return launchTime + static_cast<int>(runTime) + serverOffset;
}

void TimeHelper::GetServerTime(const char* tag) {
    HttpHelper::Instance()->doPostEx("/api/gettime", "", tag, true);
}

void TimeHelper::AddReplayed(int seconds) {
    UserData::SetIntValue("delOfflineTime", Added(UserData::GetIntValue("delOfflineTime", 0), seconds));
}

void TimeHelper::OnTick(float seconds) {
    runTime += seconds;
    ForEachTown([](int slot) { SetIntData("delOfflineTime", slot, Added(GetIntData("delOfflineTime", slot, -1), 1)); });
}

void TimeHelper::OnServerTime(const Event& event) {
    if (event.Text().empty()) mOfflineAccounted = true;
    ReadSuccess(event, [this](const Json& data) {
        if (!data.Has("timestamp")) return;
        constexpr std::int64_t endOfTheYear9999 = 253402300799;
        const std::int64_t serverTime = data["timestamp"].Long();
        if (serverTime < 1 || serverTime > endOfTheYear9999) return;
        bServerTimeKnown = true;
        serverOffset = serverTime - launchTime - static_cast<int>(runTime);
        if (!mOfflineAccounted) Account(serverTime);
    });
}

void TimeHelper::Account(std::int64_t serverTime) {
    mOfflineAccounted = true;
    ForEachTown([serverTime](int slot) {
        const std::int64_t last = GetLongData("lastServerTime", slot, -1);
        if (last != -1) {
            const std::int64_t away = serverTime - last - GetIntData("delOfflineTime", slot, 0);
            if (away >= 1) SetIntData("offlineTime", slot, Added(GetIntData("offlineTime", slot, -1), away));
            SetIntData("delOfflineTime", slot, 0);
        }
        SetIntData("lastServerTime", slot, serverTime);
    });
}

std::string ToTimeString(std::int64_t seconds) {
    return Clock::Text(seconds, "%Y/%m/%d %H:%M:%S");
}

}  // namespace Helper
