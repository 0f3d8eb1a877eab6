// What he trades as a private person: materials with the player, tickets with the bank.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Market.h"
#include "Maths.h"
#include "Payment.h"
#include "Random.h"
#include "buildingConfig.h"

namespace {

constexpr std::size_t kMostGoods = 4;
constexpr int kMostPieces = 50;

int ValueOf(const std::map<int, int>& goods) {
    int sum = 0;
    // Goods count at twice their unit price, and ids without a material add nothing: 3 pieces at
    // 10 and 2 at 25 are worth 60 + 100 = 160. Cut brings the sum back to a whole number after
    // each kind.
    for (const auto& [id, count] : goods)
        if (const materialConfig* material = DataHelper::FindMaterial(id))
            sum =
                Cut(static_cast<float>(sum) + static_cast<float>(material->unitPrice) * 2 * static_cast<float>(count));
    return sum;
}

std::map<int, int> Tradable(const std::map<int, int>& bag) {
    std::map<int, int> goods;
    // Tickets stay out because they are traded with the bank. Of 120 pieces of one material he
    // offers 50.
    for (const auto& [id, count] : bag)
        if (id != kTicket && DataHelper::IsMaterial(id) && count > 0) goods[id] = std::min(count, kMostPieces);
    return goods;
}

std::map<int, int> Selection(std::map<int, int> goods) {
    // Kinds are struck out at random until four are left; the map is a copy, so the caller's goods
    // stay as they were.
    while (goods.size() > kMostGoods)
        goods.erase(std::next(goods.begin(), Random::Int(0, static_cast<int>(goods.size()) - 1)));
    return goods;
}

}  // namespace

bool Hero::IsHasItemForSaling() const {
    return !IsVisitor();
}

bool Hero::HasOtherGoods() const {
    const std::map<int, int> goods = Tradable(bag);
    // More than four kinds always allow a different selection. With up to four there is just one,
    // all of them, and it is new only if the bag has changed since.
    return goods.size() > kMostGoods || goods != tradeMap;
}

void Hero::FreshTradeMap(bool keep) {
    // Draws until the goods differ from those before. HasOtherGoods ends the loop when no other
    // selection exists, without which it would never stop. The value is worked out again even when
    // the goods are kept, as ReadyForTrade may have reduced them.
    const std::map<int, int> before = tradeMap;
    while (!keep && tradeMap == before && HasOtherGoods()) tradeMap = Selection(Tradable(bag));
    tradeTotal = ValueOf(tradeMap);
}

void Hero::ReadyForTrade() {
    // The bag may have shrunk since the goods were chosen, so counts come down to what he still
    // has. A new selection is made only if nothing remains.
    for (auto& [id, count] : tradeMap) count = std::min(count, DataHelper::CountOf(bag, id));
    std::erase_if(tradeMap, [](const auto& good) { return good.second < 1; });
    FreshTradeMap(!tradeMap.empty());
}

Hero::Deal Hero::DoTrade(int offer) {
    DataManager& town = *DataManager::Instance();
    if (!town.CanPayCoins(offer)) return Deal::TooPoor;
    // The chance is the offer's share of the value: 300 for goods worth 400 succeeds when the draw
    // is below 0.75. An offer of 0 never succeeds and goes on to his mood.
    if (offer > 0 && tradeTotal > 0 && Random::Real() < static_cast<float>(offer) / static_cast<float>(tradeTotal)) {
        AddCoin(offer);
        town.AddCoin(-offer, true);
        for (const auto& [id, count] : tradeMap) {
            // Counted against the bag once more, so that he never hands over more than he holds.
            const int pieces = std::min(count, DataHelper::CountOf(bag, id));
            if (pieces < 1) continue;
            bag[id] -= pieces;
            town.UpdateBagItemNum(id, pieces);
        }
        tradeMap.clear();
        tradeTotal = 0;
        return Deal::Done;
    }
    // After a failed offer, 31 to 50 means that no coins move. Above 50 the town loses them and he
    // gets nothing; up to 30 he pockets them. In all three cases he keeps the goods.
    const int mood = Random::Int(0, 100);
    if (mood > 30 && mood <= 50) return Deal::Refused;
    town.AddCoin(-offer, true);
    if (mood > 50) return Deal::Lost;
    AddCoin(offer);
    return Deal::Cheated;
}

void DataManager::UpdateBankTicket() {
    if (BuildingLevel(Building::Bank) < 1) return;
    // Counted anew from the tickets that all registered heroes hold, not only the townsmen.
    int& sold = BankTicket().soldCount = 0;
    for (const Hero* hero : EntityManager::Instance()->Heroes()) sold += hero->Tickets();
}

void Hero::Ai_CheckTicket() {
    DataManager& town = *DataManager::Instance();
    const int price = town.BankTicket().price;
    if (price < 1) return;
    // One draw decides everything. With tickets, up to 30 is for selling, 31 to 90 for buying, and
    // above that he does nothing; without any, up to 80 is for buying.
    const int drawn = Random::Int(0, 100), held = Tickets();
    if (held > 0 && drawn <= 30) {
        if (town.IsCanSell(kTicket)) SellTicket(Random::Int(1, held));
        return;
    }
    if (drawn > (held > 0 ? 90 : 80) || !town.IsCanBuy(kTicket)) return;
    const std::int64_t affordable = coin / price;
    // He spends at most about half his purse: 900 coins at a price of 100 are 9 tickets, so he
    // wants 1 to 4. The minimum of 2 keeps that half at 1 or more, and from 200 on the limit stays
    // at 99.
    if (affordable >= 2) BuyTicket(Random::Int(1, affordable > 199 ? 99 : static_cast<int>(affordable / 2)));
}

void Hero::BuyTicket(int count) {
    DataManager& town = *DataManager::Instance();
    DataManager::bankItemInfo& bank = town.BankTicket();
    // With 3 left at the bank and 5 wanted, he buys 3. A bank that is sold out gives less than 1
    // and ends the purchase below.
    const int bought = std::min(bank.issuedCount - bank.soldCount, count);
    // Multiplied in 64 bits, so the comparison with his purse sees the real cost.
    const std::int64_t cost = std::int64_t{bank.price} * bought;
    if (bought < 1 || coin < cost || !town.HasRoomFor(static_cast<int>(cost))) return;
    Pay({.building = Building::Bank,
         .price = static_cast<int>(cost),
         .line = kLog.BoughtTickets(*this, bought, MaterialCode(kTicket), cost)});
    bag[kTicket] += bought;
    bank.soldCount += bought;
}

void Hero::SellTicket(int count) {
    DataManager& town = *DataManager::Instance();
    DataManager::bankItemInfo& bank = town.BankTicket();
    if (bank.soldCount < 1 || Tickets() < count) return;
    const int payment = Helper::TicketPayment(count);
    if (!town.IsEnoughCoin(payment)) return;
    // The income is given as 0 since his purse is filled by hand afterwards.
    GetPaid({.building = Building::Bank,
             .price = payment,
             .income = 0,
             .line = kLog.SoldTickets(*this, count, MaterialCode(kTicket), payment)});
    coin += payment;  // no talent makes tickets worth more
    bag[kTicket] -= count;
    // The bank's count may be lower than what he sells: 2 sold and 5 returned leaves 0, not -3.
    bank.soldCount = std::max(bank.soldCount - count, 0);
}
