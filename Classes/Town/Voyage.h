// Trade overseas: what a load of equipment brings, how much room it takes, and how far a ship of each trade level goes.
// The ship itself is DataManager::tradeInfoList.
#pragma once
#include <span>
#include <vector>

#include "GoodsState.h"

namespace Helper {

int PostionSize(int kind);     // room that a piece takes, by the place where it is worn, from 0
int GetTradePoint(int level);  // room aboard
int GetTradeTime(int level);   // seconds until the ship is back, as far as research has come
int Cargo(std::span<const int> itemKeys);
int Trade_Algo(std::span<const int> itemKeys);  // coins
// What a ship with so much room takes when the game loads it, the least valuable first, until one doesn't fit: places
// in the list.
std::vector<int> Trade_Algo_Auto(std::span<const int> itemKeys, int room);
bool IsShipBack();  // with its gold aboard
// The load leaves and comes back as coins. Nothing sails without a load, or while the ship is away.
bool SetSail(ShopItems load, int tradeLevel);

}  // namespace Helper
