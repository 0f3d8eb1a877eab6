// 200 heroes who walk over a map of 3000 x 2000 in software, all classes and half of them to the left: a frame while
// the map scrolls, and the first second, in which their poses are drawn.
#include <benchmark/benchmark.h>

#include "Director.h"
#include "PictureFile.h"
#include "Skeleton.h"
#include "Sprite.h"
#include "Window.h"

namespace {
constexpr int kFigures = 200;

std::string Digits(int number, size_t count) {
    std::string digits = std::to_string(number);
    return std::string(count - std::min(count, digits.size()), '0') + digits;
}

// Answers the town under which the map and the figures hang.
Node* OpenTown() {
    constexpr int kClasses[] = {1, 2, 3, 4, 5, 21, 22, 31, 32, 41, 42, 51, 52};
    auto scene = std::make_unique<Scene>();
    Node* town = scene->Add(std::make_unique<Node>());
    auto map = Sprite::Create(WholeFrame(std::make_shared<Texture>(
        *SvgDrawing(R"(<svg width="3000" height="2000"><rect width="3000" height="2000" fill="#7fa65a"/></svg>)"))));
    map->SetPosition(1000, 600);
    town->Add(std::move(map));
    for (int i = 0; i < kFigures; ++i) {
        const int gender = i % 2, look = 1 + i * 7 % 45;
        auto hero = Skeleton::Create("hero" + Digits(kClasses[i % 13], 2) + std::to_string(gender), 0.72f);
        const std::string face = (gender ? "f" : "m") + Digits(look, 3);
        hero->SetAttachment("face", "face", face + ".png");
        hero->SetAttachment("face", "face_3", face + "_3.png");
        hero->Play(6, "unit_walk", true);
        hero->Advance(static_cast<float>(i % 10) * 0.05f);
        hero->SetPosition(static_cast<float>(i * 173 % 1280), static_cast<float>(i * 97 % 640));
        hero->SetScaleX(i / 2 % 2 ? 1 : -1);
        town->Add(std::move(hero));
    }
    Director::Instance().Run(std::move(scene));
    return town;
}

void WalkingFigures(benchmark::State& state) {
    const auto window = Window::Open({.offscreen = true});
    Node* town = OpenTown();
    for (int i = 0; i < 150; ++i) window->Frame();
    float x = 0;
    for (auto _ : state) {
        town->SetPosition(x = x < 200 ? x + 1.3f : 0, 0);
        window->Frame();
    }
    Director::Instance().Quit();
}
BENCHMARK(WalkingFigures)->Unit(benchmark::kMillisecond);

void FirstSecondOfFigures(benchmark::State& state) {
    const auto window = Window::Open({.offscreen = true});
    for (auto _ : state) {
        PosePictures::Instance().Clear();
        OpenTown();
        for (int i = 0; i < 30; ++i) window->Frame();
    }
    Director::Instance().Quit();
}
BENCHMARK(FirstSecondOfFigures)->Unit(benchmark::kMillisecond);
}  // namespace
