// Making things: each crafting building has a queue of jobs that run one after another. A job is paid when it starts
// and waits in its place until somebody collects what it made.
#pragma once
#include <map>
#include <utility>
#include <vector>

#include "formulaConfig.h"

namespace Helper {

int CraftSeconds(int recipe);                          // at least 1
bool StartCraft(int building, int index, int recipe);  // false when coins or materials are short
bool DoCraft(int recipe, int count);                   // only pays
// Sells equipment on the player's shelf, and puts the rest into the warehouse. `gains` gets the research points, a
// pair of sort and number for each piece of equipment.
bool CollectCraft(int building, std::vector<std::pair<int, int>>& gains);
bool IsCraftWaiting(int building, int index, int recipe);  // behind an unfinished job
int CraftRefund(int building, int index, int recipe);      // the coins that were paid for the job
bool CancelCraft(int building, int index, int recipe);     // gives back all that it took, if the vault has room
float BoostCraft(int building, int index, int recipe);     // the seconds left
bool DoBoostCraft(int building, int index, int recipe);    // finishes it for diamonds
int CraftPositionPrice(int building);                      // of one place more, in diamonds
bool AddCraftPosition(int building);                       // buys it, if there is room
float EquAutoSale(int itemKey, float ratio);               // the price before it was cut to whole coins

// Is everything there for one job, and what does the rest cost in diamonds?
int MissingResPrice(int recipe, std::map<int, int>& missing);
bool BuyCraftRes(int recipe);  // not while the job's coins are short: they would be needed next
bool IsEnoughRes(int recipe);
int IsEnoughResEx(int recipe);  // 1 yes; -1, -2, -3: the first, the second or both of the first two materials are short
bool IsEnoughCoin(int recipe);
bool IsEnoughResAndCoin(int recipe);
int GetEquNum(int itemKey);                     // on the player's shelf
std::map<int, std::vector<int>> FilterItems();  // the developed recipes by the part that they make, 18 and 20 included

void VecMerge(const std::vector<int>& from, std::vector<int>& into);  // appends what is not there yet

}  // namespace Helper

// The research points that a crafted piece brings: their sort, 0 for none, and how many.
std::pair<int, int> createStudyPointsByEqu(int itemKey, int quality);
