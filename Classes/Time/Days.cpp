// What time does to the town: the tick of every second, an absence, and the rules of a new day, month and year.
#include <algorithm>
#include <array>
#include <utility>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Market.h"
#include "Maths.h"
#include "News.h"
#include "Offers.h"
#include "Random.h"
#include "Recruits.h"
#include "TimeHelper.h"
#include "UsedGoods.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "dailyConfig.h"
#include "logConfig.h"

namespace {

// From 60 on, the tax alone decides. Below that, moods up to 200 rise by 1 and higher ones drift:
// a draw of 75 or more gives 1, 50 to 74 gives -1, less gives 0.
int MoodByTax(int taxRate, int mood) {
    if (taxRate >= 100) return -15;
    if (taxRate >= 80) return -10;
    if (taxRate >= 60) return -5;
    if (mood <= 200) return 1;
    const int draw = Random::Int(0, 100);
    return draw >= 75 ? 1 : draw >= 50 ? -1 : 0;
}

// What the three heroes who pay most get for it: a place in the month's record, and a better mood.
using Revenue = ChronicleState::revenueInfo;
// The fields are named by member pointers so that one loop in MonthRevenue can fill the three
// pairs, the highest payer first.
constexpr struct {
    int Revenue::*heroId;
    int Revenue::*revenue;
    int mood;
} kHonours[] = {{&Revenue::heroId1, &Revenue::revenue1, 5},
                {&Revenue::heroId2, &Revenue::revenue2, 3},
                {&Revenue::heroId3, &Revenue::revenue3, 1}};

// Runs when the calendar already shows the new day. The rules of the day come first, then those of
// the month, then those of the year, and the news of each goes out after its event has done its
// work.
void BeginDay(DataManager& town) {
    using Calendar = DaytAccelerateHelper;
    Events& events = Events::Instance();
    const int day = town.calendar.day;
    town.DayEvent(day);
    events.Send(News::NewDay);

    if (day % Calendar::DaysAMonth == 0) {
        // Counted within the year, from 0. MonthEvent below gets the months since day 0 instead, a
        // number that does not repeat and so can be the key of the month's record.
        const int month = day % Calendar::DaysAYear / Calendar::DaysAMonth;
        if (month == 0 || month == 5 || month == 8 || month == 11) town.calendar.seasonOverride = 0;
        town.MonthEvent(day / Calendar::DaysAMonth);
        events.Send(News::NewMonth, day / Calendar::DaysAMonth);
    }
    if (day % Calendar::DaysAMonth == 2) town.AddVisitor();

    if (day % Calendar::DaysAYear == 0) {
        town.YearEvent(day / Calendar::DaysAYear);
        events.Send(News::NewYear, day / Calendar::DaysAYear);
    }
}

}  // namespace

void DataManager::Update(float dt) {
    const std::int64_t gameTime = Helper::TimeHelper::Instance()->Now();
    constexpr int asUsual = 1;  // second, by which each answer of the server may move the time
    // Either clock may have gone back: Clock::Seconds behind the last tick, or game time more than
    // a second before livedUntil. This has to be checked before both are overwritten below.
    if (Clock::Seconds() < mClock || gameTime + asUsual < livedUntil) FitToClock();
    mClock = Clock::Seconds();
    livedUntil = gameTime;
    if (ResetDaily()) UpdateDaily(dailyConfig::LogIn, 1);  // whoever plays at midnight is there on the new day, too
    if (calendar.Update(dt)) {
        // Part of what a day resets is stored beside the town: a town that falls back to the evening needs it again.
        if (calendar.phaseIndex == 0) SaveWith([this] { BeginDay(*this); });
        Events::Instance().Send(News::DayPhase, calendar.phaseIndex);
    }
    Helper::EndSearchInTime();
    TireHeroes(dt);
    CheckTownUpdate();
    for (auto& [building, slots] : craft) {
        // Only the first unfinished slot of a building advances; those behind it wait their turn.
        const auto running =
            std::ranges::find_if(slots, [](const craftInfo& slot) { return slot.formulaId >= 1 && slot.seconds > 0; });
        if (running != slots.end()) running->seconds -= dt;
    }
    for (auto& [building, places] : workerInfoMap)
        for (workerInfo& place : places)
            if (place.heroId >= 1 && place.seconds > 0) place.seconds -= dt;
    playSeconds += dt;
}

// Gathers time until whole minutes are full and keeps the rest: 150 seconds from a fresh start
// cost two minutes' worth and leave 30 seconds in mTiredFor. Fatigue stops at 0.
void DataManager::TireHeroes(float dt) {
    constexpr float minute = 60;
    static const int loss = Helper::Whole("Adventurers.FatiguePM");
    for (mTiredFor += dt; mTiredFor >= minute; mTiredFor -= minute)
        for (Hero* hero : EntityManager::Instance()->Heroes()) hero->fatigue = std::max(hero->fatigue - loss, 0);
}

