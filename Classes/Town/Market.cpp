// The bank's tickets, the black market, the trade ship, and what food and potions cost.
#include "Market.h"

#include <algorithm>
#include <utility>

#include "ClassSkills.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "News.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "Recipes.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "itemConfig.h"
#include "materialConfig.h"
#include "skillConfig.h"

namespace {

using Stock = std::map<int, DataManager::marketInfo>;

// Rare materials come seldom and in small amounts: rarity divides both.
Stock DrawStock() {
    // Weighs each material that may be traded, then draws ten times per level of the trading
    // centre. The same material can be drawn again and then adds to its offer.
    const DataManager& town = *DataManager::Instance();
    Stock stock;
    const int trade = std::clamp(town.BuildingLevel(Building::TradingCentre), 1, 7);
    const int farm = std::clamp(town.BuildingLevel(Building::Farm), 1, 7);
    std::map<int, float> weights;
    float sum = 0;
    for (const materialConfig& material : materialConfigMgr::Instance()) {
        // The farm's level limits the quality of ingredients only; 99 stands for no limit on other
        // categories.
        const int allowed = material.category == materialConfig::Ingredients ? farm : 99;
        if (material.tradeClass != 1 || !town.task.contains(material.id) || material.quality > allowed ||
            material.marketRarity <= 0)
            continue;
        // The assignment also yields the weight for the sum: rarity 4 weighs 0.25. Rarities of 0
        // or less were skipped above, because this divides by them.
        sum += weights[material.id] = 1 / material.marketRarity;
    }
    // The sum stays 0 when no material qualifies, and the stock is then empty.
    for (int draw = 0; sum > 0 && draw < 10 * trade; ++draw) {
        float left = sum * Random::Real();
        // Walks the weights in order and takes them off the roll until nothing is left. With
        // weights 1 and 0.25 a roll of 1.1 leaves 0.1, then -0.15, so the second is picked. The
        // lambda changes left, so each draw needs a fresh roll.
        const auto picked = std::ranges::find_if(weights, [&](const auto& each) { return (left -= each.second) <= 0; });
        // Rounding of the floats can leave a remainder after the last weight; that draw brings
        // nothing.
        if (picked == weights.end()) continue;
        DataManager::marketInfo& offer = stock[picked->first];
        offer.itemId = picked->first;
        offer.flag = 0;
        const int units = Cut(picked->second * static_cast<float>(Random::Int(5 * trade, 10 * trade)));
        // Half the units go on offer, up to ten per trade level in all: at level 2 and rarity 1 a
        // roll of 15 adds 7, and repeated draws stop at 20.
        offer.amount = std::min(offer.amount + units / 2, 10 * trade);
    }
    return stock;
}

}  // namespace

// Makes the entry on first access and leaves an existing one as it is. The flag methods below come
// through here too, so even a question about a product adds it to the map.
DataManager::bankItemInfo& DataManager::BankItem(int id) {
    return bankItemInfoMap.try_emplace(id, bankItemInfo{id, 0, 0, 0, 1, 1}).first->second;
}

DataManager::bankItemInfo& DataManager::BankTicket() {
    bankItemInfo& ticket = BankItem(kTicket);
    // Price and issue are worked out again at each call, so they follow the bank's level and the
    // research. Level 2 issues 2000 before the research raises it. Without a bank the entry stays
    // as stored.
    if (const int level = BuildingLevel(Building::Bank); level > 0) {
        ticket.price = kTicketPrice;
        ticket.issuedCount =
            Cut(Raise(static_cast<float>(level) * 1000, NpcBufferHelper::NewNpcBuffer(Research::TicketIssue)));
    }
    return ticket;
}

void DataManager::ChangeBuyFlag(int productId, int value) {
    BankItem(productId).canBuy = value;
}
void DataManager::ChangeSellFlag(int productId, int value) {
    BankItem(productId).canSell = value;
}
bool DataManager::IsCanBuy(int productId) {
    return BankItem(productId).canBuy == 1;
}
bool DataManager::IsCanSell(int productId) {
    return BankItem(productId).canSell == 1;
}

// Takes whatever is drawn, free of charge and without comparing it to the old stock, unlike
// RefreshBlackMarket.
void DataManager::UpdateMarketInfoMap() {
    marketInfoMap = DrawStock();
    Events::Instance().Send(News::OffersChanged);
}

