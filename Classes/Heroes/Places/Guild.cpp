// The guild: heroes look at the board, hand in what the town has asked for and what they carry for it, and leave. For a
// visitor this is the way out of the town.
#include "DataManager.h"
#include "EntityManager.h"
#include "Places.h"
#include "Rooms.h"

namespace {

enum Talk { HandsIn = 1, Enters, Leaves };

void ComeIn(Hero& hero) {
    Room::ComeIn(hero, Enters);
}

void LookAtBoard(Hero& hero) {
    if (!DataManager::Instance()->IsHasTask(-1)) {
        hero.waitTime = Random::Real();
        return;
    }
    hero.waitTime = 2 + 3 * Random::Real();
    Room::WalkTo(hero, Room::Anywhere(), -1, hero.waitTime);
}

void HandIn(Hero& hero) {
    hero.waitTime = 3 + 2 * Random::Real();
    Room::WalkTo(hero, Room::Anywhere(), HandsIn, hero.waitTime);
    hero.Unload();
    if (!hero.bag.empty()) hero.CommitTask();
}

void GoOut(Hero& hero) {
    Room::GoOut(hero, hero.GetPostion(), Leaves);
    if (!hero.IsVisitor()) return;
    if (hero.teamId != -1) hero.LeaveTeam();
    EntityManager::Instance()->RemoveEntity(hero.id);
}

void AfterBoard(Hero& hero) {
    if (!Room::Waited(hero) || !Room::Walked(hero)) return;
    const bool empty = hero.bag.empty() && hero.tradeBag.empty();
    hero.stateMachine.ChangeState(empty ? OutAssociation : InAssociationl_CommitTask);
}

}  // namespace

const State<Hero> InAssociationl{"InAssociationl", ComeIn, Room::WalkThen<InAssociationl_LookTask>, nullptr,
                                 Location::Guild};
const State<Hero> InAssociationl_LookTask{"InAssociationl_LookTask", LookAtBoard, AfterBoard, nullptr, Location::Guild};
const State<Hero> InAssociationl_CommitTask{"InAssociationl_CommitTask", HandIn, Room::WaitAndWalkThen<OutAssociation>,
                                            nullptr, Location::Guild};
const State<Hero> OutAssociation{"OutAssociation", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, Location::Guild};
