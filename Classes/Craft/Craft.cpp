/*
 * Keeps the job queue of each crafting building and the prices around it. StartCraft fills a place
 * and pays through DoCraft; once a job's seconds are used up, CollectCraft frees the place and
 * Deliver hands out the goods, the research points and the progress in quests. Cancelling and
 * finishing early both go through Busy, which makes sure that the place still holds the job meant.
 * Places move up when one is freed, so an index is good only until the next change of the queue.
 */
#include "Craft.h"

#include <algorithm>
#include <cmath>

#include "CraftList.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Market.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Offers.h"
#include "Random.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

using Slot = DataManager::craftInfo;

constexpr int kFarmPortions = 3;
constexpr int kFirstDrink = 8117011;  // recipes from here on are drinks and snacks, those before are meals
constexpr int kSlotPrice = 50;

DataManager& Town() {
    return *DataManager::Instance();
}

const formulaConfig* Find(int recipe) {
    return formulaConfigMgr::Instance().Find(recipe);
}

int Stock(int material) {
    return DataHelper::CountOf(Town().bag, material);
}

// Entries with a number below 1 need nothing and count as there.
bool InStock(const MaterialCost& cost) {
    return cost.num < 1 || Stock(cost.id) >= cost.num;
}

// The job in that place, if it is still the one meant and not finished.
Slot* Busy(int building, int index, int recipe) {
    auto& slots = Town().craft[building];
    if (index < 0 || index >= static_cast<int>(slots.size())) return nullptr;
    Slot& slot = slots[index];
    // The recipe is compared because the queue may have moved up since the caller took its index.
    return slot.formulaId == recipe && slot.seconds > 0 ? &slot : nullptr;
}

// A free place stands behind all others.
void Free(std::vector<Slot>& slots, std::vector<Slot>::iterator slot) {
    *slot = {};
    // Freeing B in A, B, C leaves A, C and an empty place. The size stays the same, so bought
    // places are kept, and the jobs behind move one index down.
    std::rotate(slot, slot + 1, slots.end());
}

// What a finished job counts for.
struct Deed {
    Quest::Type quest;
    int dailyTask;
};

Deed DeedOf(int building, int recipe) {
    switch (building) {
        case Building::WeaponShop:
            return {Quest::WeaponsMade, 2};
        case Building::ArmourShop:
            return {Quest::ArmourMade, 3};
        case Building::JewelleryShop:
            return {Quest::JewelleryMade, 4};
        case Building::AlchemyShop:
            return {Quest::PotionsMade, 5};
        default:
            // Everything but the four shops ends here. Recipe 8117010 is still a meal, 8117011
            // already a drink.
            return recipe < kFirstDrink ? Deed{Quest::MealsMade, 7} : Deed{Quest::DrinksMade, 6};
    }
}

// Shop gear goes to the shelf and brings research points, everything else goes into the warehouse.
// A farm job gives three portions, which count as three for the daily task but as one for the
// quest.
void Deliver(int building, int recipe, float ratio, std::vector<std::pair<int, int>>& gains) {
    const int portions = building == Building::Farm ? kFarmPortions : 1;
    if (building >= Building::WeaponShop && building <= Building::JewelleryShop) {
        Helper::EquAutoSale(recipe, ratio);
        gains.push_back(createStudyPointsByEqu(recipe, itemConfig::QualityOf(recipe)));
    } else {
        Town().UpdateBagItemNum(recipe, portions);
    }
    const Deed deed = DeedOf(building, recipe);
    Town().achievements.UpdateAchievement(deed.quest, -1, 1, true);
    Town().UpdateDaily(deed.dailyTask, portions);
}

}  // namespace

