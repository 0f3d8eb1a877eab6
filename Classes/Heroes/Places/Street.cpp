// The way from one place to the next, corner by corner. Who has arrived stands at the door for one update; then the
// place takes him in.
#include "HeroView.h"
#include "Places.h"
#include "Rooms.h"
#include "TownMap.h"

namespace {

constexpr int kPace = 60;

// Teams, and who comes home with one, keep to the middle of the street.
void WalkTo(Hero& hero, Vec2 from, Vec2 to) {
    hero.MovingTo(from, to, -1, -1, kPace, 0);
}
Vec2 NextPoint(const Hero& hero) {
    const bool strays = hero.teamId == -1 && hero.prevLocation != Location::CityGate;
    return TownMap::GetTownMapItemPoint(hero.GetNextPathIndex(), strays);
}

void WalkOn(Hero& hero) {
    if (!Room::Walked(hero)) return;
    hero.ArrivedNextPathIndex();
    if (hero.IsArrived()) return hero.stateMachine.ChangeState(ReturnWalk);
    WalkTo(hero, hero.GetPostion(), NextPoint(hero));
}

void SetOut(Hero& hero) {
    hero.targetLocation = TownMap::NextActionPos(hero, false);
    hero.SavePath(TownMap::DoPathing(hero.location, hero.targetLocation));
    if (hero.location != Location::Street) hero.prevLocation = hero.location;
    hero.location = Location::Street;
    HeroView::Current().Arrives(hero, Location::Street);
    const Vec2 door = NextPoint(hero);
    WalkTo(hero, door, door);
    WalkOn(hero);
}

// The next place is chosen from where he came.
void GoIn(Hero& hero) {
    if (hero.location == Location::Street) hero.location = hero.prevLocation;
    TownMap::NextActionPos(hero, true);
    hero.targetLocation = Location::Street;
}

void CountVisit(Hero& hero) {
    HeroView::Current().Leaves(hero);
    if (const int building = PlaceAt(hero.location).building; building != -1) hero.AddVisitorLog(building);
}

}  // namespace

const State<Hero> PersonWalk{"PersonWalk", SetOut, WalkOn};
const State<Hero> ReturnWalk{"ReturnWalk", nullptr, GoIn, CountVisit};
