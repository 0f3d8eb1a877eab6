// How a row strikes, and how the other side takes it.
#include <algorithm>
#include <utility>

#include "Battle.h"
#include "DataHelper.h"
#include "Maths.h"
#include "Turns.h"

void Team::BeginTurn() {
    mRow = 0;
    // The first row strikes after half a second, the following ones after RoundTime.
    mAttackTimer = 0.5f;
    ++turnCount;
}

// Health belongs to the row, and each fighter has the same share of his own maximum: with 150 of
// 300 left, one with hpMax 120 has 60. The row must have somebody in it, or full is 0.
int Team::ShareOf(const Fighter& fighter, int row) const {
    const auto [left, full] = rows[row];
    return Cut(static_cast<float>(left) / static_cast<float>(full) * static_cast<float>(fighter.attr.hpMax));
}

// A row can be alive with nobody able to strike: 1 of 300 left gives a fighter with hpMax 100 a
// third of a point, which is cut to 0.
bool Team::CanStrike() const {
    for (int row = 0; row < Rows; ++row)
        for (const Fighter& fighter : Members(row))
            if (ShareOf(fighter, row) >= 1) return true;
    return false;
}

void Team::Attacking() {
    if (mAttackTimer > 0) return;
    // With nothing left but crumbs on both sides, nobody would ever strike again.
    const int least = CanStrike() || Opponents().CanStrike() ? 0 : 1;
    // mRow moves on even when a row can't strike, so empty and fallen rows cost no pause. Only a
    // real blow starts the timer and ends the loop.
    while (mRow < Rows)
        if (Strike(mRow++, least)) {
            mAttackTimer = Battle::RoundTime;
            return;
        }
}

bool Team::Strike(int row, int least) {
    if (rows[row].left <= 0) return false;
    BattleView* const view = mBattle.View();
    BattleView::Blow blow{mColor == Heroes, row};
    // Points to a local variable, so it has to be null again before this method returns.
    mBattle.blow = view ? &blow : nullptr;
    bool struck = false;
    for (Fighter& fighter : Members(row)) {
        fighter.attr.hp = std::max(ShareOf(fighter, row), least);
        if (fighter.attr.hp < 1) continue;
        struck = true;
        if (mColor == Heroes)
            static_cast<Hero&>(fighter).stateMachine.ChangeState(HeroBattling::Attack);
        else
            MonsterBattling::Attack(static_cast<Monster&>(fighter));
    }
    // The other side is hit once, after the whole row has aimed, so the blows of its fighters
    // arrive as one sum.
    if (struck) Opponents().Defensing();
    mBattle.blow = nullptr;
    if (view && struck) {
        for (const Fighter& fighter : Members(row))
            for (const buffer_& buffer : fighter.buffers)
                if (buffer.turnsLeft >= 1 && !std::ranges::count(blow.buffs, buffer.buffId))
                    blow.buffs.push_back(buffer.buffId);
        // Read after Defensing, so that the view gets the health that is left.
        blow.heroPools = mBattle.Heroes().rows;
        blow.monsterPools = mBattle.Monsters().rows;
        view->Strikes(blow);
    }
    return struck;
}

void Team::Aim(skillConfig::Kind kind, skillConfig::Scope scope, int amount) {
    if (scope == skillConfig::Scope::Self) return;
    // The scope as a number is the last row it reaches, and each row gets the full amount, not a
    // share: at 1, both row 0 and row 1 take it.
    for (int row = 0; row <= static_cast<int>(scope); ++row)
        (kind == skillConfig::Kind::Physical ? mBlow[row].physical : mBlow[row].magic) += amount;
}

// What is aimed at a row that has fallen hits the next one behind it.
void Team::Defensing() {
    // Takes the blow and empties it in one step, or the next strike would add to it.
    const auto blow = std::exchange(Opponents().mBlow, {});
    for (int aimed = 0; aimed < Rows; ++aimed) {
        const auto [physical, magic] = blow[aimed];
        if (physical <= 0 && magic <= 0) continue;
        // A row that falls to the first part of this blow passes the later parts on. When row 0
        // has fallen, row 1 takes two separate hits, and if nobody is left behind, the rest is
        // lost.
        int row = aimed;
        while (row < Rows && rows[row].left <= 0) ++row;
        if (row < Rows) TakeHit(row, physical, magic);
    }
}

void Team::TakeHit(int row, int physical, int magic) {
    static const std::array crowd{1.0f, Helper::Constant("Battle.Number1E"), Helper::Constant("Battle.Number2E"),
                                  Helper::Constant("Battle.Number3E")};
    int armour = 0, count = 0;
    for (Fighter& fighter : Members(row)) {
        // Armour is used up by the first hit, even a purely magic one, and stays 0 until battleDef
        // is filled again. Negative armour counts as 0.
        armour += std::max(std::exchange(fighter.battleDef, 0), 0);
        ++count;
    }
    physical = Cut(crowd[count] * static_cast<float>(std::max(physical, 0)));
    // Against 30 armour, 100 physical damage leaves 70; against 100 or more a tenth still gets
    // through, 10. Magic ignores armour.
    physical = armour < physical ? physical - armour : Cut(static_cast<float>(physical) * 0.1f);
    magic = Cut(crowd[count] * static_cast<float>(std::max(magic, 0)));

    int& left = rows[row].left;
    left = std::max(left - physical - magic, 0);
    // The row shares its health, so all in it fall together.
    const bool fallen = left == 0;
    for (Fighter& fighter : Members(row)) {
        if (fallen) fighter.attr.hp = 0;
        if (mColor == Heroes)
            static_cast<Hero&>(fighter).stateMachine.ChangeState(fallen ? HeroBattling::Dead : HeroBattling::Defence);
        else if (fallen)
            MonsterBattling::Dead(static_cast<Monster&>(fighter));
    }
    if (mBattle.blow) mBattle.blow->hits.push_back({row, physical, magic, fallen});
}
