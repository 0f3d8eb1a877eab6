// What goods cost, and what inn, pub and alchemy shop offer.
#pragma once
#include <optional>
#include <vector>

#include "GoodsState.h"

struct materialConfig;

inline constexpr int kTicket = 990, kTicketPrice = 1000;  // of the bank: savings, and no load
inline constexpr int kTicketInterest = 50;                // that the town pays each month for one
namespace Helper {

// The price set for it; a good that has none yet gets this share of its worth.
int GetFoodPrice(int itemKey, float percent);
void SetFoodPrice(int itemKey, int price);
bool GetFoodState(int itemKey);             // is it on sale?
bool SwitchFoodState(int itemKey);          // puts it on sale or takes it off; answers which
std::vector<int> FilterProp(int building);  // whatever the town could make for inn, pub or alchemy shop

// How a shop works by itself. A new share of their worth gives all potions a new price; else those set by hand stay.
void SetShop(const GoodsState::shopSettingInfo& setting);
float NewGoodsRate(int building);     // the share of its worth that a new piece costs there
inline constexpr int kOrderFee = 20;  // per cent of a good's basic price, for making it of what a hero brings

int BlackMaterialPrice(const materialConfig& material);  // of a unit, on the black market
inline constexpr int kRefreshPrice = 300;                // in diamonds, for other goods there
bool RefreshBlackMarket();  // paid for only when there is more of something then; else false

int TicketPayment(int tickets);  // what the bank gives a hero for them

// What a tag in one of the rooms says, by its number: 201 is a skill (the lessons in a hall), 990 a bank ticket, above
// 998 a recipe, below a material. Nothing while the town knows or has no such thing.
std::optional<int> PriceOnTag(int number);

}  // namespace Helper
