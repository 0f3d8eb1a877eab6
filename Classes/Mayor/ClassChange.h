// Heroes who ask the mayor of a class hall whether they may change to its class.
#pragma once
#include <vector>

class Hero;

namespace Helper {

std::vector<int> FilterChangeClassByTarget(int job);  // their ids, the latest request first; a job from 2 to 5
void CleanChangeClassData();                          // without those who have an answer or have left
int AcceptChangeClass(Hero& hero);                    // the coins that he gives for joy
void RefuseChangeClass(const Hero& hero);

}  // namespace Helper
