/*
 * Follows equipment from finding to wearing, wear, repair, crafting to order and gifts, with one
 * hero of class 2 and level 10. What he gets is worn if it suits him, beats his present piece and
 * the slot is not locked; otherwise it goes into his bag. A hired hero hands his finds to the town
 * instead. Scripted draws fix the chances, so limits are tested on both sides. Coins that leave
 * his purse must turn up in the town's vault.
 */
#include "Equipment.h"
#include "Format.h"
#include "Gifts.h"
#include "Grant.h"
#include "Storekeeping.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct GearTest : TownTest {
    static constexpr int Sword = 111101, GoodSword = 111102, BronzeSword = 111201, Boots = 213101;
    static constexpr int Weapon = 0;
    // Initialised after the TownTest base, which provides the town that AddHero needs.
    Hero& hero = AddHero(1, 2, 10);
};

TEST_F(GearTest, HeWearsWhatSuitsHisClassAndBeatsWhatHeHas) {
    const auto find = [&](int item, int count) {
        Helper::newDropFun({RewardKind::Equipment, item, count}, &hero, true);
    };
    find(Sword, 1);
    EXPECT_EQ(hero.GetEqu(Weapon), Sword);
    EXPECT_TRUE(hero.bag.empty());
    find(GoodSword, 3);
    EXPECT_EQ(hero.GetEqu(Weapon), GoodSword);
    // One of the three is worn, two go into the bag, and the sword he wore before joins them.
    EXPECT_EQ(hero.bag, (std::map<int, int>{{Sword, 1}, {GoodSword, 2}}));
    hero.equState[Weapon] = 1;
    find(GoodSword + 1, 1);
    EXPECT_EQ(hero.GetEqu(Weapon), GoodSword) << "the player wants him to keep it";
    // Takes the better sword out of the bag again, so that it plays no part once the slot is
    // unlocked.
    EXPECT_EQ(hero.bag.extract(GoodSword + 1).mapped(), 1);
    hero.equState[Weapon] = 0;
    EXPECT_FALSE(hero.IsCanUse(BronzeSword)) << "he is too young for it";
    find(BronzeSword, 1);
    find(GoodSword, 1);
    EXPECT_EQ(hero.GetEqu(Weapon), GoodSword);
    // The bronze sword is kept though he can't use it, and an equal sword does not replace the one
    // he wears; it only raises the count to 3.
    EXPECT_EQ(hero.bag, (std::map<int, int>{{Sword, 1}, {GoodSword, 3}, {BronzeSword, 1}}));
    EXPECT_FALSE(AddHero(2, 3, 10).IsCanUse(Sword)) << "a mage carries a staff";
    EXPECT_EQ(Helper::EquSocre(hero, 111103), 10368);
}

TEST_F(GearTest, WhatAHiredHeroFindsBelongsToTheTown) {
    // Any hired hero will do. Coins go straight to the vault, goods wait in his tradeBag, and his
    // own bag and slots as well as the town's bag stay empty.
    hero.stationMark = 1;
    town.coin = 0;
    for (const Reward& drop : std::initializer_list<Reward>{{RewardKind::Coins, 998, 50},
                                                            {RewardKind::Equipment, Sword, 1},
                                                            {RewardKind::Material, 101, 4},
                                                            {RewardKind::HeroExp, 0, 5}})
        Helper::newDropFun(drop, &hero, true);
    EXPECT_EQ(hero.coin, 0);
    EXPECT_EQ(town.coin, 50);
    EXPECT_EQ(hero.tradeBag, (std::map<int, int>{{101, 4}, {Sword, 1}}));
    EXPECT_TRUE(hero.bag.empty() && hero.equipment.empty() && town.bag.empty());
}

