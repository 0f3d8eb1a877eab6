// The materials that the town has come to know. Only these can be asked for, bought and cooked.
#pragma once
#include <string>

namespace Helper {

bool IsFinded(int materialId);
void CheckNewMaterial(int materialId);  // tells the player of one that nobody knew yet
// The areas that give it, a line for each; those that are still closed are "??????".
std::string MakeDropInfo(int materialId);

}  // namespace Helper
