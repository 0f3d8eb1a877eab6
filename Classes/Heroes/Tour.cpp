// Which places he means to visit before he goes to the square.
#include <algorithm>

#include "Hero.h"
#include "Places.h"
#include "Random.h"
#include "TownState.h"

void Hero::ResetVisitMap() {
    visitMap.clear();
    for (int place : kTour) {
        const int building = PlaceAt(place).building;
        const bool stands = building == Building::Church || OpenTown().BuildingLevel(building) >= 1;
        visitMap[place] = stands && IsWelcome(place) ? 0 : 1;
    }
}

// The halls are for those of their class, and for adventurers who may choose one.
bool Hero::IsWelcome(int place) const {
    if (place < Location::WarriorsHall || place > Location::ThievesHall) return true;
    return classId == 1 ? level >= 10 : GetHeroClassType() == place - Location::WarriorsHall + 2;
}

int Hero::NextVisitIndex() {
    const auto isOpen = [this](int place) { return visitMap[place] == 0; };
    if (isOpen(Location::Inn) && IsNeedFatigue(0.3f)) return Location::Inn;
    const int drawn = kTour[Random::Int(0, static_cast<int>(kTour.size()) - 1)];
    if (isOpen(drawn)) return drawn;
    const auto next = std::ranges::find(visitMap, 0, &std::pair<const int, int>::second);
    return next == visitMap.end() ? -1 : next->first;
}
