// The teams of nine places, and who goes where in them.
#include "Teams.h"

#include <algorithm>
#include <cmath>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "Roster.h"
#include "buildingConfig.h"

namespace {

int FeeOf(const Hero& hero) {
    using Helper::Constant;
    // The fee is (cost1 + cost2 * level) * cost4 * (grade + 1) ^ cost3. Adding 1 to the grade
    // gives grade 0 a factor of 1. Cut is applied once, to the finished product.
    const float byLevel =
        Constant("World.GarrisonCost1") + Constant("World.GarrisonCost2") * static_cast<float>(hero.level);
    const float byQuality = std::pow(static_cast<float>(hero.quality + 1), Constant("World.GarrisonCost3"));
    return Cut(byLevel * (Constant("World.GarrisonCost4") * byQuality));
}

// A priest and a mage, and then the strongest: fighters in front, the others behind them. Returns how many have come.
int Man(std::span<int> team, std::vector<Hero*> heroes) {
    constexpr int byScore = 11, mage = 3, priest = 4;
    Helper::SortHero(heroes, byScore);
    // Each rotation brings the best of that class to the front and leaves the order of the rest
    // alone. The priest comes second and so ends up before the mage; both therefore survive the
    // cut to five, however low their scores.
    for (const int job : {mage, priest})
        if (const auto best = std::ranges::find(heroes, job, &Hero::GetHeroClassType); best != heroes.end())
            std::rotate(heroes.begin(), best, best + 1);
    heroes.resize(std::min(heroes.size(), Helper::kMostInTeam));
    for (const Hero* hero : heroes) {
        // Mages and priests look for a free place from index 3, the others from 0. A priest, a
        // mage and three fighters take 3, 4 and 0 to 2. The result of the search is written to
        // directly, so the team has to come in with enough places at -1.
        const int job = hero->GetHeroClassType(), from = job == mage || job == priest ? 3 : 0;
        *std::find(team.begin() + from, team.end(), -1) = hero->id;
    }
    return static_cast<int>(heroes.size());
}

}  // namespace

void DataManager::CheckTeamIds() {
    // A team that was put together but never sent counts as empty too, and loses its members here.
    for (int team = 0; team < teamCount; ++team)
        if (Helper::IsEmptyTeam(team)) std::ranges::fill(Team(team), -1);
}

// A mission under way needs a team that is on it: at least one hero, all of them in a group, the first one sent there.
void DataManager::CheckMissonIds() {
    for (int i = 0; i < missonCount; ++i) {
        // missonIds holds pairs: the mission, then its state, which is either one of the named
        // states or the index of the team that is on it.
        int& state = missonIds[2 * i + 1];
        if (state == missonOpen || state == missonWon) continue;
        std::vector<const Hero*> team;
        // A state that is no team index leaves the list empty, and the mission opens again below.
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
            hero->expedition = 0;
            hero->LeaveTeam();
        }
    // Only now, because the loop above finds the heroes through these ids.
    teamIds.assign(teamCount * teamSize, -1);
    // Missions are reopened by their ids, so this has to come before the board is emptied. Without
    // refillBoard the same missions stay on it.
    for (int i = 0; i < missonCount; ++i)
        if (missonIds[2 * i] != -1) SetMissonState(missonIds[2 * i], missonOpen);
    if (refillBoard) missonIds.assign(missonCount * 2, -1);
    ResetMissonRefreshTime();
    offlineMap.clear();
}

// Teams that the town hall no longer allows go home.
void DataManager::DisbandClosedTeams() {
    // With two teams open, the loop starts at index 2. The clamp keeps a count outside the range
    // from reaching past the teams.
    for (int team = std::clamp(DataHelper::GetOpenTeamCount(), 0, teamCount); team < teamCount; ++team)
        for (int& id : Team(team)) {
            if (Hero* hero = EntityManager::Instance()->GetEntityFromID(id)) {
                hero->stationMark = 0;
                hero->LeaveTeam();
                hero->SetDefault();
            }
            // The place is freed even when its id no longer belongs to a hero.
            id = -1;
        }
}

// Where too few are free, those come along who will be free soonest.
int DataManager::AutoTeamMember(int teamIndex) {
    const std::span<int> team = Team(teamIndex);
    // Man relies on finding free places, so the team is emptied before anyone is chosen.
    std::ranges::fill(team, -1);
    std::vector<Hero*> chosen, busy;
    for (Hero* hero : Helper::UpdateJobNum(-1, false))
        if (hero->OnDuty() != Hero::Duty::Away && GetTeamIndex(hero->id) == -1)
            (hero->OnDuty() == Hero::Duty::None ? chosen : busy).push_back(hero);
    std::ranges::stable_sort(busy, {}, &Hero::BusyTime);
    // Busy heroes fill up to three, not to five: with one free hero the two with the shortest
    // BusyTime join him, with three free nobody busy does. A small town may still give fewer,
    // which the returned number shows.
    for (auto hero = busy.begin(); hero != busy.end() && chosen.size() < Helper::kFewestInTeam; ++hero)
        chosen.push_back(*hero);
    return Man(team, std::move(chosen));
}

namespace Helper {

bool IsEmptyTeam(int team) {
    return std::ranges::none_of(DataManager::Instance()->Team(team), [](int id) {
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
        // Ids without a hero are passed over, so a team of nothing but those is empty as well.
        return hero && hero->expedition != 0;
    });
}

int CalTeamNeedCoin(int teamIndex, std::map<Hero*, int>& fees) {
    DataManager& town = *DataManager::Instance();
    int total = Cut(Series("Misson.AdventurersSystemCost", town.BuildingLevel(Building::TownHall)));
    // The total starts with a fixed share by town hall level that isn't in `fees`: a share of 100
    // and fees of 40 and 60 make 200, while the map adds up to 100.
    for (int id : town.Team(teamIndex))
        if (Hero* hero = EntityManager::Instance()->GetEntityFromID(id)) total += fees[hero] = FeeOf(*hero);
    return total;
}

int CalTeamNeedCoin(int leaderId) {
    if (std::ranges::count(DataManager::Instance()->LeadersWhoAreDue(), leaderId)) return 0;
    int fees = 0;
    // The leader carries his own id as teamId, so his fee is included. Fees follow the present
    // level and grade, not what was once paid.
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        if (hero->teamId == leaderId) fees += FeeOf(*hero);
    return Cut(Constant("world.RecallCost") * static_cast<float>(fees));
}

std::vector<Hero*> TeamLeaders() {
    std::vector<Hero*> leaders;
    // Gathering teams go in at the front, each before the last one: gathering A, other B,
    // gathering C gives C, A, B.
    for (Hero* hero : EntityManager::Instance()->Townsmen())
        if (hero->teamId == hero->id) leaders.insert(IsGathering(*hero) ? leaders.begin() : leaders.end(), hero);
    return leaders;
}

bool IsGathering(const Hero& leader) {
    // memberIds leaves out the leader, so three members are a group of four, one short of
    // kMostInTeam.
    return leader.location == Location::Square && leader.memberIds.size() <= 3 && leader.squareTime >= 1;
}

bool CanHurry(const Hero& leader) {
    return leader.memberIds.size() == 2 || leader.memberIds.size() == 3;
}

bool HurryTeam(Hero& leader) {
    constexpr float almostOff = 6;
    // FinishNow is asked last, so no diamonds are involved when the wait is nearly over or the
    // group has the wrong size.
    if (leader.squareTime <= almostOff || !CanHurry(leader) || !DataManager::Instance()->FinishNow(leader.squareTime))
        return false;
    leader.squareTime = 1;
    return true;
}

}  // namespace Helper
