// The town's balances and its world level. Each kind of money refuses gains that nothing in the game gives: they are a
// fault or a trick, and count as 0.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Json.h"
#include "Log.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "logConfig.h"
#include "tokenshopConfig.h"

namespace {

constexpr int kVaultExpansion = 33001;
constexpr int kMostExpansions = 10;

std::int64_t Change(int amount, Flow flow) {
    // Spending accepts either sign and always lowers the balance. Widening before std::abs matters
    // because the smallest int has no positive counterpart.
    return flow == Flow::Spend ? -std::abs(std::int64_t{amount}) : amount;
}

}  // namespace

bool DataManager::CanPayCoins(int price) const {
    if (!IsEnoughCoin(price)) TownView::Current().Refuse(Helper::kNoCoins);
    return IsEnoughCoin(price);
}

bool DataManager::CanPayDiamonds(int price) const {
    if (!IsEnoughDiamond(price)) TownView::Current().Refuse(Helper::kNoDiamonds);
    return IsEnoughDiamond(price);
}

bool DataManager::CanTakeCoins(int coins) const {
    if (!HasRoomFor(coins)) TownView::Current().Refuse(Helper::kNoRoom);
    return HasRoomFor(coins);
}

bool DataManager::PayCoins(int price) {
    if (!CanPayCoins(price)) return false;
    AddCoin(-price, true);
    return true;
}

bool DataManager::PayDiamonds(int price) {
    if (!CanPayDiamonds(price)) return false;
    AddDiamond(price, Flow::Spend);
    return true;
}

bool DataManager::FinishNow(float secondsLeft) {
    // Less than a second left costs nothing, but still goes through PayDiamonds, so every case has
    // the same answer.
    return PayDiamonds(secondsLeft < 1 ? 0 : DataHelper::FastBuilding(Cut(secondsLeft)));
}

// Does not look at the vault's limit: callers ask CanTakeCoins first or go through EarnCoin. The
// news goes out for gains alone, and only when an effect is wanted.
int DataManager::AddCoin(int amount, bool effect) {
    coin = Added(coin, amount);
    if (amount >= 1 && effect) Events::Instance().Send(News::CoinsGained, amount);
    return coin;
}

// Takes what fits and notes the rest: with room for 50, a gain of 80 adds 50 and puts 30 into
// withoutRoom. The answer is what really came in.
int DataManager::EarnCoin(int amount, bool effect) {
    const int earned = VaultTakes(amount);
    withoutRoom = Added(withoutRoom, amount - earned);
    AddCoin(earned, effect);
    return earned;
}

int DataManager::VaultTakes(int coins) const {
    // A vault can hold more than its limit, and the inner bound then makes the room 0 instead of
    // negative.
    return std::min(coins, std::max(MaxCoin() - coin, 0));
}

bool DataManager::HasRoomFor(int coins) const {
    // All or nothing, unlike VaultTakes. Amounts below 1 pass even when the vault is overfull, so
    // an empty refund isn't refused.
    return coins < 1 || coins <= MaxCoin() - coin;
}

int DataManager::MaxCoin() const {
    const int vault = Cut(Helper::Series("World.LvGoldMaxE", std::max(BuildingLevel(Building::TownHall), 1)));
    const int bonus = TownClassValue(townclassConfig::BonusKind::CoinCap);
    const int expansions = UserData::GetIntValue(SlotKey::VaultExpansions, -1);
    // -1 stands for no stored number of expansions; the limit is then the town hall's share plus
    // the town class bonus. Otherwise each expansion adds the same amount, up to kMostExpansions
    // of them.
    if (expansions == -1) return vault + bonus;
    const float each = tokenshopConfigMgr::Instance()[kVaultExpansion].lastingValue;
    return Cut(each * static_cast<float>(std::min(expansions, kMostExpansions)) + static_cast<float>(vault + bonus));
}

float DataManager::FixedCoin() const {
    // Filled share of the vault, at most 1 even when it is overfull; the inner bound prevents a
    // division by zero.
    return std::min(static_cast<float>(coin) / static_cast<float>(std::max(MaxCoin(), 1)), 1.0f);
}

