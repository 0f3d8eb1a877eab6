// A frame of a crowded room in software: forty heroes walk about in the inn, by day and by lamplight. And how long it
// takes to enter one.
#include <benchmark/benchmark.h>

#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "LanguageManager.h"
#include "Layout.h"
#include "Screens.h"
#include "Store.h"
#include "Texture.h"
#include "Window.h"

namespace {

void Crowd(benchmark::State& state, int phase) {
    constexpr int count = 40;
    Store::Open("");
    RegisterScreens();
    DataManager::Instance()->calendar.phaseIndex = phase;
    EntityManager& heroes = *EntityManager::Instance();
    heroes.Clear(false);
    for (int i = 1; i <= count; ++i) {
        heroes.RegisterEntity(std::make_unique<Hero>(i, i % 5 + 1, -1), false);
        Hero& hero = *heroes.GetEntityFromID(i);
        hero.look = i;
        hero.location = Location::InnHall;
        const auto place = static_cast<float>(i);
        hero.MovingTo({place * 30, place * 5}, {1280 - place * 30, 200 - place * 4}, -1, -1, 20, 0);
    }
    const auto window = Window::Open({.offscreen = true});
    auto scene = std::make_unique<Scene>();
    scene->Add(ReadLayout("UISceneBuild04.ccbi"));
    Director::Instance().Run(std::move(scene));
    window->Run(60);
    for (auto _ : state) window->Run(1);
    Director::Instance().Quit();
    heroes.Clear(false);
}
// From the press on a house that nobody has entered yet to the first frame of its room.
void Enter(benchmark::State& state, const char* room) {
    RegisterScreens();
    const auto window = Window::Open({.offscreen = true});
    for (auto _ : state) {
        Textures::Instance().Clear();
        auto scene = std::make_unique<Scene>();
        scene->Add(ReadLayout(room));
        Director::Instance().Run(std::move(scene));
        window->Run(1);
    }
    Director::Instance().Quit();
}
BENCHMARK_CAPTURE(Enter, Church, "UISceneBuild00.ccbi")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Enter, Shop, "UISceneBuild05.ccbi")->Unit(benchmark::kMillisecond);

BENCHMARK_CAPTURE(Crowd, ByDay, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Crowd, ByLamplight, 4)->Unit(benchmark::kMillisecond);

}  // namespace
