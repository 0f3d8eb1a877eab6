// What a piece of equipment is worth to a hero. Whatever he finds, is given or could buy is measured by this.
#pragma once
#include "SortEqu.h"

class Hero;
struct itemConfig;

namespace Helper {

bool IsForClass(int itemKey, int classId);
float EquSocre(const itemConfig& item, int quality, int classId);
float EquSocre(const Hero& hero, int itemKey);
bool BetterItem(const Hero& hero, int slot, float score);  // than what he wears there
bool BetterItem(const Hero& hero, int itemKey);            // the same, if he can use it at all

}  // namespace Helper
