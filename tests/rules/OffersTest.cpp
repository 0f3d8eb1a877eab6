/*
 * Checks how the town buys goods from its heroes and how goods leave the shelf unsold. Items lie
 * in town.shop under their owner's id; a purchase moves the item to owner 0, pays the hero and
 * writes to log 21. Prices fall with the age of the offer, while days on the shelf are counted by
 * calls of Helper::UpdateEquSellState.
 */
#include "Offers.h"

#include "Craft.h"
#include "TownTest.h"
#include "UsedGoods.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

struct OffersTest : TownTest {
    static constexpr int Protected = 600, Step = 3600;

    ShopItem Offer(int owner, int secondsAgo, int price = 1000) {
        return town.shop[owner].emplace_back(std::make_shared<shopItemInfo>(
            shopItemInfo{owner, 111102, Now - secondsAgo, price, SaleFlag::OnSale, 100}));
    }
};

TEST_F(OffersTest, AHeroesOfferGetsCheaperWithTime) {
    Hero& seller = AddHero(3);
    // After 600 protected seconds a full 3600 take off ten percent: at 4199 the price is still
    // 1000, at 4200 it is 900. Research takes another five percent, 900 * 0.95 = 855, and after 90
    // steps the price is 300.
    for (const auto& [secondsAgo, researched, paid] : {std::tuple{0, false, 1000},
                                                       {Protected + Step - 1, false, 1000},
                                                       {Protected + Step, false, 900},
                                                       {Protected + Step, true, 855},
                                                       {Protected + 90 * Step, false, 300}}) {
        town.shop.clear();
        town.buildingLogs[21].clear();
        town.townup.clear();
        if (researched) town.townup[Research::UsedGoodsTrade] = 0;
        seller.coin = 0;
        const ShopItem offer = Offer(3, secondsAgo);

        town.coin = paid - 1;
        EXPECT_EQ(DataHelper::BuySalingItem(offer), 0);
        EXPECT_EQ(town.shop[3].size(), 1);
        town.coin = paid;
        EXPECT_EQ(DataHelper::BuySalingItem(town.shop[3][0]), 1) << paid;
        EXPECT_EQ(town.coin, 0);
        EXPECT_EQ(seller.coin, paid);
        EXPECT_EQ(town.buildingLogs[21], std::vector{"01|c1&h10|i11110|" + std::to_string(paid)});
        EXPECT_TRUE(town.shop[3].empty());
        EXPECT_EQ(town.shop[0], ShopItems{offer});
        EXPECT_EQ(offer->flag, SaleFlag::Bought);
        EXPECT_EQ(DataHelper::BuySalingItem(offer), -1) << "it is not on sale any more";
    }
    EXPECT_EQ(DataHelper::BuySalingItem(std::make_shared<shopItemInfo>()), -1);
    EXPECT_EQ(DataHelper::BuySalingItem(nullptr), -1);
}

TEST_F(OffersTest, TheMonthsPurchaseTakesWhatIsCheapEnough) {
    AddHero(3);
    Offer(3, 0);
    // Both stand at 90 percent, but dear then costs 8100 and the town has 2000.
    const ShopItem cheap = Offer(3, Protected + Step), dear = Offer(3, Protected + Step, 9000);
    Offer(8, Protected + Step);  // his owner has left
    town.coin = 2000;
    EXPECT_EQ(Helper::AutoBuyEquEvent(90), 2);
    // Two purchases at 900 leave 2000 - 1800 = 200. The one from the missing owner pays nobody and
    // writes no line.
    EXPECT_EQ(town.coin, 200);
    EXPECT_EQ(heroes.GetEntityFromID(3)->coin, 900);
    EXPECT_EQ(town.buildingLogs[21].size(), 1);
    EXPECT_EQ(cheap->saleTime, -1);
    EXPECT_EQ(dear->saleTime, Now - Protected - Step);
    ASSERT_EQ(town.shop[0].size(), 2);
    EXPECT_EQ(town.shop[0][0]->flag, SaleFlag::Bought);
    EXPECT_EQ(town.shop[0][0]->price, 1000);
    EXPECT_EQ(Helper::AutoBuyEquEvent(90), 0);
    town.coin = 10000;
    for (const bool wanted : {false, true}) {
        town.ShopSetting(Building::TradingCentre).onSale = wanted;
        town.ShopSetting(Building::TradingCentre).pricePercent = 90;
        // Now 8100 can be paid, yet dear is bought only when the shop's setting is on; the fresh
        // offer still costs more than 90 percent.
        town.MonthEvent(wanted);
        EXPECT_EQ(town.shop[0].size(), 2 + wanted);
    }
}

TEST_F(OffersTest, WhatNobodyBuysLeavesTheShelfAfterSomeDays) {
    for (const auto& [lastDigit, days] : {std::pair{9, 5}, {0, 4}, {1, 3}, {3, 1}, {8, 1}}) {
        town.shop.clear();
        const ShopItem good = Offer(0, 10 - lastDigit);
        // The clock stands still here and a day is one call; the item is counted in the call that
        // takes it off sale, and not again.
        for (int day = 1; day <= days; ++day) EXPECT_EQ(Helper::UpdateEquSellState(), day == days) << lastDigit;
        EXPECT_EQ(good->flag, SaleFlag::Unsold);
        EXPECT_EQ(Helper::UpdateEquSellState(), 0);
    }
}

TEST_F(OffersTest, WhatTheShopsMakeIsOnSaleForFourDays) {
    constexpr int sword = 111101;
    // Ten seconds in a row cover each last digit, and all must come to the four days that digit 0
    // has in the test above.
    for (int second = 0; second < 10; ++second) {
        Clock::Set(Now + second);
        town.shop.clear();
        Helper::EquAutoSale(sword, 1);
        for (int day = 1; day <= 4; ++day) EXPECT_EQ(Helper::UpdateEquSellState(), day == 4) << second;
    }
}