// Draws up to 100 stocks and sells the first that is better than the present one. False means that
// none was better or that the diamonds were not paid; the old stock then stays.
bool Helper::RefreshBlackMarket() {
    DataManager& town = *DataManager::Instance();
    for (int tries = 100; tries > 0; --tries) {
        Stock stock = DrawStock();
        // One good that is new or comes in a larger amount is enough; others may be fewer or gone.
        const bool better = std::ranges::any_of(stock, [&before = town.marketInfoMap](const auto& offer) {
            const auto found = before.find(offer.first);
            return found == before.end() || found->second.amount < offer.second.amount;
        });
        if (!better) continue;
        // Paid only once a better stock is at hand, and before the swap. A failed payment ends the
        // search, since another draw would cost the same.
        if (!town.PayDiamonds(kRefreshPrice)) break;
        town.marketInfoMap = std::move(stock);
        Events::Instance().Send(News::OffersChanged);
        return true;
    }
    return false;
}

void DataManager::AddTradeInfo(int coins, std::int64_t endTime) {
    // One cargo at a time: while one is under way, another is ignored and no event is sent.
    if (!tradeInfoList.empty()) return;
    tradeInfoList.push_back({coins, endTime});
    Events::Instance().Send(News::TradeSent);
}

// True when no cargo is left to pay out, also if there was none. False keeps it in the list, so
// that a later call can pay it.
bool DataManager::UpdateTradeInfo() {
    if (tradeInfoList.empty()) return true;
    if (!CanTakeCoins(1)) return false;  // a cargo may be worth more than any vault holds
    // Copied because the list is cleared before the event that reports the sum.
    const int coins = tradeInfoList.back().coins;
    AddCoin(coins, true);
    tradeInfoList.clear();
    Events::Instance().Send(News::TradePaid, coins);
    return true;
}

// Called for the side effect of GetFoodPrice, which makes an entry for each recipe that has none.
// Prices already set stay, so running it again changes nothing for them.
void DataManager::InitFoodInfoMap() {
    for (const formulaConfig& recipe : formulaConfigMgr::Instance()) {
        if (recipe.type == formulaConfig::Dish || recipe.type == formulaConfig::Drink)
            Helper::GetFoodPrice(recipe.id, 100.0f);
        if (recipe.type == formulaConfig::Potion)
            Helper::GetFoodPrice(recipe.id, static_cast<float>(ShopSetting(Building::AlchemyShop).pricePercent));
    }
}

DataManager::shopSettingInfo& DataManager::ShopSetting(int buildingId) {
    shopSettingInfo usual{buildingId};
    // The trading centre buys back nothing until the mayor says so.
    if (buildingId == Building::TradingCentre) usual = {buildingId, false, 50};
    // The usual setting counts only on first access; a stored one is returned unchanged.
    return shopSettingInfoMap.try_emplace(buildingId, usual).first->second;
}

void Helper::SetShop(const DataManager::shopSettingInfo& setting) {
    DataManager& town = *DataManager::Instance();
    // Stores the new setting and hands back the old one in one step. A shop never set before is
    // compared with its usual values.
    const auto before = std::exchange(town.ShopSetting(setting.buildingId), setting);
    // Only a changed percentage sets prices anew, so saving the other options leaves potion prices
    // alone. At 150 per cent a potion worth 200 costs 300.
    if (setting.buildingId == Building::AlchemyShop && setting.pricePercent != before.pricePercent)
        for (auto& [key, potion] : town.foodInfoMap)
            if (const itemConfig& row = itemConfig::Of(key); row.part == Building::AlchemyShop)
                potion.price = Cut(static_cast<float>(setting.pricePercent) / 100 * static_cast<float>(row.price));
    town.Save(true);
}

float Helper::NewGoodsRate(int building) {
    const auto& settings = DataManager::Instance()->shopSettingInfoMap;
    const auto setting = settings.find(building);
    // Only looks and makes no entry, unlike ShopSetting. A building without a setting sells new
    // goods at one and a half times their worth.
    return setting == settings.end() ? 1.5f : static_cast<float>(setting->second.pricePercent) / 100;
}

int Helper::TicketPayment(int tickets) {
    // The premium of 5 per cent is cut per ticket, before multiplying: at a price of 1000, three
    // tickets bring 3 x 1050 = 3150.
    return tickets * Cut(static_cast<float>(DataManager::Instance()->BankTicket().price) * 1.05f);
}

int Helper::BlackMaterialPrice(const materialConfig& material) {
    // Two and a half times the base cost, cut to whole coins before the research takes its
    // percentage off: a base of 40 gives 100, and research worth 25 makes it 75.
    const int dear = Cut(static_cast<float>(material.baseCost) * 2.5f);
    const int price =
        Cut((NpcBufferHelper::NewNpcBuffer(Research::MaterialTrade) / -100 + 1) * static_cast<float>(dear));
    return price < 0 ? 1 : price;
}

