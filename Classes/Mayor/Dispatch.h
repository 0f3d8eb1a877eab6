// Sending a team out: to a mission of the board (its id), into a dungeon (its area, 1 to 7) or exploring with the
// balloon or on foot (minus ten times the land and the choice of how long it takes, 1 to 3).
#pragma once
#include <cstdint>
#include <string>
#include <vector>

class Hero;

namespace Helper {

int TargetArea(int target);              // the group of layers where it leads; 0 for an unknown mission
int TargetLand(int target);              // the world's area that it lies in, 1 to 7
int TargetLevel(int target);             // what heroes should have reached
std::vector<int> EnemiesAt(int target);  // entries of the monster book, the strongest nine; none where nobody fights
int BossAt(int target);                  // the entry of the greatest one, or 0
int EnemyPower(int target);              // of the strongest group, in whole thousands
int TeamPower(int team);
int SendingCost(int team, int target);

int IdleTeam();                                 // the first that can be manned, or 0
std::vector<Hero*> Candidates();                // who lives in the town
bool PlaceHero(int team, int place, int hero);  // in, out, over or exchanged; false when that can't be
void ReleaseTeam(int team);
const Hero* WhoIsAway(int team);         // who has a team already, or else whose rest, training, work or death must end
int SendTeam(int team, int target);      // 0, or the message that says why it stays
int WhyTeamStays(int team, int target);  // the same answer, without sending it
std::string ReasonInFull(int message, int team, int target);  // who is away, what they should know
int FlightTime(int target);                                   // of the balloon, in seconds
int WalkTime(int target);                                     // of who explores on foot
int Explore(int team, int target);     // the same on foot, where a single one may go who knows enough
std::int64_t ExploredUntil(int area);  // when those who explore that land are due; 0: nobody is there

}  // namespace Helper
