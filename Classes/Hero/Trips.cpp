// His team, and how he leaves it.
#include <algorithm>

#include "EntityManager.h"

// With its leader the whole team breaks up.
void Hero::LeaveTeam() {
    const EntityManager& heroes = *EntityManager::Instance();
    const auto leave = [](Hero& hero) {
        hero.teamId = -1;
        hero.memberIds.clear();
    };
    if (teamId == id) {
        for (int member : memberIds)
            if (Hero* hero = heroes.GetEntityFromID(member); hero && hero != this) leave(*hero);
    } else if (Hero* leader = heroes.GetEntityFromID(teamId)) {
        if (const auto place = std::ranges::find(leader->memberIds, id); place != leader->memberIds.end())
            leader->memberIds.erase(place);
    }
    leave(*this);
}
