// Orders of many pieces at once. Coins, materials and up to ten pieces of forging gear for each are taken when an order
// begins, and come back when it is cancelled. There is one for each recipe, and none survives the end of the game.
//
// Forging gear comes from the warehouse, by its item keys; a key that is there twice is taken twice.
#pragma once
#include <optional>
#include <span>
#include <vector>

#include "Develop.h"

namespace Helper {

constexpr size_t kMostForged = 10;

int CalMaxMakeNum(int recipe);           // as far as materials and coins go
bool MakeAtOnce(int recipe, int count);  // without an order: at the recipe's own quality
std::vector<int> ForgingGear();          // all that the warehouse offers, piece by piece

struct ForgedQuality {
    int quality = 1;
    float chance = 1;
};
ForgedQuality LikelyQuality(int recipe, std::span<const int> gear);  // the best with 1 % at least

// False while one for this recipe runs, or when anything is short.
bool StartBatch(int recipe, int count, std::span<const int> gear);
int BatchSeconds(int recipe);  // left
bool FinishBatch(int recipe);  // for diamonds
bool CancelBatch(int recipe);  // false when the vault has no room for the coins

struct Batch {
    int itemKey = 0, count = 0;
    StudyPoints points{};  // that it has taught the workshop
};
std::optional<Batch> CollectBatch();  // the first one that is finished

}  // namespace Helper
