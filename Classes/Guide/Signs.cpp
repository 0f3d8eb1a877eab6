/*
 * Reads the state of the town, its heroes and the config tables, and boils it down to three signs
 * for a building. CheckState picks the small tests that belong to the building and puts their
 * answers in the order of the room's buttons; Strongest reduces the three to one. Nothing is
 * remembered between calls, so a sign goes out as soon as its reason has gone.
 */
#include "Signs.h"

#include <algorithm>
#include <numeric>

#include "ClassChange.h"
#include "ClassSkills.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Develop.h"
#include "EntityManager.h"
#include "Market.h"
#include "Recruits.h"
#include "Requests.h"
#include "Roster.h"
#include "Storekeeping.h"
#include "TownClass.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "heroConfig.h"
#include "skillConfig.h"
#include "workshopConfig.h"

namespace Helper {
namespace {

DataManager& Town() {
    return *DataManager::Instance();
}
Sign ReadyIf(bool ready) {
    return ready ? Sign::Ready : Sign::None;
}
Sign ShortIf(bool missing) {
    return missing ? Sign::Short : Sign::None;
}

Sign Promotion() {
    // The table is asked for one row more than the class level: for level 3 it is row 4.
    const int next = Town().GetNexTownClassLevel(), row = next + 1;
    if (next > Town().TownMaxLevel() || !TownClassHelper::CheckTownUpdate(row)) return Sign::None;
    const townclassConfig* star = townclassConfigMgr::Instance().Find(row);
    // Without such a row there is no price to pay, and the other conditions decide alone.
    return ReadyIf(!star || Town().IsEnoughCoin(star->upgradeCoins));
}

// Something runs short, and nothing that does has been asked for.
Sign Wishes(int building) {
    int limit = 0;
    bool isShort = false;
    for (const int material : ResFilter(building, limit)) {
        const auto request = Town().task.find(material);
        // Passed over are materials that have no entry among the tasks and those that the bag
        // already holds up to the limit.
        if (request == Town().task.end() || DataHelper::CountOf(Town().bag, material) >= limit) continue;
        // One open request silences the whole building, even when an earlier material in the list
        // was found short.
        if (request->second.remaining > 0) return Sign::None;
        isShort = true;
    }
    return ShortIf(isShort);
}

Sign Food(int building) {
    // A single piece of any product will do. A building with an empty product list counts as out
    // of stock.
    const bool inStock =
        std::ranges::any_of(FilterProp(building), [](int key) { return DataHelper::CountOf(Town().bag, key) > 0; });
    return ShortIf(!inStock);
}
Sign FarmFood(int building) {
    // Before there is a farm the sign stays off, however empty the larder is.
    return Town().BuildingLevel(Building::Farm) < 1 ? Sign::None : Food(building);
}

Sign Products(int building) {
    // Looked up with find, because a building may have no entry, and asking must not create one.
    const auto jobs = Town().craft.find(building);
    return ReadyIf(jobs != Town().craft.end() && std::ranges::any_of(jobs->second, [](const auto& job) {
                       // The formula id tells a real job from an empty place, whose time may be
                       // zero as well.
                       return job.formulaId >= 1 && job.seconds <= 0;
                   }));
}

Sign Workers(int building) {
    // The sign comes a little early: a worker with 4 seconds left raises it, one with exactly 5
    // doesn't.
    constexpr float almostDone = 5;
    const auto workers = Town().workerInfoMap.find(building);
    return ReadyIf(workers != Town().workerInfoMap.end() &&
                   std::ranges::any_of(workers->second, [](const auto& worker) {
                       return worker.heroId >= 1 && worker.seconds < almostDone;
                   }));
}

Sign Shelf(int building) {
    const auto own = Town().shop.find(kPlayer);
    // The lists are counted from the weapon shop, so the codes of the three shops must follow each
    // other in the same order as the categories that FilterItems returns.
    const int category = building - Building::WeaponShop;
    // The missing shop has to be tested first, since the second half reads through the iterator.
    return ShortIf(own == Town().shop.end() ||
                   DataHelper::FilterItems(own->second, SaleFlag::OnSale)[category].empty());
}

// The furnace can be lit, and the best gear that this workshop can find is still unknown.
Sign Discoveries() {
    const workshopConfig& level = workshopConfigMgr::Instance()[MaxDevelopLevel()];
    const auto& points = Town().studyPoints;
    // The points of all kinds are added up. One known recipe of the wanted level or above is
    // enough to keep the sign off: with a wanted level of 4, knowing levels 1 to 3 doesn't matter.
    return ReadyIf(std::accumulate(points.begin(), points.end(), 0) >= level.needPoints &&
                   Town().IsEnoughCoin(DevelopCoins(level)) && std::ranges::none_of(Town().formula, [&](int id) {
                       return formulaConfigMgr::Instance()[id].lv >= level.recipeLevel;
                   }));
}

// The vault is nearly full, and heroes hold what it could buy.
Sign Tickets() {
    // Nothing is bought here; the test for a price serves to ask whether the vault holds nine
    // tenths of its limit, 900 of 1000.
    const int almostFull = Cut(static_cast<float>(Town().MaxCoin()) * 0.9f);
    return ReadyIf(Town().IsEnoughCoin(almostFull) &&
                   std::ranges::any_of(EntityManager::Instance()->Townsmen(),
                                       [](const Hero* hero) { return hero->Tickets() > 0; }));
}

}  // namespace

std::vector<const skillConfig*> LessonsToResearch(int hall) {
    std::map<int, int> oldest;  // by class
    // Keeps the highest level in each class, so that one experienced hero opens a lesson for his
    // hall.
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        oldest[hero->classId] = std::max(oldest[hero->classId], hero->level);
    std::vector<const skillConfig*> lessons;
    for (const skillConfig& skill : skillConfigMgr::Instance()) {
        // Only first-level rows are followed, which lets each skill come up once; NextResearch
        // then leads from there to the level that is due.
        if (skill.level != 1 || skill.hallBuildingId != hall) continue;
        const skillConfig* next = NextResearch(skill.id);
        // The null test must stay in front, as the other conditions read the row. Each lesson is
        // checked against the full stock by itself, so the town may be unable to pay for all of
        // them together.
        if (next && next->minHeroLevel <= DataHelper::CountOf(oldest, next->classId) && !Lacking(next->researchRes) &&
            Town().IsEnoughCoin(next->researchCoins))
            lessons.push_back(next);
    }
    return lessons;
}

Signs CheckState(int building) {
    constexpr Sign none = Sign::None;
    // Guards all the cases below, which therefore need not ask whether their own building stands.
    if (Town().BuildingLevel(building) < 1) return {none, none, none};
    switch (building) {
        case Building::Church:
            return {ReadyIf(!FilterByRevive().empty()), none, none};
        case Building::TownHall:
            return {Promotion(), none, none};
        case Building::Guild:
            return {Wishes(building), none, none};
        case Building::Inn:
            return {none, FarmFood(building), none};
        case Building::WeaponShop:
        case Building::ArmourShop:
        case Building::JewelleryShop:
            return {Products(building), Shelf(building), Workers(building)};
        case Building::Workshop:
            return {Discoveries(), none, none};
        case Building::WarriorsHall:
        case Building::MagesHall:
        case Building::PriestsHall:
        case Building::ThievesHall:
            // The middle button of a hall carries no sign; class changes come first and research
            // last.
            return {ReadyIf(!FilterChangeClassByTarget(Building::ClassOf(building)).empty()), none,
                    ReadyIf(!LessonsToResearch(building).empty())};
        case Building::Pub:
            // New heroes are announced only while the town has room for them.
            return {ReadyIf(WaitingFinds() > 0 && !DataHelper::FullTown()), FarmFood(building), none};
        case Building::AlchemyShop:
            return {Products(building), Food(building), Workers(building)};
        case Building::Farm:
            return {Wishes(building), Products(building), none};
        case Building::Balloon:
            return {ReadyIf(!Town().offlineMap.empty()), none, none};
        case Building::Bank:
            return {none, Tickets(), none};
        case Building::Harbour:
            return {ShortIf(Town().tradeInfoList.empty() && !OffTheShelves().empty()), none, none};
        default:
            return {none, none, none};
    }
}

Sign Strongest(const Signs& signs) {
    // Relies on the numbers of the enum, None below Short below Ready: Short, None and Ready
    // together give Ready.
    return *std::ranges::max_element(signs);
}

}  // namespace Helper
