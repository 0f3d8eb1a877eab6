// Who can be sent out, and what it costs.
#pragma once
#include <map>
#include <vector>

class Hero;

namespace Helper {

bool IsEmptyTeam(int team);  // nobody in it leads a group
// Heroes of the town by job: 0 adventurers, 1 warriors, 2 mages, 3 priests, 4 thieves, -1 all.
std::vector<Hero*> UpdateJobNum(int job, bool onlyActive);
void FilterHero(std::vector<Hero*>& heroes);  // leaves who can be called away
void FilterHeroByLv(std::vector<Hero*>& heroes, int minLevel);

// Adds what sending the team costs to `total`, and each member's share of it to `fees`.
float CalTeamNeedCoin(int teamIndex, int& total, std::map<Hero*, int>& fees);
int CalTeamNeedCoin(int leaderId);  // what calling his team back costs

}  // namespace Helper
