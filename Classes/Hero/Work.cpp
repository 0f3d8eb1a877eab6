/*
 * Searches the town's lists of workers for a hero's id and tells from the first match whether he
 * works and for how many seconds, 0 without one.
 */
#include "DataManager.h"
#include "Hero.h"

// His first place at work, or null.
static const DataManager::workerInfo* PlaceOf(int heroId) {
    for (const auto& [building, places] : DataManager::Instance()->workerInfoMap)
        for (const DataManager::workerInfo& place : places)
            if (place.heroId == heroId) return &place;
    return nullptr;
}

bool Hero::IsWorkState() const {
    return PlaceOf(id);
}

float Hero::GetWorkTime() const {
    const DataManager::workerInfo* place = PlaceOf(id);
    return place ? place->seconds : 0;
}
