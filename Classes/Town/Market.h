// What goods cost.
#pragma once
#include <optional>

struct materialConfig;

namespace Helper {

// The price set for it; a good that has none yet gets this share of its worth.
int GetFoodPrice(int itemKey, float percent);
int BlackMaterialPrice(const materialConfig& material);  // of a unit, on the black market

// What a tag in one of the rooms says, by its number: 201 is a skill (the lessons in a hall), 990 a bank ticket, above
// 998 a recipe, below a material. Nothing while the town knows or has no such thing.
std::optional<int> PriceOnTag(int number);

}  // namespace Helper
