#include <algorithm>

#include "BaseArchive.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Events.h"
#include "Format.h"
#include "Log.h"
#include "Messages.h"
#include "TownView.h"
#include "UserData.h"
#include "tokenshopConfig.h"

namespace {

constexpr int kVaultExpansion = 33001;
constexpr int kMostExpansions = 10;
constexpr int kWorldLevelQuest = 75;

int Added(int balance, int change) {
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{balance} + change, 0, 2147483647));
}

int Spent(int amount) {
    return amount < 0 ? std::max(amount, -2147483647) : -amount;
}

}  // namespace

int DataManager::AddCoin(int amount, bool effect) {
    coin = Added(coin, amount);
    if (amount >= 1 && effect) Events::Instance().Send("mEffect0", amount);
    return coin;
}

int DataManager::MaxCoin() const {
    const int vault = static_cast<int>(Helper::Series("World.LvGoldMaxE", std::max(BuildingLevel(1), 1)));
    const int bonus = TownClassValue(townclassConfig::BonusKind::CoinCap);
    const int expansions = UserData::GetIntValue("SJ33001", -1);
    if (expansions == -1) return vault + bonus;
    const float each = tokenshopConfigMgr::Instance()[kVaultExpansion].lastingValue;
    return static_cast<int>(each * static_cast<float>(std::min(expansions, kMostExpansions)) +
                            static_cast<float>(vault + bonus));
}

float DataManager::FixedCoin() {
    const int cap = MaxCoin();
    if (coin <= cap) return cap > 0 ? static_cast<float>(coin) / static_cast<float>(cap) : 0;
    coin = cap;
    return 1;
}

// A gain that no part of the game can give is a fault or a trick, and counts as 0.
int DataManager::AddDiamond(int amount, bool spend) {
    int change = spend ? Spent(amount) : amount;
    if (change > 0) {
        if (change > 100000) {
            LogNote("AddDiamond: refused " + std::to_string(change));
            change = 0;
        }
        Events::Instance().Send("mEffect1", change);
    }
    return diamond = Added(diamond, change);
}

int DataManager::AddHeroCard(int amount, bool gain) {
    int change = gain ? amount : Spent(amount);
    if (change >= 10 && change != 300) {
        LogNote("AddHeroCard: refused " + std::to_string(change));
        change = 0;
    }
    return heroCard = Added(heroCard, change);
}

int DataManager::AddRune(int amount, bool spend) {
    const int change = spend ? Spent(amount) : amount;
    rune = Added(rune, change > 9999 ? 0 : change);
    Events::Instance().Send("runeUIMsg", rune);
    return rune;
}

int DataManager::AddFish(int amount, bool spend) {
    const int change = spend ? Spent(amount) : amount;
    SaveFishCoin(Added(fishCoin, change > 9999 ? 0 : change));
    return fishCoin;
}

void DataManager::SaveFishCoin(int value) {
    fishCoin = value;
    SaveFishCoin();
    Events::Instance().Send("fishUIMsg", value);
}

void DataManager::AddWorldExp(int amount, bool limit, bool tip) {
    if (limit && amount > 60000) amount = 0;
    worldExp = std::min(Added(worldExp, amount), worldMaxExp);
    const int level = DataHelper::WorldLevelByExp(static_cast<float>(worldExp));
    if (level > worldLevel) {
        worldLevel = level;
        log1.push_back(Format("02|%d", level));
        TownView::Current().PlayEffect("levelup.mp3");
        if (tip) TownView::Current().ShowTip(Format(Helper::TextFromCode(2003), level));
        achievements.UpdateAchievement(kWorldLevelQuest, -1, level, false);
    }
    Events::Instance().Send("WorldExpUpdateMsg");
}
