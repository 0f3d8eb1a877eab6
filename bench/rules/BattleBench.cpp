// Three minutes of absence in a town of 200 heroes, who are all out fighting.
#include <benchmark/benchmark.h>

#include "Battle.h"
#include "BattleManager.h"
#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "Random.h"
#include "Store.h"

namespace {

constexpr int kParties = 40, kPartySize = 5;

void SendOut() {
    EntityManager& heroes = *EntityManager::Instance();
    constexpr int classes[kPartySize] = {22, 31, 41, 52, 21};
    for (int party = 0; party < kParties; ++party)
        for (int member = 0; member < kPartySize; ++member) {
            const int id = 1 + party * kPartySize + member, level = 10 + party;
            auto hero = std::make_unique<Hero>(id, classes[member], -1);
            hero->exp = DataHelper::HeroTotalExpByLev(level);
            hero->CalHeroLevel(hero->exp);
            hero->teamId = 1 + party * kPartySize;
            hero->food = 100;
            heroes.RegisterEntity(std::move(hero), false);
        }
}

void ThreeMinutesOfBattles(benchmark::State& state) {
    Store::Open("");
    Clock::Set(1700000000);
    OpenSlot(0);
    SendOut();
    BattleManager& battles = *BattleManager::Instance();
    for (auto _ : state) {
        state.PauseTiming();
        battles.Clear(false);
        Random::Seed(7);
        for (Hero* hero : EntityManager::Instance()->Heroes()) hero->food = 100;
        for (int party = 0; party < kParties; ++party)
            battles.RegisterBattle(1 + party * kPartySize, 100 * (1 + party / 10) + 1);
        Hero::s_hero_update_dt = 3;
        state.ResumeTiming();
        for (int pass = 0; pass < 60; ++pass) {
            for (int step = 0; step < 6; ++step) battles.Update(0.5f);
        }
    }
    int left = 0;
    for (int party = 0; party < kParties; ++party) left += battles.GetBattleFromID(1 + party * kPartySize) != nullptr;
    state.counters["still fighting"] = left;
    EntityManager::Instance()->Clear(false);
    Store::Open("");
}
BENCHMARK(ThreeMinutesOfBattles)->Unit(benchmark::kMillisecond);

}  // namespace
