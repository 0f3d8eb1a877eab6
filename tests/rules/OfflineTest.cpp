#include "OfflineHelper.h"

#include "TownTest.h"
#include "TownView.h"

struct OfflineTest : TownTest {};

TEST_F(OfflineTest, HeroesBringHomeWhatTheirStrengthAllows) {
    town.task = {{101, {}}, {102, {}}, {706, {}}};
    const struct {
        int score, areas, level, draws;
        std::array<int, 6> gains;  // cloth, reputation, coins, experience; the town's coins and experience
    } cases[] = {
        {6500, 1, 10, 6, {9, 3, 900, 600, 45, 16}},   // too strong for the only open area
        {6500, 2, 10, 4, {0, 0, 1200, 2100, 67, 1}},  // among the weakest of the second
        {4200, 2, 10, 4, {0, 0, 900, 600, 45, 10}},
        {4201, 2, 9, 6, {9, 3, 900, 60, 45, 10}},  // a beginner learns little
        {0, 2, 10, 0, {}},
        {900000, 1, 10, 6, {9, 3, 900, 600, 45, 514}},  // counts as the strongest in the table
    };
    for (const auto& [score, areas, level, draws, gains] : cases) {
        Hero hero(1, 21, -1);
        hero.level = town.worldLevel = level;
        town.duplicate = {{100, 1}, {200, areas >= 2}};
        town.coin = town.worldExp = 0;
        if (draws == 6) Random::Script({1, 0, 1, 1, 1, 1});
        if (draws == 4) Random::Script({1, 1, 1, 1});
        OfflineHelper::HeroDrop(hero, score, 60);
        EXPECT_EQ(Random::Scripted(), 0) << score;
        const std::array<int, 6> got{
            hero.bag[101], hero.reputation, static_cast<int>(hero.coin), static_cast<int>(hero.exp),
            town.coin,     town.worldExp};
        EXPECT_EQ(got, gains) << score;
        EXPECT_EQ(hero.bag.size(), 1) << score;
    }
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
        void ShowGains(const std::map<int, int>& gains) override { shown.push_back(gains); }
        std::vector<std::map<int, int>> shown;
    } view;
    town.bag = {{101, 5}, {102, 3}};
    OfflineHelper::Start();
    town.bag = {{101, 7}, {102, 1}, {103, 2}};
    OfflineHelper::End(true);
    town.bag = {};
    OfflineHelper::End(true);
    EXPECT_EQ(view.shown, (std::vector<std::map<int, int>>{{{101, 2}, {103, 2}}}));
}
