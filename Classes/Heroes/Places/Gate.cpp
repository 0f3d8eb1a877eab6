// A team's trip: it gathers at the gate, fights its way through the wild, a dungeon and the wild again, and comes home
// one after the other. Newcomers enter the town by the gate too.
#include <algorithm>

#include "BattleManager.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "HeroView.h"
#include "Places.h"
#include "Rooms.h"

namespace {

void Note(LogEntry entry) {
    DataManager::Instance()->WriteLog(Building::TownHall, std::move(entry));
}

void Arrive(Hero& hero) {
    HeroView::Current().Arrives(hero, hero.location);
}

enum class Party { Gathers, Ready, Gone };

// Only those count who are still in it. Who is outside already has been at the gate.
Party PartyOf(Hero& hero) {
    const Hero* leader = hero.findLeader();
    if (!leader) return Party::Gone;
    Party state = Party::Gone;
    for (int id : leader->memberIds) {
        const Hero* member = EntityManager::Instance()->GetEntityFromID(id);
        if (!member || member->teamId != leader->id) continue;
        if (member->location != Location::LeavingGate && !IsOutside(member->location)) return Party::Gathers;
        state = Party::Ready;
    }
    return state;
}

void Gather(Hero& hero) {
    switch (PartyOf(hero)) {
        case Party::Ready:
            return hero.stateMachine.ChangeState(OutCityGate);
        case Party::Gone:
            return hero.stateMachine.ChangeState(BackInCityGate);
        case Party::Gathers:
            return;
    }
}

template <const State<Hero>& next>
void GoOn(Hero& hero) {
    hero.stateMachine.ChangeState(next);
}

template <const State<Hero>& afterwards>
void BeginLeg(Hero& hero) {
    hero.battleResult = -1;
    hero.tripState = &afterwards;
    Arrive(hero);
}

// The leader starts the battle once all are here. A leg that has its result is over, whoever asks; without a team there
// is no leg.
template <const State<Hero>& afterwards>
void Fight(Hero& hero) {
    if (hero.team) return;
    if (hero.battleResult != -1) return hero.stateMachine.ChangeState(afterwards);
    if (!hero.findLeader()) return hero.stateMachine.ChangeState(BackInCityGate);
    BattleManager& battles = *BattleManager::Instance();
    if (hero.teamId != hero.id || battles.GetBattleFromID(hero.id) || !hero.IsMembersArrived(hero.location)) return;
    const bool dungeon = hero.location == Location::Dungeon;
    const int layer = hero.MapIndex(dungeon);
    const bool begins = battles.RegisterBattle(hero.id, layer);
    if (begins && dungeon) Note(kLog.ReachedArea(hero, AreaCode(layer / 100)));
    HeroView::Current().BattleBegins();
}

void ClearEffects(Hero& hero) {
    hero.ClearEffectData();
}

// Who has lost wakes up in the church.
template <void (*whenWon)(Hero& hero)>
void AfterBattle(Hero& hero) {
    if (hero.battleResult == 1)
        whenWon(hero);
    else if (hero.battleResult == 0)
        hero.stateMachine.ChangeState(InChurch);
}

void ComeHome(Hero& hero) {
    hero.SetTeamTmpWaitingTime(0.45f);
    const bool leads = hero.teamId == hero.id;
    hero.stateMachine.ChangeState(BackInCityGate);
    if (leads) Note(kLog.CameHome(hero));
}

void EnterTown(Hero& hero) {
    hero.EndTrip();
    Arrive(hero);
}

void WaitForTurn(Hero& hero) {
    if (hero.UpdateTmpWaitingTime(Hero::s_hero_update_dt)) hero.stateMachine.ChangeState(PersonWalk);
}

}  // namespace

using namespace Location;

const State<Hero> InCityGate{"InCityGate", Arrive, Gather, nullptr, LeavingGate};
const State<Hero> OutCityGate{"OutCityGate", nullptr, GoOn<InBattle>, Room::Leave, LeavingGate};
const State<Hero> InBattle{"InBattle", BeginLeg<OutBattle>, Fight<OutBattle>, ClearEffects, Wild};
const State<Hero> OutBattle{"OutBattle", nullptr, AfterBattle<GoOn<InDuplicate>>, nullptr, Wild};
const State<Hero> InDuplicate{"InDuplicate", BeginLeg<OutDuplicate>, Fight<OutDuplicate>, ClearEffects, Dungeon};
const State<Hero> OutDuplicate{"OutDuplicate", nullptr, AfterBattle<GoOn<BackInBattle>>, nullptr, Dungeon};
const State<Hero> BackInBattle{"BackInBattle", BeginLeg<BackOutBattle>, Fight<BackOutBattle>, ClearEffects, WayBack};
const State<Hero> BackOutBattle{"BackOutBattle", nullptr, AfterBattle<ComeHome>, nullptr, WayBack};
const State<Hero> BackInCityGate{"BackInCityGate", EnterTown, GoOn<BackOutCityGate>, nullptr, CityGate};
const State<Hero> BackOutCityGate{"BackOutCityGate", nullptr, WaitForTurn, nullptr, CityGate};
