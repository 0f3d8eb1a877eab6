// Strangers who are not heroes of the town yet.
#pragma once
#include "PeopleState.h"

peopleInfo NewPerson();  // a nameless adventurer of a random age
int AgeOf(const peopleInfo& person);
void MarkTalents(const peopleInfo& person);  // the town has seen these talents now

namespace Helper {

int RandSkin(int gender);

// The special recruitment looks for heroes after the player's order.
void SpRecruitMatch(const peopleInfo& candidate, const peopleInfo& order, std::vector<peopleInfo>& out);
void SpRecruitMatch(std::vector<peopleInfo>& out);  // one round: rolls candidates and keeps who fits
bool IsCanRecruit();                                // a search runs, and there is room for who is found

}  // namespace Helper
