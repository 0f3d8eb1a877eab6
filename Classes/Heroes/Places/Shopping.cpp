/*
 * Lets a hero replace his gear in one of the three gear shops and put old pieces on sale. BuyGear
 * first picks one good for each slot from the whole town's stock, then steals, buys or crafts slot
 * by slot. Both ways of getting a good go through Take, which removes it from the stock and puts
 * it on him. OfferGear fills the same stock from his bag, so what one hero offers can be the next
 * one's choice.
 */
#include "Shopping.h"

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Equipment.h"
#include "HeroView.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Offers.h"
#include "Payment.h"
#include "Places.h"
#include "Random.h"
#include "Storekeeping.h"
#include "itemConfig.h"

namespace {

constexpr float kFee = Helper::kSalesFee / 100.0f;

// What sets one gear shop apart from the others. Parts count from 1 and slots from 0, so part 2 is
// worn in slot 1.
struct Trade {
    int building, firstPart, lastPart;
    Tally::Type counter;
    Research::Type research;  // that raises the town's income
    int quest;
    bool Sells(const itemConfig& item) const { return item.part >= firstPart && item.part <= lastPart; }
};
constexpr Trade kTrades[] = {
    {Building::WeaponShop, 1, 1, Tally::WeaponsBought, Research::WeaponIncome, Quest::WeaponsSold},
    {Building::ArmourShop, 2, 4, Tally::ArmourBought, Research::ArmourIncome, Quest::ArmourSold},
    {Building::JewelleryShop, 5, 6, Tally::JewelleryBought, Research::JewelleryIncome, Quest::JewellerySold}};

const Trade& TradeOf(const Hero& hero) {
    // The rows of kTrades have to stay in the order of the location codes, and this may be called
    // only for a hero in one of these shops.
    return kTrades[hero.location - Location::WeaponShop];
}

// Three ways to choose: the most for the money, the smallest step, the cheapest.
enum Taste { Value, Modest, Thrifty };

// The higher result wins whatever the taste, so the caller needs a single comparison. Thrifty
// turns the price round: 300 gives 999999699 and 200 gives 999999799. The price must not be 0, as
// Value divides by it.
int Appeal(Taste taste, float score, int price) {
    switch (taste) {
        case Value:
            return Cut(score / static_cast<float>(price));
        case Modest:
            return Cut(1000000000.0f - score);
        default:
            return 999999999 - price;
    }
}

// An empty good means that nothing suited the slot. The price is the one asked, before the hero's
// own discount.
struct Choice {
    ShopItem good;
    int price = 0, appeal = 0;
};
using Choices = std::array<Choice, 6>;  // by slot

// Price and level are asked first: most goods fall there, and nothing is copied for them.
Choices LookForGear(const Hero& hero, const Trade& trade) {
    const double now = Clock::Now();
    // Drawn once, so he judges all slots by the same taste during this visit.
    const auto taste = static_cast<Taste>(Random::Int(0, 2));
    std::array<float, 6> worn;
    for (int slot = 0; slot < 6; ++slot)
        worn[slot] = hero.GetEqu(slot) == -1 ? -1 : Helper::EquSocre(hero, hero.GetEqu(slot));
    Choices choices;
    for (const auto& [owner, goods] : DataManager::Instance()->shop) {
        if (owner == hero.id) continue;
        for (const ShopItem& good : goods) {
            if (good->saleTime < 1 || good->flag != SaleFlag::OnSale) continue;
            const itemConfig& item = itemConfig::Of(good->itemKey);
            if (!trade.Sells(item) || hero.level < item.level) continue;
            const int asked = Helper::OfferPrice(*good, now);
            if (hero.coin < asked || !hero.IsCanUse(good->itemKey)) continue;
            const float score = Helper::EquSocre(item, itemConfig::QualityOf(good->itemKey), hero.classId);
            // Only a real improvement counts; an equal score is passed over. An empty slot stands
            // at -1, so a score of 0 already beats it.
            if (score <= worn[item.part - 1]) continue;
            const int price = std::max(asked, 1), appeal = Appeal(taste, score, price);
            Choice& best = choices[item.part - 1];
            // With equal appeal the later good replaces the earlier one.
            if (!best.good || appeal >= best.appeal) best = {good, price, appeal};
        }
    }
    return choices;
}

// The good must be in the stock, since the owner's list is used without a check. Pass a pointer
// held outside that list, as Choice does: the erase drops the list's own, and the item is still
// needed afterwards.
void Take(Hero& hero, const ShopItem& good) {
    const auto list = DataManager::Instance()->shop.find(good->owner);
    Helper::TakeAway(*good);
    std::erase(list->second, good);
    // An owner with nothing left on sale keeps no entry.
    if (list->second.empty()) DataManager::Instance()->shop.erase(list);
    hero.Wear(good->itemKey);
}

ItemCode Named(const ShopItem& good) {
    return ItemCode(itemConfig::IdOf(good->itemKey));
}

void Steal(Hero& hero, const Trade& trade, const ShopItem& good) {
    DataManager& town = *DataManager::Instance();
    Take(hero, good);
    // A theft from the player is logged at the shop itself, one from a hero at the trading centre.
    // No coins move.
    town.WriteLog(good->owner == kPlayer ? trade.building : Building::TradingCentre, kLog.Stolen(Named(good)));
    if (good->owner == kPlayer)  // the whole town talks about it
        town.WriteLog(Building::TownHall, kLog.Thief(BuildingCode(trade.building), Named(good)));
}

// Who has left the town gets nothing for what he had on sale, and the town takes no fee.
void PaySeller(const Hero& buyer, const ShopItem& good, int paid) {
    Hero* seller = EntityManager::Instance()->GetEntityFromID(good->owner);
    if (!seller) return;
    // The seller gets the price less the fee. If the fee were 25 percent, a price of 200 would
    // bring him 150 and the town 50.
    seller->AddCoin(Cut(paid * (1 - double{kFee})));
    const int fee = Cut(static_cast<float>(paid) * kFee);
    seller->Pay({.building = Building::TradingCentre,
                 .price = 0,  // it is kept back
                 .income = fee,
                 .line = kLog.BoughtFromHero(*seller, Named(good), buyer, fee)});
}

void BuyFromTown(Hero& hero, const Trade& trade, const ShopItem& good, int price) {
    // The hero pays the plain price, while research raises what the town books for it. The log
    // line uses what VaultTakes returned, not this sum.
    const int income = Cut(Raise(static_cast<float>(price), NpcBufferHelper::NewNpcBuffer(trade.research)));
    const int earned = DataManager::Instance()->VaultTakes(income);
    hero.Pay({.building = trade.building,
              .price = price,
              .income = income,
              .lesson = {NpcBufferHelper::CalExp5, income},
              .counter = trade.counter,
              .quest = trade.quest,
              .line = kLog.BoughtFromTown(hero, earned, Named(good))});
}

// The town has no income from the sale itself; its share is the fee booked in PaySeller.
void BuyFromHero(Hero& hero, const Trade& trade, const ShopItem& good, int price) {
    hero.Pay({.building = trade.building,
              .price = price,
              .income = 0,
              .lesson = {NpcBufferHelper::CalExp6, price},
              .counter = trade.counter});
    PaySeller(hero, good, price);
}

void Buy(Hero& hero, const Trade& trade, const Choice& choice) {
    const int paid = Cut(Lower(static_cast<float>(choice.price), hero.Talent(giftConfig::Kind::Discount)));
    const int price = paid < 0 ? 1 : paid;
    // Asked again because an earlier slot may have emptied his purse: with 500 coins and choices
    // at 300 and 400, he buys the first and leaves the second. A skipped good stays on sale.
    if (hero.coin < price) return;
    hero.AddMoodPoint(1);
    Take(hero, choice.good);
    HeroView::Current().HasBought(hero, choice.good->itemKey);
    (choice.good->owner == kPlayer ? BuyFromTown : BuyFromHero)(hero, trade, choice.good, price);
}

}  // namespace