namespace Helper {

int CraftSeconds(int recipe) {
    const formulaConfig* row = Find(recipe);
    // At least 1, because a place with 0 seconds counts as finished.
    return row ? std::max(Cut(Raise(static_cast<float>(row->time), NpcBufferHelper::EquBuffTime(recipe))), 1) : 1;
}

int CraftCoins(int recipe) {
    const formulaConfig* row = Find(recipe);
    return row ? Cut(Raise(static_cast<float>(row->coin), NpcBufferHelper::EquBuffCoin(recipe))) : 0;
}

int CraftPlaces(int building) {
    // Level 3 allows 15 places. Level 0 is treated as 1, so the range is 5 to 35.
    return 5 * std::clamp(Town().BuildingLevel(building), 1, 7);
}

bool StartCraft(int building, int index, int recipe) {
    const formulaConfig* row = Find(recipe);
    auto& slots = Town().craft[building];
    if (!row || index < 0 || index >= static_cast<int>(slots.size())) return false;
    // Has to come before the place is written, since the job is entered first and paid after. The
    // caller chooses a free place: whatever stands there is overwritten.
    if (!IsEnoughResAndCoin(recipe)) return false;
    slots[index] = {recipe, static_cast<float>(CraftSeconds(recipe)), CraftCoins(recipe)};
    return DoCraft(recipe, 1);
}

bool DoCraft(int recipe, int count) {
    const formulaConfig* row = Find(recipe);
    // Coins go first; if they can't be paid, the materials stay untouched.
    if (!row || !Town().PayCoins(count * CraftCoins(recipe))) return false;
    PayWith(row->res, count);
    return true;
}

bool CollectCraft(int building, std::vector<std::pair<int, int>>& gains) {
    auto& slots = Town().craft[building];
    // Read once before the loop, so all pieces of one collection are sold at the same rate,
    // however many reach the shelf meanwhile.
    const float ratio = NewGoodsRate(building);
    bool collected = false;
    for (std::size_t i = 0; i < slots.size(); ++i)
        while (slots[i].formulaId >= 1 && slots[i].seconds <= 0) {
            // Free empties this place and moves the next job into it, so the recipe is copied
            // first and the same index is looked at again. An empty place ends the inner loop.
            const int recipe = slots[i].formulaId;
            Free(slots, slots.begin() + i);
            Deliver(building, recipe, ratio, gains);
            collected = true;
        }
    return collected;
}

bool IsCraftWaiting(int building, int index, int) {
    const auto& slots = Town().craft[building];
    // A look at the place just ahead is enough, because jobs run in order. The first place never
    // waits.
    return index >= 1 && index < static_cast<int>(slots.size()) && slots[index - 1].seconds > 0;
}

int CraftRefund(int building, int index, int recipe) {
    const Slot* job = Busy(building, index, recipe);
    // A job without a noted payment is refunded at today's price.
    return !job ? 0 : job->paid > 0 ? job->paid : CraftCoins(recipe);
}

bool CancelCraft(int building, int index, int recipe) {
    const formulaConfig* row = Find(recipe);
    // Worked out before Free, which wipes the noted payment.
    const int coins = CraftRefund(building, index, recipe);
    if (!row || !Busy(building, index, recipe) || !Town().CanTakeCoins(coins)) return false;
    auto& slots = Town().craft[building];
    Free(slots, slots.begin() + index);
    Town().AddCoin(coins, true);
    // A count of -1 turns the payment round and puts the materials back.
    PayWith(row->res, -1);
    return true;
}

float BoostCraft(int building, int index, int recipe) {
    const Slot* job = Busy(building, index, recipe);
    return job ? job->seconds : 0;
}

bool DoBoostCraft(int building, int index, int recipe) {
    Slot* job = Busy(building, index, recipe);
    if (!job || !Town().FinishNow(job->seconds)) return false;
    // The job stays in its place with no time left, which is what CollectCraft looks for.
    job->seconds = 0;
    return true;
}

int CraftPositionPrice(int building) {
    // Each place after the first adds 50: with 4 places the next costs 150, with one it is free.
    // The size becomes an int before 1 is taken off, so an empty list can't wrap round.
    return std::max(static_cast<int>(Town().craft[building].size()) - 1, 0) * kSlotPrice;
}

bool AddCraftPosition(int building) {
    auto& slots = Town().craft[building];
    // Room is checked first, so no diamonds are spent when the building is full.
    if (std::ssize(slots) >= CraftPlaces(building) || !Town().PayDiamonds(CraftPositionPrice(building))) return false;
    slots.emplace_back();
    return true;
}

float EquAutoSale(int itemKey, float ratio) {
    // The shelf gets the price in whole coins, while the caller gets the uncut one.
    const float price = QualityCost(itemKey) * static_cast<float>(itemConfig::Of(itemKey).price) * ratio;
    Town().shop[kPlayer].push_back(
        std::make_shared<shopItemInfo>(shopItemInfo{kPlayer, itemKey, ShelfTime(), Cut(price), SaleFlag::OnSale, 100}));
    return price;
}

int MissingResPrice(int recipe, std::map<int, int>& missing) {
    int diamonds = 0;
    for (const auto& [material, needed] : formulaConfigMgr::Instance()[recipe].res) {
        const materialConfig* row = DataHelper::FindMaterial(material);
        // With 5 needed, 2 in stock and a material of quality 3, 3 units are short and cost 3 * 3
        // * 2 = 18 diamonds. The units are added to what the map already holds, so pass an empty
        // one for a single recipe.
        const int units = needed - Stock(material);
        if (!row || units <= 0) continue;
        missing[material] += units;
        diamonds += units * row->quality * 2;
    }
    return diamonds;
}

bool BuyCraftRes(int recipe) {
    std::map<int, int> missing;
    const int price = MissingResPrice(recipe, missing);
    // The coins are only looked at here, not paid; that happens when the job starts.
    if (!Town().CanPayCoins(CraftCoins(recipe)) || !Town().PayDiamonds(price)) return false;
    for (const auto& [material, units] : missing) Town().UpdateBagItemNum(material, units);
    Town().Save(true);
    return true;
}

bool IsEnoughRes(int recipe) {
    return !Lacking(formulaConfigMgr::Instance()[recipe].res);
}

int IsEnoughResEx(int recipe) {
    const auto& res = formulaConfigMgr::Instance()[recipe].res;
    // The first material counts 1 and the second 2, so both together give -3. The recipe must have
    // at least two entries.
    const int missing = (InStock(res[0]) ? 0 : 1) + (InStock(res[1]) ? 0 : 2);
    return missing == 0 ? 1 : -missing;
}

bool IsEnoughCoin(int recipe) {
    return Town().IsEnoughCoin(CraftCoins(recipe));
}
bool IsEnoughResAndCoin(int recipe) {
    return IsEnoughRes(recipe) && IsEnoughCoin(recipe);
}

int GetEquNum(int itemKey) {
    return static_cast<int>(std::ranges::count_if(
        Town().shop[kPlayer], [&](const ShopItem& good) { return good->saleTime >= 1 && good->itemKey == itemKey; }));
}

std::map<int, std::vector<int>> FilterItems() {
    std::map<int, std::vector<int>> byPart;
    for (int id : Town().formula)
        if (const formulaConfig* recipe = Find(id))
            byPart[itemConfigMgr::Instance()[recipe->itemId].part].push_back(id);
    return byPart;
}

void VecMerge(const std::vector<int>& from, std::vector<int>& into) {
    // Keeps the order and also drops repeats within the source: {3, 3, 5} merged into {5} gives
    // {5, 3}.
    for (int value : from)
        if (std::ranges::count(into, value) == 0) into.push_back(value);
}

}  // namespace Helper

