/*
 * Reads a target number as a mission, a dungeon or an exploration, tells what waits there and what
 * it costs, and sends a team. The sign decides first: negative targets are read through the
 * expedition table, the others through the missions or as an area. Both ways of sending run all
 * checks before anything changes. Then the town pays, the heroes get their marks and leave, the
 * trip is noted, and the town is saved.
 */
#include "Dispatch.h"

#include <algorithm>
#include <ranges>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Layers.h"
#include "Maths.h"
#include "Messages.h"
#include "Monsters.h"
#include "News.h"
#include "NpcBufferHelper.h"
#include "Places.h"
#include "Teams.h"
#include "expeditionConfig.h"
#include "missonConfig.h"

namespace {

DataManager& Town() {
    return *DataManager::Instance();
}
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}

// Places whose id finds no hero are skipped, so the size counts heroes and not places. The order
// of the places is kept, and whoever comes first leads the party.
std::vector<Hero*> Members(int team) {
    std::vector<Hero*> members;
    for (const int id : Town().Team(team))
        if (Hero* hero = Find(id)) members.push_back(hero);
    return members;
}

const expeditionConfig::Option& OptionOf(int target) {
    // The choice is clamped, so 0 reads the first option and 5 the third, and the index stays
    // within the three. Who needs to know whether the choice is valid must check it himself.
    return expeditionConfigMgr::Instance()[expeditionConfig::IdOf(target)]
        .options[std::clamp(expeditionConfig::OptionOf(target), 1, 3) - 1];
}

// The monsters of every group that may wait there. Whoever explores meets none.
std::vector<std::vector<int>> Groups(int target) {
    std::vector<std::vector<int>> groups;
    if (target < 0) return groups;
    for (const forceConfig& layer : forceConfigMgr::Instance().Group(Helper::TargetArea(target))) {
        std::vector<int> armies(layer.armyIds.begin(), layer.armyIds.end());
        armies.push_back(layer.bossArmyId);
        for (const int army : armies) {
            if (army < 1) continue;
            std::vector<int> monsters(DataManager::teamSize, 0);
            Helper::MonsterFromCsv(monsters, army);
            groups.push_back(std::move(monsters));
        }
    }
    return groups;
}

// Nobody sees them until they are back: they leave their place and are away at once.
void FlyOff(const std::vector<Hero*>& members) {
    for (Hero* hero : members) {
        hero->location = Location::Street;
        hero->stateMachine.ChangeState(ReturnWalk);
        hero->stateMachine.ChangeState(InBattle);
    }
}

void SetOut(const std::vector<Hero*>& members, int team, int target) {
    constexpr float stepBehind = 0.45f;
    // There must be at least one member. He is the leader and also the first in the loop below,
    // which matters for the list of his followers.
    Hero& leader = *members.front();
    const std::span<int> places = Town().Team(team);
    for (Hero* hero : members) {
        hero->TakePay();
        if (hero->teamId != -1) hero->LeaveTeam();
        // The leader's list is emptied in the first round, before anybody is added to it. If he
        // came later, this would wipe out those who had joined.
        hero->memberIds.clear();
        // On an exploration everybody carries the target. On other trips only the leader does, and
        // the rest have 0.
        hero->expedition = hero == &leader || target < 0 ? target : 0;
        if (hero != &leader) leader.memberIds.push_back(hero->id);
        // This is the place in the team and not among the members, so gaps count: with places 5,
        // -1, 9, hero 9 gets index 2.
        hero->teamIndex = static_cast<int>(std::ranges::find(places, hero->id) - places.begin());
        hero->mapLayer = Helper::TargetArea(target) * 100;
        hero->teamId = leader.id;
        hero->ChangeValueOutHotel(false);
        hero->ResetVisitMap();
        hero->path.clear();
        if (target < 0) continue;
        hero->location = Location::Square;
        hero->stateMachine.ChangeState(PersonWalk);
        // The list grows by one with each follower, so the leader starts at once, the next after
        // 0.45 and the third after 0.9.
        hero->SetOffLater(stepBehind * static_cast<float>(leader.memberIds.size()));
    }
    if (target < 0) FlyOff(members);
}

constexpr int kTooGreen = 2020;

// Who is away comes last: he may be called back or woken, and that costs something.
int WhyNobodyGoes(int team, int target) {
    constexpr int noCoins = 2097;
    if (!Town().IsEnoughCoin(Helper::SendingCost(team, target))) return noCoins;
    return Helper::WhoIsAway(team) ? Helper::kAlreadyAway : 0;
}

