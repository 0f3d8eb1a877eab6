// The mission board, the opened areas and the balloon's expeditions.
#include <algorithm>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "MissonBoard.h"
#include "News.h"
#include "TownView.h"
#include "missonConfig.h"

namespace {

// Apart from all states a mission can have, which are -1, the team numbers and 100.
constexpr int kNotOnBoard = -100;
constexpr int kNoMission = -1;
constexpr int kOnlyOnce = 1;

// The board is a flat list of pairs, so place 3 has its id at 6 and its state at 7. It must hold
// all 25 pairs. Searching for kNoMission finds the first empty place.
int PlaceOf(int missionId, const std::vector<int>& board) {
    for (int place = 0; place < DataManager::missonCount; ++place)
        if (board[2 * place] == missionId) return place;
    return -1;
}

int Period() {
    // At least 1, because UpdateMissonRefreshTime divides by it.
    return std::max(Helper::Whole("Misson.Time"), 1);
}

}  // namespace

int DataManager::GetMissonState(int missionId) const {
    const int place = PlaceOf(missionId, missonIds);
    return place == -1 ? kNotOnBoard : missonIds[2 * place + 1];
}

int DataManager::SetMissonState(int missionId, int state) {
    const missonConfig* misson = missonConfigMgr::Instance().Find(missionId);
    // A victory is recorded before the board is searched, so it counts even if the mission has no
    // place there.
    if (state == missonWon && misson) {
        int& left = missonRecord.try_emplace(missionId, 9999).first->second;
        // The first victory leaves 9998 more, or 0 for a mission that can be won once. The entry
        // stays even at 0, since IsCanAccecpt takes it as proof that the mission was won.
        left = misson->times == kOnlyOnce ? 0 : std::max(left - 1, 0);
    }
    const int held = PlaceOf(missionId, missonIds);
    // A mission not yet on the board takes the first empty place; with none free, nothing is
    // placed and the answer is 0.
    const int place = held == -1 ? PlaceOf(kNoMission, missonIds) : held;
    if (place == -1) return 0;
    // Places 1 to 3 are emptied when their mission is won or given up. Place 0 and those from 4 on
    // keep the mission with its new state, as does one placed just now, whose held is -1.
    const bool leaves = held >= 1 && held <= 3 && (state == missonWon || state == missonOpen);
    missonIds[2 * place] = leaves ? kNoMission : missionId;
    missonIds[2 * place + 1] = leaves ? missonOpen : state;
    if (leaves) TownView::Current().MissionsChanged();
    return 1;
}

bool DataManager::IsCanAccecpt(int missionId) const {
    // Once won, only the remaining count decides. Before that, the mission it follows must have
    // been won at least once; 0 means it follows none.
    if (const auto record = missonRecord.find(missionId); record != missonRecord.end()) return record->second > 0;
    const missonConfig* misson = missonConfigMgr::Instance().Find(missionId);
    return misson && (misson->preMisson == 0 || missonRecord.contains(misson->preMisson));
}

int DataManager::GetTeamIndex(int heroId) const {
    const auto at = std::ranges::find(teamIds, heroId);
    // Whole division turns the place into a team: place 31 belongs to team 3. Pass a real hero id,
    // since -1 would match an empty place.
    return at == teamIds.end() ? -1 : static_cast<int>(at - teamIds.begin()) / teamSize;
}

// Searches from the front row back. -1 stands for an empty team as well as for an index outside 0
// to 9.
int DataManager::GetFirstHero(int teamIndex) const {
    if (teamIndex < 0 || teamIndex >= teamCount) return -1;
    for (int place = 0; place < teamSize; ++place)
        if (const int id = teamIds[teamIndex * teamSize + place]; id != -1) return id;
    return -1;
}

void DataManager::ResetMissonRefreshTime() {
    missonRefreshTime = Period();
}

// One new draw, however long the absence was; what is left of it counts towards the next one.
void DataManager::UpdateMissonRefreshTime(int elapsed) {
    // In 64 bits, so that a very long absence cannot overflow the subtraction.
    const std::int64_t left = std::int64_t{missonRefreshTime} - elapsed;
    if (left > 0) {
        missonRefreshTime = static_cast<int>(left);
        return;
    }
    RefreshMisson(missonIds);
    // Must follow RefreshMisson, which sets a full period itself. With a period of 100, 30 left
    // and 250 elapsed, left is -220; 220 % 100 = 20 are used up, so 80 remain.
    missonRefreshTime = Period() - static_cast<int>(-left % Period());
    TownView::Current().MissionsChanged();
}

int DataManager::MapOpendCount() const {
    // Goes from the highest key down, so the first opened area that IsFuBenMap accepts is the
    // highest. Keys are the area times 100.
    for (auto area = duplicate.rbegin(); area != duplicate.rend(); ++area)
        if (area->second == 1 && IsFuBenMap(area->first / 100)) return area->first / 100;
    return 1;
}

int DataManager::ExpeditionSecondsLeft(int leaderId) const {
    const auto run = offlineMap.find(leaderId);
    // 0 without a run; one that is due gives 0 or less.
    return run == offlineMap.end() ? 0 : static_cast<int>(run->second.second - Clock::Seconds());
}

void DataManager::EndExpedition(int leaderId) {
    // The run leaves the map before the event goes out, so listeners no longer find it. A leader
    // without a run sends nothing.
    if (const auto run = offlineMap.extract(leaderId))
        Events::Instance().Send(News::ExplorationEnded, run.mapped().first);
}

// Only collects the ids, because EndExpedition takes entries out of the map this loop walks.
std::vector<int> DataManager::LeadersWhoAreDue() const {
    std::vector<int> leaders;
    for (const auto& [leader, run] : offlineMap)
        if (run.second <= Clock::Seconds()) leaders.push_back(leader);
    return leaders;
}