void BuyGear(Hero& hero) {
    const Trade& trade = TradeOf(hero);
    const Choices choices = LookForGear(hero, trade);
    std::vector<int> needed;  // slots
    // The armour shop has parts 2 to 4 and so runs through slots 1 to 3.
    for (int slot = trade.firstPart - 1; slot < trade.lastPart; ++slot) {
        if (hero.equState[slot] == 1) continue;  // the player wants him to keep what he wears
        const Choice& choice = choices[slot];
        if (!choice.good) {
            // Without a suitable good he tries to make the part himself; only if that fails too is
            // the slot noted as a need.
            if (!hero.AutoCraft(slot + 1)) needed.push_back(slot);
        } else if (hero.IsDoTheft()) {
            Steal(hero, trade, choice.good);
        } else {
            Buy(hero, trade, choice);
        }
    }
    // The log names the level in steps of ten: 37 becomes 30, and below 10 it is 1.
    const int tens = hero.level / 10 * 10;
    for (int slot : needed)
        DataManager::Instance()->WriteLog(trade.building, kLog.NeedsGear[slot](hero, tens == 0 ? 1 : tens));
    // One point for the visit, however many slots went without.
    if (!needed.empty()) hero.AddMoodPoint(-1);
}

void OfferGear(Hero& hero) {
    static const float least = Helper::Constant("World.SellMinP"), most = Helper::Constant("World.SellMaxP");
    constexpr int lastMaterial = 999;
    constexpr std::size_t mostOffers = 50;  // at a time: every buyer looks through them. He keeps the rest.
    const Trade& trade = TradeOf(hero);
    DataManager& town = *DataManager::Instance();
    // The bag is sorted by key, so starting behind lastMaterial leaves all materials out.
    for (auto carried = hero.bag.upper_bound(lastMaterial); carried != hero.bag.end();) {
        auto& [key, count] = *carried;
        const itemConfig& item = itemConfig::Of(key);
        if (!trade.Sells(item)) {
            ++carried;
            continue;
        }
        const int worth = Helper::Worth(key);
        // The count goes down in the bag itself, piece by piece. It is tested first, so that an
        // empty stack does not create a list for him in the stock.
        for (; count > 0 && town.shop[hero.id].size() < mostOffers; --count) {
            // Drawn anew for each piece: with bounds of 0.8 and 1.2, a draw of 0.25 gives 0.9
            // times the worth.
            const int price = Cut((least + (most - least) * Random::Real()) * static_cast<float>(worth));
            town.shop[hero.id].push_back(
                std::make_shared<shopItemInfo>(shopItemInfo{hero.id, key, Clock::Seconds(), price}));
            town.WriteLog(Building::TradingCentre, kLog.PutOnSale(hero, ItemCode(item.id)));
        }
        // A stack that is used up leaves the bag, and erase hands back the next one; key and count
        // must not be touched after that. What the limit held back stays for another visit.
        carried = count > 0 ? std::next(carried) : hero.bag.erase(carried);
    }
}
