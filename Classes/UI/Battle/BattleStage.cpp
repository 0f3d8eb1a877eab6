/*
 * Plays a followed battle on the screen. Follow puts a stage beside the town and lets the battle
 * report to it: EntersLayer builds the land, HeroesStand and MonstersStand fill it, then Marches,
 * Meets and the results move the figures. Effects that come later wait in mMoments, which Update
 * counts down and Halt holds up. Without a land most reports are ignored, so EntersLayer has to
 * come first. Marches and Meets begin with Settle, which drops what is still pending.
 */
#include "BattleStage.h"

#include <algorithm>
#include <cmath>

#include "Action.h"
#include "Audio.h"
#include "Battle.h"
#include "BattleManager.h"
#include "BattlePopUps.h"
#include "Director.h"
#include "EntityManager.h"
#include "Format.h"
#include "FullScreenFit.h"
#include "Messages.h"
#include "Random.h"
#include "UITown.h"

namespace {
constexpr int kPlace = 1;  // z-order and tag of the view of a followed hero
}  // namespace

void BattleStage::Follow() {
    const Battle* battle = BattleManager::Instance()->Followed();
    // There is one stage at a time, and it needs the town's parent to hang on.
    if (!battle || UIBattle::Self() || !UITown::Self()) return;
    auto* stage = UITown::Self()->Parent()->Add(std::make_unique<BattleStage>(), kPlace, kPlace);
    battle->Show(*stage);
    // The battle's first reports should have built the land. If they didn't, an empty stage would
    // cover the town, so it goes again.
    if (!stage->mLand) stage->Remove();
}

void BattleStage::Close() {
    if (UIBattle::Self()) UIBattle::Self()->OnBack(nullptr, 0);
}

BattleStage::BattleStage() {
    mPoses = Add(std::make_unique<PosesAhead>());
    mBars = Add(UIBattle::createNode("UIBattle.ccbi"), 1);
    ScheduleUpdate();
}

// Whatever lies below takes its music up again.
void BattleStage::OnLeaving() {
    UITown::PlayMusic();
}

// ---------------------------------------------------------------- time

void BattleStage::At(float seconds, std::function<void()> call) {
    mMoments.push_back({seconds, std::move(call)});
}

// During a halt the moments stand still as well, so a pause delays what follows and doesn't
// swallow it. In the frame that ends the halt they are counted down again.
void BattleStage::Update(float dt) {
    if (mHalt > 0) {
        mHalt -= dt;
        if (mHalt > 0) return;
        Freeze(false);
    }
    for (Moment& moment : mMoments) moment.left -= dt;
    for (bool more = true; more;) {  // a call may add moments, or let go of all
        // Moments that are due in the same frame run in the order in which they were added, not by
        // how long they are overdue.
        const auto next = std::ranges::find_if(mMoments, [](const Moment& moment) { return moment.left <= 0; });
        more = next != mMoments.end();
        if (!more) break;
        // The call is moved out and erased before it runs. It may add to the list or clear it, and
        // either would spoil the iterator and destroy a function still stored there.
        const auto call = std::move(next->call);
        mMoments.erase(next);
        call();
    }
}

void BattleStage::Halt(float seconds) {
    // Halts overlap and don't add up: with 0.3 seconds left, a new halt of 0.1 changes nothing.
    mHalt = std::max(mHalt, seconds);
    Freeze(true);
}

void BattleStage::Freeze(bool frozen) {
    if (!mLand) return;
    for (const Stand& stand : mLand->All()) {
        stand.figure->SetTimeScale(frozen ? 0 : 1);
        stand.figure->SetMotionPaused(frozen);
    }
}

// Brings the picture in line with the pools at once: no pending effects, no halt, everybody at
// home, and bars that jump to their values without falling.
void BattleStage::Settle() {
    mMoments.clear();
    mHalt = 0;
    Freeze(false);
    PlaceEverybody();
    for (const bool heroes : {true, false}) ShowPools(heroes, false);
}

void BattleStage::PlaceEverybody() {
    if (!mLand) return;
    for (const Stand& stand : mLand->All()) {
        // Whoever has nothing left in his pool is hidden, and PlayAll then passes him over.
        const bool stands = PoolsOf(stand.hero)[stand.row].left > 0;
        // Ends a walk that is still under way, which would otherwise pull the figure away from
        // home again.
        stand.figure->StopAllActions();
        stand.figure->SetPosition(stand.home);
        stand.figure->SetVisible(stands);
        if (!stands) continue;
        stand.figure->SetOpacity(255);
        // A figure already in this pose isn't started anew, which would make it jerk. The others
        // start at a random point, so they don't move in step.
        if (!stand.figure->Plays("standwithweapon")) stand.figure->play("standwithweapon", Whim::Real(0, 0.5f), true);
        for (const int rider : {MyArmature::Marker, MyArmature::UntilDeath})
            if (Node* node = stand.figure->Child(rider)) node->SetVisible(true);
    }
}

