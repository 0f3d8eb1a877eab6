/*
 * Runs the town's calendar and checks what days, months and years do to moods, queues, taxes,
 * interest, hall leaders and ages. Time moves either by Live, which steps the clock and the town
 * together second by second, or by calling the day, month and year events directly to test one of
 * them alone. The calendar has to be started before time passes in it. A year is 48 days in 12
 * months of four, and the last test plays ten such years and reloads the result.
 */
#include "NewGame.h"
#include "TownTest.h"

struct DaysTest : TownTest {
    // Clock and town advance in single seconds, so a phase or job ends on its own step instead of
    // being jumped over by one large update.
    void Live(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            Clock::Advance(1);
            town.Update(1);
        }
    }
    // Seconds in one day of the calendar.
    static constexpr int Day = 900;
};

TEST_F(DaysTest, ANewYearBringsItsEventsInOrder) {
    town.calendar.Start();
    // The last day of the first year: 47 is the 48th day counted from 0, so one more day turns
    // day, month and year together.
    town.calendar.day = 47;
    std::string heard;
    std::vector<Events::Handle> handles;
    for (const EventName name : {News::NewDay, News::NewMonth, News::NewYear, News::DayPhase})
        handles.push_back(Events::Instance().Listen(name, [&heard, name](const Event& event) {
            // Notes only the events sent once the day has become 48, which leaves out the phase
            // changes of day 47.
            if (DataManager::Instance()->calendar.day == 48) heard += name.word + std::to_string(event.Number()) + " ";
        }));
    Live(Day);
    // The listeners hold a reference to the local string, so they must go before the test ends.
    for (Events::Handle handle : handles) Events::Instance().Remove(handle);
    EXPECT_EQ(heard, "NewDayMsg0 NewMonthMsg12 NewYearMsg1 DaytAccelerateMsg0 ");
    EXPECT_EQ(town.calendar.GetSeason(47), 4);
    // A day before the first still gives a valid season, the first one.
    EXPECT_EQ(town.calendar.GetSeason(-1), 1);
}

TEST_F(DaysTest, APhaseEndsByItselfAndLeavesTheNextOneWhole) {
    Heard phases(News::DayPhase);
    town.Update(5);
    EXPECT_EQ(town.calendar.phaseLeft[0], 60) << "the calendar stands still until the town is shown";
    town.calendar.Start();
    town.Update(58);
    // 58 + 5 is three seconds more than the phase of 60 has. The surplus is dropped, so the next
    // phase has its full 720 and not 717.
    town.Update(5);
    EXPECT_EQ(phases.numbers, std::vector{1});
    EXPECT_EQ(town.calendar.GetCurTick(), 720);
    // The four steps use up the long phase whatever its length; one more update later the third
    // phase is on, still within day 0.
    town.calendar.SpeedWorkStep(4);
    for (int step = 0; step < 4; ++step) town.calendar.SpeedWorkTick();
    town.Update(1);
    EXPECT_EQ(town.calendar.phaseIndex, 2);
    EXPECT_EQ(town.calendar.day, 0);
}

TEST_F(DaysTest, MonthsBringVisitorsAndSomeEndTheChosenSeason) {
    town.calendar.Start();
    Heard visitors(News::VisitorsArrived);
    std::vector<int> reset;
    for (int month = 1; month <= 12; ++month) {
        // Set anew each round, because a month that ends the chosen season leaves 0 here.
        town.calendar.seasonOverride = 3;
        Live(4 * Day);
        EXPECT_EQ(visitors.numbers.size(), month);
        // Records the month that has just begun: after the fifth it is 5 % 12 + 1 = 6, after the
        // twelfth 12 % 12 + 1 = 1.
        if (town.calendar.seasonOverride == 0) reset.push_back(month % 12 + 1);
    }
    EXPECT_EQ(reset, (std::vector{6, 9, 12, 1}));
    // Four weeks make a month: 47 / 4 = 11 gives the twelfth month, and 47 % 4 = 3 the fourth
    // week.
    EXPECT_EQ(town.calendar.Time2String(47), "1年12月第4周");
}

TEST_F(DaysTest, HighTaxesSpoilTheMood) {
    Hero& hero = AddHero(1);
    struct Case {
        int tax, mood, draw, after;
    };
    // From 60 percent up, tax lowers the mood by 5, 10 or 15. Below that, a mood of 200 rises by
    // one without a draw, while at 201 the draw decides: 75 adds one, 74 takes one and 49 changes
    // nothing. The last row shows the ceiling of 255. A draw of -1 stands for none.
    for (const Case& c : {Case{100, 100, -1, 85},
                          {80, 100, -1, 90},
                          {60, 100, -1, 95},
                          {59, 200, -1, 201},
                          {59, 201, 75, 202},
                          {59, 201, 74, 200},
                          {59, 201, 49, 201},
                          {0, 255, 100, 255}}) {
        town.taxRate = c.tax;
        hero.moodPoint = c.mood;
        if (c.draw == -1)
            Random::Script({});
        else
            Random::Script({double(c.draw)});
        town.DayEvent(1);
        EXPECT_EQ(hero.moodPoint, c.after) << c.tax << " " << c.draw;
    }
}

