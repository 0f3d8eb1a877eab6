// Opens the town in a slot, and gives a new one its first buildings, goods and people.
#pragma once
#include <vector>

struct peopleInfo;

// Opens the slot in the store. The town that was open is let go, so that no late save of it ends up there.
void SelectSlot(int slot);

// Opens the slot in place of the town that was open. False when it can't be read: then no town is open, and the slot
// must not be entered.
bool OpenSlot(int slot);

void InitGame();  // gives a new town what it begins with

// So many people who would like to live here, -1: as many as the town's first population still lacks.
std::vector<peopleInfo> Newcomers(int count);

// Lets them move in, or as many as that. The first of them have the given level.
bool InitHero(const std::vector<peopleInfo>& people, int levelledCount, int level, bool randomStart);
bool InitHero(int count, int levelledCount, int level, bool randomStart);
