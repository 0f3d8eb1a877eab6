// Ways to the screen where something can be done, for whoever tells the player about it: the advisor's letters and the
// daily tasks. False when the house does not stand yet, which the player is told then.
#pragma once
#include <string_view>

class Hero;

bool Open_Panel(int building, std::string_view handler);  // what that button of its room opens
// Where things are made, with what the town needs most: gear for that part (and that hero), drinks (1) or meals (2).
bool Open_UIManufacture(int part, const Hero* wearer = nullptr);
bool Open_FarmFood(int type);
bool Open_Potions();
bool Open_UITask(int material);  // the guild's board; 0 for no material in particular
