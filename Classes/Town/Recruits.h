// Strangers who are not heroes of the town yet.
#pragma once
#include "PeopleState.h"

peopleInfo NewPerson();  // a nameless adventurer of a random age
int AgeOf(const peopleInfo& person);
void MarkTalents(const peopleInfo& person);            // the town has seen these talents now
std::string GetAniFileName(const peopleInfo& person);  // the skeleton to draw him by
std::string GetTxBFileName(const peopleInfo& person);  // his large portrait

namespace Helper {

int RandSkin(int gender);

// The special recruitment looks for heroes after the player's order.
void SpRecruitMatch(const peopleInfo& candidate, const peopleInfo& order, std::vector<peopleInfo>& out);
void SpRecruitMatch(std::vector<peopleInfo>& out);  // one round: rolls candidates and keeps who fits
bool IsCanRecruit();                                // a search runs, and there is room for who is found

}  // namespace Helper
