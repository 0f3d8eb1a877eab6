// What the advisor finds when he looks around, by the kinds of his table. Those that only happen once are reported by
// whoever lets them happen. He does not write about a house that does not stand yet.
#include "Concerns.h"

#include <algorithm>
#include <numeric>

#include "Advisor.h"
#include "ClassChange.h"
#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Market.h"
#include "Offers.h"
#include "Random.h"
#include "Requests.h"
#include "Storekeeping.h"
#include "Study.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "skillConfig.h"

namespace Advisor {
namespace {

using Finding = std::optional<About>;

DataManager& Town() {
    return *DataManager::Instance();
}
bool Stands(int building) {
    return Town().BuildingLevel(building) > 0;
}
Finding Worried(const Hero& hero) {
    return About{hero.GetClassName(true, true), hero.id};
}
Finding If(bool holds) {
    return holds ? Finding(About{}) : std::nullopt;
}

// A share of what the warehouse holds of each good.
bool RunsShort(int good, float share) {
    constexpr float perLevel = 50;
    const float room = perLevel * static_cast<float>(Town().BuildingLevel(Building::Guild));
    return DataHelper::CountOf(Town().bag, good) < static_cast<int>(room * share);
}

// --- Equipment, by the part that it is worn on (1 to 6)

bool ShopStands(int part) {
    return Stands(Helper::ShopOf(part));
}
bool InStock(int part) {
    return !DataHelper::FilterItems2(Town().bag)[part].empty();
}
bool OnShelf(int part, SaleFlag flag) {
    return !DataHelper::FilterItems2(Town().shop[kPlayer], flag)[part].empty();
}
bool WasOnShelf(int part) {
    return OnShelf(part, SaleFlag::Unsold) || OnShelf(part, SaleFlag::TakenOff) || OnShelf(part, SaleFlag::Bought);
}

Finding NoneLeft(int part) {
    return If(ShopStands(part) && !InStock(part) && !OnShelf(part, SaleFlag::OnSale) && !WasOnShelf(part));
}
Finding EmptyShelf(int part) {
    return If(ShopStands(part) && !OnShelf(part, SaleFlag::OnSale) && (InStock(part) || !WasOnShelf(part)));
}
Finding Unequipped(int part) {
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        if (hero->GetEqu(part - 1) == -1) return Worried(*hero);
    return std::nullopt;
}
Finding Bargain(int part) {
    constexpr int half = 50;
    const double now = Clock::Seconds();
    for (const auto& [owner, offers] : Town().shop) {
        if (owner == kPlayer) continue;
        for (const ShopItem& offer : offers)
            if (offer->saleTime > 0 && DataHelper::FilterItems2(offer->itemKey) == part &&
                Helper::OfferPercent(*offer, now) <= half)
                return About{};
    }
    return std::nullopt;
}

// --- Goods and coins

Finding HeroesHoard() {
    constexpr int many = 50, materials = 9;
    std::map<int, int> all;
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        for (const auto& [good, count] : hero->bag) all[good] += count;
    const std::map<int, int> found = DataHelper::FilterItems2(all)[materials];
    for (const auto& [good, count] : found)
        if (const materialConfig* material = DataHelper::FindMaterial(good); material && count >= many)
            return Of(*material);
    return std::nullopt;
}

Finding Coins(int subType) {
    const auto reach = [](float share) {
        return Town().IsEnoughCoin(static_cast<int>(static_cast<float>(Town().MaxCoin()) * share));
    };
    switch (subType) {
        case 1:
            return If(reach(0.8f) && !reach(1));
        case 2:
            return If(reach(1));
        default:
            return If(Stands(Building::Bank) && !reach(0.3f));
    }
}

Finding Research() {
    constexpr int many = 300;
    const auto& points = Town().studyPoints;
    return If(Stands(Building::Workshop) && std::accumulate(points.begin(), points.end(), 0) >= many);
}

Finding BlackMarket() {
    return If(Stands(Building::TradingCentre) && std::ranges::any_of(Town().marketInfoMap, [](const auto& good) {
                  return good.second.amount >= 1 && RunsShort(good.first, 0.5f);
              }));
}

Finding Harvest() {
    if (!Stands(Building::Farm)) return std::nullopt;
    int limit = 0;
    return If(std::ranges::any_of(Helper::ResFilter(Building::Farm, limit), [](int crop) {
        const auto request = Town().task.find(crop);
        return request != Town().task.end() && request->second.remaining * 4 < request->second.total &&
               RunsShort(crop, 0.25f);
    }));
}

// Several things that the house sells run short, while their materials abound.
Finding Products(int house) {
    constexpr int several = 4, abounds = 6;
    const auto worthwhile = [](int id) {
        return RunsShort(id, 0.25f) &&
               std::ranges::all_of(formulaConfigMgr::Instance()[id].res, [](const MaterialCost& need) {
                   return need.id < 1 || DataHelper::CountOf(Town().bag, need.id) >= abounds * need.num;
               });
    };
    return If(std::ranges::count_if(Helper::FilterProp(house), worthwhile) >= several);
}

Finding Voyage() {
    constexpr int shipload = 100;
    const int level = Town().BuildingLevel(Building::Harbour);
    return If(level > 0 && Town().tradeInfoList.empty() && std::ssize(Helper::OffTheShelves()) > shipload * level);
}

// --- Heroes

Finding FullBag() {
    const auto load = [](const Hero* hero) {
        return std::accumulate(hero->bag.begin(), hero->bag.end(), 0,
                               [](int sum, const auto& good) { return sum + good.second; });
    };
    const std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    const auto most = std::ranges::max_element(heroes, {}, load);
    return most != heroes.end() && load(*most) > 0 ? Worried(**most) : std::nullopt;
}

Finding Weakest() {
    const std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    const auto found = std::ranges::min_element(heroes, {}, [](const Hero* hero) {
        return static_cast<float>(hero->BattleScore()) / static_cast<float>(std::max(hero->level, 1));
    });
    return found != heroes.end() ? Worried(**found) : std::nullopt;
}

Finding ClassChanges(int baseClass) {
    constexpr size_t several = 3;
    return If(Stands(Helper::HallOf(baseClass)) && Helper::FilterChangeClassByTarget(baseClass).size() >= several);
}

Finding Lessons(int baseClass) {
    constexpr int several = 4;
    const int hall = Helper::HallOf(baseClass), hallLevel = Town().BuildingLevel(hall);
    return If(hallLevel > 0 && std::ranges::count_if(Town().skill, [&](const auto& skill) {
                                   const auto levels = skillConfigMgr::Instance().Group(skill.first);
                                   return std::ranges::any_of(levels, [&](const skillConfig& row) {
                                       return row.hallBuildingId == hall && row.researchBuildingLevel <= hallLevel &&
                                              row.level > skill.second.level;
                                   });
                               }) >= several);
}

// Is there a reason to write about that subject, and about whom or what?
Finding Concern(const assistantConfig& subject) {
    switch (subject.type) {
        case assistantConfig::NoneLeft:
            return NoneLeft(subject.subType);
        case assistantConfig::EmptyShelf:
            return EmptyShelf(subject.subType);
        case assistantConfig::Unequipped:
            return Unequipped(subject.subType);
        case assistantConfig::Materials:
            return subject.subType == 1 ? HeroesHoard() : std::nullopt;
        case assistantConfig::Bargain:
            return Bargain(subject.subType);
        case assistantConfig::Coins:
            return Coins(subject.subType);
        case assistantConfig::Research:
            return Research();
        case assistantConfig::BlackMarket:
            return BlackMarket();
        case assistantConfig::Harvest:
            return Harvest();
        case assistantConfig::Drinks:
            return Products(Building::Pub);
        case assistantConfig::Meals:
            return Products(Building::Inn);
        case assistantConfig::Potions:
            return Products(Building::AlchemyShop);
        case assistantConfig::Voyage:
            return Voyage();
        case assistantConfig::FullBag:
            return FullBag();
        case assistantConfig::Weakest:
            return Weakest();
        case assistantConfig::ClassChanges:
            return ClassChanges(subject.BaseClass());
        case assistantConfig::Lessons:
            return Lessons(subject.BaseClass());
        default:
            return std::nullopt;
    }
}

}  // namespace

void CheckCondition() {
    constexpr int minute = 60;
    if (!HasTime()) return;
    for (const assistantConfig& subject : assistantConfigMgr::Instance()) {
        if ((cd[subject.id] -= minute) > 0) continue;
        const int roll = Random::Int(0, 100);
        if (roll < subject.randMin || roll > subject.randMax) continue;
        if (const auto about = Concern(subject)) Post(subject, *about);
    }
}

}  // namespace Advisor
