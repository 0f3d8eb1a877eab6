// What he does at the guild's counter: he hands in what the mayor has asked for, and clears his bag of what nobody
// wants.
#include <algorithm>
#include <tuple>
#include <utility>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Market.h"
#include "NpcBufferHelper.h"
#include "Payment.h"
#include "Requests.h"
#include "buildingConfig.h"

namespace {

void Take(DataManager& town, const materialConfig& material, int units) {
    town.UpdateBagItemNum(material.id, units);
    for (const auto& [category, quest] : {std::pair{materialConfig::Cloth, Quest::Cloth},
                                          {materialConfig::Ore, Quest::Ore},
                                          {materialConfig::Gems, Quest::Gems},
                                          {materialConfig::MagicStones, Quest::MagicStones},
                                          {materialConfig::Hides, Quest::Hides},
                                          {materialConfig::WildFinds, Quest::Herbs}})
        if (material.category == category) town.achievements.UpdateAchievement(quest, -1, units, true);
    town.achievements.UpdateAchievement(-1, material.id, units, true);
}

// What he carries beyond the units that are taken is lost. When the town can't pay for any he keeps it all.
void HandIn(Hero& hero, int wanted, const materialConfig& material) {
    DataManager& town = *DataManager::Instance();
    const int price = Helper::ResPrice(material);
    const int affordable = price > 0 ? town.coin / price : 0;
    const int units = std::min({wanted, hero.bag[material.id], affordable});
    if (units < 1) return;
    const int reward = material.baseCost * units;
    hero.GetPaid({.building = Building::Guild,
                  .price = price * units,
                  .income = reward,
                  .lesson = {NpcBufferHelper::CalExp1, reward},
                  .line = kLog.Delivered(hero, units, MaterialCode(material.id), price * units)});
    hero.bag[material.id] = 0;
    Take(town, material, units);
    town.FillTask(material.id, units);
}

// The least wanted goes first, and of that the most.
void ClearBag(Hero& hero) {
    const auto& wanted = DataManager::Instance()->taskHot;
    std::vector<std::tuple<int, int, int>> loads;  // how much wanted, minus the units, material
    int total = 0;
    for (const auto& [id, units] : hero.bag) {
        if (!DataHelper::IsMaterial(id) || id == kTicket) continue;
        loads.emplace_back(DataHelper::CountOf(wanted, id), -units, id);
        total += units;
    }
    std::ranges::sort(loads);
    const int room = hero.level / 10 * 10 + 50;
    for (auto load = loads.begin(); load != loads.end() && total > room; ++load) {
        total += std::get<1>(*load);
        hero.bag.erase(std::get<2>(*load));
    }
}

}  // namespace

void Hero::Unload() {
    DataManager& town = *DataManager::Instance();
    if (const auto found = tradeBag.extract(materialConfig::Diamonds)) town.AddDiamond(found.mapped(), Flow::Gain);
    for (const auto& [key, count] : std::exchange(tradeBag, {})) town.UpdateBagItemNum(key, count);
}

void Hero::CommitTask() {
    DataManager& town = *DataManager::Instance();
    for (const auto& [id, carried] : bag) {
        const auto request = town.task.find(id);
        if (carried < 1 || request == town.task.end() || request->second.remaining < 1) continue;
        const materialConfig* material = DataHelper::FindMaterial(id);
        if (material && DataHelper::CountOf(town.bag, id) < DataHelper::kMostOfOne)
            HandIn(*this, request->second.remaining, *material);
    }
    if (!IsHired()) ClearBag(*this);
}