TEST_F(GearTest, RepairCostsMoreTheMoreIsWornOff) {
    hero.UpdateEquipment(Weapon, Sword);
    const struct {
        int wear, coins, paid;
    } cases[] = {{0, 1000, 0}, {50, 1000, 125}, {85, 1000, 212}, {200, 1000, 212}, {50, 124, 0}};
    // Each point of wear costs 2.5 coins, rounded down: 50 give 125 and 85 give 212. Wear of 200
    // costs no more than 85. With 124 coins for a repair of 125 nothing is paid and the wear
    // stays, as there is no partial repair.
    for (const auto& [wear, coins, paid] : cases) {
        hero.equHp[Weapon] = wear;
        hero.coin = coins;
        town.coin = 0;
        Random::Script({0});
        EXPECT_EQ(hero.RepairEqu(), paid) << wear;
        EXPECT_EQ(hero.coin, coins - paid);
        EXPECT_EQ(town.coin, paid);
        EXPECT_EQ(hero.equHp[Weapon], coins < 125 ? wear : 0);
    }
}

TEST_F(GearTest, GearWearsOffFastWhenItIsNew) {
    // equHp counts wear, not what is left. Up to 50 a draw below 60 adds a point; from 51 on it
    // takes a draw below 30. The pairs sit on both sides of these limits.
    for (const auto& [wear, draw, after] : {std::tuple{50, 59, 51}, {50, 60, 50}, {51, 29, 52}, {51, 30, 51}}) {
        hero.equHp[Weapon] = wear;
        Random::Script({static_cast<double>(draw)});
        hero.UpdateEquHp(Weapon);
        EXPECT_EQ(hero.equHp[Weapon], after);
    }
}

TEST_F(GearTest, PiecesAreMadeToOrderFromHisOwnMaterials) {
    // The bronze sword is above his level and the boots are for another slot, which leaves the two
    // swords to choose from.
    town.formula = {BronzeSword, Boots, Sword, GoodSword};
    hero.UpdateEquipment(Weapon, Sword);
    hero.coin = 200;
    hero.bag = {{101, 100}, {201, 100}, {202, 100}, {301, 100}, {401, 100}};
    town.coin = 0;
    // Each refusal below has one cause, which is put right before the next is tried. Keep that
    // order, or a check may pass for the wrong reason.
    EXPECT_FALSE(hero.AutoCraft(1)) << "the shop does not offer it";
    town.ShopSetting(Building::WeaponShop).autoCraft = true;
    hero.equState[Weapon] = 1;
    EXPECT_FALSE(hero.AutoCraft(1)) << "the player has locked the slot";
    hero.equState[Weapon] = 0;
    // 25 refuses and 26 accepts.
    Random::Script({25});
    EXPECT_FALSE(hero.AutoCraft(1)) << "he did not feel like it";
    // One coin short of the fee of 200, with a draw that would accept.
    hero.coin = 199;
    Random::Script({26});
    EXPECT_FALSE(hero.AutoCraft(1)) << "he can't pay the fee";
    hero.coin = 200;
    Random::Script({26, 0, 100});
    EXPECT_TRUE(hero.AutoCraft(1));
    EXPECT_EQ(hero.GetEqu(Weapon), GoodSword) << "he has the other one already";
    EXPECT_EQ(hero.coin, 0);
    EXPECT_EQ(town.coin, 200);
    EXPECT_LT(hero.bag.at(201), 100);
    // The replaced sword does not go back into his bag, unlike one replaced by a find.
    EXPECT_FALSE(hero.bag.contains(Sword)) << "the old one is gone";
    EXPECT_EQ(town.buildingLogs[5], std::vector<std::string>{"71|c2&h10|i11110|200"});
    hero.coin = 200;
    Random::Script({26});
    EXPECT_FALSE(hero.AutoCraft(1)) << "he would give it away for its like";
}

