/*
 * Draws an army for a layer and builds monsters from their config rows. The army's ids go into
 * nine places first; a Monster made from one starts with full health and no skill resting.
 */
#include "Monster.h"

#include <algorithm>

#include "Layers.h"
#include "Monsters.h"
#include "Random.h"

static int NextId() {  // below 0, where no hero's id is
    // The first id is -2, since last is lowered before use.
    static int last = -1;
    return --last;
}

Monster::Monster(int configId) : config(monsterConfigMgr::Instance()[configId]) {
    id = NextId();
    for (std::size_t i = 0; i < config.attributes.size(); ++i) attr[static_cast<int>(i)] = config.attributes[i];
    attr.hp = attr.hpMax;
    battleDef = attr.def;
    for (const int code : config.skills) battleSkills[code] = 0;
}

int Monster::LoadMonsterFromCsv(int layer, std::vector<int>& places, bool bossGroup) {
    places.resize(9, -1);
    const auto floors = forceConfigMgr::Instance().Group(MapLayer::Area(layer));
    const bool road = MapLayer::IsRoad(layer);
    // A floor past the end of the list uses the last: with 10 rows, floor 12 becomes 9.
    const int floor = road ? MapLayer::Road : std::min(MapLayer::Floor(layer), static_cast<int>(floors.size()) - 1);
    const forceConfig& force = forceConfigMgr::Instance().At(MapLayer::Area(layer), floor);
    int army = force.bossArmyId;
    // Roads draw at random even for the last group.
    if (road || !bossGroup) {
        if (force.armyIds.empty()) return -1;
        army = force.armyIds[Random::Int(0, static_cast<int>(force.armyIds.size()) - 1)];
    }
    Helper::MonsterFromCsv(places, army);
    return army;
}