std::optional<int> Helper::PriceOnTag(int number) {
    constexpr int skills[] = {201, 301, 401, 501, 2101, 2201, 3101, 3201, 4101, 4201, 5101, 5201};
    const DataManager& town = *DataManager::Instance();
    // Skills are tested first because numbers such as 201 or 2101 also lie in the ranges of
    // materials and recipes.
    if (std::ranges::count(skills, number)) {
        const int id = skillConfig::IdOf(number);
        const skillConfig& level = skillConfigMgr::Instance().At(id, ResearchedLevel(id));
        // An innate skill is not taught for a fee, so its tag stays empty.
        return level.innate ? std::nullopt : std::optional(StudyFee(level));
    }
    // Must come before the materials, whose range takes in 990.
    if (number == kTicket) return kTicketPrice;
    if (DataHelper::IsMaterial(number)) {
        const materialConfig* material = DataHelper::FindMaterial(number);
        if (!material || !town.task.contains(number)) return {};
        return BlackMaterialPrice(*material);
    }
    const formulaConfig* recipe = formulaConfigMgr::Instance().Find(number);
    if (!recipe) return {};
    if (recipe->type == formulaConfig::Gear) {
        // Gear shows a price only once the town has its recipe; it then follows the rate of the
        // shop that sells this part.
        if (!std::ranges::count(town.formula, number)) return {};
        const itemConfig& piece = itemConfig::Of(number);
        return Cut(static_cast<float>(piece.price) * NewGoodsRate(ShopOf(piece.part)));
    }
    const auto food = town.foodInfoMap.find(number);
    // Food needs both a price entry and a place in the bag. Looking it up here makes no entry.
    if (food == town.foodInfoMap.end() || !town.bag.contains(number)) return {};
    return food->second.price;
}

std::vector<int> Helper::FilterProp(int building) {
    constexpr struct {
        // The kind of recipe a house sells, and the building handed to IsFoodCanMake for it: the
        // farm for inn and pub, the shop itself for potions. Other buildings match no row and get
        // an empty list.
        int building, recipes, grows;
    } houses[] = {{Building::Inn, formulaConfig::Dish, Building::Farm},
                  {Building::Pub, formulaConfig::Drink, Building::Farm},
                  {Building::AlchemyShop, formulaConfig::Potion, Building::AlchemyShop}};
    std::vector<int> goods;
    for (const auto& house : houses)
        if (house.building == building)
            for (const int recipe : RecipesOf(house.recipes))
                if (IsFoodCanMake(formulaConfigMgr::Instance()[recipe], house.grows)) goods.push_back(recipe);
    return goods;
}

bool Helper::GetFoodState(int itemKey) {
    const auto& foods = DataManager::Instance()->foodInfoMap;
    const auto food = foods.find(itemKey);
    // A food without an entry counts as on sale, so taking it off needs an entry; SwitchFoodState
    // makes one.
    return food == foods.end() || food->second.onSale;
}

bool Helper::SwitchFoodState(int itemKey) {
    // Makes sure of a complete entry first. The brackets below would otherwise add a blank one
    // without its price.
    GetFoodPrice(itemKey, 100);
    DataManager& town = *DataManager::Instance();
    bool& onSale = town.foodInfoMap[itemKey].onSale;
    onSale = !onSale;
    town.Save(true);
    return onSale;
}

void Helper::SetFoodPrice(int itemKey, int price) {
    // Called only for the entry; the price it works out is replaced below.
    GetFoodPrice(itemKey, 100);
    DataManager& town = *DataManager::Instance();
    town.foodInfoMap[itemKey].price = price;
    town.Save(true);
}

int Helper::GetFoodPrice(int itemKey, float percent) {
    auto& foods = DataManager::Instance()->foodInfoMap;
    // The percentage matters only on the first call for an item. Later calls return the stored
    // price whatever they pass, which keeps prices set by hand.
    const auto [food, isNew] = foods.try_emplace(itemKey, DataManager::foodInfo{itemKey, true, 0});
    if (isNew) {
        const foodConfig* dish = DataHelper::FindFood(itemKey);
        // Dishes found in the food table take their worth from there, everything else from the
        // item table. A worth of 80 at 150 per cent gives 120.
        const int worth = dish ? dish->coinCost : itemConfig::Of(itemKey).price;
        food->second.price = Cut(static_cast<float>(worth) * percent / 100);
    }
    return food->second.price;
}
