// Who can be sent out, and what it costs.
#pragma once
#include <cstddef>
#include <map>
#include <vector>

class Hero;

namespace Helper {

inline constexpr std::size_t kMostInTeam = 5, kFewestInTeam = 3;

bool IsEmptyTeam(int team);  // it isn't out: the player has sent none of them anywhere

int CalTeamNeedCoin(int teamIndex, std::map<Hero*, int>& fees);  // what sending it costs; `fees` goes to its members
int CalTeamNeedCoin(int leaderId);                               // what calling his team back costs, until it is due

// Teams that heroes found on the square by themselves.
std::vector<Hero*> TeamLeaders();      // first who still wait for company
bool IsGathering(const Hero& leader);  // on the square, with room for one more
bool CanHurry(const Hero& leader);     // there are enough of them to go, and they still wait
bool HurryTeam(Hero& leader);          // lets them set off at once, for diamonds

}  // namespace Helper
