// What a building's next level asks for, and the work on it. The town works on one building at a time; what is due is
// completed by DataManager::CompleteBuilding.
#pragma once
#include <string>
#include <vector>

struct buildingConfig;

namespace Helper {

std::vector<int> ListedBuildings();  // all that the town can have, by id
int GetBuildMaxLv(int id);
const buildingConfig& NextLevel(int id);  // that of the highest level once it is reached

// Above 0: it can be built (3) or raised (2), or diamonds can finish the work on it (1). Below 0: the same, but
// something to pay with is short. 0: there is nothing to do.
int CheckBuildState(int id);
int CheckBuildState(int id, int level);  // above -1 when the town hall and the world have come far enough
// What is worked on or can be begun; what lacks only visitors or something to pay with; all others.
bool FilterBuildByState(std::vector<int>& ready, std::vector<int>& lacking, std::vector<int>& rest);

std::string BuildCondition(int id);  // what has to come first: "Lv.3 Town Hall"; empty when nothing does
int VisitorsMissing(int id);         // before its next level
int WholeBuildSeconds(int id);       // what its next level takes, as fast as the town builds now
int BuildSeconds(int id);            // the same, or what it still takes when it is worked on

std::string StartBuilding(int id);  // pays and begins; otherwise answers why not and takes nothing
bool FinishBuilding(int id);        // at once, for diamonds; false when they are short

}  // namespace Helper
