// His team and its trip: who belongs to it, where it goes, and how it is called home.
#include <algorithm>

#include "BattleManager.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "HeroView.h"
#include "Layers.h"
#include "Places.h"
#include "Random.h"
#include "Teams.h"

namespace {

Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}

// The most starred dungeon comes first, among equal ones the furthest; each is passed over now and then.
int StarredArea(int furthest) {
    std::vector<std::pair<int, int>> starred;
    for (const auto& [area, quest] : DataManager::Instance()->mainQuestInfoMap)
        if (quest.star >= 1 && area <= furthest) starred.emplace_back(quest.star, area);
    std::ranges::sort(starred, std::greater());
    for (const auto& [star, area] : starred)
        if (Random::Int(0, 100) < 81) return area;
    return -1;
}

int AreaByLevel(int level) {
    if (level <= 70) return std::max(level - 1, 0) / 10 + 1;
    const auto& opened = DataManager::Instance()->duplicate;
    if (opened.empty()) return 1;
    return std::next(opened.begin(), Random::Int(0, static_cast<int>(opened.size()) - 1))->first / 100;
}

}  // namespace

Hero* Hero::findLeader() const {
    Hero* leader = Find(teamId);
    return leader && leader->teamId == leader->id ? leader : nullptr;
}

bool Hero::IsSent() const {
    const Hero* leader = Find(teamId);
    return leader && leader->expedition != 0;
}

// With its leader the whole team breaks up.
void Hero::LeaveTeam() {
    const auto leave = [](Hero& hero) {
        hero.teamId = -1;
        hero.memberIds.clear();
    };
    if (teamId == id) {
        for (int member : memberIds)
            if (Hero* hero = Find(member); hero && hero != this) leave(*hero);
    } else if (Hero* leader = Find(teamId)) {
        if (const auto place = std::ranges::find(leader->memberIds, id); place != leader->memberIds.end())
            leader->memberIds.erase(place);
    }
    leave(*this);
}

void Hero::EndTrip() {
    LeaveSide();
    UpdateEffects();  // without what his companions gave him
    if (IsHired()) stationMark = 0;
    tripState = nullptr;
    teamId = teamIndex = battleResult = prayId = -1;
    memberIds.clear();
    teamPos = {};
}

int Hero::TeamHeroMaxLevel() const {
    const Hero* leader = Find(teamId);
    if (!leader) return 1;
    int highest = std::max(leader->level, 1);
    for (int member : leader->memberIds)
        if (const Hero* hero = Find(member)) highest = std::max(highest, hero->level);
    return highest;
}

// Outside the town nobody waits for ever: a straggler brings the whole team home. The wait counts updates rather than
// seconds, so that a hurried town is as patient as a quiet one.
bool Hero::IsMembersArrived(int atLocation) {
    constexpr float most = 30, mostAtOnce = 1 / 30.0f;
    const bool outside = IsOutside(location);
    const bool arrived = std::ranges::none_of(memberIds, [&](int id) {
        const Hero* member = Find(id);
        return member && member->teamId == teamId && member->location != atLocation;
    });
    if (arrived || !outside) {
        if (outside) gatherWait = 0;
        return arrived;
    }
    gatherWait += std::min(s_hero_update_dt, mostAtOnce);
    if (gatherWait > most) {
        gatherWait = 0;
        Recall(true, true);
    }
    return false;
}

void Hero::SetTeamTmpWaitingTime(float step) {
    const Hero* leader = findLeader();
    if (!leader) return;
    float delay = 0;
    for (int id : leader->memberIds) {
        delay += step;
        if (Hero* member = Find(id)) member->tmpWaitingTime = delay;
    }
}

bool Hero::CanRecall() const {
    const Hero* leader = findLeader();
    return leader && (leader->tripState || IsOutside(leader->location));
}

// The town pays when the team really comes home.
bool Hero::Recall(bool confirmed, bool free) {
    if (!confirmed && IsSent()) {
        HeroView::Current().AsksForRecall(*this);
        return false;
    }
    if (!CanRecall()) return false;
    Hero* leader = findLeader();
    if (!free && !DataManager::Instance()->PayCoins(Helper::CalTeamNeedCoin(teamId))) return false;
    BattleManager::Instance()->CallOff(*leader);
    leader->SetTeamTmpWaitingTime(0.45f);
    std::vector<int> team = leader->memberIds;
    team.push_back(leader->id);
    for (int id : team)
        if (Hero* hero = Find(id)) {
            hero->SetDefault();
            hero->stateMachine.ChangeState(BackInCityGate);
        }
    return true;
}

// Without a warrior the team stays a little closer to home.
void Hero::ChooseLand() {
    const auto& opened = DataManager::Instance()->duplicate;
    const int furthest = opened.empty() ? 1 : opened.rbegin()->first / 100;
    const int area = std::min(AreaByLevel(level), furthest);
    const int starred = StarredArea(area + 1);
    const bool hasWarrior = std::ranges::any_of(memberIds, [](int id) {
        const Hero* member = Find(id);
        return member && member->GetHeroClassType() == 2;
    });
    mapLayer = (starred > 0 ? starred : area > 1 && !hasWarrior ? area - 1 : area) * 100;
}

int Hero::MapIndex(bool dungeon) const {
    return MapLayer::Area(mapLayer) * 100 + (dungeon ? 1 : MapLayer::Road);
}
