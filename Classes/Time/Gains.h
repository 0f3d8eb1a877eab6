// What the town has gained since a moment: the report after an absence, and after a day that was hurried on.
#pragma once
#include <map>

struct Gains {
    int levels = 0, exp = 0, coins = 0;
    int paidToHeroes = 0;      // for what they brought; the coins are what is left
    int soldKeys = 0;          // what the bank got for golden keys: among the coins, but borrowed
    int paidForKeys = 0;       // that the bank took back from them
    int withoutRoom = 0;       // coins that are lost, as the vault was full
    std::map<int, int> items;  // by material or item key
};

class TownBefore {
public:
    TownBefore();  // as it is now
    Gains Gained() const;

private:
    int mLevel, mExp, mCoins, mPaidToHeroes, mSoldKeys, mPaidForKeys, mWithoutRoom;
    std::map<int, int> mBag;
};

namespace Helper {
std::map<int, int> DiffMap(const std::map<int, int>& now, const std::map<int, int>& before);  // only what is more
}
