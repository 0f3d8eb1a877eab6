// Three minutes of absence in a town whose 200 heroes are all out fighting.
#include <benchmark/benchmark.h>

#include "Clock.h"
#include "DataHelper.h"
#include "EntityManager.h"
#include "Life.h"
#include "NewGame.h"
#include "Places.h"
#include "Random.h"
#include "Store.h"

namespace {

// Five classes in each party make 200 heroes.
constexpr int kParties = 40;

void SendOut() {
    EntityManager& heroes = *EntityManager::Instance();
    for (int party = 0; party < kParties; ++party) {
        // Taken before the party exists, this relies on MakeHero() giving out the next id. With a
        // highest id of 10 the leader is 11, and the other four carry 11 as their teamId.
        const int leader = heroes.GetMaxId() + 1;
        for (const int classId : {22, 31, 41, 52, 21}) {
            auto hero = heroes.MakeHero(classId);
            hero->MoveIn(30 + party);
            hero->stationMark = Hero::Sent;
            hero->mapLayer = 301;  // where they have enough to do
            hero->teamId = leader;
            // The leader isn't listed among its own members. It is found here because the first
            // pass of the loop has registered it already.
            if (hero->id != leader) heroes.GetEntityFromID(leader)->memberIds.push_back(hero->id);
            hero->stateMachine.ChangeState(InDuplicate);
            heroes.RegisterEntity(std::move(hero), false);
        }
    }
}

void ThreeMinutesOfBattles(benchmark::State& state) {
    Store::Open("");
    Clock::Set(1700000000);
    for (auto _ : state) {
        state.PauseTiming();
        OpenSlot(0);
        // The same seed before each iteration, so that all of them fight with the same luck.
        Random::Seed(7);
        SendOut();
        state.ResumeTiming();
        for (int pass = 0; pass < 60; ++pass) Life::Live(Life::Pass);
    }
    OpenSlot(0);
}
BENCHMARK(ThreeMinutesOfBattles)->Unit(benchmark::kMillisecond);

}  // namespace
