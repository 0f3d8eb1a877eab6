// Healing and buffs, of one fighter or of all rows that a skill reaches.
#include <algorithm>

#include "Battle.h"

// Counted from the front. A skill that is meant for its user reaches nobody else.
static int RowsIn(skillConfig::Scope scope) {
    return scope == skillConfig::Scope::Self ? 0 : static_cast<int>(scope) + 1;
}

void Team::Changed(int row, int amount) {
    rows[row].left = std::min(rows[row].left + amount, rows[row].full);
    if (BattleView::Blow* blow = mBattle.blow; blow && amount != 0)
        blow->changes.push_back({mColor == Heroes, row, amount});
}

void Team::ChangeHp(Fighter& fighter, int amount) {
    if (fighter.attr.hp < 1) return;
    fighter.attr.hp = std::min(fighter.attr.hp + amount, fighter.attr.hpMax);
    Changed(RowOf(fighter), amount);
}

void Team::AddHp(skillConfig::Scope scope, int amount) {
    if (amount < 1) return;
    for (int row = 0; row < RowsIn(scope); ++row) {
        if (rows[row].left < 1) continue;
        int sum = 0;
        for (Fighter& fighter : Members(row)) {
            fighter.attr.hp = std::min(fighter.attr.hp + amount, fighter.attr.hpMax);
            sum += amount;
        }
        Changed(row, sum);
    }
}

void Team::AddBuffer(skillConfig::Scope scope, int strength, int buffId) {
    for (int row = 0; row < RowsIn(scope); ++row)
        for (Fighter& fighter : Members(row)) fighter.AddBuffer(strength, buffId);
}
