// Formulas over the tables: levels and experience, teams, prices, what a good is. They keep nothing themselves.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Goods.h"
#include "GoodsState.h"

namespace Helper {

float Constant(std::string_view name);               // 0 for an unknown one
int Whole(std::string_view constant);                // the same without its fraction
float Series(std::string_view constant, int level);  // of the series that the constant names; 0 outside it

std::string GetBuildName(int building);
std::string NotBuilt(int building);  // says that the town has none yet

int GetDays(std::int64_t seconds);  // numbers the days where the player lives

// Levels on the heroes' curve.
int Exp2Level(int& exp);  // leaves what lies beyond that level's step
int Level2Exp(int level);
int GetLevelExp(int level);  // of this step alone; -1 when there is no such level

}  // namespace Helper

namespace DataHelper {

int HeroTotalExpByLev(int level);
int WorldTotalExpByLev(int level);
int HeroLevelByExp(float exp);
int WorldLevelByExp(float exp);
int HeroSkillPointByExp(float exp);
int HeroSkillPointUsed(std::map<int, int>& skills);  // brings each level into 1 to 3

int FastBuilding(int secondsLeft);  // diamonds for finishing now
int RecruitTime();                  // seconds between two free refreshes of the candidates
int GetTeamCount(int townHallLevel);
int GetOpenTeamCount();
int FatigueMax(int classId);
inline int FatigueSp(int classId) {
    return FatigueMax(classId);
}
std::string getCurrentTime(const char* format);

// What a good is. Category: 0 weapon, 1 armour, 2 jewellery, 9 ordinary material, -1 anything else. Part: 1 to 6 for
// equipment, 9 and -1 as above.
int FilterItems(int itemKey);
int FilterItems2(int itemKey);
// Goods on sale with that flag, and counts above 0, by category or part.
std::map<int, ShopItems> FilterItems(const ShopItems& items, SaleFlag flag);
std::map<int, ShopItems> FilterItems2(const ShopItems& items, SaleFlag flag);
std::map<int, std::map<int, int>> FilterItems(const std::map<int, int>& counts);
std::map<int, std::map<int, int>> FilterItems2(const std::map<int, int>& counts);

}  // namespace DataHelper
