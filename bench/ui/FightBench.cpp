// A frame of a followed fight in software, the largest there is: five heroes against six monsters, who strike by turns.
// Then how long the longest frame takes when nobody on the field has been drawn before.
#include <benchmark/benchmark.h>

#include <chrono>

#include "Battle.h"
#include "BattleManager.h"
#include "BattleStage.h"
#include "Director.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "Screens.h"
#include "Store.h"
#include "Window.h"
#include "armyConfig.h"

namespace {
// A blow falls every 60 frames, from the two sides in turn.
constexpr int kArmy = 7005, kFramesARound = 60;

// Sets both sides on a stage and feeds it blows by hand, without the rules of a battle. Callers
// use Walk() for the march, then Meet() once, then Frame() for each frame of the fight.
class Fight {
public:
    Fight() : mWindow(Window::Open({.offscreen = true})) {
        RegisterScreens();
        Store::Open("");
        OpenSlot(0);
        // Without this a second Fight would find the pictures of the first, and LongestFrame()
        // would miss the cost of drawing them.
        PosePictures::Instance().Clear();
        for (const int classId : {2, 22, 3, 52, 4}) {
            // Ids run from 1 to 5. The first two heroes stand in row 0, the other three in row 1,
            // and the third pool stays empty because nobody stands there.
            const int id = static_cast<int>(mHeroes.figures.size()) + 1;
            EntityManager::Instance()->RegisterEntity(std::make_unique<Hero>(id, classId, -1), false);
            mHeroes.figures.push_back({id, 0, id < 3 ? 0 : 1});
        }
        mHeroes.pools = {{{900, 900}, {900, 900}, {}}};
        const auto& army = armyConfigMgr::Instance()[kArmy].slots;
        for (int place = 0; place < 9; ++place)
            if (army[place]) {
                // Nine places make three rows: place 4 becomes figure -6 in row 1. Negative ids
                // can't meet those of the heroes.
                mMonsters.figures.push_back({-2 - place, army[place], place / 3});
                mMonsters.pools[place / 3] = {900, 900};
            }
        Director::Instance().Run(std::make_unique<Scene>());
        mWindow->Frame();
        mStage = Director::Instance().RunningScene()->Add(std::make_unique<BattleStage>());
        mStage->EntersLayer(705, 0);
        mStage->HeroesStand(mHeroes, 100);
        mStage->MonstersStand(mMonsters, "");
        mStage->Marches({{6, 8}});
    }
    // Runs before the members are destroyed, so the scene is gone while its window is still open.
    ~Fight() {
        Director::Instance().Quit();
        EntityManager::Instance()->Clear(false);
    }
    void Meet() { mStage->Meets(false); }
    void Frame() {
        // Strikes on frames 0, 60, 120 and so on. The counter has moved on when the side is
        // chosen: 1 / 60 is 0, so the heroes begin; 61 / 60 is 1, so the monsters answer.
        if (mFrame++ % kFramesARound == 0) Strike(mFrame / kFramesARound % 2 == 0);
        mWindow->Frame();
    }
    void Walk() { mWindow->Frame(); }

private:
    // Only figures in row 0 act. The pools sent along are those of the beginning, so no blow wears
    // a side down, however many iterations the benchmark asks for.
    void Strike(bool heroes) {
        BattleView::Blow blow{heroes, 0};
        for (const BattleView::Figure& figure : (heroes ? mHeroes : mMonsters).figures)
            if (figure.row == 0)
                blow.deeds.push_back({heroes ? BattleView::Deed::RunsAndStrikes : BattleView::Deed::Strikes, figure.id,
                                      heroes ? 2101 : 3101});
        blow.hits = {{0, 123, 45, false}};
        blow.heroPools = mHeroes.pools;
        blow.monsterPools = mMonsters.pools;
        mStage->Strikes(blow);
    }
    std::unique_ptr<Window> mWindow;
    BattleView::Side mHeroes, mMonsters;
    // Owned by the scene, and valid until the destructor quits the director.
    BattleStage* mStage;
    int mFrame = 0;
};

void Fighting(benchmark::State& state) {
    Fight fight;
    for (int i = 0; i < 200; ++i) fight.Walk();
    fight.Meet();
    // Four rounds before the clock runs, so each side has struck twice already. The first timed
    // frame starts a new round.
    for (int i = 0; i < 4 * kFramesARound; ++i) fight.Frame();
    for (auto _ : state) fight.Frame();
}
BENCHMARK(Fighting)->Unit(benchmark::kMillisecond);

void Marching(benchmark::State& state) {
    Fight fight;
    for (int i = 0; i < 200; ++i) fight.Walk();
    for (auto _ : state) fight.Walk();
}
BENCHMARK(Marching)->Unit(benchmark::kMillisecond);

// With a march of six seconds before the first blow, as in the game.
void LongestFrame(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    for (auto _ : state) {
        // A new fight for each iteration. Building it lies outside the three counters, though the
        // benchmark's own time includes it.
        Fight fight;
        double opening = 0, marching = 0, fighting = 0;
        for (int i = 0; i < 180 + 4 * kFramesARound; ++i) {
            const auto start = Clock::now();
            if (i == 180) fight.Meet();
            i < 180 ? fight.Walk() : fight.Frame();
            // Frame 0 is the opening, 1 to 179 the march, 180 to 419 the fight. Frame 180 also
            // bears Meet() and the first blow.
            double& longest = i < 1 ? opening : i < 180 ? marching : fighting;
            longest = std::max(longest, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
        }
        state.counters["opening"] = opening;
        state.counters["marching"] = marching;
        state.counters["fighting"] = fighting;
    }
}
BENCHMARK(LongestFrame)->Unit(benchmark::kMillisecond)->Iterations(1);

// With the day hurried on: 15 seconds of a followed battle in each frame.
void HurriedOn(benchmark::State& state) {
    Fight fight;
    Hero::s_hero_update_dt = 0.5f;
    // The ids that Fight has registered; all five join the team of hero 1.
    for (int id = 1; id <= 5; ++id) {
        Hero& hero = *EntityManager::Instance()->GetEntityFromID(id);
        hero.exp = 4000000;
        hero.CalHeroLevel(hero.exp);
        hero.teamId = 1;
        hero.location = Location::Wild;
        hero.food = 1000;
    }
    // The only difference between the two runs, so comparing them shows what following a battle
    // costs.
    EntityManager::Instance()->tracingHeroId = state.range(0) ? 1 : -1;
    BattleManager& battles = *BattleManager::Instance();
    for (int i = 0; i < 200; ++i) fight.Walk();
    for (auto _ : state) {
        battles.RegisterBattle(1, 201);
        for (int i = 0; i < 30; ++i) battles.Update(0.5f);
        fight.Walk();
    }
    // Done while the heroes are still registered; the destructor of Fight removes them afterwards.
    battles.Clear(false);
    EntityManager::Instance()->tracingHeroId = -1;
}
BENCHMARK(HurriedOn)->ArgName("followed")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
}  // namespace
