/*
 * Takes the townsmen from EntityManager and filters, sorts, counts or averages them. The list
 * functions hand out vectors of their own, so a caller may reorder them, but the pointers still
 * lead to the registered heroes. SortHero and LeastOf work on whatever list they are given.
 * RemoveHero is where the town itself changes: it frees the places of one hero, and Dismiss adds a
 * line in the log.
 */
#include "Roster.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "Messages.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "logConfig.h"
#include "nameConfig.h"

namespace Helper {

std::vector<Hero*> UpdateJobNum(int job, bool onlyActive) {
    std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    // Jobs count from 0 and class types from 1, so job 2 keeps class type 3. Visitors drop out
    // whatever the job, even with -1.
    std::erase_if(heroes, [&](const Hero* hero) {
        return hero->nameId == nameConfig::Visitor || (job != -1 && hero->GetHeroClassType() != job + 1) ||
               (onlyActive && hero->stationMark <= 0);
    });
    return heroes;
}

int SortValue(const Hero& hero, int order) {
    constexpr int level = 0, quality = 7, score = 11, arrival = 12;
    switch (order) {
        case level:
            return hero.level;
        case quality:
            return hero.quality;
        case score:
            return hero.BattleScore();
        case arrival:
            return hero.id - 1;
        default:
            // Grade sits at 7 in the middle of the attributes, so the orders behind it move up by
            // one: order 6 reads index 5, order 8 reads index 6.
            return hero.AttrAt(hero.level, hero.quality, {})[order < quality ? order - 1 : order - 2];
    }
}

void SortHero(std::vector<Hero*>& heroes, int order) {
    struct Place {
        int value, level, quality;
        Hero* hero;
    };
    // Values are worked out once for each hero, so that the sort doesn't compute scores or
    // attributes again at every comparison.
    std::vector<Place> places;
    for (Hero* hero : heroes) places.push_back({SortValue(*hero, order), hero->level, hero->quality, hero});
    const bool among = order == 0 || order == 7;  // equal levels by grade, equal grades by level
    // One key serves both orders, since the part that repeats the value changes nothing. By grade,
    // {3, 20, 3} comes before {3, 12, 3}: same grade, higher level. In other orders equal values
    // keep the sequence they came in.
    std::ranges::stable_sort(places, std::greater(), [among](const Place& place) {
        return std::array{place.value, among ? place.level : 0, among ? place.quality : 0};
    });
    std::ranges::transform(places, heroes.begin(), &Place::hero);
}

Hero* LeastOf(const std::vector<Hero*>& heroes) {
    // False is less than true, so someone who is sent comes out only when all are. Among equals
    // the first in the list wins.
    const auto least = std::ranges::min_element(heroes, {}, [](const Hero* hero) {
        return std::tuple(hero->IsSent(), hero->attention > 0, hero->quality, hero->BattleScore());
    });
    return least == heroes.end() ? nullptr : *least;
}

// Who is there for some seconds more.
static std::vector<Hero*> Lying(int location, float HeroRecord::*left) {
    constexpr float almostUp = 5;
    std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    // Whoever has 5 seconds or less left is already dropped, so CurReviveCount falls a little
    // before he gets up.
    std::erase_if(heroes, [&](const Hero* hero) { return hero->location != location || hero->*left <= almostUp; });
    return heroes;
}

std::vector<Hero*> FilterByRevive() {
    return Lying(Location::Church, &HeroRecord::churchTime);
}

std::vector<Hero*> FilterByRest() {
    return Lying(Location::InnRoom, &HeroRecord::waitTime);
}

static int Beds(int building) {
    // Level 0 is read as level 1, so there is a number even before the building stands.
    return Cut(Series("Hotel.RestNumLvE", std::max(DataManager::Instance()->BuildingLevel(building), 1)));
}

int CurRestCount() {
    return static_cast<int>(DataManager::Instance()->hotelIds.size());
}

int MaxRestCount() {
    return Beds(Building::Inn);
}

int CurReviveCount() {
    return static_cast<int>(FilterByRevive().size());
}

int MaxReviveCount() {
    return Beds(Building::Church);
}

float ArrivalDelay(int place) {
    // The second division is between whole numbers and adds the pause between groups: place 4
    // waits 2 seconds, place 5 waits 2.5 + 3 = 5.5.
    return static_cast<float>(place) * 0.5f + static_cast<float>(place / 5 * 3);
}

int AvgCoin() {
    // Many full purses may exceed an int together, so the sum is wider than the average.
    std::int64_t sum = 0;
    int heroes = 0;
    for (const Hero* hero : EntityManager::Instance()->Townsmen()) {
        sum += hero->coin;
        ++heroes;
    }
    return heroes > 0 ? static_cast<int>(sum / heroes) : 0;
}

int AvgLevel() {
    const std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    int sum = 0;
    for (const Hero* hero : heroes) sum += hero->level;
    return heroes.empty() ? 1 : sum / static_cast<int>(heroes.size());
}

std::string WhyHeStays(const Hero& hero) {
    constexpr int isSent = 3250;
    return hero.IsSent() ? TextFromCode(isSent, hero.GetName(false)) : "";
}

void RemoveHero(Hero& hero) {
    DataManager& town = *DataManager::Instance();
    hero.stationMark = Hero::Visitor;
    // Teams keep their length: -1 marks the place as free, and the others stay where they stand.
    std::ranges::replace(town.teamIds, hero.id, -1);
    town.changeClassInfoMap.erase(hero.id);
    for (auto& [building, places] : town.workerInfoMap)
        for (auto& place : places)
            if (place.heroId == hero.id) place = {};
    TownView::Current().HeroesChanged();
}

void Dismiss(Hero& hero) {
    RemoveHero(hero);
    DataManager::Instance()->WriteLog(Building::Pub, kLog.MovedOut(hero));
}

}  // namespace Helper
