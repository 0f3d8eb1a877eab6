// The mayor buys what heroes have put on sale. The trading centre keeps a log of it.
#pragma once
#include "GoodsState.h"

namespace DataHelper {

int BuySalingItem(const ShopItem& item);  // 1 bought, 0 not enough coins, -1 not on sale
int DelSalingItem(const ShopItem& item);  // 1 taken off sale, -1 otherwise

}  // namespace DataHelper

namespace Helper {

int AutoBuyEquEvent(int maxPercent);  // the month's purchase of heroes' goods; answers how many

}  // namespace Helper
