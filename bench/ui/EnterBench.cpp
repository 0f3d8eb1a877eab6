// From the press that enters a slot to the town's first frame, when no town has been drawn before.
#include <benchmark/benchmark.h>

#include "Dawnhall.h"
#include "Director.h"
#include "Frame.h"
#include "Login.h"
#include "SaveSlots.h"
#include "Screens.h"
#include "Window.h"

namespace {
void EnterTown(benchmark::State& state) {
    RegisterScreens();
    const auto window = Window::Open({.offscreen = true});
    FoundTown(0, "Here");
    for (auto _ : state) {
        state.PauseTiming();
        Director::Instance().Quit();
        Frames::Instance().Clear();
        Textures::Instance().Clear();
        Director::Instance().Run(Login::createScene("Login.ccbi"));
        window->Run(30);
        state.ResumeTiming();
        EnterSlot(0);
        Dawnhall::Open();
        window->Run(2);
    }
    Director::Instance().Quit();
}
BENCHMARK(EnterTown)->Unit(benchmark::kMillisecond);
}  // namespace
