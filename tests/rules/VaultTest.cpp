// What becomes of coins that the vault has no room for.
#include "Batch.h"
#include "Chests.h"
#include "Craft.h"
#include "Gifts.h"
#include "Grant.h"
#include "PaidRequests.h"
#include "Payment.h"
#include "Sections.h"
#include "SignIn.h"
#include "Storekeeping.h"
#include "TimeHelper.h"
#include "TownIncome.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct VaultTest : TownTest {
    static constexpr int Sword = 111101, GoldChest = 984;

    // What the sections write of the town, joined into one text. Two equal texts mean that nothing
    // they write has changed.
    std::string Everything() {
        std::string all;
        for (const Section& section : Sections()) all += section.write(town);
        return all;
    }
    // A negative room puts the town above its limit.
    void Fill(int room = 0) { town.coin = town.MaxCoin() - room; }
};

// The cases share the stock laid out here, and each uses up its own part once. The first start
// meets a full vault and must leave that part untouched, or the second would have nothing to pay
// out. The second gets exactly the room it needs, 450 for the cancelled job, and so ends at the
// limit.
TEST_F(VaultTest, WhatThePlayerStartsUsesNothingUpUntilThereIsRoomForItsCoins) {
    town.bag = {{GoldChest, 1}, {101, 1}};
    town.craft[Building::WeaponShop][0] = {Sword, 30, 450};
    town.manufactureMap[Sword] = {Now, 60};
    town.manufactureItemMap[Sword] = {{DataManager::kCoins, 900}, {301, 2}};
    town.task[101] = {4, 10};
    town.AddTradeInfo(500, Now);
    town.townRewardTime = 0;

    Told player;
    const struct {
        const char* what;
        std::function<void()> start;
        int coins;
    } cases[] = {
        {"a chest", [] { Helper::OpenChests(GoldChest); }, 1000},
        {"a job", [] { Helper::CancelCraft(Building::WeaponShop, 0, Sword); }, 450},
        {"an order", [] { Helper::CancelBatch(Sword); }, 900},
        {"a request", [] { Helper::WithdrawRequest(101); }, 108},
        {"a material", [] { Helper::SellMaterial(101, 1); }, DataHelper::FindMaterial(101)->baseCost},
        {"the ship", [this] { town.UpdateTradeInfo(); }, 500},
        {"the rent", [] { Helper::Collect(Helper::Income::Rent, Now); }, 2400},
    };
    for (const auto& [what, start, coins] : cases) {
        Fill();
        player.tips.clear();
        const std::string before = Everything();
        start();
        EXPECT_EQ(Everything(), before) << what;
        EXPECT_EQ(player.tips, std::vector{Helper::TextFromCode(Helper::kNoRoom)}) << what;
        Fill(coins);
        start();
        EXPECT_EQ(town.coin, town.MaxCoin()) << what;
        EXPECT_NE(Everything(), before) << what;
    }
}

TEST_F(VaultTest, AHeroWhoIsGivenGearKeepsTheCoinsThatTheVaultHasNoRoomFor) {
    constexpr int keepsRest = 4148, keepsAll = 4149, purse = 100'000;
    int id = 0;
    // With room for 10 the town gets 10 and the hero keeps 99,990; with none, or at 50 over the
    // limit, he keeps all 100,000. A new hero each round starts without gear, and the sword
    // reaches him either way.
    for (const int room : {-50, 0, 10}) {
        Hero& hero = AddHero(++id, 2, 10);
        hero.coin = purse;
        shopItemInfo sword{.itemKey = Sword, .saleTime = 5, .flag = SaleFlag::Unsold};
        Fill(room);
        const int before = town.coin, given = std::max(room, 0);
        EXPECT_TRUE(Helper::ThanksFor(hero, Sword).vaultIsShort);
        const std::string name = hero.GetClassName(false, false);
        EXPECT_EQ(Helper::Give(hero, sword),
                  given ? Helper::TextFromCode(keepsRest, name, given) : Helper::TextFromCode(keepsAll, name));
        EXPECT_EQ(hero.GetEqu(0), Sword);
        EXPECT_EQ(town.coin, before + given);
        EXPECT_EQ(hero.coin, purse - given);
    }
}

TEST_F(VaultTest, WhatComesByItselfIsPaidInFullAndOnlyHeroesSpendInVain) {
    // The flag sits in a singleton that outlives the test, so the old value is kept for the end.
    bool& online = Helper::TimeHelper::Instance()->bServerTimeKnown;
    const bool wasOnline = std::exchange(online, true);
    Hero& hero = AddHero(1);
    hero.coin = 5000;
    const struct {
        const char* what;
        std::function<void()> pay;
        int coins;
    } cases[] = {
        {"a mission",
         [] {
             Helper::newDropFun({RewardKind::Coins, 998, 700});
         },
         700},
        {"the sign-in", [] { Helper::ClaimSign(); }, Helper::SignReward(0).count},
        {"the taxes", [this] { town.MonthRevenue(1); }, hero.MonthRevenue()},
        {"a room",
         [&] {
             hero.Pay({Building::Inn, 300});
         },
         100},
    };
    // With room for 100, a mission of 700 leaves the town 600 above its limit. The 300 that a hero
    // pays for a room are cut to 100 instead.
    for (const auto& [what, pay, coins] : cases) {
        Fill(100);
        pay();
        EXPECT_EQ(town.coin, town.MaxCoin() - 100 + coins) << what;
    }
    town.coin = town.MaxCoin() + 600;
    hero.Pay({Building::Inn, 300});
    // Still the 100 from the loop, since this second payment found no room; the log has one line
    // for both.
    EXPECT_EQ(town.buildTradeInfoMap[Building::Inn].tradeCoins, 100) << "what the town has got";
    EXPECT_EQ(town.buildingLogs[Building::Inn], std::vector<std::string>{"120|d0"}) << "said once a day";
    EXPECT_EQ(town.FixedCoin(), 1);
    town.Save(true);
    ASSERT_TRUE(Reopen());
    // Coins above the limit survive saving and loading.
    EXPECT_EQ(town.coin, town.MaxCoin() + 600);
    EXPECT_TRUE(town.HasRoomFor(0)) << "what brings nothing needs no room";
    online = wasOnline;
}
