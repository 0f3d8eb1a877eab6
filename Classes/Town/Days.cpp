// What time does to the town: the tick of every second, an absence, and the rules of a new day, month and year.
#include <algorithm>
#include <array>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Format.h"
#include "Offers.h"
#include "Random.h"
#include "TownView.h"
#include "UserData.h"

namespace {

constexpr int kTicketDividend = 50;
constexpr int kMostAge = 120;
constexpr int kTradingCentre = 21;
constexpr std::size_t kMonthsKept = 12;

// A rate of 60 or more costs mood whatever the hero feels. Below that a mood of up to 200 gains a
// point, and a higher one drifts by chance: a draw of 75 or more gives 1, one from 50 to 74 takes
// 1, anything lower changes nothing.
int MoodByTax(int taxRate, int mood) {
    if (taxRate >= 100) return -15;
    if (taxRate >= 80) return -10;
    if (taxRate >= 60) return -5;
    if (mood <= 200) return 1;
    const int draw = Random::Int(0, 100);
    return draw >= 75 ? 1 : draw >= 50 ? -1 : 0;
}

// A hero works where he stands; the wage is written into that shop's log.
struct Workplace {
    int location, building, code;
    std::vector<std::string> ChronicleState::*log;
};
constexpr Workplace kWorkplaces[] = {{15, 5, 44, &ChronicleState::log5},
                                     {16, 6, 45, &ChronicleState::log6},
                                     {17, 7, 46, &ChronicleState::log7},
                                     {24, 18, 47, &ChronicleState::log18}};

// 1 to 4 for the warriors', mages', priests' and thieves' classes, 0 for adventurers.
int HallOf(int classId) {
    // From 10 on the last digit is dropped: class 23 counts as 2 and so belongs to hall 1, just as
    // class 2 does. Class 0 would give -1, so the caller has to check the range.
    return (classId < 10 ? classId : classId / 10) - 1;
}

}  // namespace

void DataManager::Update(float dt) {
    calendar.Update(dt);
    for (auto& [building, slots] : craft) {
        // Only the first unfinished slot of a building is worked on, the others wait behind it.
        // Its time may end slightly below 0, which counts as finished here just like 0.
        const auto running =
            std::ranges::find_if(slots, [](const craftInfo& slot) { return slot.formulaId >= 1 && slot.seconds > 0; });
        if (running != slots.end()) running->seconds -= dt;
    }
    for (auto& [building, places] : workerInfoMap)
        for (workerInfo& place : places)
            if (place.heroId >= 1 && place.seconds > 0) place.seconds -= dt;
    playSeconds += dt;
}

void DataManager::UpdateOfflineCraftMap(float seconds) {
    for (auto& [building, slots] : craft) {
        // One budget of time for the whole building, since its slots work one after another: with
        // 60 seconds and slots of 30 and 50, the first is finished and the second keeps 20.
        float left = seconds;
        for (craftInfo& slot : slots) {
            if (slot.formulaId < 1 || slot.seconds <= 0) continue;
            const float worked = std::min(slot.seconds, left);
            slot.seconds -= worked;
            left -= worked;
        }
    }
    // Each place gets the whole absence, because heroes work side by side. The result may lie far
    // below 0; PayWorkers asks only whether time is left.
    for (auto& [building, places] : workerInfoMap)
        for (workerInfo& place : places)
            if (place.heroId >= 1 && place.seconds > 0) place.seconds -= seconds;
}

void DataManager::DayEvent(int) {
    for (Hero* hero : EntityManager::Instance()->Townsmen()) hero->AddMoodPoint(MoodByTax(taxRate, hero->mood));
    SpRecruitNewDay(3);
    Helper::UpdateEquSellState();
}

void DataManager::MonthEvent(int month) {
    MonthRevenue(month);
    for (auto& [id, trade] : buildTradeInfoMap) trade.visitors = trade.trades = trade.tradeCoins = 0;
    UpdateMarketInfoMap();
    AddMainQuestStatePoint(-1, 15);
    UserData::SetIntValue("tv3", 0);  // town events held this month
    const auto setting = shopSettingInfoMap.find(kTradingCentre);
    if (setting != shopSettingInfoMap.end() && setting->second.onSale)
        Helper::AutoBuyEquEvent(setting->second.pricePercent);
    PayWorkers();
}

