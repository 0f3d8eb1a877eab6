// What heroes put on sale, and what stays on the player's shelf.
#pragma once
#include "GoodsState.h"

namespace Helper {

inline constexpr int kSalesFee = 20;  // percent: what the town gets when heroes buy from each other

float QualityCost(int itemKey);  // how much dearer its quality makes a piece of equipment
// What a good on sale costs by then: heroes ask less and less.
int OfferPrice(const shopItemInfo& good, double now);
bool IsOnSale(const shopItemInfo& good);
int SecondsToMarkdown(const shopItemInfo& offer, double now);  // 0: it won't get any cheaper
int OfferPercent(const shopItemInfo& offer, double now);       // of the price that he asked first
int TownPrice(const shopItemInfo& offer, double now);          // what the mayor pays, who trades better than heroes do
// Now, for a piece that comes on the mayor's shelf: the last digit of its time counts the days that it lies there.
std::int64_t ShelfTime();
int UpdateEquSellState();  // the day's withdrawal of unsold goods from the shelf; answers how many

}  // namespace Helper
