// The mission board, the opened areas and the balloon's expeditions.
#include <algorithm>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Events.h"
#include "Maths.h"
#include "MissonBoard.h"
#include "TownView.h"
#include "missonConfig.h"

namespace {

constexpr int kNotOnBoard = -100;
constexpr int kNoMisson = -1;
constexpr int kOnlyOnce = 1;

int PlaceOf(int missonId, const std::vector<int>& board) {
    for (int place = 0; place < DataManager::missonCount; ++place)
        if (board[2 * place] == missonId) return place;
    return -1;
}

int Period() {
    return std::max(Helper::Whole("Misson.Time"), 1);
}

}  // namespace

int DataManager::GetMissonState(int missonId) const {
    const int place = PlaceOf(missonId, missonIds);
    return place == -1 ? kNotOnBoard : missonIds[2 * place + 1];
}

int DataManager::SetMissonState(int missonId, int state) {
    const missonConfig* misson = missonConfigMgr::Instance().Find(missonId);
    if (state == missonWon && misson) {
        int& left = missonRecord.try_emplace(missonId, 9999).first->second;
        left = misson->times == kOnlyOnce ? 0 : std::max(left - 1, 0);
    }
    const int held = PlaceOf(missonId, missonIds);
    const int place = held == -1 ? PlaceOf(kNoMisson, missonIds) : held;
    if (place == -1) return 0;
    const bool leaves = held >= 1 && held <= 3 && (state == missonWon || state == missonOpen);
    missonIds[2 * place] = leaves ? kNoMisson : missonId;
    missonIds[2 * place + 1] = leaves ? missonOpen : state;
    if (leaves) TownView::Current().MissonsChanged();
    return 1;
}

bool DataManager::IsCanAccecpt(int missonId) const {
    if (const auto record = missonRecord.find(missonId); record != missonRecord.end()) return record->second > 0;
    const missonConfig* misson = missonConfigMgr::Instance().Find(missonId);
    return misson && (misson->preMisson == 0 || missonRecord.contains(misson->preMisson));
}

// A mission under way needs a team that is on it: at least one hero, all of them in a group, the first one sent there.
void DataManager::CheckMissonIds() {
    for (int i = 0; i < missonCount; ++i) {
        int& state = missonIds[2 * i + 1];
        if (state == missonOpen || state == missonWon) continue;
        std::vector<const Hero*> team;
        if (state >= 0 && state < teamCount)
            for (int id : Team(state))
                if (const Hero* hero = EntityManager::Instance()->GetEntityFromID(id)) team.push_back(hero);
        const bool onTheWay = !team.empty() && team.front()->expedition == missonIds[2 * i] &&
                              std::ranges::none_of(team, [](const Hero* hero) { return hero->teamId == -1; });
        if (!onTheWay) state = missonOpen;
    }
}

void DataManager::ClearMisson(bool refillBoard) {
    for (int id : teamIds)
        if (Hero* hero = EntityManager::Instance()->GetEntityFromID(id)) {
            hero->stationMark = 0;
            hero->LeaveTeam();
        }
    teamIds.assign(teamCount * teamSize, -1);
    for (int i = 0; i < missonCount; ++i)
        if (missonIds[2 * i] != -1) SetMissonState(missonIds[2 * i], missonOpen);
    if (refillBoard) missonIds.assign(missonCount * 2, -1);
    ResetMissonRefreshTime();
    offlineMap.clear();
}

void DataManager::ResetMissonRefreshTime() {
    missonRefreshTime = Period();
}

// One new draw, however long the absence was; what is left of it counts towards the next one.
bool DataManager::UpdateMissonRefreshTime(int elapsed) {
    const std::int64_t left = std::int64_t{missonRefreshTime} - elapsed;
    if (left > 0) {
        missonRefreshTime = static_cast<int>(left);
        return false;
    }
    RefreshMisson(missonIds);
    missonRefreshTime = Period() - static_cast<int>(-left % Period());
    return true;
}

int DataManager::MapOpendCount() const {
    for (auto area = duplicate.rbegin(); area != duplicate.rend(); ++area)
        if (area->second == 1 && IsFuBenMap(area->first / 100)) return area->first / 100;
    return 1;
}

void DataManager::UpdateOfflineMap(int leaderId, int runCode) {
    const int code = std::abs(runCode), option = code % 10;
    const int seconds = option < 1 || option > 3 ? 0 : Helper::FlightTime(-code);
    if (seconds < 1) return;
    offlineMap[leaderId] = {-code, Cut(Clock::Now() + seconds)};
    Events::Instance().Send("NewOffline", -code);
}

int DataManager::UpdateOfflineMap(int leaderId, bool end) {
    const auto run = offlineMap.find(leaderId);
    if (run == offlineMap.end()) return 0;
    const auto [code, endTime] = run->second;
    if (end) {
        offlineMap.erase(run);
        Events::Instance().Send("DeleteOffline", code);
    }
    return Cut(endTime - Clock::Now());
}

std::vector<int> DataManager::UpdateOfflineMap() const {
    std::vector<int> leaders;
    for (const auto& [leader, run] : offlineMap)
        if (run.second <= Clock::Seconds()) leaders.push_back(leader);
    return leaders;
}
