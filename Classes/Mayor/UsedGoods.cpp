/*
 * Moves goods on offer into the mayor's own list and pays the sellers, for one chosen item or for
 * a whole round under a price limit. Offers are shared pointers kept in town.shop by owner: a
 * single purchase hands on the same object, while the round makes new records and removes the old
 * offers. Both pay through Pay.
 */
#include "UsedGoods.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "NpcBufferHelper.h"
#include "Offers.h"
#include "Payment.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

// A seller who has left the town gets nothing, and nobody writes it down.
void Pay(int sellerId, int itemKey, int price) {
    Hero* seller = EntityManager::Instance()->GetEntityFromID(sellerId);
    if (!seller) {
        Hero::TownPays(Building::TradingCentre, price);
        return;
    }
    seller->GetPaid({.building = Building::TradingCentre,
                     .price = price,
                     .line = kLog.BoughtByMayor(*seller, ItemCode(itemConfig::IdOf(itemKey)), price)});
}

// Looks for the same pointer, not for equal goods, and gives null when no list holds it.
ShopItems* ListWith(DataManager& town, const ShopItem& item) {
    for (auto& [owner, items] : town.shop)
        if (std::ranges::count(items, item)) return &items;
    return nullptr;
}

}  // namespace

int DataHelper::BuySalingItem(const ShopItem& item) {
    DataManager& town = *DataManager::Instance();
    ShopItems* list = item ? ListWith(town, item) : nullptr;
    if (!list || !Helper::IsOnSale(*item)) return -1;
    const int price = item->owner == kPlayer ? item->price : Helper::TownPrice(*item, Clock::Now());
    if (!town.CanPayCoins(price)) return 0;
    const ShopItem bought = item;  // `item` may be the very place in the list
    std::erase(*list, bought);
    // Pay needs the former owner; the exchange hands him over and writes the mayor in as the new
    // one.
    Pay(std::exchange(bought->owner, kPlayer), bought->itemKey, price);
    bought->flag = SaleFlag::Bought;
    town.shop[kPlayer].push_back(bought);
    NpcBufferHelper::CalExp6(Helper::NpcId(bought->itemKey), price);
    return 1;
}

int DataHelper::DelSalingItem(const ShopItem& item) {
    if (!item || item->saleTime < 1 || !ListWith(*DataManager::Instance(), item)) return -1;
    item->flag = SaleFlag::TakenOff;
    return 1;
}

int Helper::AutoBuyEquEvent(int maxPercent) {
    const double now = Clock::Now();
    DataManager& town = *DataManager::Instance();
    ShopItems bought;
    for (auto& [owner, offers] : town.shop) {
        if (owner == kPlayer) continue;
        for (const ShopItem& offer : offers) {
            if (offer->saleTime < 1 || Helper::OfferPercent(*offer, now) > maxPercent) continue;
            const int price = Helper::TownPrice(*offer, now);
            // An offer that is too dear is passed over without ending the round, as a cheaper one
            // may follow.
            if (!town.IsEnoughCoin(price)) continue;
            Pay(offer->owner, offer->itemKey, price);
            bought.push_back(std::make_shared<shopItemInfo>(
                shopItemInfo{kPlayer, offer->itemKey, offer->saleTime, offer->price, SaleFlag::Bought, 100}));
            Helper::TakeAway(*offer);
        }
        // Removal waits until the inner loop is over, since erasing within it would invalidate its
        // iterators.
        std::erase_if(offers, [](const ShopItem& offer) { return offer->saleTime < 1; });
    }
    // Added after the loop, because town.shop[kPlayer] may create an entry, and the map should not
    // change while it is walked.
    ShopItems& shelf = town.shop[kPlayer];
    shelf.insert(shelf.end(), bought.begin(), bought.end());
    return static_cast<int>(bought.size());
}