TEST_F(DaysTest, OneJobOfAQueueRunsAtATime) {
    // The empty first place is passed over, so the job behind it is the one that runs.
    town.craft[5] = {{0, 0}, {111101, 60}, {111102, 60}, {111103, 60}};
    Live(1);
    EXPECT_EQ(town.craft[5][1].seconds, 59);
    EXPECT_EQ(town.craft[5][2].seconds, 60);
    town.workerInfoMap[5] = {{1, 150, 40}};
    // The 100 seconds pass down the queue: 59 finish the first job, the other 41 bring the second
    // from 60 to 19, and the third is untouched. Workers count down side by side, 150 to 50.
    town.UpdateOfflineCraftMap(100);
    EXPECT_EQ(town.workerInfoMap[5][0].seconds, 50);
    EXPECT_EQ(town.craft[5][1].seconds, 0);
    EXPECT_EQ(town.craft[5][2].seconds, 19);
    EXPECT_EQ(town.craft[5][3].seconds, 60);
}

TEST_F(DaysTest, TheMonthTaxesHeroesAndPaysDividendsAndWages) {
    const int coins[] = {375, 0, 125};
    for (int i = 0; i < 3; ++i) AddHero(i + 1).coin = coins[i];
    AddHero(9).stationMark = Hero::Visitor;
    heroes.GetEntityFromID(2)->bag[990] = 3;
    heroes.GetEntityFromID(3)->location = 15;
    town.coin = 0;
    // Hero 3 has finished and gets his 40, hero 77 does not exist, and hero 1 has 5 seconds to go.
    town.workerInfoMap[5] = {{3, -1, 40}, {77, -1, 40}, {1, 5, 40}};
    town.SetMainQusetStar(2, 1);
    town.MonthEvent(1);

    // The purses of 375 and 125 yield 300 and 100, together 400. Interest takes 150 of it, 50 for
    // each of hero 2's three pieces of 990, which leaves 250.
    EXPECT_EQ(town.coin, 250);
    EXPECT_EQ(heroes.GetEntityFromID(2)->coin, 150);
    // Neither the tax nor the wage moves coins between purse and vault here: he keeps his 125, and
    // the 40 is not taken from the town.
    EXPECT_EQ(heroes.GetEntityFromID(3)->coin, 125 + 40);
    EXPECT_EQ(heroes.GetEntityFromID(1)->moodPoint, 5);
    EXPECT_EQ(town.buildingLogs[5], std::vector<std::string>{"44|c1&h10|40"});
    const auto& month = town.revenueInfoMap.at(1);
    EXPECT_EQ(std::tie(month.total, month.heroId1, month.heroId2, month.heroId3, month.revenue2, month.heroCount,
                       month.interest),
              std::tuple(400, 1, 3, 2, 100, 3, 150));
    // A place whose hero has left the town is free again; one at work is not.
    EXPECT_EQ(town.workerInfoMap[5][1].heroId, 0);
    EXPECT_EQ(town.workerInfoMap[5][2].heroId, 1);
    // A month's revenue is counted once; a second call for the same month brings nothing.
    EXPECT_EQ(town.MonthRevenue(1), 0);
    EXPECT_EQ(town.mainQuestInfoMap[2].statePoints, 15) << "monsters gather in the dungeons";
}

// Heroes are served in turn. The first gets his full 50, the second the remaining 20, and the
// month records the 70 really paid, not the 100 due.
TEST_F(DaysTest, AVaultPaysNoMoreInterestThanItHolds) {
    for (const int id : {1, 2}) AddHero(id).bag[990] = 1;
    town.coin = 70;
    town.MonthRevenue(1);
    EXPECT_EQ(heroes.GetEntityFromID(1)->coin, 50);
    EXPECT_EQ(heroes.GetEntityFromID(2)->coin, 20);
    EXPECT_EQ(town.coin, 0);
    EXPECT_EQ(town.revenueInfoMap.at(1).interest, 70);
}

TEST_F(DaysTest, TheStrongestOfEachHallLeadsIt) {
    AddHero(1, 2, 30);
    AddHero(2, 22, 30);
    AddHero(3, 4);
    AddHero(4, 4);
    heroes.GetEntityFromID(1)->age = 120;
    town.YearEvent(1);
    // Classes 2 and 22 share the first hall. A hall without heroes has -1.
    EXPECT_EQ(town.hallLeader, (std::array{2, -1, 4, -1})) << "of two equals the newer one";
    // Age stops at 120, while the other hero grows a year older.
    EXPECT_EQ(heroes.GetEntityFromID(1)->age, 120);
    EXPECT_EQ(heroes.GetEntityFromID(2)->age, 13);
}

TEST_F(DaysTest, ATownLivesForTenYears) {
    InitGame();
    InitHero(-1, 2, 5, false);
    town.calendar.Start();
    for (int year = 1; year <= 10; ++year) {
        // 48 * 900 = 43200 single updates for each year.
        Live(48 * Day);
        SendVisitorsAway();
        EXPECT_EQ(town.calendar.day, 48 * year);
        EXPECT_GT(town.coin, 0);
        // Still 12 after the tenth year, so the record covers one year of months and does not
        // grow.
        EXPECT_EQ(town.revenueInfoMap.size(), 12);
        for (const auto& [id, offer] : town.marketInfoMap) EXPECT_LE(offer.amount, 10);
    }
    const int interest = town.revenueInfoMap.rbegin()->second.interest;
    EXPECT_GE(interest, 0);
    town.Save(true);
    EXPECT_TRUE(Reopen());
    EXPECT_EQ(town.calendar.day, 480);
    EXPECT_EQ(town.revenueInfoMap.rbegin()->second.interest, interest);
}
