// His money, his fame and his mood, and what he pays the town for living in it.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Gained.h"
#include "Grant.h"
#include "Hero.h"
#include "HeroView.h"
#include "Log.h"
#include "Market.h"
#include "Maths.h"
#include "Payment.h"
#include "Random.h"
#include "buildingConfig.h"

using Kind = giftConfig::Kind;

// Gains and payments both come through here; the sum is kept from falling below 0, and the new
// balance is returned.
std::int64_t Hero::AddCoin(int amount) {
    return coin = std::max<std::int64_t>(coin + Gained(*this, Kind::Coins, amount), 0);
}

// The purse is checked before anything moves, so a refusal changes nothing. The hero is charged
// price while the town is given income, and the two may differ.
void Hero::Pay(const Payment& payment) {
    if (coin < payment.price) return LogError("Hero::Pay: refused " + std::to_string(payment.price));
    AddCoin(-payment.price);
    TownEarns(payment.building, payment.income);
    Book(payment);
}

// The town pays first; if it can't, the hero gets nothing and nothing is booked.
void Hero::GetPaid(const Payment& payment) {
    if (!TownPays(payment.building, payment.price)) return;
    AddCoin(payment.income);
    Book(payment);
}

// A counter or quest of -1 means none, and an empty learn is skipped. CoinsSpent grows only along
// with a counter.
void Hero::Book(const Payment& payment) {
    DataManager& town = *DataManager::Instance();
    if (payment.lesson.learn) payment.lesson.learn(payment.building, payment.lesson.from);
    if (payment.counter != -1) {
        ++logCounters[payment.counter];
        logCounters[Tally::CoinsSpent] = Added(logCounters[Tally::CoinsSpent], payment.price);
    }
    if (payment.quest != -1) town.achievements.UpdateAchievement(payment.quest, -1, 1, true);
    town.WriteLog(payment.building, payment.line);
}

void Hero::TownEarns(int building, int coins) {
    if (coins < 1) return;
    DataManager& town = *DataManager::Instance();
    const int earned = town.EarnCoin(coins);
    if (building == Building::Bank) town.soldKeys = Added(town.soldKeys, earned);
    AddTradeCoinLog(building, earned);
    if (earned > 0) HeroView::Current().CoinsRise(building, earned);
    // Less earned than offered means that the vault is full. The day is part of the entry's text,
    // so finding that text in the building's log shows that today's line is already there.
    const LogEntry vaultFull = kLog.VaultFull(DayCode(town.calendar.day));  // once a day is enough
    if (earned < coins && std::ranges::count(town.buildingLogs[building], vaultFull.text) == 0)
        town.WriteLog(building, vaultFull);
}

bool Hero::TownPays(int building, int coins) {
    DataManager& town = *DataManager::Instance();
    if (!town.IsEnoughCoin(coins)) {
        LogError("Hero::TownPays: refused " + std::to_string(coins));
        return false;
    }
    town.AddCoin(-coins, true);
    int& paid = building == Building::Bank ? town.paidForKeys : town.paidToHeroes;
    paid = Added(paid, coins);
    AddTradeCoinLog(building, coins);
    return true;
}

void Hero::SetDefaultCoin() {
    using Helper::Constant;
    const float least = Constant("Adventurers.GoldBaseMin"), most = Constant("Adventurers.GoldBaseMax");
    const float base = Constant("Adventurers.GoldBaseLv") + least + (most - least) * Random::Real();
    coin = Cut(Raise(base, Talent(Kind::StartingCoins)));
}

// More than 1000 points at once count as 0. The same gain goes to the hero and to the town.
int Hero::AddReputation(int points) {
    const int gain = Gained(*this, Kind::Reputation, points > 1000 ? 0 : points);
    int& fame = DataManager::Instance()->reputation;
    fame = Added(fame, gain);
    return reputation = Added(reputation, gain);
}

void Hero::AddMoodPoint(int points) {
    moodPoint = std::clamp(moodPoint + points, 0, MostMood);
}

// Rounds up: with a MostMood of 255, 10 percent is (2550 + 99) / 100 = 26.
void Hero::Cheer(int percent) {
    AddMoodPoint((percent * MostMood + 99) / 100);
}

// Steps of 50: 49 is level 1, 120 is level 3, and 200 or more is level 5.
int Hero::MoodPointLevel() const {
    return std::clamp(moodPoint / 50, 0, 4) + 1;
}

void Hero::OpenBoxId(int boxId) {
    Helper::OpenBoxId(boxId, this);
}

// A bad mood makes thieves.
bool Hero::IsDoTheft() const {
    if (moodPoint >= 100) return false;
    return Random::Int(0, 100) < (moodPoint < 50 ? 15 : 5);
}

int Hero::Tickets() const {
    return DataHelper::CountOf(bag, kTicket);
}

// The base stops at 1500, reached at level 50, but the factors may lift it further. Level 10,
// quality 3, a class factor of 1 and age 30 give 700, 1050, 1050 and 1575. Whoever has less than
// that pays 80 percent of his purse instead.
int Hero::MonthRevenue() const {
    constexpr float byQuality[] = {1, 1, 1.2f, 1.5f, 2, 3};
    constexpr float byClass[] = {1, 1, 1.2f, 1, 1, 1.2f};
    int tax = std::min(level * 20 + 500, 1500);
    for (float factor : {byQuality[std::clamp(quality, 0, 5)], byClass[GetHeroClassType()],
                         age <= 11   ? 0.8f
                         : age <= 19 ? 1.2f
                         : age <= 49 ? 1.5f
                                     : 1.0f})
        tax = Cut(static_cast<float>(tax) * factor);
    return coin < tax ? Cut(static_cast<float>(coin) * 0.8f) : tax;
}
