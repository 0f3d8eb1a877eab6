/*
 * Checks what a hero buys, steals and offers for sale in the weapon shop, and where the coins go.
 * Offer fills the town's shelves, BuyGear or OfferGear lets the hero act on them, and the tests
 * compare his equipment, bag and purse with the town's coins and the building logs. Owner 0 stands
 * for the shop itself, other owners for heroes who sell.
 */
#include "Places.h"
#include "Shopping.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

// A warrior of level 25 in the weapon shop, content enough not to steal.
struct ShoppingTest : TownTest {
    static constexpr int iron = 111101, bronze = 111201, goodBronze = 111203, crenelate = 111301, staff = 121101;
    ShoppingTest() {
        hero.location = Location::WeaponShop;
        hero.moodPoint = 150;
        hero.coin = 5000;
    }
    // The age is taken off the present time, so a larger one means that the piece has been on sale
    // for longer.
    void Offer(int owner, int itemKey, int price, int age = 0) {
        town.shop[owner].push_back(std::make_shared<shopItemInfo>(shopItemInfo{owner, itemKey, Now - age, price}));
    }
    // Member initialisers run before the constructor's body, which can therefore use him already.
    // He has id 1, so whatever owner 1 offers is his own.
    Hero& hero = AddHero(1, 2, 25);
};

TEST_F(ShoppingTest, ThreeWaysToChooseAmongWhatIsBetter) {
    const auto fill = [&] {
        town.shop.clear();
        Offer(0, iron, 1500);
        Offer(0, bronze, 1900);
        Offer(0, goodBronze, 3800);
        Offer(0, bronze, 9000);     // too dear
        Offer(0, crenelate, 100);   // for higher levels
        Offer(0, staff, 100);       // for mages
        Offer(0, 231101, 100);      // a hat, in another shop
        Offer(1, goodBronze, 100);  // his own
    };
    // The scripted draw picks the way of choosing. Three of the seven pieces on shelf 0 suit him,
    // and one sale leaves six.
    for (const auto& [taste, chosen, price] : {std::tuple{0, bronze, 1900}, {1, iron, 1500}, {2, iron, 1500}}) {
        fill();
        hero.equipment.clear();
        hero.coin = 5000;
        Random::Script({static_cast<double>(taste)});
        BuyGear(hero);
        EXPECT_EQ(hero.GetEqu(0), chosen) << taste;
        EXPECT_EQ(hero.coin, 5000 - price);
        EXPECT_EQ(town.shop[0].size(), 6) << "what is sold leaves the shelf";
    }
    fill();
    hero.coin = 5000;
    hero.UpdateEquipment(0, goodBronze);
    BuyGear(hero);
    EXPECT_EQ(hero.GetEqu(0), goodBronze) << "nothing is better than what he wears";
    // The exchange empties the log as it is read, so that the next check can tell whether BuyGear
    // wrote anything new.
    EXPECT_EQ(std::exchange(town.buildingLogs[Building::WeaponShop], {}).back(), "33|c2&h10|20");
    hero.equState[0] = 1;
    BuyGear(hero);
    EXPECT_TRUE(town.buildingLogs[Building::WeaponShop].empty()) << "the player lets him buy nothing";
}

// On a shelf price the town earns a twentieth more than the hero spends: 1000 brings 1050, and 750
// brings 787.5, cut to 787. Of a sale between heroes it gets a fifth, 200 of 1000. After two hours
// the price is down to 800 and the fifth to 160. If the seller has left, the buyer pays all the
// same and nothing is logged.
TEST_F(ShoppingTest, EveryCoinArrives) {
    Hero& seller = AddHero(2);
    const struct {
        const char* what;
        int owner, age, talent, spent, town, seller;
        const char* line;
    } cases[] = {{"from the shelf", 0, 0, 0, 1000, 1050, 0, "11|c2&h10|1050|i11110"},
                 {"with a talent for bargains", 0, 0, 9039, 750, 787, 0, "11|c2&h10|787|i11110"},
                 {"from another hero", 2, 0, 0, 1000, 200, 799, "10|c1&h10|i11110|c2&h10|200"},
                 {"after two hours on sale", 2, 600 + 7200, 0, 800, 160, 639, "10|c1&h10|i11110|c2&h10|160"},
                 {"from one who has left", 9, 0, 0, 1000, 0, 0, ""}};
    town.townup[Research::WeaponIncome] = 0;
    for (const auto& [what, owner, age, talent, spent, earned, received, line] : cases) {
        town.shop.clear();
        town.buildingLogs.clear();
        Offer(owner, iron, 1000, age);
        town.coin = 0;
        hero.coin = 5000;
        seller.coin = 0;
        hero.equipment.clear();
        hero.talents.clear();
        if (talent) hero.talents[talent] = 0;
        // Needed without a talent, too, or the bargain of the second case could last into the
        // third.
        hero.UpdateEffects();
        BuyGear(hero);
        EXPECT_EQ(hero.coin, 5000 - spent) << what;
        EXPECT_EQ(town.coin, earned) << what;
        EXPECT_EQ(seller.coin, received) << what;
        const auto& log = town.buildingLogs[owner == 0 ? Building::WeaponShop : Building::TradingCentre];
        EXPECT_EQ(log.empty() ? "" : log.back(), line) << what;
    }
    EXPECT_EQ(hero.logCounters[Tally::WeaponsBought], 5);

    Offer(0, iron, 1000);
    town.coin = town.MaxCoin();
    hero.coin = 5000;
    hero.equipment.clear();
    BuyGear(hero);
    // The log tells what the town really received, not what he paid.
    EXPECT_EQ(town.buildingLogs[Building::WeaponShop].back(), "11|c2&h10|0|i11110") << "into a full vault";
}

TEST_F(ShoppingTest, ABadMoodMakesThieves) {
    Offer(0, iron, 99999999);
    hero.moodPoint = 10;
    BuyGear(hero);
    EXPECT_EQ(hero.GetEqu(0), -1) << "he takes only what he could have paid";
    // The price equals his 5000 coins, which is still within what he could have paid. The dear
    // piece stays on the shelf beside it.
    Offer(0, iron, 5000);
    Random::Script({0, 14});
    BuyGear(hero);
    EXPECT_EQ(hero.GetEqu(0), iron);
    EXPECT_EQ(hero.coin, 5000);
    EXPECT_EQ(town.buildingLogs[Building::WeaponShop].back(), "72|i11110");
}

TEST_F(ShoppingTest, WhatHeHasOutgrownGoesOnSale) {
    hero.UpdateEquipment(0, iron);
    Offer(0, bronze, 100);
    BuyGear(hero);
    EXPECT_EQ(hero.bag, (std::map<int, int>{{iron, 1}}));
    // Two pieces of one key become two offers with prices of their own, 500 and 1500 with these
    // draws.
    hero.bag = {{iron, 2}, {231101, 1}, {101, 5}};
    Random::Script({0, 1});
    OfferGear(hero);
    EXPECT_EQ(hero.bag, (std::map<int, int>{{231101, 1}, {101, 5}})) << "the hat is for the armour shop";
    ASSERT_EQ(town.shop[1].size(), 2);
    EXPECT_EQ(town.shop[1][0]->price, 500);
    EXPECT_EQ(town.shop[1][1]->price, 1500);
    EXPECT_EQ(town.buildingLogs[Building::TradingCentre], std::vector<std::string>(2, "14|c2&h10|i11110"));
}
