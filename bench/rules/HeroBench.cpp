// Heroes living for a minute in a town that has everything, against a state machine without a life ticking as often.
#include <benchmark/benchmark.h>

#include "Clock.h"
#include "DataManager.h"
#include "Life.h"
#include "NewGame.h"
#include "State.h"
#include "Store.h"
#include "buildingConfig.h"

namespace {

// Shared by both benchmarks, so that one item is one tick of one hero or of one stone and their
// rates can be compared.
constexpr int kTicks = 600;

void MinuteOfLife(benchmark::State& state) {
    Store::Open("");
    Clock::Set(1700000000);
    OpenSlot(0);
    for (const buildingConfig& row : buildingConfigMgr::Instance()) DataManager::Instance()->build[row.type].level = 3;
    InitHero(static_cast<int>(state.range(0)), 100, 20, true);
    const auto live = [](int steps, float step) {
        while (steps-- > 0) Life::Live(step);
    };
    // These 2000 steps come before the timed loop and aren't part of the figure.
    live(2000, Life::Pass);  // until they are everywhere
    for (auto _ : state) live(kTicks, Life::Tick);
    // With 200 heroes an iteration counts 120000 items, with 2000 ten times as many: the rate
    // shows whether a hero costs more in a crowd.
    state.SetItemsProcessed(state.iterations() * kTicks * state.range(0));
    OpenSlot(0);
}
BENCHMARK(MinuteOfLife)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

// Its machine is given the stone's own address, so stones are made on the heap and never moved.
struct Stone {
    StateMachine<Stone> stateMachine{*this};
};

void MinuteOfTicks(benchmark::State& state) {
    // Does nothing when it ticks, which leaves the cost of the machine itself. Declared before the
    // stones, as their machines point to it until they are gone.
    const State<Stone> lies{"lies", nullptr, [](Stone&) {}};
    std::vector<std::unique_ptr<Stone>> stones(state.range(0));
    for (auto& stone : stones) (stone = std::make_unique<Stone>())->stateMachine.SetCurrentState(&lies);
    for (auto _ : state)
        for (int tick = 0; tick < kTicks; ++tick)
            for (auto& stone : stones) stone->stateMachine.Update();
    state.SetItemsProcessed(state.iterations() * kTicks * state.range(0));
}
BENCHMARK(MinuteOfTicks)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

}  // namespace
