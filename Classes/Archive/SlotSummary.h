// What is in a save slot, or in a copy of one, without opening it.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct SlotSummary {
    int level = 0, coins = 0, diamonds = 0;
    int heroes = 0, specialHeroes = 0;
    std::string townName = "TownName";
    std::int64_t lastSaveTime = 0, createTime = 0;
    bool hasLastingCard = false;  // the diamond card that does not run out
    bool isForged = false;        // the balances are not those that the game has written
};

SlotSummary SummaryOf(int slot);                              // what can't be read keeps the values above
std::optional<SlotSummary> SummaryOf(std::string_view copy);  // nothing when it is no archive at all

namespace Helper {
int FindHeroSpId(std::string_view heroRecord);  // -1 for everybody who is no special hero
}
