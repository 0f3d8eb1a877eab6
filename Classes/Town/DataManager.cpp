#include "DataManager.h"

#include <source_location>

#include "DataHelper.h"
#include "Format.h"
#include "Log.h"

DataManager* DataManager::Instance() {
    static DataManager town;
    return &town;
}

DataManager::DataManager()
    : worldMaxExp(DataHelper::WorldTotalExpByLev(worldMaxLevel)),
      heroMinExp(DataHelper::HeroTotalExpByLev(1)),
      heroMaxExp(DataHelper::HeroTotalExpByLev(heroMaxLevel)),
      heroMaxLevelExp(Helper::GetLevelExp(heroMaxLevel)) {
    Clear(false);
}

static std::int64_t Mask(int bit, const std::source_location& caller = std::source_location::current()) {
    if (bit < 0 || bit > 63)
        LogError(Format("%s:%d: %s: a word has no flag %d", caller.file_name(), static_cast<int>(caller.line()),
                        caller.function_name(), bit));
    return static_cast<std::int64_t>(std::uint64_t{1} << (bit & 63));
}

void DataManager::SetFlag(std::int64_t& word, int bit, int on) {
    const std::int64_t mask = Mask(bit);
    word = on ? word | mask : word & ~mask;
}

bool DataManager::GetFlag(std::int64_t word, int bit) {
    return (word & Mask(bit)) != 0;
}
