// Ways to the screen where something can be done, for whoever tells the player about it: the advisor's letters and the
// daily tasks. False when the house does not stand yet, which the player is told then.
#pragma once
#include <string_view>

bool Open_Panel(int building, std::string_view handler);  // what that button of its room opens
bool Open_UIManufacture(int part);                        // where gear for that part is made
bool Open_FarmFood(int type);                             // 1 drinks, 2 meals
bool Open_UITask(int material);                           // the guild's board; 0 for no material in particular
