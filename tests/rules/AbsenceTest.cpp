/*
 * Checks how the time a player was away is credited to the town and what the report about it says.
 * Add collects seconds until a replay starts, Step works it off, and Gained compares the town with
 * its state when the absence began. Coins and bag therefore have to be set before the first Add,
 * and what changes after it shows up as gain or loss.
 */
#include "Absence.h"

#include "Payment.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct AbsenceTest : TownTest {
    Absence absence;
    // Runs the absence to its end and returns how many steps that took.
    int Steps() {
        int steps = 0;
        for (; absence.IsRunning(); ++steps) absence.Step();
        return steps;
    }
};

TEST_F(AbsenceTest, TheStartCreditsAPartAndReplaysHalfAnHourAtMost) {
    const struct {
        int away, bonus, counted, steps;
        // At the start without a bonus, 70 percent counts: 181 gives 126 and 1000 gives 700. The
        // 40000 seconds are cut to 28800 first, which makes 20160. One second more can also take
        // fewer steps, as 1859 and 1860 show.
        bool atStart;
    } cases[] = {{181, 0, 126, 1, true},      {1000, 0, 700, 4, true},    {1000, 50, 1000, 9, false},
                 {40000, 0, 20160, 10, true}, {1859, 0, 1859, 11, false}, {1860, 0, 1860, 10, false}};
    for (const auto& [away, bonus, counted, steps, atStart] : cases) {
        town.townClassValues[static_cast<int>(townclassConfig::BonusKind::OfflinePercent)] = bonus;
        EXPECT_TRUE(absence.Add(away, atStart));
        // The same absence serves all cases. Once its steps are done, the next Add counts from
        // zero again.
        EXPECT_EQ(absence.Seconds(), away);
        EXPECT_EQ(absence.Counted(), counted);
        EXPECT_EQ(absence.Left(), 1);
        EXPECT_EQ(Steps(), steps) << away;
    }
}

TEST_F(AbsenceTest, AShortOneWaitsForTheNext) {
    EXPECT_FALSE(absence.Add(180, false));
    EXPECT_FALSE(absence.Add(100, false));
    EXPECT_FALSE(absence.IsRunning());
    // The 180 and 100 seconds that started nothing were kept, so this single second brings the
    // total to 281.
    EXPECT_TRUE(absence.Add(1, true));
    EXPECT_EQ(absence.Seconds(), 281);
    EXPECT_TRUE(absence.Add(1, false)) << "while the heroes live through one, all counts";
    EXPECT_EQ(absence.Seconds(), 282);
}

TEST_F(AbsenceTest, ASecondOneIsAddedToTheFirstAndToItsReport) {
    town.coin = 50;
    town.bag = {{101, 5}, {102, 3}};
    absence.Add(600, false);
    absence.Step();
    town.coin = 950;
    // The first absence is still running, so its starting point of 50 coins stays: 950 - 50 = 900.
    absence.Add(600, false);
    EXPECT_EQ(absence.Seconds(), 1200);
    Steps();
    town.bag = {{101, 7}, {102, 1}, {111101, 1}};
    town.AddWorldExp(DataHelper::WorldTotalExpByLev(3), false, false);
    const Gains gains = absence.Gained();
    EXPECT_EQ(gains.coins, 900);
    EXPECT_EQ(gains.levels, 2);
    // Of 101 there are two more than at first. The two that 102 lost are not listed.
    EXPECT_EQ(gains.items, (std::map<int, int>{{101, 2}, {111101, 1}}));
    town.coin = 0;
    EXPECT_EQ(absence.Gained().coins, -50) << "heroes may have cost more than they brought";
}

TEST_F(AbsenceTest, ItsReportKnowsWhatTheCoinsWentFor) {
    town.coin = 5000;
    absence.Add(600, false);
    Hero::TownPays(Building::Guild, 700);
    Hero::TownPays(Building::Bank, 50);
    Hero::TownEarns(Building::Bank, 30);
    Hero::TownEarns(Building::Inn, 100);
    // 30 + 100 - 700 - 50 = -620. The 100 from the inn counts here but has no entry of its own
    // below.
    EXPECT_EQ(absence.Gained().coins, -620);
    EXPECT_EQ(absence.Gained().paidToHeroes, 700);
    EXPECT_EQ(absence.Gained().soldKeys, 30);
    EXPECT_EQ(absence.Gained().paidForKeys, 50);
}

TEST_F(AbsenceTest, WhatFindsNoRoomInTheVaultIsNoGainAndReported) {
    Hero& guest = AddHero(1);
    for (const auto& [room, gained, lost] : {std::tuple{0, 0, 700}, {10, 10, 690}, {9999, 700, 0}}) {
        // The guest's 500 and the town's 200 make 700. With room for 10, 10 are gained and 690
        // reported as lost.
        town.coin = town.MaxCoin() - room;
        // The absence of the last round was not played to its end, so it is replaced. Otherwise
        // its old starting point would remain.
        absence = {};
        absence.Add(600, false);
        guest.coin = 500;
        guest.Pay({Building::Inn, 500});
        town.EarnCoin(200);
        EXPECT_EQ(absence.Gained().coins, gained);
        EXPECT_EQ(absence.Gained().withoutRoom, lost);
    }
}

TEST_F(AbsenceTest, WhatGoesByTheClockCatchesUp) {
    town.craft[5] = {{111101, 100}, {111101, 100}};
    town.missonRefreshTime = 500;
    CatchUpWithClock(150);
    // The pieces are made one after the other: 150 seconds finish the first and take 50 from the
    // second.
    EXPECT_EQ(town.craft[5][1].seconds, 50);
    EXPECT_EQ(town.missonRefreshTime, 350);
    // A clock that was set back must not lengthen the wait.
    CatchUpWithClock(-150);
    EXPECT_EQ(town.missonRefreshTime, 350);
}
