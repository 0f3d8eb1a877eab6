// How heroes move about in a room. Rooms are 1280 wide and 720 high; the door is beyond the right edge, the back of the
// house beyond the left one.
#pragma once
#include "Hero.h"
#include "Random.h"

namespace Room {

constexpr int kPace = 80;  // units a second

inline float Steps(int size, int from, int to) {  // a drawn number of them
    return static_cast<float>(size * Random::Int(from, to));
}
float Back();  // where the back of the house begins
inline Vec2 Anywhere() {
    return {Steps(80, 0, 16), Steps(20, 0, 10)};
}

// `situation`: what he may say at that (wordConfig.h), -1 for nothing.
void WalkTo(Hero& hero, Vec2 to, int situation, float delay = 0);
void ComeIn(Hero& hero, int situation);  // through the door, to the middle
void GoOut(Hero& hero, Vec2 from, int situation);
// Where all is done in the back of the house: through the room, and through it again on the way out.
void Cross(Hero& hero, int talkPlace, int situation);
void CrossBack(Hero& hero, float height, int talkPlace, int situation);
void Leave(Hero& hero);  // is gone

bool Walked(Hero& hero);  // true when he has arrived
bool Waited(Hero& hero);  // true when his time here is over

// What heroes do at each update while nothing else goes on: they wait until it is time for the next step.
template <const State<Hero>& next>
void WalkThen(Hero& hero) {
    if (Walked(hero)) hero.stateMachine.ChangeState(next);
}
template <void (*use)(Hero& hero), const State<Hero>& next>  // and does something when he is there
void WalkThen(Hero& hero) {
    if (!Walked(hero)) return;
    use(hero);
    hero.stateMachine.ChangeState(next);
}
template <const State<Hero>& next>
void WalkAndWaitThen(Hero& hero) {
    if (Walked(hero) && Waited(hero)) hero.stateMachine.ChangeState(next);
}
template <const State<Hero>& next>
void WaitAndWalkThen(Hero& hero) {
    if (Waited(hero) && Walked(hero)) hero.stateMachine.ChangeState(next);
}

}  // namespace Room
