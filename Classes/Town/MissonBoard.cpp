/*
 * Draws the mission board anew from its old pairs of id and state. Draw sorts the old board into a
 * main-line mission for the front and a list of those under way, then gathers a pool of what may
 * come. RefreshMisson moves missions from the pool into the list by their odds, writes everything
 * back as pairs, restarts the timer and saves. CanRefreshMission builds the same Draw only to ask
 * whether the pool has anything to give.
 */
#include "MissonBoard.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "Random.h"
#include "missonConfig.h"

namespace {

constexpr int kMainLine = 1;  // a kind that has the front of the board to itself

struct Entry {
    int id = -1, state = DataManager::missonOpen;
};

struct Candidate {
    const missonConfig* misson;
    int odds;  // percent
};

// How far the town has outgrown a mission; below 0 it is not ready for it.
int Gap(const missonConfig& misson) {
    return DataManager::Instance()->BuildingLevel(misson.needBuild) - misson.needBuildLv;
}

// The gap must not be negative, since it picks the name: 2 reads Misson.Lv-2, and from 4 on all
// share the last one.
int Odds(int gap) {
    static constexpr const char* names[] = {"Misson.Lv0", "Misson.Lv-1", "Misson.Lv-2", "Misson.Lv-3", "Misson.Lv-4"};
    return Helper::Whole(names[std::min(gap, 4)]);
}

// A draw: what stays on the board, and what may come.
struct Draw {
    explicit Draw(const std::vector<int>& board);
    bool IsListed(int id) const { return std::ranges::count(list, id, &Entry::id) > 0; }
    // Negative odds rule a mission out. A main-line mission can come only while the front is free.
    bool CanTake(const Candidate& candidate) const {
        return candidate.odds >= 0 && (candidate.misson->type != kMainLine || front.id == -1);
    }
    // Guards the loop in RefreshMisson, which would never end if nothing in the pool could be
    // taken.
    bool BringsAny() const {
        return std::ranges::any_of(pool, [this](const Candidate& candidate) { return CanTake(candidate); });
    }
    Entry front;
    std::vector<Entry> list;
    std::vector<Candidate> pool;
};

Draw::Draw(const std::vector<int>& board) {
    const auto& table = missonConfigMgr::Instance();
    for (std::size_t i = 0; i + 1 < board.size(); i += 2) {
        const auto [id, state] = Entry{board[i], board[i + 1]};
        const missonConfig* misson = table.Find(id);
        const bool underWay = state >= 0 && state < DataManager::teamCount;
        // Missions that left the table, or whose building is below the level they need, drop off
        // the board even when under way.
        if (!misson || Gap(*misson) < 0) continue;
        // A main-line mission stays while open or under way, others only while a team is on them.
        // Open side missions go back to the pool if they can still be accepted.
        if (misson->type == kMainLine && (state == DataManager::missonOpen || underWay))
            front = {id, state};
        else if (misson->type != kMainLine && underWay && !IsListed(id))
            list.push_back({id, state});
    }
    // Fills up to ten entries, one per team, so new missions are added behind the places of those
    // under way.
    list.resize(DataManager::teamCount);
    // Comes after the old board is sorted, because whatever stays must not be drawn a second time.
    for (const missonConfig& misson : table)
        if (Gap(misson) >= 0 && DataManager::Instance()->IsCanAccecpt(misson.id) && misson.id != front.id &&
            !IsListed(misson.id))
            pool.push_back({&misson, Odds(Gap(misson))});
}

}  // namespace

bool CanRefreshMission() {
    return Draw(DataManager::Instance()->missonIds).BringsAny();
}

void RefreshMisson(std::vector<int>& board) {
    DataManager& town = *DataManager::Instance();
    Draw draw(board);
    auto& [front, list, pool] = draw;

    int wanted = Random::Int(Helper::Whole("Misson.RefreshNumberMin"), Helper::Whole("Misson.RefreshNumberMax"));
    // A main-line mission that stays counts as one of those wanted.
    if (front.id != -1) --wanted;
    while (wanted > 0 && draw.BringsAny()) {
        const auto picked = pool.begin() + Random::Int(0, static_cast<int>(pool.size()) - 1);
        // A miss costs nothing: the candidate stays in the pool and the loop draws again. Odds of
        // 100 always pass, odds of 0 only on a roll of 0.
        if (Random::Int(0, 100) > picked->odds || !draw.CanTake(*picked)) continue;
        if (picked->misson->type == kMainLine)
            front = {picked->misson->id};
        else
            list.push_back({picked->misson->id});
        // Last use of the iterator, which the erase makes invalid.
        pool.erase(picked);
        --wanted;
    }

    if (front.id == -1) {
        // If the draw brought no main-line mission, the first in the pool takes the front whatever
        // its odds and however many were wanted.
        const auto next =
            std::ranges::find_if(pool, [](const Candidate& candidate) { return candidate.misson->type == kMainLine; });
        if (next != pool.end()) front = {next->misson->id};
    }
    if (front.id != -1) list.insert(list.begin(), front);
    // Brings the board to exactly 25 places, which PlaceOf relies on.
    list.resize(DataManager::missonCount);

    // The board may be cleared now because the draw holds copies of what stays.
    board.clear();
    for (const Entry& entry : list) board.insert(board.end(), {entry.id, entry.state});
    town.ResetMissonRefreshTime();
    town.Save(true);
}

int MissionRefreshPrice() {
    // Counts at least one minute. Adding 0.999 rounds a started diamond up: 90 seconds at 1 a
    // minute make 1.5 + 0.999 = 2.499, so 2.
    const float minutes = std::max(static_cast<float>(DataManager::Instance()->missonRefreshTime) / 60, 1.0f);
    return Cut(minutes * Helper::Constant("Misson.TimeToToken") + 0.999f);
}
