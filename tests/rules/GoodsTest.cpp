/*
 * Checks how goods are sorted into shops, ordered in lists, and moved between warehouse, shelf,
 * ship and scrap. A SortItem names a good by key and, if it lies on a shelf, by a shared pointer
 * to that piece; a null pointer means one from the warehouse. A piece that has left the shelf
 * keeps existing with a saleTime of -1, and the helpers look at that before they pay or sell. So a
 * list of goods chosen earlier can be used after the stock has changed.
 */
#include "DataHelper.h"
#include "SortEqu.h"
#include "Storekeeping.h"
#include "TownTest.h"
#include "Voyage.h"
#include "itemConfig.h"

struct GoodsTest : TownTest {
    // Puts a piece on the first shelf and returns the same shared object, so a test sees what
    // happens to it later.
    ShopItem Keep(int itemKey) {
        town.shop[0].push_back(std::make_shared<shopItemInfo>(shopItemInfo{0, itemKey, Now, 100, SaleFlag::Unsold}));
        return town.shop[0].back();
    }
};

constexpr int Cloth = 101, Sword = 111101, FineSword = 111102, Boots = 213101, Ring = 310101;

TEST_F(GoodsTest, EveryGoodHasItsShop) {
    struct Case {
        int key, category, part;
    };
    for (const Case& c :
         {Case{Sword, 0, 1}, {Boots, 1, 4}, {Ring, 2, 6}, {Cloth, 9, 9}, {610, -1, -1}, {150, -1, -1}, {5, -1, 0}}) {
        // The category is the index of the shelf, and the part is finer. Both are -1 for 610 and
        // 150, while key 5 has no category but part 0.
        EXPECT_EQ(DataHelper::FilterItems(c.key), c.category) << c.key;
        EXPECT_EQ(DataHelper::FilterItems2(c.key), c.part) << c.key;
    }
    // The sword with a count of 0 is left out of the result.
    auto sorted = DataHelper::FilterItems({{Cloth, 5}, {Sword, 0}, {FineSword, 2}});
    EXPECT_EQ(sorted[0], (std::map<int, int>{{FineSword, 2}}));
    EXPECT_EQ(sorted[9], (std::map<int, int>{{Cloth, 5}}));

    ShopItems shelf;
    for (const auto& [key, time, flag] : {std::tuple{Sword, Now, SaleFlag::OnSale},
                                          {Boots, -1, SaleFlag::OnSale},
                                          {Ring, Now, SaleFlag::Unsold},
                                          {FineSword, 0, SaleFlag::OnSale}})
        shelf.push_back(std::make_shared<shopItemInfo>(shopItemInfo{0, key, time, 10, flag}));
    // A saleTime of 0 is still on the shelf and -1 is gone. The ring drops out through its flag,
    // and the two swords share part 1.
    EXPECT_EQ(DataHelper::FilterItems2(shelf, SaleFlag::OnSale), (std::map<int, ShopItems>{{1, {shelf[0], shelf[3]}}}));
}

TEST_F(GoodsTest, TheWarehouseNeverOwes) {
    town.bag = {{Cloth, 3}};
    // The rows share one bag: the third leaves 4 for the fourth, where adding the largest int must
    // stop at that value instead of overflowing. Taking more than there is stops at 0.
    for (const auto& [key, delta, left] :
         {std::tuple{Cloth, -10, 0}, {102, -1, 0}, {102, 4, 4}, {102, 2147483647, 2147483647}}) {
        town.UpdateBagItemNum(key, delta);
        EXPECT_EQ(town.bag.contains(key) ? town.bag[key] : 0, left) << key;
    }
}

