// What heroes eat, drink and carry away from the alchemy shop, and the parties that rich ones give.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Market.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Payment.h"
#include "Random.h"
#include "Recipes.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "itemConfig.h"

namespace {

// One row ties a building to its goods, its research and its bookkeeping. Ai_BuyFood and BuyFood
// both search these rows by building, and a building without a row sells nothing.
struct House {
    int building;
    int recipes;              // type of what it sells
    Research::Type research;  // that makes it dearer
    // Typed after one of the log lines, so every row's line must take the same arguments: hero,
    // quantity, food, price.
    decltype(kLog.BoughtDish) line;
    Tally::Type counter;
    Quest::Type quest;
};
constexpr House kHouses[] = {
    {Building::Inn, formulaConfig::Dish, Research::MealIncome, kLog.BoughtDish, Tally::InnVisits, Quest::MealsSold},
    {Building::Pub, formulaConfig::Drink, Research::DrinkIncome, kLog.BoughtDrink, Tally::PubVisits, Quest::DrinksSold},
    {Building::AlchemyShop, formulaConfig::Potion, Research::PotionIncome, kLog.BoughtPotion, Tally::AlchemyShopVisits,
     Quest::PotionsSold}};

// A party costs level * guests * (1 to 3) * price; the guests are drawn between the two bounds.
struct Party {
    int building, price;
    int fromGuests, toGuests;
    LogLines::Paid line;
};
constexpr Party kParties[] = {{Building::Inn, 100, 1, 5, kLog.Feast}, {Building::Pub, 500, 3, 9, kLog.Round}};

// Antidote and medicines are taken at once; everything else from the alchemy shop goes into the bag.
bool IsMedicine(int itemKey) {
    return itemConfig::IdOf(itemKey) >= 820016 && itemConfig::IdOf(itemKey) <= 820018;
}

// Only a draw of 95 or more lets him give a party. True means that he has paid for one, and
// Ai_BuyFood then buys him no meal.
bool Do_Party(Hero& hero, int building) {
    const auto party = std::ranges::find(kParties, building, &Party::building);
    if (party == std::end(kParties) || Random::Int(0, 100) < 95) return false;
    DataManager& town = *DataManager::Instance();
    const int level = town.BuildingLevel(building);
    if (hero.coin <= level * 10000) return false;
    const int guests = Random::Int(party->fromGuests, party->toGuests);
    const int price = level * guests * Random::Int(1, 3) * party->price;
    // The purse test above covers the inn, where level 1 costs at most 5 * 3 * 100 = 1500. A round
    // in the pub can reach 9 * 3 * 500 = 13500 and so exceed the 10000 he was asked to have.
    if (hero.coin < price) return false;
    hero.Pay({.building = building, .price = price, .line = party->line(hero, price)});
    return true;
}

// Who carries plenty of it already rarely wants more.
bool Wants(const Hero& hero, int itemKey) {
    const int has = DataHelper::CountOf(hero.bag, itemKey);
    // Below 6 he wants it without a draw; from 6 to 10 a draw up to 50 decides, from 11 on one up
    // to 25.
    return has < 6 || Random::Int(0, 100) <= (has < 11 ? 50 : 25);
}

// An item without an entry in foodInfoMap counts as on sale; the entry is needed only to take it
// off the list.
bool IsOnSale(const DataManager& town, int itemKey) {
    const auto food = town.foodInfoMap.find(itemKey);
    return DataHelper::CountOf(town.bag, itemKey) >= 1 && (food == town.foodInfoMap.end() || food->second.onSale);
}

// Several portions fill like one.
void FoodExp(Hero& hero, const itemConfig& food) {
    hero.AddExp(food.experience);
    // The limit depends on his class, and food that costs fatigue can't push it below 0.
    hero.fatigue = std::clamp(hero.fatigue + food.fatigue, 0, DataHelper::FatigueMax(hero.classId));
    hero.Cheer(food.mood);
}

}  // namespace

// Draws evenly among what is in stock, on sale and wanted. False means that nothing was bought.
bool Hero::Ai_BuyFood(int buildingId) {
    if (Do_Party(*this, buildingId)) return true;
    const auto house = std::ranges::find(kHouses, buildingId, &House::building);
    if (house == std::end(kHouses)) return false;
    const DataManager& town = *DataManager::Instance();
    std::vector<int> choice;
    for (int itemKey : RecipesOf(house->recipes))
        if (IsOnSale(town, itemKey) && Wants(*this, itemKey)) choice.push_back(itemKey);
    if (choice.empty()) return false;
    const int chosen = choice[Random::Int(0, static_cast<int>(choice.size()) - 1)];
    const auto full = static_cast<float>(Helper::GetFoodPrice(chosen, 100));
    const int price = Cut(Lower(full, Talent(giftConfig::Kind::Discount)));
    const int portions = Random::Int(1, 3);
    // A draw beyond the stock falls back to one portion, not to what is left: with 2 in stock, a
    // draw of 3 buys 1. IsOnSale has made sure of that one.
    const bool one = IsMedicine(chosen) || portions > DataHelper::CountOf(town.bag, chosen);
    return BuyFood(buildingId, chosen, price < 0 ? 1 : price, one ? 1 : portions);
}

// The stock is not looked at here, so the caller must pass a quantity that the town has. Each
// refusal comes before anything has changed.
bool Hero::BuyFood(int buildingId, int foodKey, int unitPrice, int quantity) {
    const auto house = std::ranges::find(kHouses, buildingId, &House::building);
    if (quantity < 1 || house == std::end(kHouses)) return false;
    DataManager& town = *DataManager::Instance();
    // Multiplied in 64 bits, since price times quantity could overflow an int. The research raises
    // the total, not the single portion.
    const int price = Cut(
        Raise(static_cast<float>(std::int64_t{unitPrice} * quantity), NpcBufferHelper::NewNpcBuffer(house->research)));
    // Has to come before the stock is touched, because Pay expects the coins to be there.
    if (coin < price) return false;
    town.UpdateBagItemNum(foodKey, -quantity);
    const bool isMedicine = IsMedicine(foodKey);
    // Dishes and drinks work at once; potions wait in the bag, where UsePotion looks for them.
    if (buildingId != Building::AlchemyShop)
        FoodExp(*this, itemConfig::Of(foodKey));
    else if (!isMedicine)
        bag[foodKey] += quantity;
    const ItemCode food(itemConfig::IdOf(foodKey));
    Pay({.building = buildingId,
         .price = price,
         .lesson = {NpcBufferHelper::CalExp3, level},
         .counter = house->counter,
         .quest = house->quest,
         .line = isMedicine ? kLog.TookMedicine(*this, food, price) : house->line(*this, quantity, food, price)});
    AddMoodPoint(3);
    waitTime = 3 + 2 * Random::Real();
    return true;
}