// Rare points are asked first, then advanced, then ordinary ones, each with a roll of its own.
std::pair<int, int> createStudyPointsByEqu(int itemKey, int quality) {
    using Helper::Series;
    const std::string chances = "WorkShop.Quality" + std::to_string(quality) + "ReserchTypeE";
    // A chance of 20 wins on rolls 1 to 20. With chances of 5, 20 and 50 for rare, advanced and
    // ordinary points, they come in 5 %, 19 % and 38 % of cases, and 38 % bring none.
    int sort = 3;
    while (sort > 0 && Series(chances, sort) < static_cast<float>(Random::Int(1, 100))) --sort;
    if (sort == 0) return {0, 0};
    // Fractions are dropped here and again for the share: a base of 12.7 counts as 12, and a
    // factor of 0.4 then gives 4, not 4.8.
    const float base = std::trunc(Series("WorkShop.LvReserchPointsE", itemConfig::Of(itemKey).level));
    const float share = std::trunc(Series("WorkShop.QualityReserchR", sort) * base);
    const int points = Random::Whole(Raise(share, NpcBufferHelper::EquBuffPoint(itemKey)));
    // The town is credited here, so callers use the returned pair for display and sums of their
    // own.
    Town().studyPoints[sort - 1] += points;
    return {sort, points};
}
