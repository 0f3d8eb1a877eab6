#pragma once

class Hero;
class Team;

namespace Helper {

enum class Ending { Won, Beaten, Hungry, CalledHome };

// Settles the mission or the dungeon that the leader's team was sent to, when it is his to settle, and gives him back
// to himself. `party`: who shares the reward; null when they were called home outside a battle.
void CompleteMisson(Hero& leader, const Team* party, Ending ending);

}  // namespace Helper
