// The heroes of the town as lists, and how one of them leaves for good.
#pragma once
#include <string>
#include <vector>

class Hero;

namespace Helper {

// By job: 0 adventurers, 1 warriors, 2 mages, 3 priests, 4 thieves, -1 all.
std::vector<Hero*> UpdateJobNum(int job, bool onlyActive);

// The orders that lists of heroes have: 0 level, 1 to 6 and 8 to 10 an attribute, 7 grade, 11 battle score, 12 arrival.
int SortValue(const Hero& hero, int order);
void SortHero(std::vector<Hero*>& heroes, int order);  // highest first
// Whom the town would miss least: nobody who is away on its orders or whom the player follows, then the lowest grade,
// then the lowest battle score. Null in an empty list.
Hero* LeastOf(const std::vector<Hero*>& heroes);

std::vector<Hero*> FilterByRevive();  // who lies dead in the church
std::vector<Hero*> FilterByRest();    // who sleeps in the inn or its stables
int CurRestCount();                   // rooms that are taken
int MaxRestCount();
int CurReviveCount();
int MaxReviveCount();  // beds; with more dead than beds, coming back takes twice as long

std::vector<Hero*> FilterTrainHerosByBuild(int building);  // who takes a course in that hall

// What the heroes of the town have on average: a purse, and a level (1 without any heroes).
int AvgCoin();
int AvgLevel();

// Newcomers walk in five by five: how many seconds the one at this place of the line waits at the gate.
float ArrivalDelay(int place);

std::string WhyHeStays(const Hero& hero);  // for the player; empty for who may leave for good
// He loses his places at once. The register forgets him when he has walked out of the town.
void RemoveHero(Hero& hero);
void Dismiss(Hero& hero);  // the same, and the town talks about it

}  // namespace Helper
