/*
 * Turns coming, going and walking about into straight walks at one pace. A state sets up its walk
 * once when it is entered; Walked and Waited then move the hero's clocks on by one update with
 * each call, so asking twice in an update would make time run twice as fast. The current HeroView
 * is told of arrivals and departures.
 */
#include "Rooms.h"

#include "HeroView.h"
#include "Places.h"

namespace {

constexpr float kDoor = 1430;

void Enter(Hero& hero, float to, int talkPlace, int situation) {
    // Both ends of the walk are shifted by the same amount, so its length stays equal for all:
    // with aside at 40 he goes from 1470 to 680, which is 790 units or about ten seconds.
    const float aside = Room::Steps(20, -5, 5), height = Room::Steps(10, 0, 18);
    hero.waitTime = 0;
    HeroView::Current().Arrives(hero, hero.location);
    hero.MovingTo({kDoor + aside, height}, {to + aside, height}, talkPlace, situation, Room::kPace, 0);
}

void Exit(Hero& hero, Vec2 from, int talkPlace, int situation) {
    hero.waitTime = 0;
    // The target keeps his height, so he leaves on a level line.
    hero.MovingTo(from, {kDoor + HeroView::Current().ExtraWidth(), from.y}, talkPlace, situation, Room::kPace, 0);
}

}  // namespace

namespace Room {

float Back() {
    return -150 - HeroView::Current().ExtraWidth();
}

void WalkTo(Hero& hero, Vec2 to, int situation, float delay) {
    hero.MovingTo(hero.GetPostion(), to, PlaceAt(hero.location).building, situation, kPace, delay);
}

void ComeIn(Hero& hero, int situation) {
    Enter(hero, 640, PlaceAt(hero.location).building, situation);
}

void GoOut(Hero& hero, Vec2 from, int situation) {
    Exit(hero, from, PlaceAt(hero.location).building, situation);
}

void Cross(Hero& hero, int talkPlace, int situation) {
    Enter(hero, Back(), talkPlace, situation);
}

void CrossBack(Hero& hero, float height, int talkPlace, int situation) {
    Exit(hero, {-150, height}, talkPlace, situation);
}

void Leave(Hero& hero) {
    HeroView::Current().Leaves(hero);
}

bool Walked(Hero& hero) {
    return hero.UpdateMovingTime(Hero::s_hero_update_dt);
}

bool Waited(Hero& hero) {
    return hero.UpdateWaitTime(Hero::s_hero_update_dt);
}

}  // namespace Room
