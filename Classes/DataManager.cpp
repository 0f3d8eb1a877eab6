/*
 * Creates the one town on first use, with its experience limits and clocks set, and packs
 * yes-or-no values into 64-bit words.
 */
#include "DataManager.h"

#include "Clock.h"
#include "DataHelper.h"

DataManager* DataManager::Instance() {
    static DataManager town;
    return &town;
}

DataManager::DataManager()
    : worldMaxExp(DataHelper::WorldTotalExpByLev(worldMaxLevel)),
      heroMinExp(DataHelper::HeroTotalExpByLev(1)),
      heroMaxExp(DataHelper::HeroTotalExpByLev(heroMaxLevel)),
      heroMaxLevelExp(Helper::GetLevelExp(heroMaxLevel)) {
    recruitTime = Clock::Seconds() + DataHelper::RecruitTime();
    lastSaveTime = Clock::Seconds();
}

void DataManager::SetFlag(std::int64_t& word, int bit, int on) {
    // Shifting unsigned keeps bit 63 clear of the sign. Only the low six bits of the number count,
    // so 64 means bit 0 again.
    const auto mask = std::uint64_t{1} << (bit & 63);
    const auto bits = static_cast<std::uint64_t>(word);
    word = static_cast<std::int64_t>(on ? bits | mask : bits & ~mask);
}

bool DataManager::GetFlag(std::int64_t word, int bit) {
    return static_cast<std::uint64_t>(word) >> (bit & 63) & 1;
}
