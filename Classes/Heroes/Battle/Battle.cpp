#include "Battle.h"

#include <algorithm>

#include "Maths.h"
#include "Random.h"

Battle::Battle(int leaderId, int layer, std::span<const int> saved)
    : id(leaderId), layer(layer), mHeroes(*this, Team::Heroes) {
    const bool resumed = Resume(saved);
    if (!resumed) CreateLayer(layer);
    if (resumed && saved.size() > 3 && saved[3] == 1) {
        // All have fallen, and the next step says so. A meal would let them stand up again.
        mMonsters = std::make_unique<Team>(*this, Team::Monsters);
        mHeroes.rows = {};
        return;
    }
    CreateTeam();
    DoWaveSpeed();  // for the groups to come
    if (resumed && saved[1] == 0) {
        // All are beaten: the next step leads on from here.
        mMonsters->rows = {};
        mWait = 0;
    }
}

// Whoever was beaten stays beaten, also the last group of a layer that the party hadn't left yet, and the party itself.
std::vector<int> Battle::Progress() const {
    return {layer, groupsLeft - mMonsters->IsDead(), Cut(mHeroes.food), mHeroes.IsDead()};
}

bool Battle::Resume(std::span<const int> progress) {
    if (progress.size() < 2 || progress[1] < 0) return false;
    if (!MapLayer::Find(progress[0]) || MapLayer::IsRoad(progress[0]) != IsRoad()) return false;
    layer = progress[0];
    CreateLayer(layer);
    groupsLeft = std::clamp(progress[1], 1, groupsLeft);
    mHeroes.food = std::max(mHeroes.food, 1.0f);  // they had some, but records leave out the last crumbs
    return true;
}

// Groups for the march along a road, or as many as the floor draws.
void Battle::CreateLayer(int newLayer) {
    mWaveTimes.clear();
    groupsLeft = 0;
    const forceConfig* force = MapLayer::Find(newLayer);
    if (!force) return;
    const auto add = [&] {
        ++groupsLeft;
        return mWaveTimes.emplace_back(static_cast<float>(Random::Int(6, 9)));
    };
    if (MapLayer::IsRoad(newLayer)) {
        for (float length = 0; length < static_cast<float>(force->roadLength);) length += add();
        return;
    }
    const int fewest = force->groupRange[0], most = force->groupRange[1];
    while (groupsLeft < most) {
        add();
        const int before = groupsLeft - 1;
        if (before > fewest && Random::Real() <= static_cast<float>(before) / static_cast<float>(most)) break;
    }
}

// The next group sets out, and the party eats before it goes to meet it.
void Battle::CreateTeam() {
    if (groupsLeft > 0) mMarch = 2 * mWaveTimes[mWaveTimes.size() - groupsLeft];
    mWait = RoundTime + (IsLastGroup() ? 6 : 0);
    mMonsters = std::make_unique<Team>(*this, Team::Monsters);
    mHeroes.stateMachine.ChangeState(ReadyBattle);
    mMonsters->stateMachine.ChangeState(ReadyBattle);
    turn = CheckFirstAttackFlag() ? Team::Heroes : Team::Monsters;
    if (BattleView* view = View()) ShowMonsters(*view);
    for (Hero& hero : mHeroes.HeroGroup()) hero.ClearEffectData();
    mHeroes.UpdateFood();
    if (BattleView* view = View()) view->Marches(Way());
    if (groupsLeft == 0 || IsFoodGone()) mMonsters->LostBattle(true);
}

bool Battle::IsFoodGone() const {
    return mHeroes.food <= 0 && !IsRoad();
}

void Battle::Update(float dt) {
    if (finished) return;
    if (mHeroes.IsEmpty()) {  // all were called away
        finished = true;
        return;
    }
    if (mHeroes.IsDead()) {
        mWait -= dt;
        if (mWait <= 0) mHeroes.LostBattle(false);
        return;
    }
    mHeroes.Update(dt);
    if (!mMonsters->IsDead()) return mMonsters->Update(dt);
    mWait -= dt;
    if (mWait > 0) return;
    if (--groupsLeft > 0) return CreateTeam();

    mHeroes.UpdateFood();
    if (IsRoad() || !MapLayer::Find(layer + 1)) return mMonsters->LostBattle(false);
    if (IsFoodGone()) return mMonsters->LostBattle(true);
    CreateLayer(layer + 1);
    DoWaveSpeed();
    ++layer;
    ++groupsLeft;  // the group that has just been beaten; the next step takes it off
    if (BattleView* view = View()) ShowHeroes(*view);
}

void Battle::DoWaveSpeed() {
    for (float& time : mWaveTimes) time *= 1 - Helper::TeamMoveSpeedParm(mHeroes);
}

// Whoever is faster than the place asks for begins more often.
bool Battle::CheckFirstAttackFlag() const {
    float agility = 0;
    for (const Hero& hero : mHeroes.HeroGroup())
        agility += static_cast<float>(hero.level / Helper::ForceLevel(layer) * hero.attr.agi);
    const float chance = agility < 0 ? 45 : std::min(agility / 50, 45.0f) + 45;
    return chance >= static_cast<float>(Random::Int(0, 100));
}

bool Battle::March() {
    mMarch -= Hero::s_hero_update_dt;
    return mMarch <= 0;
}

float Helper::TeamMoveSpeedParm(const Team& heroes) {
    if (heroes.IsEmpty()) return 0;
    return std::clamp(heroes.HeroGroup().front().Talent(giftConfig::Kind::ExploringSpeed) / 100, -0.6f, 0.6f);
}
