#include "Absence.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Life.h"
#include "Maths.h"
#include "OfflineHelper.h"

namespace {

constexpr int kPass = 2 * static_cast<int>(Life::Pass);  // half seconds
constexpr int kPassesAStep = 60;
constexpr int kLongestReplay = 1800;  // seconds

// What a town can wait for, longer in a better one.
int Waited(int seconds) {
    const int most = std::min(seconds, Helper::Whole("World.JumpTimeMax"));
    const auto bonus =
        static_cast<float>(DataManager::Instance()->TownClassValue(townclassConfig::BonusKind::OfflinePercent));
    return bonus == 0 ? most : Cut(bonus / 100 * static_cast<float>(most) + static_cast<float>(most));
}

}  // namespace

void CatchUpWithClock(int seconds) {
    if (seconds < 1) return;
    DataManager& town = *DataManager::Instance();
    town.UpdateMissonRefreshTime(seconds);
    town.UpdateOfflineCraftMap(static_cast<float>(seconds));
    town.SpRecruitOffline(seconds);
}

bool Absence::Add(int seconds, bool atStart, bool unread) {
    const int waited = Waited(seconds);
    const int counted = atStart ? Cut(Helper::Constant("World.JumpTimeP") / 100 * static_cast<float>(waited)) : waited;
    if (counted < 1) return false;
    if (!IsRunning()) {
        mLeft = mWhole = 0;
        if (!unread) {
            mBefore.emplace();
            mSeconds = mCounted = 0;
        }
    }
    mSeconds += seconds;
    mCounted += std::min(waited, seconds);
    const bool isLong = counted >= kLongestReplay + 60;
    const int halves = 2 * (isLong ? kLongestReplay : counted);
    mLeft += halves;
    mWhole += halves;
    if (isLong) OfflineHelper::CalOffline((counted - kLongestReplay) / 60);
    return true;
}

void Absence::Step() {
    for (int pass = 0; pass < kPassesAStep && IsRunning(); ++pass) {
        Life::Live(Life::Pass);
        mLeft -= kPass;
    }
}

float Absence::Left() const {
    return mWhole > 0 ? std::max(static_cast<float>(mLeft) / static_cast<float>(mWhole), 0.f) : 0;
}
