/*
 * Checks what passes between one hero and the town: goods and coins, a job, a theft. A test writes
 * the state of both by hand, calls a method of the hero and then reads hero and town again. The
 * cases of a test share that pair, so each first puts back what the one before has changed.
 * Scripted random numbers have to be set before the call that draws them.
 */
#include "Format.h"
#include "TownTest.h"

// What heroes do for the town: they bring what it asks for, and work in its shops.
struct GuildTest : TownTest {
    Hero& hero = AddHero(1, 2, 25);
};

TEST_F(GuildTest, HeHandsInWhatTheTownCanPay) {
    const int price = DataHelper::FindMaterial(101)->unitPrice, reward = DataHelper::FindMaterial(101)->baseCost;
    // He delivers the smallest of the three amounts: 20 wanted, 10 carried and coins for 4 make 4.
    const struct {
        int wanted, carried, affordable, delivered;
    } cases[] = {{3, 10, 100, 3}, {20, 10, 100, 10}, {20, 10, 4, 4}, {3, 10, 0, 0}, {0, 10, 100, 0}};
    for (const auto& [wanted, carried, affordable, delivered] : cases) {
        Heard told(News::RequestAnswered);
        town.task[101] = {wanted, 30};
        town.coin = price * affordable;
        town.bag.clear();
        town.buildingLogs.clear();
        town.buildTradeInfoMap.clear();
        hero.coin = 0;
        hero.bag = {{101, carried}};
        hero.CommitTask();
        EXPECT_EQ(town.bag[101], delivered);
        EXPECT_EQ(town.coin, price * (affordable - delivered));
        EXPECT_EQ(hero.coin, reward * delivered);
        // What he could not sell is gone too: of 10 pieces 4 are paid for and none is left. Only
        // when nothing is sold does he keep them.
        EXPECT_EQ(hero.bag[101], delivered > 0 ? 0 : carried);
        EXPECT_EQ(told.numbers.size(), delivered > 0);
        // A filled request loses its total. With 0 wanted and 0 delivered the two are equal as
        // well, but the 30 stay.
        EXPECT_EQ(town.task[101].total, wanted > 0 && wanted == delivered ? 0 : 30);
        const std::string line = Format("04|c2&h10|%d|m101|%d", delivered, price * delivered);
        EXPECT_EQ(town.buildingLogs[2], std::vector<std::string>(delivered > 0, line));
        EXPECT_EQ(town.buildTradeInfoMap[2].trades, delivered > 0);
        EXPECT_EQ(town.buildTradeInfoMap[2].tradeCoins, price * delivered);
    }
    EXPECT_EQ(town.assistantMsgs.size(), 1) << "the advisor tells once that a request is filled";
}

TEST_F(GuildTest, WhatHeHandsInCountsForTheAchievementThatNamesIt) {
    constexpr int cloth = 417, leather = 425, ore = 433, crystal = 441, magicStone = 449, herbs = 457;
    for (const auto& [material, achievement] :
         {std::pair{101, cloth}, {201, ore}, {301, crystal}, {401, magicStone}, {501, leather}, {701, herbs}}) {
        town.task[material] = {3, 3};
        town.coin = 10000;
        hero.bag = {{material, 3}};
        hero.CommitTask();
        EXPECT_EQ(town.achievements.GetAchievementValue(achievement - 1), 3) << material;
    }
}

TEST_F(GuildTest, HeLeavesBehindWhatNobodyWants) {
    constexpr int ticket = 990, sword = 111101;
    town.taskHot = {{102, 5}};
    hero.bag = {{101, 20}, {102, 40}, {201, 10}, {202, 5}, {ticket, 99}, {sword, 3}};
    const auto all = hero.bag;
    hero.stationMark = 1;
    hero.CommitTask();
    EXPECT_EQ(hero.bag, all) << "a hired hero keeps all of it";
    // The hired case has to come first, because the second call takes the 20 pieces of 101 out of
    // the bag.
    hero.stationMark = 0;
    hero.CommitTask();
    EXPECT_EQ(hero.bag, (std::map<int, int>{{102, 40}, {201, 10}, {202, 5}, {ticket, 99}, {sword, 3}}));
}

TEST_F(GuildTest, WhoIsShortOfMoneyTakesAJob) {
    constexpr int shop = 5;
    town.build[shop] = {3};
    for (int slot = 0; slot < 6; ++slot) hero.equipment[slot] = 0;
    // Below 3000 coins he works without a draw, at 3000 a draw under 50 sends him to work, at 6000
    // one under 10; -1 stands for no draw.
    const struct {
        int coins, draw, minutes;
    } cases[] = {{2999, -1, 10}, {3000, 49, 5}, {3000, 50, 0}, {6000, 9, 5}, {6000, 10, 0}};
    for (const auto& [coins, draw, minutes] : cases) {
        town.workerInfoMap[shop] = {{9, 60, 1}, {}};
        hero.coin = coins;
        if (draw >= 0) Random::Script({static_cast<double>(draw)});
        hero.Ai_CheckWorkEvent(shop);
        EXPECT_EQ(hero.GetWorkTime(), minutes * 60);
        EXPECT_EQ(hero.HeroState(), minutes > 0 ? 5 : -1);
        // Ten minutes pay 600 * 3 * 22 / 10 = 3960; if he takes no job, the free place stays at 0.
        EXPECT_EQ(town.workerInfoMap[shop][1].pay, minutes * 60 * 3 * 22 / 10);
    }
    town.workerInfoMap[shop] = {{9, 60, 1}};
    hero.coin = 0;
    hero.Ai_CheckWorkEvent(shop);
    EXPECT_FALSE(hero.IsWorkState()) << "all places are taken";
}

TEST_F(GuildTest, OnlyABadMoodMakesThieves) {
    // The limit falls as the mood rises: draws under 15 at 49, under 5 at 99, and at 100 none is
    // needed.
    for (const auto& [mood, draw, steals] :
         {std::tuple{49, 14, true}, {49, 15, false}, {99, 4, true}, {99, 5, false}, {100, -1, false}}) {
        hero.moodPoint = mood;
        if (draw >= 0) Random::Script({static_cast<double>(draw)});
        EXPECT_EQ(hero.IsDoTheft(), steals) << mood << ' ' << draw;
    }
}
