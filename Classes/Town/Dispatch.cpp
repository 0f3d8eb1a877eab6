/*
 * Fills the player's teams, tells what a target holds and costs, and sends a team there. One
 * number names the target: below 0 it is an expedition, with the area in front and the option as
 * last digit; 1 to 7 is an area; anything else is a mission's id. PlaceHero arranges the heroes in
 * the team's places, SendTeam checks and pays, and SetOut then turns the members into a travelling
 * group led by the one in the foremost place.
 */
#include "Dispatch.h"

#include <algorithm>
#include <ranges>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Layers.h"
#include "Monsters.h"
#include "Places.h"
#include "Teams.h"
#include "expeditionConfig.h"
#include "missonConfig.h"

namespace {

constexpr int kMostMembers = 5, kFewest = 3;

DataManager& Town() {
    return *DataManager::Instance();
}
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}

std::vector<Hero*> Members(int team) {
    std::vector<Hero*> members;
    // Places that hold no living entry, such as -1, are left out, but the order stays, so the
    // front member is the leader.
    for (const int id : Town().Team(team))
        if (Hero* hero = Find(id)) members.push_back(hero);
    return members;
}

// The monsters of every group that may wait there.
std::vector<std::vector<int>> Groups(int target) {
    std::vector<std::vector<int>> groups;
    for (const forceConfig& layer : forceConfigMgr::Instance().Group(Helper::TargetArea(target))) {
        std::vector<int> armies(layer.armyIds.begin(), layer.armyIds.end());
        armies.push_back(layer.bossArmyId);
        for (const int army : armies) {
            if (army < 1) continue;
            // Filled with zeros first; places that stay 0 hold no monster, which is why EnemiesAt
            // keeps only ids above 0.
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
        hero->location = Location::Wild;
        hero->LoadFSMState();
    }
}

void SetOut(const std::vector<Hero*>& members, int team, int target) {
    constexpr float stepBehind = 0.45f;
    // Needs at least one member. The leader also comes first in the loop below, so his old list is
    // cleared before the others are added to it.
    Hero& leader = *members.front();
    const std::span<int> places = Town().Team(team);
    for (Hero* hero : members) {
        if (hero->teamId != -1) hero->LeaveTeam();
        hero->memberIds.clear();
        // On an expedition all members carry the target, otherwise the leader alone does.
        hero->expedition = hero == &leader || target < 0 ? target : 0;
        if (hero != &leader) leader.memberIds.push_back(hero->id);
        // Counted in the team's places, gaps included: with 5, -1, 8 hero 8 gets index 2, though
        // he is the second member.
        hero->teamIndex = static_cast<int>(std::ranges::find(places, hero->id) - places.begin());
        hero->mapLayer = Helper::TargetArea(target) * 100;
        hero->teamId = leader.id;
        hero->ChangeValueOutHotel(false);
        hero->ResetVisitMap();
        hero->path.clear();
        if (target < 0) continue;
        hero->location = Location::Square;
        hero->stateMachine.ChangeState(PersonWalk);
        // The leader's list grows with each turn, so he waits no longer, the next one 0.45 more,
        // the one after him 0.9.
        hero->moveDelay += stepBehind * static_cast<float>(leader.memberIds.size());
    }
    if (target < 0) FlyOff(members);
}

}  // namespace

int Helper::TargetArea(int target) {
    // -32 gives area 3; its last digit, 2, is the option that SendingCost reads.
    if (target < 0) return -target / 10;
    return DataManager::IsFuBenMap(target) ? target : missonConfigMgr::Instance()[target].map;
}

int Helper::TargetLevel(int target) {
    if (target < 0) return expeditionConfigMgr::Instance()[-target / 10].minLevel;
    return DataManager::IsFuBenMap(target) ? target * 10 : missonConfigMgr::Instance()[target].level;
}

std::vector<int> Helper::EnemiesAt(int target) {
    constexpr size_t shown = 9;
    std::vector<int> monsters;
    for (const auto& group : Groups(target))
        std::ranges::copy_if(group, std::back_inserter(monsters), [](int id) { return id > 0; });
    std::vector<int> entries = ToMonsterMenuIds(monsters);
    // Only the last nine stay: of twelve entries the first three go.
    if (entries.size() > shown) entries.erase(entries.begin(), entries.end() - shown);
    return entries;
}

int Helper::EnemyPower(int target) {
    int power = 0;
    for (const auto& group : Groups(target)) power = std::max(power, GetMonsterPower(group));
    // The strongest group counts, rounded up to full thousands: 12001 becomes 13000, while 12000
    // stays.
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
    // The last digit counts from 1, the options from 0. A digit outside 1 to 3 is moved to the
    // nearest option.
    const int option = std::clamp(-target % 10, 1, 3);
    return expeditionConfigMgr::Instance()[-target / 10].options[option - 1].cost;
}

int Helper::IdleTeam() {
    for (int team = 0; team < DataHelper::GetOpenTeamCount(); ++team)
        if (IsEmptyTeam(team)) return team;
    // Also the answer when no team is idle, so 0 alone doesn't tell that the first team is free.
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
        // The limit of five matters only for a free place; on a taken one the newcomer replaces
        // whoever stood there.
        if (places[place] == -1 && Members(team).size() >= kMostMembers) return false;
        if (Find(hero)->teamId != -1) return false;  // he is on a trip of his own
        places[place] = hero;
    } else if (places[place] == hero) {
        places[place] = -1;
    } else {
        // Swapping with a free place simply moves him, as its -1 goes to where he stood.
        std::swap(*std::ranges::find(places, hero), places[place]);
    }
    return true;
}

void Helper::ReleaseTeam(int team) {
    if (!IsEmptyTeam(team)) return;
    // Must come before the places are emptied, since Members reads them.
    for (Hero* hero : Members(team)) hero->stationMark = 0;
    std::ranges::fill(Town().Team(team), -1);
}

Hero* Helper::BusyMember(int team) {
    constexpr int fights = 1;
    for (Hero* hero : Members(team))
        if (hero->HeroState() > fights) return hero;
    return nullptr;
}

int Helper::SendTeam(int team, int target) {
    constexpr int tooFew = 2381, noCoins = 2097, away = 3007;
    const std::vector<Hero*> members = Members(team);
    // Every refusal answers a message code, and all of them come before the first coin moves, so a
    // refused team has paid nothing. 0 means that it has left.
    if (std::ssize(members) < kFewest) return tooFew;
    if (!IsEmptyTeam(team) || BusyMember(team)) return away;
    if (std::ranges::any_of(members, [](const Hero* hero) { return hero->teamId != -1; })) return away;
    const int cost = SendingCost(team, target);
    if (!Town().IsEnoughCoin(cost)) return noCoins;
    std::map<Hero*, int> fees;  // an expedition pays nobody but the balloon
    // Asked a second time because SendingCost keeps only the sum; here the share of each hero is
    // needed. For an expedition the map stays empty.
    if (target >= 0) CalTeamNeedCoin(team, fees);

    Town().AddCoin(-cost, true);
    for (const auto& [hero, fee] : fees) hero->AddCoin(fee);
    for (Hero* hero : members) hero->stationMark = Hero::Sent;
    SetOut(members, team, target);
    constexpr int dispatch = 11, exploration = 12;  // daily tasks
    if (target < 0)
        Town().UpdateOfflineMap(members.front()->id, target);
    else
        Town().SetMissonState(target, team);
    Town().UpdateDaily(target < 0 ? exploration : dispatch, 1);
    // Saved last, so that the payment and the departure are stored together.
    Town().Save(true);
    return 0;
}
