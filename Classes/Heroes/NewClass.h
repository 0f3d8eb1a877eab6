// What keeps a hero who has reached the last level of his class from the next one.
#pragma once

class Hero;

// Whatever he can do least about first.
enum class NewClass {
    NotYet,   // he still rises in this one, or there is no other
    Hall,     // is not there, or too small
    Closed,   // to newcomers, by the mayor
    Grade,    // he is not good enough
    Crowded,  // too many have that class already
    Coins,
    Ready,  // he asks when he visits the hall next
    Asked,  // and waits for the mayor
};

namespace Helper {
NewClass HurdleToNewClass(const Hero& hero);
int PriceOfNewClass(const Hero& hero);  // 0 while more than coins keeps him from it
int HallThatHeAsks(const Hero& hero);   // where the mayor's answer is due; 0 when he waits for none
}  // namespace Helper
