/*
 * Weighs monsters, lists their book entries and lays out an army, from the tables alone. Monster
 * ids without a row add no power and no entry.
 */
#include "Monsters.h"

#include <set>

#include "armyConfig.h"
#include "constvalueConfig.h"
#include "monsterConfig.h"

namespace Helper {

int GetMonsterPower(int monsterId) {
    constexpr std::string_view weights[] = {"Battle.AttE",  "Battle.AttME", "Battle.DefE",
                                            "Battle.DefME", "Battle.HpE",   "Battle.RestorE"};
    const monsterConfig* monster = monsterConfigMgr::Instance().Find(monsterId);
    if (!monster) return 0;
    float power = 0;
    // weights[i] belongs to attributes[i], so the names above must keep the order of the record's
    // attributes and be no fewer than they are.
    for (std::size_t i = 0; i < monster->attributes.size(); ++i)
        power += static_cast<float>(monster->attributes[i]) * constvalueConfigMgr::Instance()[weights[i]].value;
    // Adding a half before the cut rounds to the nearest: 12.5 gives 13, 12.4 gives 12.
    return static_cast<int>(power + 0.5f);
}

int GetMonsterPower(const std::vector<int>& monsterIds) {
    int power = 0;
    for (const int id : monsterIds) power += GetMonsterPower(id);
    return power;
}

std::vector<int> ToMonsterMenuIds(const std::vector<int>& monsterIds) {
    std::set<int> entries;
    for (const int id : monsterIds)
        if (const monsterConfig* monster = monsterConfigMgr::Instance().Find(id)) entries.insert(monster->bookEntry);
    return {entries.begin(), entries.end()};
}

void MonsterFromCsv(std::vector<int>& slots, int armyId) {
    const auto& army = armyConfigMgr::Instance()[armyId].slots;
    for (std::size_t i = 0; i < army.size() && i < slots.size(); ++i)
        if (army[i] != 0) slots[i] = army[i];
}

}  // namespace Helper