TEST_F(GearTest, PotionsAreMadeThatTheTownLacks) {
    town.ShopSetting(Building::AlchemyShop).autoCraft = true;
    hero.coin = 100000;
    Random::Script({66});
    EXPECT_FALSE(hero.AutoCraftTools()) << "he has no materials";
    for (const materialConfig& material : materialConfigMgr::Instance()) hero.bag[material.id] = 1000;
    Random::Script({66, 0});
    EXPECT_TRUE(hero.AutoCraftTools());
    // Potion ids are higher than those of the materials, so the last entry of the bag is the
    // potion just made.
    const auto potion = hero.bag.rbegin();
    EXPECT_EQ(*potion, (std::pair<const int, int>(8200011, 1)));
    // With one in the town's stock this potion is no longer lacking, so the next one made has a
    // higher id.
    town.bag[8200011] = 1;
    Random::Script({66, 0});
    EXPECT_TRUE(hero.AutoCraftTools());
    EXPECT_GT(hero.bag.rbegin()->first, 8200011);
}

TEST_F(GearTest, AGiftOfUseIsWornAndPaidForAsFarAsHisPurseGoes) {
    constexpr int BestSword = 111103;
    const int worth = Helper::Worth(BestSword);
    const struct {
        // The rows build on each other, since the hero keeps his gear: the second gift replaces
        // the first, and the third is refused because of the second.
        int purse, gift, least, most;
        bool glad;
    } cases[] = {{10, Sword, 10, 10, true},
                 {0, GoodSword, 0, 0, true},
                 {100, Sword, 0, 0, false},  // he has a better one
                 {100, BronzeSword, 0, 0, false},
                 {9 * worth, BestSword, worth / 2, 3 * worth, true}};
    for (const auto& [purse, gift, least, most, glad] : cases) {
        hero.coin = purse;
        town.coin = 0;
        const int mood = hero.moodPoint;
        // Asked before the gift is given, because Give changes what he wears and owns.
        const Helper::Thanks promised = Helper::ThanksFor(hero, gift);
        EXPECT_EQ(std::pair(promised.least, promised.most), std::pair(least, most)) << gift;
        shopItemInfo piece{.itemKey = gift, .saleTime = 5, .flag = SaleFlag::Unsold};
        EXPECT_FALSE(Helper::Give(hero, piece).empty());
        EXPECT_LT(piece.saleTime, 0) << "it has left the town's stock";
        EXPECT_EQ(hero.GetEqu(Weapon) == gift, glad) << gift;
        EXPECT_EQ(hero.moodPoint > mood, glad) << gift;
        EXPECT_TRUE(town.coin >= least && town.coin <= most) << gift << ": " << town.coin;
        // Thanks only move coins from his purse to the vault; none appear or vanish.
        EXPECT_EQ(hero.coin + town.coin, purse);
    }
    // One sword was replaced and one never worn, the good sword gave way to the best, and the
    // bronze one is above his level.
    EXPECT_EQ(hero.bag, (std::map<int, int>{{Sword, 2}, {GoodSword, 1}, {BronzeSword, 1}}));
}

TEST_F(GearTest, OnlyWhoGivesAllThatHeHasIsThankedForHisLastCoins) {
    constexpr int lastCoins = 2034;
    // Purses from a tenth to 3.9 times the sword's worth, so that gifts of his last coins and
    // gifts that leave some over both occur.
    for (int purse = 1; purse < 40; ++purse) {
        // With empty slots the sword is an improvement each time.
        hero.equipment.clear();
        hero.coin = purse * Helper::Worth(Sword) / 10;
        town.coin = 0;
        shopItemInfo piece{.itemKey = Sword, .saleTime = 5, .flag = SaleFlag::Unsold};
        const std::string thanks = Helper::Give(hero, piece);
        // Built after Give, because the text contains the amount that has reached the vault.
        const std::string all = Helper::TextFromCode(lastCoins, hero.GetClassName(false, false), town.coin);
        EXPECT_TRUE(thanks != all || hero.coin == 0) << hero.coin << " are left: " << thanks;
    }
}
