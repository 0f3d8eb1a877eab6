/*
 * Checks the rules by which coins, diamonds and other currencies change: some gains are refused,
 * balances stop at zero and at the largest int, and whoever lacks the means is told so. It also
 * covers the vault's size, the world level and the rules that turn experience into levels and
 * seconds into diamonds. Heard and Told collect news and messages, so that their number can be
 * checked too.
 */
#include <functional>

#include "DataHelper.h"
#include "Gods.h"
#include "Payment.h"
#include "Teams.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct PurseTest : TownTest {};

TEST_F(PurseTest, GainsThatNothingGivesAreRefused) {
    struct Case {
        int (DataManager::*add)(int, Flow);
        Flow flow;
        int amount, balance;
    };
    DataManager& purse = town;
    town.coin = town.diamond = town.heroCard = town.rune = town.fishCoin = 0;
    using enum Flow;
    // The cases run on the same balances, so their order counts: a case expects what the one
    // before it left. Spending ignores the sign of the amount: 20 leaves 99980, and -20 then
    // leaves 99960.
    for (const Case& c :
         {Case{&DataManager::AddDiamond, Gain, 100000, 100000}, Case{&DataManager::AddDiamond, Gain, 100001, 100000},
          Case{&DataManager::AddDiamond, Spend, 20, 99980}, Case{&DataManager::AddDiamond, Spend, -20, 99960},
          Case{&DataManager::AddHeroCard, Gain, 10, 0}, Case{&DataManager::AddHeroCard, Gain, 300, 300},
          Case{&DataManager::AddHeroCard, Gain, 9, 309}, Case{&DataManager::AddHeroCard, Spend, -9, 300},
          Case{&DataManager::AddRune, Gain, 10000, 0}, Case{&DataManager::AddRune, Gain, 9999, 9999},
          Case{&DataManager::AddFish, Spend, 5, 0}})
        EXPECT_EQ((purse.*c.add)(c.amount, c.flow), c.balance) << c.amount;
    // The largest int stays when 1 is added, and adding the smallest ends at 0. The smallest is
    // written as a difference because 2147483648 does not fit into an int.
    for (const auto& [amount, balance] : {std::pair{2147483647, 2147483647}, {1, 2147483647}, {-2147483647 - 1, 0}})
        EXPECT_EQ(purse.AddCoin(amount, true), balance);
}

TEST_F(PurseTest, WhoeverCannotPayIsToldSo) {
    Hero &leader = AddHero(1, 2, 20), &guest = AddHero(4, 2, 20);
    for (const int id : {2, 3}) leader.memberIds.push_back(AddHero(id).id);
    leader.teamId = 1;
    leader.squareTime = 100;
    guest.location = Location::InnRoom;
    guest.waitTime = 100;
    const std::pair<int, std::function<bool()>> wishes[] = {
        {Helper::kNoCoins, [] { return !Helper::DoGodAlgo(1, 1).empty(); }},
        {Helper::kNoDiamonds, [&] { return Helper::HurryTeam(leader); }},
        {Helper::kNoDiamonds, [&] { return guest.Rest(); }},
        {Helper::kNoCoins, [&] {
             // Set inside the wish, so that it holds on both calls.
             leader.location = Location::Wild;
             return leader.Recall(true, false);
         }}};
    Told player;
    std::vector<std::string> expected;
    for (const auto& [answer, wish] : wishes) {
        EXPECT_FALSE(wish());
        expected.push_back(Helper::TextFromCode(answer));
        // Compares the whole list, so a wish that gives two messages fails here.
        EXPECT_EQ(player.tips, expected);
    }
    town.coin = town.diamond = 100000;
    for (const auto& [answer, wish] : wishes) EXPECT_TRUE(wish()) << answer;
}

TEST_F(PurseTest, WhatIsNotThereIsNotPaid) {
    Hero& hero = AddHero(1);
    hero.coin = town.coin = 10;
    hero.Pay({.building = Building::Inn, .price = 50, .line = kLog.Room(hero, 50)});
    hero.GetPaid({.building = Building::Farm, .price = 50, .line = kLog.Room(hero, 50)});
    EXPECT_EQ(hero.coin, 10);
    EXPECT_EQ(town.coin, 10);
    EXPECT_TRUE(town.buildingLogs.empty());
}

TEST_F(PurseTest, FishCoinsAreThereAtTheNextStart) {
    town.AddFish(50, Flow::Gain);
    town.fishCoin = 0;  // a new process, before it loads a town
    // Adding 0 asks for the balance, which must come from what was stored and not from the field.
    EXPECT_EQ(town.AddFish(0, Flow::Gain), 50);
}

TEST_F(PurseTest, TheVaultGrowsWithItsExpansions) {
    const int cap = town.MaxCoin();
    UserData::SetIntValue("SJ33001", 15);
    // 15 are stored, but the cap grows by 10 * 500000 = 5000000.
    EXPECT_EQ(town.MaxCoin(), cap + 10 * 500000);
    town.coin = town.MaxCoin() / 2;
    EXPECT_NEAR(town.FixedCoin(), 0.5f, 0.01f);
}

TEST_F(PurseTest, AWorldLevelIsReachedOnceAndNeverLost) {
    Heard updates(News::WorldExpChanged);
    town.AddWorldExp(60001, true, true);
    EXPECT_EQ(town.worldExp, 0);
    town.AddWorldExp(DataHelper::WorldTotalExpByLev(5), false, true);
    town.AddWorldExp(-1000000, false, true);
    EXPECT_EQ(town.worldExp, 0);
    EXPECT_EQ(town.worldLevel, 5);
    // Jumping to level 5 writes one line, not one for each level passed.
    EXPECT_EQ(town.buildingLogs[1], std::vector<std::string>{"02|5"});
    EXPECT_EQ(updates.numbers.size(), 3);
}

TEST_F(PurseTest, LevelsAndExperienceAgree) {
    for (int level = 2; level <= 70; ++level) {
        const int total = DataHelper::HeroTotalExpByLev(level);
        EXPECT_EQ(DataHelper::HeroLevelByExp(static_cast<float>(total)), level);
        // The factor lowers large totals, where a float may not notice a difference of 1, and the
        // -1 lowers small ones.
        EXPECT_EQ(DataHelper::HeroLevelByExp(static_cast<float>(total) * 0.9999f - 1), level - 1);
    }
    EXPECT_EQ(DataHelper::HeroLevelByExp(0), 1);
    // One diamond for each 20 seconds begun, but at least 3: 61 seconds cost 4 and 90 cost 5.
    for (const auto& [seconds, diamonds] : {std::pair{0, 3}, {60, 3}, {61, 4}, {90, 5}, {600, 30}})
        EXPECT_EQ(DataHelper::FastBuilding(seconds), diamonds) << seconds;
    town.diamond = 2;
    EXPECT_FALSE(town.FinishNow(1));
    EXPECT_TRUE(town.FinishNow(0.9f)) << "0 seconds are shown";
    EXPECT_EQ(town.diamond, 2);
}
