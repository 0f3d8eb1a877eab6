// What a fighter does when his turn comes, and how he takes a blow. Heroes do it as states: the first blow of a battle
// takes a hero out of the state of his trip, and the end of the battle puts him back on his way.
#pragma once
#include <vector>

#include "State.h"
#include "skillConfig.h"

class Hero;
struct Monster;

namespace HeroBattling {

extern const State<Hero> Attack, Defence, Dead;
// One of the skills that are ready, given as id + level, by their weights; without any the general attack.
const skillConfig& RandSkill(const std::vector<int>& ready);
bool UseProp(Hero& hero);  // spends his turn on a potion from his bag, when he needs one (Potions.cpp)

}  // namespace HeroBattling

namespace MonsterBattling {

void Attack(Monster& monster);
void Dead(const Monster& monster);

}  // namespace MonsterBattling
