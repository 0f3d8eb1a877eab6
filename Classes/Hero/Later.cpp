// What heroes can't do yet: be kept in the slot.
#include "Hero.h"

void Hero::Save() {}
void Hero::Load(const std::string&) {}
