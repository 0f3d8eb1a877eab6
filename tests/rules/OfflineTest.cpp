/*
 * Checks what heroes and the town gain while nobody plays. OfflineHelper::HeroDrop pays one hero
 * for a strength and a number of minutes, CalOffline pays the heroes of the town for an absence,
 * and Start and End enclose a stretch of time and report what the bag has gained. Draws are either
 * scripted for exact sums or left to chance and checked as an average.
 */
#include "OfflineHelper.h"

#include "TownTest.h"
#include "TownView.h"

struct OfflineTest : TownTest {};

TEST_F(OfflineTest, HeroesBringHomeWhatTheirStrengthAllows) {
    town.task = {{101, {}}, {102, {}}, {706, {}}};
    const struct {
        int score, areas, level, yields;
        std::array<int, 6> gains;  // cloth, reputation, coins, experience; the town's coins and experience
    } cases[] = {
        {6500, 1, 10, 6, {9, 3, 900, 600, 45, 16}},   // too strong for the only open area
        {6500, 2, 10, 4, {0, 0, 1200, 2100, 67, 1}},  // among the weakest of the second
        {4200, 2, 10, 4, {0, 0, 900, 600, 45, 10}},
        {4201, 2, 9, 6, {9, 3, 900, 60, 45, 10}},  // a beginner learns little
        {0, 2, 10, 0, {}},
        {900000, 1, 10, 6, {9, 3, 900, 600, 45, 514}},  // counts as the strongest in the table
    };
    for (const auto& [score, areas, level, yields, gains] : cases) {
        Hero hero(1, 21, -1);
        hero.level = town.worldLevel = level;
        // The same 6500 points earn 900 coins while area 200 is closed and 1200 once it is open.
        town.duplicate = {{100, 1}, {200, areas >= 2}};
        town.coin = town.worldExp = 0;
        std::vector<double> script(2 * yields, 1);  // for each his luck, and no part of one more
        if (yields == 6) script[2] = 0;
        Random::Script(script);
        OfflineHelper::HeroDrop(hero, score, 60);
        EXPECT_EQ(Random::Scripted(), 0) << score;
        // Reading bag[101] creates the entry even when there is no cloth, so a size of 1 below
        // means that nothing else came in.
        const std::array<int, 6> got{
            hero.bag[101], hero.reputation, static_cast<int>(hero.coin), static_cast<int>(hero.exp),
            town.coin,     town.worldExp};
        EXPECT_EQ(got, gains) << score;
        EXPECT_EQ(hero.bag.size(), 1) << score;
    }
}

TEST_F(OfflineTest, ShortAbsencesBringTheirShare) {
    constexpr int rare = 107, strongest = 110000, hours = 400;
    // 0.03 * 0.75 * 60 * 400 = 540. In calls of one minute that is 0.0225 a call, which would be
    // lost if fractions were rounded down instead of drawn.
    constexpr double expected = 0.03 * 0.75 * 60 * hours;  // by the table, with middling luck
    town.task = {{rare, {}}};
    for (int area = 1; area <= 7; ++area) town.duplicate[area * 100] = 1;
    Hero hero(1, 21, -1);
    const auto bring = [&](int minutes, int times) {
        hero.bag.clear();
        while (times-- > 0) OfflineHelper::HeroDrop(hero, strongest, minutes);
        return hero.bag[rare];
    };
    for (const int minutes : {1, 60, 480})
        EXPECT_NEAR(bring(minutes, 60 * hours / minutes), expected, 0.2 * expected) << minutes;
}

TEST_F(OfflineTest, VisitorsStayOut) {
    AddHero(1, 2, 30);
    Hero& visitor = AddHero(2, 2, 30);
    visitor.stationMark = Hero::Visitor;
    OfflineHelper::CalOffline(1000);
    EXPECT_GT(heroes.GetEntityFromID(1)->coin, 0);
    EXPECT_EQ(visitor.coin, 0);
}

TEST_F(OfflineTest, AHurriedDayShowsWhatCameIn) {
    struct : TownView {
        void ShowGains(const std::map<int, int>& gains, int) override { shown.push_back(gains); }
        std::vector<std::map<int, int>> shown;
    } view;
    town.bag = {{101, 5}, {102, 3}};
    OfflineHelper::Start();
    town.bag = {{101, 7}, {102, 1}, {103, 2}};
    // 101 rose by 7 - 5 = 2 and 103 is new; the loss of 102 is left out, and the second End, with
    // no gain, shows nothing at all.
    OfflineHelper::End(true);
    town.bag = {};
    OfflineHelper::End(true);
    EXPECT_EQ(view.shown, (std::vector<std::map<int, int>>{{{101, 2}, {103, 2}}}));
}