int DataManager::AddDiamond(int amount, Flow flow) {
    std::int64_t change = Change(amount, flow);
    // Settled before the limit is applied, so a refused gain is still announced, with 0.
    const bool gain = change > 0;
    if (change > 100000) {
        LogError("AddDiamond: refused " + std::to_string(change));
        change = 0;
    }
    if (gain) Events::Instance().Send(News::DiamondsGained, static_cast<int>(change));
    return diamond = Added(diamond, change);
}

int DataManager::AddHeroCard(int amount, Flow flow) {
    std::int64_t change = Change(amount, flow);
    // Gains of up to 9 cards pass, and 300 as the one larger amount; spending is negative and
    // never stopped here.
    if (change >= 10 && change != 300) {
        LogError("AddHeroCard: refused " + std::to_string(change));
        change = 0;
    }
    return heroCard = Added(heroCard, change);
}

int DataManager::AddRune(int amount, Flow flow) {
    const std::int64_t change = Change(amount, flow);
    // 9999 still counts, 10000 adds nothing. The news carries the new balance, not the change, and
    // goes out either way.
    rune = Added(rune, change > 9999 ? 0 : change);
    Events::Instance().Send(News::RunesChanged, rune);
    return rune;
}

int DataManager::AddFish(int amount, Flow flow) {
    LoadFishCoin();  // the server speaks of them before any town has been loaded
    const std::int64_t change = Change(amount, flow);
    SaveFishCoin(Added(fishCoin, change > 9999 ? 0 : change));
    return fishCoin;
}

void DataManager::SaveFishCoin(int value) {
    fishCoin = std::max(value, 0);
    SaveFishCoin();
    Events::Instance().Send(News::FishCoinsChanged, fishCoin);
}

void DataManager::SaveFishCoin() {
    Store::SetText("fc", JsonObject().Add("fc", CheckedBalance(fishCoin)).Text());
}

void DataManager::LoadFishCoin() {
    constexpr const char* none = R"({"fc":[0,-1]})";
    try {
        const Json checks = Json::Parse(Store::GetText("fc", none))["fc"];
        // Two numbers are enough for BalanceOf, so the others are filled with 0. If the pair
        // doesn't agree, the balance in memory stays.
        if (checks.Size() >= 2) fishCoin = BalanceOf({checks[0].Int(), checks[1].Int(), 0, 0}, fishCoin);
    } catch (const JsonError&) {
        LogNote("The fish coins can't be read.");
    }
}

void DataManager::AddWorldExp(int amount, bool limit, bool tip) {
    // Callers that set the limit lose a gain above 60000 entirely; it isn't cut down to that.
    if (limit && amount > 60000) amount = 0;
    worldExp = std::min(Added(worldExp, amount), worldMaxExp);
    const int level = DataHelper::WorldLevelByExp(static_cast<float>(worldExp));
    // The level follows from the total, so one large gain can pass several levels, with one log
    // entry and one tip for the last. It never falls here.
    if (level > worldLevel) {
        worldLevel = level;
        WriteLog(Building::TownHall, kLog.WorldLevel(level));
        TownView::Current().PlayEffect("levelup.mp3");
        if (tip) TownView::Current().ShowTip(Helper::TextFromCode(Helper::kWorldLevel, level));
        achievements.UpdateAchievement(Quest::WorldLevel, -1, level, false);
    }
    Events::Instance().Send(News::WorldExpChanged);
}

DataManager::LevelProgress DataManager::WorldLevelProgress() const {
    if (worldLevel >= worldMaxLevel) return {};
    const int here = DataHelper::WorldTotalExpByLev(worldLevel), next = DataHelper::WorldTotalExpByLev(worldLevel + 1);
    // Progress within the level: with 150 points and levels beginning at 100 and 300, the answer
    // is 50 of 200. At the highest level both numbers are the defaults.
    return {std::clamp(worldExp - here, 0, next - here), next - here};
}

std::array<int, 4> CheckedBalance(int balance) {
    // For 5 this gives 5, -6, 5, -6.
    return {balance, ~balance, balance, ~balance};
}

int BalanceOf(const std::array<int, 4>& checks, int otherwise) {
    // Compares the first pair, and a negative balance is turned down even if the pair agrees.
    return checks[0] == ~checks[1] && checks[0] >= 0 ? checks[0] : otherwise;
}
