// What a slot holds beside the sections of its town (Archive/Sections.h). UserData.h has the names.
#pragma once
#include <string>
#include <string_view>
#include <vector>

using Keys = std::vector<std::string>;

const Keys& OtherKeys();  // they stay when the town travels, and a new one must not inherit them

// The slot's own numbers, with the value that stands for a missing one. They travel too.
struct SlotNumber {
    std::string key;
    int otherwise = -1;
    bool required = false;  // in a received archive
};
const std::vector<SlotNumber>& SlotNumbers();

std::string HeroKey(int id);  // of his record
bool IsHeroKey(std::string_view key);
std::vector<int> HeroesIn(int slot);  // all who have a record there, also a lost one