// The town pays, and they go.
void Depart(const std::vector<Hero*>& members, int team, int target) {
    std::map<Hero*, int> fees;  // an exploration pays nobody
    if (target >= 0) Helper::CalTeamNeedCoin(team, fees);
    Town().PayCoins(Helper::SendingCost(team, target));
    for (Hero* hero : members) {
        // Asking for a hero without an entry creates one with 0, so explorers are handed nothing.
        hero->AddCoin(fees[hero]);
        hero->stationMark = Hero::Sent;
        ++hero->logCounters[Tally::Departures];
    }
    SetOut(members, team, target);
}

}  // namespace

int Helper::TargetArea(int target) {
    if (target < 0) return expeditionConfig::IdOf(target);
    return DataManager::IsFuBenMap(target) ? target : missonConfigMgr::Instance()[target].map;
}

int Helper::TargetLand(int target) {
    return MapLayer::Land(TargetArea(target));
}

int Helper::TargetLevel(int target) {
    if (target < 0) return expeditionConfigMgr::Instance()[expeditionConfig::IdOf(target)].minLevel;
    // A dungeon's level comes from its number: area 3 asks for level 30.
    return DataManager::IsFuBenMap(target) ? target * 10 : missonConfigMgr::Instance()[target].level;
}

std::vector<int> Helper::EnemiesAt(int target) {
    constexpr size_t shown = 9;
    std::vector<int> monsters;
    for (const auto& group : Groups(target))
        std::ranges::copy_if(group, std::back_inserter(monsters), [](int id) { return id > 0; });
    std::vector<int> entries = ToMonsterMenuIds(monsters);
    // The entries at the end are kept: of twelve, the first three are dropped.
    if (entries.size() > shown) entries.erase(entries.begin(), entries.end() - shown);
    return entries;
}

int Helper::BossAt(int target) {
    std::vector<int> bosses;
    for (const forceConfig& layer : forceConfigMgr::Instance().Group(TargetArea(target))) {
        std::vector<int> monsters(DataManager::teamSize, 0);
        if (layer.bossArmyId > 0) MonsterFromCsv(monsters, layer.bossArmyId);
        std::ranges::copy_if(monsters, std::back_inserter(bosses), [](int id) { return id > 0; });
    }
    const std::vector<int> entries = ToMonsterMenuIds(bosses);
    return entries.empty() ? 0 : entries.back();
}

int Helper::EnemyPower(int target) {
    int power = 0;
    for (const auto& group : Groups(target)) power = std::max(power, GetMonsterPower(group));
    // Rounds up to the next thousand: 12001 becomes 13000, while 12000 and 0 stay as they are.
    return (power + 999) / 1000 * 1000;
}

int Helper::TeamPower(int team) {
    int power = 0;
    for (const Hero* hero : Members(team)) power += hero->BattleScore();
    return power;
}

int Helper::SendingCost(int team, int target) {
    std::map<Hero*, int> fees;
    if (target >= 0) return CalTeamNeedCoin(team, fees);
    return OptionOf(target).cost;
}

int Helper::IdleTeam() {
    for (int team = 0; team < DataHelper::GetOpenTeamCount(); ++team)
        if (IsEmptyTeam(team)) return team;
    // Team 0 is also the answer when no team is free, so the result alone doesn't prove that it
    // can be manned.
    return 0;
}

std::vector<Hero*> Helper::Candidates() {
    return EntityManager::Instance()->Townsmen();
}

bool Helper::PlaceHero(int team, int place, int hero) {
    const std::span<int> places = Town().Team(team);
    const int now = Town().GetTeamIndex(hero);
    if (!Find(hero) || !IsEmptyTeam(team) || (now != -1 && now != team)) return false;
    if (now == -1) {
        // A full team takes nobody into an empty place, but a taken place can still be given to
        // someone else, as the number doesn't grow.
        if (places[place] == -1 && Members(team).size() >= kMostInTeam) return false;
        if (Find(hero)->OnDuty() == Hero::Duty::Away) return false;  // on a trip of his own
        places[place] = hero;
    } else if (places[place] == hero) {
        places[place] = -1;
    } else {
        // The exchange also works with an empty place. From 5, -1, 9, putting hero 5 on place 2
        // gives 9, -1, 5, and on place 1 gives -1, 5, 9. Choosing the place where he already
        // stands takes him out, in the branch above.
        std::swap(*std::ranges::find(places, hero), places[place]);
    }
    return true;
}