// Needs a land. A delay is stretched by up to 0.3 seconds per figure, so a side doesn't act as
// one; without a delay all begin at once.
void BattleStage::PlayAll(bool heroes, std::string_view action, bool loop, float delay) {
    for (const Stand& stand : mLand->All())
        if (stand.hero == heroes && stand.figure->Visible())
            stand.figure->play(action, Whim::Real(0, 0.5f), loop, delay > 0 ? delay + Whim::Real(0, 0.3f) : 0);
}

// ---------------------------------------------------------------- bars

static float ShareOf(const BattleView::Pool& pool) {
    // An empty place has a full value of 0 and counts as an empty bar instead of dividing by zero.
    return pool.full > 0 ? static_cast<float>(pool.left) / static_cast<float>(pool.full) : 0;
}

static BattleView::Pool Sum(const BattleView::Pools& pools) {
    BattleView::Pool sum;
    for (const auto& [left, full] : pools) {
        sum.left += left;
        sum.full += full;
    }
    return sum;
}

void BattleStage::ShowPools(bool heroes, bool fall) {
    // Monsters share one bar: pools of 30 of 100 and 50 of 100 show 80 of 200, or 0.4. Heroes have
    // a bar per row.
    if (!heroes) return mBars->UpdateBossHpBar(ShareOf(Sum(PoolsOf(false))), fall);
    for (int row = 0; row < UIBattle::Rows; ++row) mBars->UpdateHeroHpBar(row, ShareOf(PoolsOf(true)[row]), fall);
}

void BattleStage::PlaceBars() {
    std::array<float, UIBattle::Rows> places{};
    for (int row = 0; row < UIBattle::Rows; ++row) places[row] = mLand->RowX(true, row);
    mBars->PlaceBars(places);
}

// ---------------------------------------------------------------- the way

// On opening the cover says where the followed hero is, and later the name of each new floor.
void BattleStage::EntersLayer(int layer, float speed) {
    const forceConfig* force = MapLayer::Find(layer);
    // An unknown floor, the floor already shown, or a stage that isn't on screen changes nothing.
    if (!force || layer == mLayer || !OnScreen()) return;
    const Hero* followed = EntityManager::Instance()->GetEntityFromID(EntityManager::Instance()->tracingHeroId);
    // This must be read before mLayer is set, since 0 there marks the opening.
    const std::string where = mLayer == 0 && followed ? followed->PositionText() : std::string(force->name);
    mLayer = layer;
    const int map = MapLayer::IsRoad(layer) ? force->sceneLayer : MapLayer::Area(force->sceneLayer);
    // Floors with the same map keep their land, and the figures on it. The speed is given only to
    // a new land.
    if (map != mMap || !mLand) {
        if (mLand) mLand->Remove();
        auto land = UIBattleSence::createNode(map);
        if (land) land->SetSpeed(speed);
        mLand = Add(std::move(land));
        mMap = map;
    }
    mBars->SetSurcharge(Helper::FoodSurcharge(layer));
    if (Scene* scene = Director::Instance().RunningScene())
        scene->Add(UIBattleLoading::createNode(where.c_str(), "UIBattleLoading.ccbi"), UIBattleLoading::Above);
}

void BattleStage::HeroesStand(const Side& heroes, int food) {
    if (!mLand) return;
    // The pools are stored first, because ShowPools and later Settle read them from here and not
    // from the figures.
    PoolsOf(true) = heroes.pools;
    mLand->LoadSide(heroes, true);
    std::array<int, UIBattle::Rows> health{};
    for (int row = 0; row < UIBattle::Rows; ++row) health[row] = heroes.pools[row].full;
    PlaceBars();
    mBars->SetHeroes(health, heroes.power);
    mBars->UpdateFood(food);
    ShowPools(true, false);
    // Heroes also need the pose that Wins plays.
    for (const Stand& stand : mLand->All())
        if (stand.hero) mPoses->Want(stand.figure, {"walk", "stand", "attack", "hurt", "death", "levelup"});
}

