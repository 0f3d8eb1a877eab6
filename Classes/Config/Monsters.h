#pragma once
#include <vector>

// What screens and battles ask about monsters before any of them moves.
namespace Helper {

// A monster's six attributes as one number, to compare with the heroes'.
int GetMonsterPower(int monsterId);
int GetMonsterPower(const std::vector<int>& monsterIds);

// The entries of the monster book that these monsters count for, each once, in ascending order.
std::vector<int> ToMonsterMenuIds(const std::vector<int>& monsterIds);

// Puts the monsters of an army into the nine slots. Where the army has none, the slot stays as it is.
void MonsterFromCsv(std::vector<int>& slots, int armyId);

}  // namespace Helper
