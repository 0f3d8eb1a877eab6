// A frame of the real town map in software, all buildings standing and 200 heroes on the streets: at rest, while it is
// dragged, from afar, at night. "Sdl" hands the same pictures and colours straight to SDL. Then the first frame, which
// draws whatever is in view.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "DataManager.h"
#include "Director.h"
#include "Files.h"
#include "MainTown.h"
#include "Screens.h"
#include "SdlCanvas.h"
#include "Skeleton.h"
#include "Window.h"
#include "buildingConfig.h"

namespace {
constexpr int kHeroes = 200;

// Adds bare skeletons, no heroes with a life of their own. Places, poses and directions are
// computed from the index, so each run draws the same crowd.
void AddHeroes(MainTown& map) {
    constexpr const char* kClasses[] = {"hero011", "hero020", "hero031", "hero040", "hero051",
                                        "hero210", "hero311", "hero410", "hero511", "hero520"};
    for (int i = 0; i < kHeroes; ++i) {
        auto hero = Skeleton::Create(kClasses[i % 10], 0.65f);
        hero->Play(6, "unit_walk", true);
        // Shifts the step by class, from 0 to 0.45, so that the streets don't walk in unison.
        hero->Advance(static_cast<float>(i % 10) * 0.05f);
        // Scatters them without chance: hero 11 stands at 803, 467. 173 shares no factor with
        // 1800, so no two of the 200 get the same x.
        hero->SetPosition(700 + static_cast<float>(i * 173 % 1800), 400 + static_cast<float>(i * 97 % 1000));
        // Turns after every two heroes, not every other one, so that heroes of the same class face
        // both ways: 0 is mirrored, 10 is not.
        hero->SetScaleX(i / 2 % 2 ? 1 : -1);
        map.mHeroContainer->Add(std::move(hero), 0, 5000 + i);
    }
}

// Levels and phase are set first, so that the scene is created with them. The map returned belongs
// to the running scene and must not be used after Quit().
MainTown& OpenMap(int phase = 1) {
    RegisterScreens();
    DataManager& town = *DataManager::Instance();
    for (int id = Building::Church; id <= Building::Harbour; ++id) town.build[id].level = 3;
    town.calendar.phaseIndex = phase;
    Director::Instance().Run(MainTown::createScene("MainTown.ccbi"));
    return *MainTown::Self();
}

// With a size of the map, and how far it moves with each frame.
void Show(benchmark::State& state, float scale, float step, int phase) {
    const auto window = Window::Open({.offscreen = true});
    MainTown& map = OpenMap(phase);
    AddHeroes(map);
    map.mZoom->SetScale(scale);
    // Untimed frames, so that what is drawn for the first time doesn't count.
    for (int i = 0; i < 240; ++i) window->Frame();
    const Vec2 from = map.mZoom->Position();
    float x = 0;
    for (auto _ : state) {
        // With a step of 3.3 the map moves for 61 frames up to 201.3, then jumps back to 0; with a
        // step of 0 it stays where it is.
        x = x < 200 ? x + step : 0;
        map.mZoom->SetPosition(from - Vec2{x, x / 2});
        window->Frame();
    }
    Director::Instance().Quit();
}
BENCHMARK_CAPTURE(Show, AtRest, 1, 0, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Show, Dragged, 1, 3.3f, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Show, FromAfar, 0.1f, 0, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Show, AtNight, 1, 0, 4)->Unit(benchmark::kMillisecond);

// Writes down what a frame draws.
class Quads : public SdlCanvas {
public:
    explicit Quads(const Window& window) : SdlCanvas(window.Renderer()), mRenderer(window.Renderer()) {
        // Turns the y axis over, from upwards to SDL's downwards: 0 becomes 720 and 720 becomes 0.
        Begin({1, 0, 0, -1, 0, 720}, {{}, {1280, 720}}, true);
    }
    // Asks for the pixels at the scale and mirroring of the present space, and notes them instead
    // of drawing. What is transparent or out of view is left out.
    void Picture(const Texture& texture, const Rect&, const Rect& to, const Look& look) override {
        const Texture::Pixels* pixels =
            look.opacity && CanSee(to) ? texture.At({-mSpace.d, 1, mSpace.a < 0, 1, true}, mRenderer) : nullptr;
        if (pixels) Add(pixels->OnRenderer(), to, look, pixels->opaque);
    }
    void Fill(const Rect& area, const Look& look) override {
        if (look.opacity && CanSee(area)) Add(nullptr, area, look, look.opacity == 255);
    }
    // Replays the notes in the order they were made, since later quads lie over earlier ones.
    // Opaque ones are copied without blending.
    void Draw() const {
        for (const auto& [texture, to, look, opaque] : mQuads) {
            const SDL_BlendMode blend = opaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
            if (texture) {
                SDL_SetTextureBlendMode(texture, blend);
                SDL_RenderCopy(mRenderer.get(), texture, nullptr, &to);
            } else {
                SDL_SetRenderDrawBlendMode(mRenderer.get(), blend);
                SDL_SetRenderDrawColor(mRenderer.get(), look.tint.r, look.tint.g, look.tint.b, look.opacity);
                SDL_RenderFillRect(mRenderer.get(), &to);
            }
        }
    }

private:
    void Add(SDL_Texture* texture, const Rect& to, const Look& look, bool opaque) {
        const Rect on = mSpace * to;
        int width = static_cast<int>(on.size.width), height = static_cast<int>(on.size.height);
        // A picture takes the size of its texture, not that of the area, so SDL copies it pixel
        // for pixel without scaling. Plain fills keep the area's size, cut to whole pixels.
        if (texture) SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
        mQuads.push_back(
            {texture, {static_cast<int>(on.MinX()), static_cast<int>(on.MinY()), width, height}, look, opaque});
    }
    struct Quad {
        // Null for a plain fill. Not owned: the notes hold only as long as the texture does, so
        // nothing may clear the textures before the last Draw().
        SDL_Texture* texture;
        SDL_Rect to;
        Look look;
        bool opaque;
    };
    std::shared_ptr<SDL_Renderer> mRenderer;
    std::vector<Quad> mQuads;
};

void Sdl(benchmark::State& state, int phase) {
    const auto window = Window::Open({.offscreen = true});
    AddHeroes(OpenMap(phase));
    for (int i = 0; i < 240; ++i) window->Frame();
    Quads quads(*window);
    // The scene is walked through once, before the loop. After that only SDL works, so the
    // distance to Show() with the same phase is the cost of everything above SDL.
    Director::Instance().Draw(quads);
    for (auto _ : state) {
        quads.Draw();
        SDL_RenderPresent(window->Renderer().get());
    }
    Director::Instance().Quit();
}
BENCHMARK_CAPTURE(Sdl, AtRest, 1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Sdl, AtNight, 4)->Unit(benchmark::kMillisecond);

void FirstFrame(benchmark::State& state) {
    const auto window = Window::Open({.offscreen = true});
    for (auto _ : state) {
        OpenMap();
        window->Frame();
        // Clearing is left out of the time, but creating the scene at the top of the loop is in
        // it. With both stores empty, the next iteration has to draw everything again.
        state.PauseTiming();
        Director::Instance().Quit();
        Frames::Instance().Clear();
        Textures::Instance().Clear();
        state.ResumeTiming();
    }
}
BENCHMARK(FirstFrame)->Unit(benchmark::kMillisecond);
}  // namespace
