// What a view is told that begins to watch a battle, or when somebody new takes the field.
#include <algorithm>

#include "Battle.h"
#include "Maths.h"
#include "Messages.h"
#include "Monsters.h"
#include "monstermenuConfig.h"

// Of equals in level the first in formation order gives the name. The cast holds for the monsters'
// side alone.
static std::string NameOf(const Team& monsters) {
    const monsterConfig* strongest = nullptr;
    for (const Fighter& fighter : monsters.Members()) {
        const monsterConfig& monster = static_cast<const Monster&>(fighter).config;
        if (!strongest || monster.level > strongest->level) strongest = &monster;
    }
    return strongest ? std::string(monstermenuConfigMgr::Instance()[strongest->bookEntry].name) : std::string();
}

void Battle::ShowHeroes(BattleView& view) const {
    BattleView::Side side{.pools = mHeroes.rows};
    for (int row = 0; row < Team::Rows; ++row)
        for (const Hero& hero : mHeroes.HeroGroup(row)) {
            // Heroes carry 0 where a monster's figure carries its config id.
            side.figures.push_back({hero.id, 0, row});
            side.power += hero.BattleScore();
        }
    view.EntersLayer(layer, Helper::TeamMoveSpeedParm(mHeroes));
    view.HeroesStand(side, Cut(mHeroes.food));
}

void Battle::ShowMonsters(BattleView& view) const {
    constexpr int boss = 2329;
    BattleView::Side side{.pools = mMonsters->rows};
    for (int row = 0; row < Team::Rows; ++row)
        for (const Fighter& fighter : mMonsters->Members(row)) {
            const int monster = static_cast<const Monster&>(fighter).config.id;
            side.figures.push_back({fighter.id, monster, row});
            side.power += Helper::GetMonsterPower(monster);
        }
    const bool isBoss = !IsRoad() && IsLastGroup();
    view.MonstersStand(side, NameOf(*mMonsters) + (isBoss ? " [" + Helper::TextFromCode(boss) + "]" : ""));
}

// The figures come first, then what a late watcher has missed. A march ends it; otherwise both
// sides have met, and the outcome follows if there is one. A beaten group that isn't the last
// brings no Wins.
void Battle::Show(BattleView& view) const {
    ShowHeroes(view);
    ShowMonsters(view);
    if (mMonsters->stateMachine.IsIn(ReadyBattle)) return view.Marches(Way());
    view.Meets(IsLastGroup());
    if (mHeroes.IsDead()) return view.Falls();
    if (mMonsters->IsDead() && IsLastGroup()) view.Wins(Goal());
}

BattleView::Way Battle::Way() const {
    BattleView::Way way{mWaveTimes};
    // Of 5 waves with 2 groups left, 3 are behind.
    way.behind = std::max(static_cast<int>(mWaveTimes.size()) - groupsLeft, 0);
    // With no group left, behind would point past the last wave. A wave time of 10 and an mMarch
    // of 6 give 7, and less than 0 becomes 0.
    if (groupsLeft > 0) way.passed = std::max(mWaveTimes[way.behind] - mMarch / 2, 0.0f);
    return way;
}

BattleView::Goal Battle::Goal() const {
    using Goal = BattleView::Goal;
    // The road is asked first, so a road gives RoadsEnd whatever IsBossLayer says.
    return IsRoad() ? Goal::RoadsEnd : Helper::IsBossLayer(layer) ? Goal::Cleared : Goal::NextFloor;
}