void BattleStage::MonstersStand(const Side& monsters, const std::string& name) {
    if (!mLand) return;
    PoolsOf(false) = monsters.pools;
    mLand->LoadSide(monsters, false);
    mBars->SetMonsters(Sum(monsters.pools).full, monsters.power, name);
    ShowPools(false, false);
    for (const Stand& stand : mLand->All())
        if (!stand.hero) mPoses->Want(stand.figure, {"walk", "stand", "attack", "hurt", "death"});
}

void BattleStage::Marches(const Way& way) {
    if (!mLand) return;
    // Settle shows the living monsters again, so they are hidden only after it, in the loop below.
    Settle();
    mBars->ShowHp(false);
    mBars->ShowWay(way);
    mLand->BgScrolling(true);
    PlayAll(true, "walkwithweapon", true);
    for (const Stand& stand : mLand->All()) {
        if (stand.hero)
            MyArmature::RandMove(stand.figure, true);
        else
            stand.figure->SetVisible(false);
    }
}

// Monsters come in from the right, one in three from above.
void BattleStage::Meets(bool lastGroup) {
    constexpr float comeIn = 0.5f;
    if (!mLand) return;
    // Settle must come before PlayAll: it makes visible the monsters that Marches hid, and PlayAll
    // skips the invisible.
    Settle();
    mBars->ShowHp(true);
    mLand->BgScrolling(false);
    PlayAll(true, "standwithweapon", true);
    PlayAll(false, "walkwithweapon", true);
    for (const Stand& stand : mLand->All()) {
        if (stand.hero) continue;
        // The way in is half the design width plus the extra on one side, so it grows with a wide
        // window: an offset of 213 gives 853.
        const Vec2 from{640 + static_cast<float>(g_fullScreenFitOffsetX), Whim::Int(0, 2) == 0 ? 320.f : 0.f};
        stand.figure->SetPosition(stand.home + from);
        stand.figure->Run(Sequence(MoveTo(comeIn, stand.home), Call([figure = stand.figure] {
                                       figure->play("standwithweapon", Whim::Real(0, 0.5f), true);
                                   })));
    }
    Audio::Instance().Play(lastGroup ? "appear_boss.mp3" : "appear_monster.mp3");
    // A banner that is still up isn't doubled.
    if (lastGroup && !UIBossAppear::Self()) mBars->Add(UIBossAppear::createNode("UIBossAppear.ccbi"));
}

void BattleStage::Eats(int food, const Pools& heroes) {
    if (!mLand) return;
    PoolsOf(true) = heroes;
    mBars->UpdateFood(food);
    ShowPools(true, false);
}

void BattleStage::Leaves(int hero, const Pools& heroes) {
    if (!mLand) return;
    // The figure goes first, so that the bars are placed by the rows as they are without him.
    mLand->RemoveFigure(hero);
    PoolsOf(true) = heroes;
    PlaceBars();
    ShowPools(true, false);
}

// ---------------------------------------------------------------- what comes of it

void BattleStage::Finds(const std::vector<Reward>& loot) {
    // The loot is copied, as the call runs after this method has returned. It is lost if Settle
    // clears the moments before then.
    At(Contact + 0.5f, [this, loot] { mBars->ShowDrop(loot); });
}

void BattleStage::Wins(Goal goal) {
    constexpr int nextLayer = 2299, areaCleared = 2300;
    constexpr float joy = 3;
    if (!mLand) return;
    At(joy, [=, this] {
        PlayAll(true, "levelup", false);
        Audio::Instance().Play("win.mp3");
        // At a road's end the team cheers without a banner. Otherwise the text tells a cleared
        // area from the way to the next floor.
        if (goal != Goal::RoadsEnd)
            if (auto banner = UIWin::createNode("UIWin2.ccbi")) {
                banner->SetTip(Helper::TextFromCode(goal == Goal::Cleared ? areaCleared : nextLayer));
                mLand->Add(std::move(banner));
            }
        mBars->ShowHp(false);
    });
}

void BattleStage::Falls() {
    constexpr int toTheChurch = 2298;
    constexpr float joy = 3;
    if (!mLand) return;
    // The defeat is told shortly after the last blow lands, while the cheering of the monsters has
    // its own moment, counted from the same call.
    At(Contact + 0.8f, [this] {
        Audio::Instance().Play("fail.mp3");
        if (auto banner = UIFail::createNode("UIFail2.ccbi")) {
            banner->SetTip(Helper::TextFromCode(toTheChurch));
            mLand->Add(std::move(banner));
        }
    });
    At(joy, [this] { PlayAll(false, "levelup", false); });
}
