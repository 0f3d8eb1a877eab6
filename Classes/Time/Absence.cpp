/*
 * Turns seconds of absence into town life. Add credits them, queues the first part for Step to
 * replay and gives the rest to CalOffline in whole minutes. DataManager's offlineTime carries what
 * is not lived yet, be it an absence too short to count or a replay that was broken off.
 * CatchUpWithClock stands apart and serves what follows the clock.
 */
#include "Absence.h"

#include <algorithm>
#include <utility>

#include "DataHelper.h"
#include "DataManager.h"
#include "Life.h"
#include "Maths.h"
#include "OfflineHelper.h"
#include "TimeHelper.h"

namespace {

constexpr int kPass = 2 * static_cast<int>(Life::Pass);  // half seconds
constexpr int kPassesAStep = 60;
constexpr int kShortest = 181;        // seconds; heroes notice no shorter one
constexpr int kLongestReplay = 1800;  // seconds

// A better town makes more of what it has waited for.
int Credited(int waited, bool atStart) {
    const auto bonus =
        static_cast<float>(DataManager::Instance()->TownClassValue(townclassConfig::BonusKind::OfflinePercent));
    if (bonus != 0) waited = Cut(bonus / 100 * static_cast<float>(waited) + static_cast<float>(waited));
    return atStart ? Cut(Helper::Constant("World.JumpTimeP") / 100 * static_cast<float>(waited)) : waited;
}

}  // namespace

int SecondsAway() {
    return std::max(Cut(Helper::TimeHelper::Instance()->Now() - DataManager::Instance()->livedUntil), 0);
}

void CatchUpWithClock(int seconds) {
    if (seconds < 1) return;
    DataManager& town = *DataManager::Instance();
    // Moved up to the present, so that SecondsAway does not report the same time twice.
    town.livedUntil = Helper::TimeHelper::Instance()->Now();
    town.UpdateMissonRefreshTime(seconds);
    town.UpdateOfflineCraftMap(static_cast<float>(seconds));
    town.SpRecruitOffline(seconds);
}

bool Absence::Add(int seconds, bool atStart, bool unread) {
    if (!IsRunning()) {
        int& unlived = DataManager::Instance()->offlineTime;
        // Earlier short absences help to pass the limit only at the start; otherwise this one must
        // reach 181 seconds by itself.
        if (seconds + (atStart ? unlived : 0) < kShortest) {
            unlived += seconds;
            return false;
        }
        seconds += std::exchange(unlived, 0);
    }
    const int waited = std::min(seconds, Helper::Whole("World.JumpTimeMax")), counted = Credited(waited, atStart);
    if (counted < 1) return false;
    if (!IsRunning()) {
        mLeft = mWhole = mReplayed = 0;
        if (!unread) {
            if (!atStart) mBefore = {};
            mSeconds = mCounted = 0;
        }
    }
    mSeconds += seconds;
    mCounted += std::min(counted, seconds);
    // The extra minute leaves at least one whole minute for CalOffline: 5400 counted seconds give
    // 1800 to replay and 60 minutes, while 1850 are replayed in full.
    const bool isLong = counted >= kLongestReplay + 60;
    const int replayed = isLong ? kLongestReplay : counted;
    mLeft += 2 * replayed;
    mWhole += 2 * replayed;
    // Turned back into seconds before crediting, since a remainder is credited again when it is
    // next added: 3600 waited seconds that count as 1800 are kept as 3600.
    mReplayed += Cut(static_cast<double>(waited) * replayed / counted);
    // Has to come before CalOffline, which saves the town, so that the save holds the remainder.
    KeepWhatIsLeft();
    if (isLong) OfflineHelper::CalOffline((counted - kLongestReplay) / 60);
    return true;
}

void Absence::Step() {
    for (int pass = 0; pass < kPassesAStep && IsRunning(); ++pass) {
        Life::Live(Life::Pass);
        // The last pass may take this below zero; Left then answers 0.
        mLeft -= kPass;
    }
    KeepWhatIsLeft();
}

void Absence::KeepWhatIsLeft() const {
    DataManager::Instance()->offlineTime = Cut(Left() * mReplayed);
}

float Absence::Left() const {
    return mWhole > 0 ? std::max(static_cast<float>(mLeft) / static_cast<float>(mWhole), 0.f) : 0;
}
