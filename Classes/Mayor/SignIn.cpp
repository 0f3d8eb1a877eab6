/*
 * Decides from one stored number whether today's sign-in is still open and which reward comes
 * next, then pays it out. ClaimSign goes through CheckSign, NextSignDay and SignReward in that
 * order and saves at the end.
 */
#include "SignIn.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Grant.h"
#include "TimeHelper.h"
#include "signConfig.h"

namespace {

// The second of the last claim, its last digit replaced by the day that is next.
std::int64_t& State() {
    return DataManager::Instance()->signInState;
}

int DayOf(std::int64_t second) {
    const std::tm date = Clock::Local(second);
    // Years lie 366 apart and tm_yday is at most 365, so a later date gives a larger number.
    return date.tm_year * 366 + date.tm_yday;
}

std::int64_t Now() {
    return Helper::TimeHelper::Instance()->Now();
}

}  // namespace

int Helper::NextSignDay() {
    return std::min(static_cast<int>(State() % 10), kSignDays - 1);
}

bool Helper::CheckSign() {
    return TimeHelper::Instance()->bServerTimeKnown && DayOf(Now()) > DayOf(State());
}

Reward Helper::SignReward(int day) {
    const auto& table = signConfigMgr::Instance();
    const signConfig& row = table[std::clamp(DataManager::Instance()->townClassLevel, 1, 7)];
    return day < static_cast<int>(row.rewards.size()) ? row.rewards[day] : Reward{};
}

Reward Helper::ClaimSign() {
    if (!CheckSign()) return {};
    const int day = NextSignDay();
    const std::int64_t now = Now();
    // The day must be read before this overwrites it. With `now` ending in 5 and day 2 the last
    // digit becomes 3; after day 6 it becomes 0.
    State() = now - now % 10 + (day + 1) % kSignDays;
    const Reward given = newDropFun(SignReward(day));
    DataManager::Instance()->Save(true);
    return given;
}
