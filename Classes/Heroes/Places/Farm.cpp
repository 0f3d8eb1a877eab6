/*
 * Picks one of the requested crops by chance and settles its harvest at once. WorkInFields weighs
 * the crops from Requests by the units still wanted and hands the drawn one to Grow, which books
 * fatigue, wage, stock and request together. If the warehouse is full for that crop, the next in
 * the list gets its turn.
 */
#include "Farm.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Maths.h"
#include "Payment.h"
#include "Random.h"
#include "Requests.h"
#include "buildingConfig.h"

namespace {

constexpr float kEffort[] = {1, 1, 0.5f, 1, 1.2f, 0.8f};  // a unit, by class type

using Request = std::pair<const materialConfig*, int>;  // how much of it is wanted

std::vector<Request> Requests() {
    std::vector<Request> requests;
    for (const auto& [id, request] : DataManager::Instance()->task) {
        const materialConfig* crop = request.remaining < 1 ? nullptr : DataHelper::FindMaterial(id);
        if (crop && crop->category == materialConfig::Ingredients && crop->tradeClass == 1)
            requests.emplace_back(crop, request.remaining);
    }
    return requests;
}

float HarvestBonus(const materialConfig& crop) {
    const bool inSeason = crop.harvestMonths.Has(DataManager::Instance()->calendar.Month());
    return inSeason ? static_cast<float>(crop.harvestBonus) / 100 : 0;
}

// False when the warehouse has no room for it.
bool Grow(Hero& hero, const materialConfig& crop) {
    DataManager& town = *DataManager::Instance();
    // A talent of 20 and a seasonal bonus of 30 give a factor of 1.5; with a draw of 4 that makes
    // 6 units.
    const float yield = (hero.Talent(giftConfig::Kind::FarmYield) / 100 + 1 + HarvestBonus(crop)) *
                        static_cast<float>(Random::Int(1, 5));
    const int room = Helper::ResMaxStoreNum(Building::Farm) - DataHelper::CountOf(town.bag, crop.id);
    if (room < 1) return false;
    // At least one unit, however small the yield, but no more than fits.
    const int units = std::min(room, std::max(Random::Whole(yield), 1));

    const int wage = Helper::ResPrice(crop) * units;
    // True although nothing has grown: the town can't pay the wage, and WorkInFields stops instead
    // of trying another crop.
    if (!town.IsEnoughCoin(wage)) return true;
    const int effort = std::max(Cut(kEffort[hero.GetHeroClassType()] * static_cast<float>(units)), 1);
    hero.fatigue = std::max(hero.fatigue - effort, 0);
    hero.GetPaid({.building = Building::Farm,
                  .price = wage,
                  .line = kLog.Harvested(hero, effort, units, MaterialCode(crop.id), wage)});
    town.UpdateBagItemNum(crop.id, units);
    town.FillTask(crop.id, units);
    // Eight ids each: 808 to 815 count as vegetables, 816 to 823 as meat.
    for (const auto& [quest, from] : {std::pair{Quest::Vegetables, 808}, {Quest::Meat, 816}})
        if (crop.id >= from && crop.id < from + 8) town.achievements.UpdateAchievement(quest, -1, units, true);
    return true;
}

}  // namespace

void WorkInFields(Hero& hero) {
    // Fatigue is a reserve that work uses up, so a low value means a tired hero.
    if (hero.fatigue < 5) return;
    const std::vector<Request> requests = Requests();
    int wanted = 0;
    for (const auto& [crop, units] : requests) wanted += units;
    if (wanted == 0) return;
    int drawn = Random::Int(0, wanted);
    for (const auto& [crop, units] : requests)
        if ((drawn -= units) <= 0 && Grow(hero, *crop)) return;
}
