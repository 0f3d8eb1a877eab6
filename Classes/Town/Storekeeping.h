// What the mayor does with the goods that the town owns: he puts them on his shelves at his price, and scraps or sells
// what nobody will need. Much of what he orders is paid for with materials, too.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "MaterialCost.h"
#include "SortEqu.h"
#include "materialConfig.h"

namespace Helper {

// Sold, scrapped, given away, shipped or used up. Lists may still hold the piece; the next save leaves it out.
inline bool HasGone(const shopItemInfo& piece) {
    return piece.saleTime < 0;
}
inline void TakeAway(shopItemInfo& piece) {
    piece.saleTime = -1;
}

int Worth(int key);           // of a material, or a piece of equipment in its quality: prices are a share of it
std::string NameOf(int key);  // "Lv.10 Bronze Sword"
std::string BestOf(std::span<const SortItem> goods);  // the name of what is worth most, for questions about several
int ShopOf(int part);                                 // the building that sells what is worn there

bool IsGear(int itemKey);  // only that is put on shelves: potions, meals and drinks are sold out of the stock

// What follows passes over goods that have gone since the player chose them.

// A piece of gear out of the warehouse, or one that has left the shelf.
void PutOnSale(const SortItem& good, int price);

ShopItems OffTheShelves();         // the town's pieces that are not on sale: unsold, taken down, or bought from heroes
void DropGone(ShopItems& pieces);  // leaves those that are still there

int CountOf(std::span<const SortItem> goods);  // a material counts with all that there is of it
int ScrapValue(std::span<const SortItem> goods);
bool Scrap(std::span<const SortItem> goods);  // false: the vault has no room for the coins

int SaleValue(std::span<const SortItem> materials);  // when all of them are sold
int SellMaterial(int material, int count);           // the coins; 0 when the vault has no room for them

// A price in materials; an empty place of it costs nothing.
const MaterialCost* Lacking(std::span<const MaterialCost> price);  // the first that is short, or null
void PayWith(std::span<const MaterialCost> price, int times = 1);  // -1 gives it back

constexpr int kChests[] = {materialConfig::GoldChest, materialConfig::ResourceChest, materialConfig::ExpChest};
std::vector<int> MaterialsOfTab(int tab);  // 0 all, 1 for crafting, 2 for cooking, 3 gathered, 4 special

}  // namespace Helper