// The slots of a building use up the time one after another, as they do in Update: 100 seconds
// over slots of 60 and 90 leave 0 and 50.
void DataManager::UpdateOfflineCraftMap(float seconds) {
    for (auto& [building, slots] : craft) {
        float left = seconds;
        for (craftInfo& slot : slots) {
            if (slot.formulaId < 1 || slot.seconds <= 0) continue;
            const float worked = std::min(slot.seconds, left);
            slot.seconds -= worked;
            left -= worked;
        }
    }
    // Workers work side by side, so each gets the full time. Their seconds may fall below zero,
    // which PayWorkers takes as finished.
    for (auto& [building, places] : workerInfoMap)
        for (workerInfo& place : places)
            if (place.heroId >= 1 && place.seconds > 0) place.seconds -= seconds;
}

void DataManager::DayEvent(int) {
    for (Hero* hero : EntityManager::Instance()->Townsmen()) hero->AddMoodPoint(MoodByTax(taxRate, hero->moodPoint));
    SpRecruitNewDay(3);
    Helper::UpdateEquSellState();
}

// MonthRevenue goes first, so that the taxes are in the vault before the trading centre buys and
// the workers are paid.
void DataManager::MonthEvent(int month) {
    MonthRevenue(month);
    for (auto& [id, trade] : buildTradeInfoMap) trade.visitors = trade.trades = trade.tradeCoins = 0;
    UpdateMarketInfoMap();
    AddMainQuestStatePoint(-1, 15);
    UserData::SetIntValue(SlotKey::GalasHeld, 0);
    const auto setting = shopSettingInfoMap.find(Building::TradingCentre);
    if (setting != shopSettingInfoMap.end() && setting->second.onSale)
        Helper::AutoBuyEquEvent(setting->second.pricePercent);
    PayWorkers();
}

void DataManager::PayWorkers() {
    for (auto& [building, places] : workerInfoMap)
        for (workerInfo& place : places)
            if (place.heroId >= 1 && place.seconds <= 0 && place.pay >= 1) PayWorker(place);
}

// Resets a place whose hero can no longer be found by his id, so that it counts as empty.
void DataManager::FreeWorkPlaces(int building) {
    for (workerInfo& place : workerInfoMap[building])
        if (place.heroId >= 1 && !EntityManager::Instance()->GetEntityFromID(place.heroId)) place = {};
}

// A month is settled once. Its taxes make no hero poorer, and who pays most is proud of it. Interest is paid as far as
// the vault goes.
int DataManager::MonthRevenue(int month) {
    // The record made further down marks the month as settled; a second call answers 0 and moves
    // no coins.
    if (revenueInfoMap.contains(month)) return 0;
    std::int64_t taxes = 0;
    std::vector<std::pair<int, Hero*>> payers;
    for (Hero* hero : EntityManager::Instance()->Townsmen()) {
        payers.emplace_back(hero->MonthRevenue(), hero);
        taxes += payers.back().first;
    }
    const int income = Cut(taxes);
    if (income > 0) {
        AddCoin(income, true);
        WriteLog(Building::TownHall, kLog.Taxes(DayCode(calendar.day), income));
    }
    int spent = 0;
    for (const auto& [tax, hero] : payers) {
        // Interest comes after the taxes and is capped by what the vault holds at that moment:
        // with 30 coins left and 50 due, the hero gets 30 and those after him nothing.
        const int interest = std::min(Cut(static_cast<double>(kTicketInterest) * hero->Tickets()), coin);
        if (interest < 1) continue;
        AddCoin(-interest, true);
        hero->AddCoin(interest);
        spent += interest;
    }
    if (spent > 0) WriteLog(Building::Bank, kLog.Interest(DayCode(calendar.day), spent));

    revenueInfo& record = revenueInfoMap[month];
    record.month = month;
    record.total = income;
    record.interest = spent;
    record.heroCount = static_cast<int>(payers.size());
    // Sorted only now, so interest was paid in the order of the townsmen. The stable sort leaves
    // equal payers in that order, too.
    std::ranges::stable_sort(payers, std::greater(), &std::pair<int, Hero*>::first);
    for (std::size_t i = 0; i < std::min(payers.size(), std::size(kHonours)); ++i) {
        const auto [tax, hero] = payers[i];
        hero->AddMoodPoint(kHonours[i].mood);
        record.*kHonours[i].heroId = hero->id;
        record.*kHonours[i].revenue = tax;
    }
    DropOldMonths();
    return income;
}

void DataManager::YearEvent(int) {
    std::array<std::pair<int, Hero*>, 4> leaders{};
    for (Hero* hero : EntityManager::Instance()->Townsmen()) {
        hero->age = std::min(hero->age + 1, Hero::MostAge);
        // Class types 2 to 5 become halls 0 to 3. Anybody else is skipped, but has already grown a
        // year older.
        const int hall = hero->GetHeroClassType() - 2;  // adventurers have none
        if (hall < 0 || hall > 3) continue;
        auto& [score, leader] = leaders[hall];
        const int own = hero->BattleScore();
        // The first hero seen takes the hall whatever his score; on a tie the later one wins.
        if (!leader || own >= score) leaders[hall] = {own, hero};
    }
    for (int hall = 0; hall < 4; ++hall) {
        Hero* leader = leaders[hall].second;
        // Written for a hall without members as well, so that last year's leader does not stay in
        // office.
        hallLeader[hall] = leader ? leader->id : -1;
        if (leader) WriteLog(Building::Halls[hall], kLog.Elected(*leader));
    }
}
