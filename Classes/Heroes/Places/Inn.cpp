// The inn: a meal for the hungry, a room or the stables for the tired. Whoever leaves is fed and rested.
#include <algorithm>

#include "DataManager.h"
#include "Places.h"
#include "Rooms.h"

namespace {

enum Talk { BuysFood = 1, Rests, Enters, Leaves };

constexpr float kHungry = 0.8f, kTired = 0.6f;

void ComeIn(Hero& hero) {
    Room::ComeIn(hero, Enters);
}

// Also the way on for guests who were not hungry, so tiredness is judged in one place.
void AfterMeal(Hero& hero) {
    hero.stateMachine.ChangeState(hero.IsNeedFatigue(kTired) ? InHotel_AddFatigue : OutHotel);
}

void LookAround(Hero& hero) {
    if (!Room::Walked(hero)) return;
    // Food goes before rest: a guest who needs both eats first and is asked about his tiredness
    // afterwards.
    if (hero.IsNeedFood(kHungry))
        hero.stateMachine.ChangeState(InHotel_AddFood);
    else
        AfterMeal(hero);
}

void Eat(Hero& hero) {
    // Has to come before the next line, which makes waitTime positive. Time left over from before
    // means no second meal is bought.
    if (hero.waitTime <= 0) hero.Ai_BuyFood(Building::Inn);
    hero.waitTime = 1 + 2 * Random::Real();
    Room::WalkTo(hero, Room::Anywhere(), BuysFood);
}

void Rest(Hero& hero) {
    const auto& guests = DataManager::Instance()->hotelIds;
    // The stay is worked out from the number of guests, and only if none is running, so entering
    // this state again does not start it afresh.
    if (hero.waitTime <= 0) hero.waitTime = hero.AddFatigueEvent(static_cast<int>(guests.size()));
    Room::WalkTo(hero, {Room::Back(), hero.GetPostion().y}, Rests);
}

void CheckOut(Hero& hero) {
    hero.ChangeValueOutHotel(true);
    const Vec2 at = hero.GetPostion();
    // A hero at the zero point has no place in the room yet, so he starts from the back at a
    // height of 0 to 120.
    Room::GoOut(hero, at == Vec2{} ? Vec2{-150, Room::Steps(10, 0, 12)} : at, Leaves);
}

void AfterMealTime(Hero& hero) {
    // While he walks, Waited is not called, so the time at the table begins to run only after he
    // has sat down.
    if (Room::Walked(hero) && Room::Waited(hero)) AfterMeal(hero);
}

}  // namespace

const State<Hero> InHotel{"InHotel", ComeIn, LookAround, nullptr, Location::InnHall};
const State<Hero> InHotel_AddFood{"InHotel_AddFood", Eat, AfterMealTime, nullptr, Location::InnTable};
const State<Hero> InHotel_AddFatigue{"InHotel_AddFatigue", Rest, Room::WalkAndWaitThen<OutHotel>, nullptr,
                                     Location::InnRoom};
const State<Hero> OutHotel{"OutHotel", CheckOut, Room::WalkThen<PersonWalk>, Room::Leave, Location::LeavingInn};
