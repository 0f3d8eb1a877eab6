// The turns of a side: both march until they meet, then they strike by turns until one of them has fallen.
#include "Battle.h"

// Both sides take their step off the march in every step of the battle. Heroes live through larger steps while an
// absence is replayed, so that monsters come sooner then.
static void March(Team& side) {
    if (side.GetBattle().March()) side.stateMachine.ChangeState(side.InControl() ? Attacking : Defensing);
}

static void Meet(Team& side) {
    const Battle& battle = side.GetBattle();
    if (BattleView* view = battle.View(); view && side.Color() == Team::Heroes) view->Meets(battle.IsLastGroup());
}

static void Strike(Team& side) {
    Team& others = side.Opponents();
    if (side.IsTurnRound()) {
        others.HoldControl();
        return side.stateMachine.ChangeState(Defensing);
    }
    if (others.IsDead()) return;
    side.Attacking();
    if (!others.IsDead()) return;
    others.stateMachine.ChangeState(FailBattle);
    side.stateMachine.ChangeState(WinBattle);
}

static void WaitForTurn(Team& side) {
    if (side.InControl()) side.stateMachine.ChangeState(Attacking);
}

static void Win(Team& side) {
    Battle& battle = side.GetBattle();
    BattleView* const view = battle.View();
    if (!view || !battle.IsLastGroup()) return;
    if (side.Color() == Team::Heroes) return view->Wins(battle.Goal());
    battle.WaitBeforeEnd(Battle::RoundTime + 3);  // whoever has seen them fall need not wait longer
}

static void Fail(Team& side) {
    Battle& battle = side.GetBattle();
    if (side.Color() == Team::Monsters) return side.ArmyDrop();
    for (Hero& hero : side.HeroGroup()) hero.mapLayer = battle.layer;
    if (BattleView* view = battle.View()) view->Falls();
}

const State<Team> ReadyBattle{"ReadyBattle", nullptr, March, Meet};
const State<Team> Attacking{"Attacking", [](Team& side) { side.BeginTurn(); }, Strike};
const State<Team> Defensing{"Defensing", nullptr, WaitForTurn};
const State<Team> WinBattle{"WinBattle", Win};
const State<Team> FailBattle{"FailBattle", Fail};

void Team::Update(float dt) {
    mAttackTimer -= dt;
    stateMachine.Update();
}

Team& Team::Opponents() const {
    return mColor == Heroes ? mBattle.Monsters() : mBattle.Heroes();
}

void Team::HoldControl() {
    mBattle.turn = mColor;
}

bool Team::InControl() const {
    return mBattle.turn == mColor;
}