TEST_F(GoodsTest, TheBestComesFirst) {
    const auto keys = [](const std::vector<SortItem>& items) {
        std::vector<int> keys;
        for (const SortItem& item : items) keys.push_back(item.key);
        return keys;
    };
    const std::map<int, int> bag = {{Cloth, 5}, {Sword, 2}, {FineSword, 1}, {221205, 1}, {Ring, 0}};
    using Keys = std::vector<int>;
    // Two swords make two entries, but five pieces of cloth stay one. The ring with a count of 0
    // does not appear.
    EXPECT_EQ(keys(Helper::SortEqu(bag, 0)), (Keys{221205, FineSword, Sword, Sword, Cloth})) << "level, then quality";
    EXPECT_EQ(keys(Helper::SortEqu(bag, 7)), (Keys{221205, FineSword, Sword, Sword, Cloth})) << "quality";
    for (int order : {1, 2, 3, 4, 5, 6, 8, 9, 10}) {
        // Orders 0 and 7 are the combined ones tested above, so the others skip them: 1 to 6 mean
        // attributes 0 to 5, and 8 to 10 mean 6 to 8.
        const int attribute = order < 7 ? order - 1 : order - 2;
        int last = 1 << 30;
        for (const SortItem& item : Helper::SortEqu(bag, order)) {
            const int value = Helper::EquAttribute(item.key, attribute);  // as lists show it
            EXPECT_LE(value, last) << order;
            last = value;
        }
    }
}

TEST_F(GoodsTest, APieceFromTheWarehouseLeavesItForTheShelf) {
    town.bag[Sword] = 2;
    // The null pointer marks a piece of the warehouse, so one is taken from the bag and a new
    // piece is made for the shelf.
    Helper::PutOnSale({Sword, nullptr}, 70);
    EXPECT_EQ(town.bag[Sword], 1);
    ASSERT_EQ(town.shop[0].size(), 1u);
    EXPECT_EQ(town.shop[0][0]->price, 70);
}

TEST_F(GoodsTest, ScrappingPaysUnlessTheVaultIsFull) {
    const ShopItem sword = Keep(Sword);
    const std::vector<SortItem> goods = {{Sword, sword}};
    const int value = Helper::ScrapValue(goods);
    ASSERT_GT(value, 0);
    // With a full vault the proceeds would have no room, so scrapping is refused and the sword
    // stays on the shelf.
    town.coin = town.MaxCoin();
    EXPECT_FALSE(Helper::Scrap(goods));
    EXPECT_GT(sword->saleTime, 0);
    town.coin = 0;
    EXPECT_TRUE(Helper::Scrap(goods));
    EXPECT_EQ(town.coin, value);
    EXPECT_EQ(sword->saleTime, -1);
}

TEST_F(GoodsTest, WhoeverScrapsMaterialsIsToldWhatSellingThemBrings) {
    town.bag = {{101, 7}};
    const std::vector<SortItem> goods = {{101, nullptr}};
    // Asked before the sale, while the seven pieces are still in the bag.
    const int value = Helper::SaleValue(goods);
    EXPECT_GT(value, Helper::ScrapValue(goods));
    EXPECT_GT(Helper::ScrapValue(goods), 0);
    EXPECT_EQ(Helper::SellMaterial(101, 7), value);
}

TEST_F(GoodsTest, WhatHasGoneBringsNothingAnyMore) {
    const ShopItem sword = Keep(Sword);
    // One piece from the shelf and two from the warehouse, which holds just one; so the value is
    // that of two swords, not three.
    const std::vector<SortItem> chosen = {{Sword, sword}, {Sword, nullptr}, {Sword, nullptr}};
    town.bag[Sword] = 1;
    EXPECT_EQ(Helper::ScrapValue(chosen), 2 * Helper::ScrapValue({chosen.data(), 1}));
    EXPECT_TRUE(Helper::SetSail({sword}, 1));
    // Now the shelf piece is at sea and the warehouse is empty. Scrapping still returns true but
    // pays nothing.
    town.bag.clear();
    EXPECT_TRUE(Helper::Scrap(chosen));
    EXPECT_EQ(town.coin, 0);
    Helper::PutOnSale(chosen[0], 100);
    // Trying to sell the departed piece must not bring it back to the shelf.
    EXPECT_EQ(sword->saleTime, -1);
    EXPECT_FALSE(Helper::SetSail({Keep(Sword)}, 1)) << "the ship is away";
}
