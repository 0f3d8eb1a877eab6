/*
 * Remembers the town's counters and warehouse when a TownBefore is made, and later answers the
 * difference to the present. The numbers are net changes and may be negative; items are listed
 * only where there are more.
 */
#include "Gains.h"

#include "DataManager.h"

TownBefore::TownBefore() {
    const DataManager& town = *DataManager::Instance();
    mLevel = town.worldLevel;
    mExp = town.worldExp;
    mCoins = town.coin;
    mPaidToHeroes = town.paidToHeroes;
    mSoldKeys = town.soldKeys;
    mPaidForKeys = town.paidForKeys;
    mWithoutRoom = town.withoutRoom;
    mBag = town.bag;
}

Gains TownBefore::Gained() const {
    const DataManager& town = *DataManager::Instance();
    // The order must be that of the fields in Gains, as the values are matched by position.
    return {
        town.worldLevel - mLevel,
        town.worldExp - mExp,
        town.coin - mCoins,
        town.paidToHeroes - mPaidToHeroes,
        town.soldKeys - mSoldKeys,
        town.paidForKeys - mPaidForKeys,
        town.withoutRoom - mWithoutRoom,
        Helper::DiffMap(town.bag, mBag),
    };
}

// With 3 of key 7 before and 5 now, the answer holds 2 for it; a key that shrank or vanished is
// left out.
std::map<int, int> Helper::DiffMap(const std::map<int, int>& now, const std::map<int, int>& before) {
    std::map<int, int> more;
    for (const auto& [key, count] : now) {
        const auto earlier = before.find(key);
        if (earlier == before.end())
            more[key] = count;
        else if (count > earlier->second)
            more[key] = count - earlier->second;
    }
    return more;
}
