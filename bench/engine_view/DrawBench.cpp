// A frame of a full town in software: a map of 3000 x 2000 that scrolls, and 200 figures on it, half of them looking
// left. Once through the node tree, and once the same pictures handed straight to SDL.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "Director.h"
#include "Label.h"
#include "NineSlice.h"
#include "PictureFile.h"
#include "Sprite.h"
#include "Window.h"

namespace {
constexpr int kFigures = 200;

FramePtr Drawn(const char* svg) {
    return WholeFrame(std::make_shared<Texture>(*SvgDrawing(svg)));
}

FramePtr Map() {
    return Drawn(R"(<svg xmlns="http://www.w3.org/2000/svg" width="3000" height="2000">
        <rect width="3000" height="2000" fill="#7fa65a"/><path d="M0 400L3000 1500V1700L0 600Z" fill="#d9c08c"/></svg>)");
}

FramePtr Figure() {
    return Drawn(R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="90">
        <circle cx="30" cy="22" r="18" fill="#f0c9a0"/><path d="M12 40H48L54 86H6Z" fill="#8a4b3a"/></svg>)");
}

// Spreads the figures without chance, so both ways of drawing get the same places. 173 and 1280
// share no factor, so no two of the 200 stand at the same x. Figure 8 comes to 1384 % 1280 = 104
// and 776 % 720 = 56.
Vec2 Place(int i) {
    return {static_cast<float>(i * 173 % 1280), static_cast<float>(i * 97 % 720)};
}

void Nodes(benchmark::State& state) {
    const auto window = Window::Open({.offscreen = true});
    auto scene = std::make_unique<Scene>();
    // Map and figures hang under one node, so a single SetPosition scrolls them all.
    Node* town = scene->Add(std::make_unique<Node>());
    auto map = Sprite::Create(Map());
    map->SetPosition(1000, 600);
    town->Add(std::move(map));
    const FramePtr figure = Figure();
    for (int i = 0; i < kFigures; ++i) {
        auto hero = Sprite::Create(figure);
        hero->SetPosition(Place(i));
        // Even figures are mirrored, odd ones are not.
        hero->SetScaleX(i % 2 ? 1 : -1);
        town->Add(std::move(hero));
    }
    Director::Instance().Run(std::move(scene));
    for (int i = 0; i < 5; ++i) window->Frame();  // draws the pictures
    float x = 0;
    for (auto _ : state) {
        // Moves on by 1.3 until x has passed 200, then starts again at 0. The fraction keeps the
        // town off whole pixels in most frames, and the map is wide enough that its edge never
        // comes into view.
        town->SetPosition(x = x < 200 ? x + 1.3f : 0, 0);
        window->Frame();
    }
    Director::Instance().Quit();
}
BENCHMARK(Nodes)->Unit(benchmark::kMillisecond);

void StraightToSdl(benchmark::State& state) {
    const auto window = Window::Open({.offscreen = true});
    SDL_Renderer* renderer = window->Renderer().get();
    // Answers a bare SDL texture, which owns nothing. The frames it came from are therefore kept
    // in map and figure until the loop is over.
    auto pixels = [&](const FramePtr& frame) {
        return frame->texture->At({1, 1, false, 1, true}, window->Renderer())->OnRenderer();
    };
    const FramePtr map = Map(), figure = Figure();
    SDL_Texture *ground = pixels(map), *hero = pixels(figure);
    // The ground covers its whole rectangle with solid colour and can be copied without blending.
    // A figure has clear corners and can't.
    SDL_SetTextureBlendMode(ground, SDL_BLENDMODE_NONE);
    SDL_SetTextureBlendMode(hero, SDL_BLENDMODE_BLEND);
    int x = 0;
    for (auto _ : state) {
        x = x < 200 ? x + 1 : 0;
        // The same spot as the map's node at 1000, 600, taken by its centre: left is 1000 - 1500 =
        // -500, and as SDL counts y downwards, top is 720 - (600 + 1000) = -880.
        const SDL_Rect all{x - 500, -880, 3000, 2000};
        SDL_RenderCopy(renderer, ground, nullptr, &all);
        for (int i = 0; i < kFigures; ++i) {
            // Place gives the centre with y upwards, SDL wants the upper left corner. Half of 60 x
            // 90 is taken off, so figure 1 at 173, 97 lands at 143 + x, 720 - 97 - 45 = 578.
            const SDL_Rect place{static_cast<int>(Place(i).x) - 30 + x, 720 - static_cast<int>(Place(i).y) - 45, 60,
                                 90};
            SDL_RenderCopy(renderer, hero, nullptr, &place);
        }
        SDL_RenderPresent(renderer);
    }
}
BENCHMARK(StraightToSdl)->Unit(benchmark::kMillisecond);

// Thirty panels with two labels each: a long list.
void Panels(benchmark::State& state) {
    const auto window = Window::Open({.offscreen = true});
    auto scene = std::make_unique<Scene>();
    const FramePtr box =
        Drawn(R"(<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" data-borders="14 14 14 14">
        <rect width="48" height="48" rx="12" fill="#f3e3c0"/></svg>)");
    for (int i = 0; i < 30; ++i) {
        auto panel = NineSlice::Create(box);
        panel->SetPreferredSize({400, 66});
        // Three columns and ten rows, with gaps of 20 and 4 between the panels. Panel 4 is in
        // column 1 and row 1, at 630, 106.
        panel->SetPosition(210.f + static_cast<float>(i % 3) * 420, 36.f + static_cast<float>(i / 3) * 70);
        for (float y : {20.f, 46.f}) {
            auto label = Label::Create("A hero of the town, level 12 镇长您好");
            label->SetTint(Color::Black);
            label->SetPosition(200, y);
            panel->Add(std::move(label));
        }
        scene->Add(std::move(panel));
    }
    Director::Instance().Run(std::move(scene));
    // No frames are run beforehand, so the first pass also pays for whatever is drawn for the
    // first time.
    for (auto _ : state) window->Frame();
    Director::Instance().Quit();
}
BENCHMARK(Panels)->Unit(benchmark::kMillisecond);

void LabelText(benchmark::State& state) {
    const auto label = Label::Create("");
    int i = 0;
    // The number grows with each pass, so the label never gets the text that it already has.
    for (auto _ : state) label->SetText("12:" + std::to_string(i++) + " left until the bread is done");
}
BENCHMARK(LabelText)->Unit(benchmark::kMicrosecond);
}  // namespace