void DataManager::PayWorkers() {
    std::vector<int> changed;
    for (auto& [building, places] : workerInfoMap) {
        for (workerInfo& place : places) {
            // Passed over are empty places, work that still goes on, and places without pay, which
            // stay occupied here.
            if (place.heroId < 1 || place.seconds > 0 || place.pay < 1) continue;
            if (Hero* hero = EntityManager::Instance()->GetEntityFromID(place.heroId)) {
                hero->AddCoin(place.pay);
                // The log is chosen by where the hero stands now, not by the building of the
                // place. One who stands elsewhere gets his wage, but no line is written.
                for (const Workplace& at : kWorkplaces) {
                    if (at.location != hero->location) continue;
                    (this->*at.log).push_back(Format("%d|%s|%d", at.code, hero->GetClassName(true, true), place.pay));
                    changed.push_back(at.building);
                }
            }
            // Freed even when the hero can't be found, or the place would stay taken by nobody.
            // Clearing it also keeps the same wage from being paid again next month.
            place = {};
        }
    }
    if (!changed.empty()) TownView::Current().WorkersChanged(changed);
}

int DataManager::MonthRevenue(int month) {
    // The entry written at the end marks the month as done, so a second call neither taxes nor
    // pays dividends.
    if (revenueInfoMap.contains(month)) return 0;
    std::int64_t total = 0, dividends = 0;
    std::vector<std::pair<int, int>> taxes;  // tax, hero
    for (Hero* hero : EntityManager::Instance()->Townsmen()) {
        const int tax = hero->MonthRevenue();
        taxes.emplace_back(tax, hero->id);
        total += tax;
        if (const int tickets = hero->Tickets(); tickets > 0) {
            hero->AddCoin(kTicketDividend * tickets);
            dividends += kTicketDividend * tickets;
        }
    }
    const auto whole = [](std::int64_t coins) { return static_cast<int>(std::min<std::int64_t>(coins, 2147483647)); };
    if (total > 0) {
        AddCoin(whole(total), true);
        log1.push_back(Format("69|d%d|%d", calendar.day, whole(total)));
    }
    if (dividends > 0) {
        AddCoin(-whole(dividends), true);
        log24.push_back(Format("70|d%d|%d", calendar.day, whole(dividends)));
    }

    // Stable, so heroes with equal tax keep the order of Townsmen(). With fewer than three of
    // them, the rest of `best` stays at tax 0 and hero 0.
    std::ranges::stable_sort(taxes, std::greater(), &std::pair<int, int>::first);
    std::array<std::pair<int, int>, 3> best{};
    std::ranges::copy_n(taxes.begin(), std::min<std::size_t>(taxes.size(), 3), best.begin());
    constexpr int praise[] = {5, 3, 1};
    for (int i = 0; i < 3; ++i)
        if (Hero* hero = EntityManager::Instance()->GetEntityFromID(best[i].second)) hero->AddMoodPoint(praise[i]);

    revenueInfoMap[month] = {month,          whole(total),   best[0].second,
                             best[1].second, best[2].second, best[0].first,
                             best[1].first,  best[2].first,  static_cast<int>(taxes.size())};
    while (revenueInfoMap.size() > kMonthsKept) revenueInfoMap.erase(revenueInfoMap.begin());
    return whole(total);
}

void DataManager::YearEvent(int) {
    std::array<std::pair<int, Hero*>, 4> leaders{};
    for (Hero* hero : EntityManager::Instance()->Townsmen()) {
        hero->age = std::min(hero->age + 1, kMostAge);
        const int hall = HallOf(hero->classId);
        if (hall < 1 || hall > 4) continue;
        auto& [score, leader] = leaders[hall - 1];
        const int own = hero->BattleScore();
        // The first hero of a hall leads whatever his score; after him an equal score is enough,
        // so the last of equals wins. The tie writes through the references into `leaders`.
        if (!leader || own >= score) std::tie(score, leader) = std::pair(own, hero);
    }
    std::vector<std::string>* const logs[] = {&log9, &log11, &log13, &log15};
    for (int hall = 0; hall < 4; ++hall) {
        Hero* leader = leaders[hall].second;
        hallLeader[hall] = leader ? leader->id : -1;
        if (leader) logs[hall]->push_back(Format("74|%s", leader->GetClassName(true, true)));
    }
}
