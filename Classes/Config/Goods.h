#pragma once
#include <map>

#include "foodConfig.h"
#include "materialConfig.h"

// Finds goods by their number alone, for code that holds all sorts of them in one bag.
namespace DataHelper {

// True for every number that a material could have, whether one has it or not.
constexpr bool IsMaterial(int id) {
    return id >= 100 && id < 1000;
}
const materialConfig* FindMaterial(int id);
const materialConfig* FindMaterial(std::string_view name);  // in the current language

const foodConfig* FindFood(int id);
bool IsFood(int id);

inline constexpr int kMostOfOne = 9999;  // in the warehouse, and in a hero's bag

// How many of it a bag holds.
inline int CountOf(const std::map<int, int>& bag, int key) {
    const auto found = bag.find(key);
    return found == bag.end() ? 0 : found->second;
}

}  // namespace DataHelper