void Helper::ReleaseTeam(int team) {
    if (!IsEmptyTeam(team)) return;
    // The marks must go first: once the places are filled with -1, the members can no longer be
    // found.
    for (Hero* hero : Members(team)) hero->stationMark = 0;
    std::ranges::fill(Town().Team(team), -1);
}

const Hero* Helper::WhoIsAway(int team) {
    const Hero* busy = nullptr;
    for (const Hero* hero : Members(team)) {
        const Hero::Duty duty = hero->OnDuty();
        // Somebody on a trip is reported at once, even if a member before him is busy with
        // something else. Without one, the first busy member is named.
        if (duty == Hero::Duty::Away) return hero;
        if (!busy && duty != Hero::Duty::None) busy = hero;
    }
    return busy;
}

int Helper::WhyTeamStays(int team, int target) {
    constexpr int tooFew = 2381;
    const bool mission = target > 0 && !DataManager::IsFuBenMap(target);
    // Only missions of the board have a state to check. Dungeons and explorations pass straight on
    // to the size of the team.
    if (mission && Town().GetMissonState(target) != DataManager::missonOpen) return kNoLongerOffered;
    return Members(team).size() < kFewestInTeam ? tooFew : WhyNobodyGoes(team, target);
}

std::string Helper::ReasonInFull(int message, int team, int target) {
    const Hero* away = message == Helper::kAlreadyAway ? WhoIsAway(team) : nullptr;
    // One message number stands for everyone who can't come, so his duty is looked at again here
    // to tell a trip from other business.
    if (away && away->OnDuty() != Hero::Duty::Away) return TextFromCode(kBusy, away->GetName(false));
    if (away) return TextFromCode(kAlreadyAway, away->GetName(false));
    return message == kTooGreen ? TextFromCode(kTooGreen, TargetLevel(target)) : TextFromCode(message);
}

int Helper::SendTeam(int team, int target) {
    if (const int why = WhyTeamStays(team, target)) return why;
    const std::vector<Hero*> members = Members(team);
    Depart(members, team, target);
    constexpr int dispatch = 11, exploration = 12;  // daily tasks
    if (target < 0)
        Town().UpdateOfflineMap(members.front()->id, target);
    else if (!DataManager::IsFuBenMap(target))
        Town().SetMissonState(target, team);
    Town().UpdateDaily(target < 0 ? exploration : dispatch, 1);
    Town().Save(true);
    return 0;
}

int Helper::FlightTime(int target) {
    // Research shortens the flight, and the fraction of a second is cut off. Walking takes the
    // plain duration from the table.
    return Cut(
        Lower(static_cast<float>(OptionOf(target).duration), NpcBufferHelper::NewNpcBuffer(Research::ExplorationTime)));
}

int Helper::WalkTime(int target) {
    return OptionOf(target).duration;
}

int Helper::Explore(int team, int target) {
    constexpr int nobody = 2098;
    const std::vector<Hero*> members = Members(team);
    if (members.empty()) return nobody;
    // One member with enough experience is enough for the whole party. The empty team had to be
    // turned away before, as there is no highest level among nobody.
    if (std::ranges::max(members, {}, &Hero::level)->level < TargetLevel(target)) return kTooGreen;
    if (const int why = WhyNobodyGoes(team, target)) return why;
    Depart(members, team, target);
    // On foot: what makes the balloon faster is of no use to them.
    Town().offlineMap[members.front()->id] = {target, Clock::Seconds() + WalkTime(target)};
    Events::Instance().Send(News::ExplorationStarted, target);
    Town().Save(true);
    return 0;
}

void DataManager::UpdateOfflineMap(int leaderId, int runCode) {
    // The code is accepted with either sign and stored as negative, which is how the rest of the
    // code knows an exploration.
    const int run = -std::abs(runCode), option = expeditionConfig::OptionOf(run);
    // The choice is checked before the flight time is asked for, because that would clamp it and
    // give a time for a choice that doesn't exist. Here it gives 0, and nothing is noted.
    const int seconds = option < 1 || option > 3 ? 0 : Helper::FlightTime(run);
    if (seconds < 1) return;
    offlineMap[leaderId] = {run, Clock::Seconds() + seconds};
    Events::Instance().Send(News::ExplorationStarted, run);
}

std::int64_t Helper::ExploredUntil(int area) {
    std::int64_t until = 0;
    // Of several parties in one land the latest end counts. A run that is due but still listed
    // gives a moment already past.
    for (const auto& [leader, run] : Town().offlineMap)
        if (TargetArea(run.first) == area) until = std::max(until, run.second);
    return until;
}
