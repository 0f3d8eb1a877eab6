/*
 * Picks heroes by class or by where they lie, and works out how many the inn and the church can
 * take. The filters return fresh lists of pointers that the register still owns.
 */
#include "Roster.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "nameConfig.h"

namespace Helper {

std::vector<Hero*> UpdateJobNum(int job, bool onlyActive) {
    std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    std::erase_if(heroes, [&](const Hero* hero) {
        // Jobs count from 0 and base classes from 1: job 1 keeps classes 2 and 21, and -1 keeps
        // all.
        return hero->nameId == nameConfig::Visitor || (job != -1 && hero->GetHeroClassType() != job + 1) ||
               (onlyActive && hero->stationMark <= 0);
    });
    return heroes;
}

// Who is there for some seconds more.
static std::vector<Hero*> Lying(int location, float HeroRecord::*left) {
    constexpr float almostUp = 5;
    std::vector<Hero*> heroes = EntityManager::Instance()->Heroes();
    // Those with 5 seconds or less are left out, as they get up by themselves. Visitors are
    // included here.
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
    return Cut(Series("Hotel.RestNumLvE", std::max(DataManager::Instance()->BuildingLevel(building), 1)));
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
    // Half a second apart, with 3 more after every fifth: place 4 waits 2 seconds, place 5 waits
    // 5.5 and place 7 waits 6.5.
    return static_cast<float>(place) * 0.5f + static_cast<float>(place / 5 * 3);
}

void RemoveHero(Hero& hero) {
    DataManager& town = *DataManager::Instance();
    // He stays in the register, but with this mark Townsmen no longer lists him. His place in the
    // teams is emptied, not closed up.
    hero.stationMark = Hero::Visitor;
    std::ranges::replace(town.teamIds, hero.id, -1);
    town.changeClassInfoMap.erase(hero.id);
    TownView::Current().HeroesChanged();
}

}  // namespace Helper
