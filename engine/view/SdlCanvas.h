// Draws on an SDL renderer: a window's, or one over pixels in memory.
//
// An upright picture in its own size lands on whole pixels and is copied as it is, which is what makes software drawing
// fast; turned ones take their time.
#pragma once
#include <chrono>
#include <memory>
#include <optional>
#include <vector>

#include "Canvas.h"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Surface;

class SdlCanvas : public Canvas {
public:
    // `memory`: what the renderer draws on, if that is ordinary memory. Most pictures then go there directly.
    explicit SdlCanvas(std::shared_ptr<SDL_Renderer> renderer, SDL_Surface* memory = nullptr)
        : mRenderer(std::move(renderer)), mMemory(memory) {}

    // From now on design points go through `toPixels`; only `visible` pixels are drawn. A lasting picture, as against a
    // frame of many, has every texture drawn at its exact scale at once.
    void Begin(const Transform& toPixels, const Rect& visible, bool lasting = false);
    // So much of this frame goes to what has just opened, however long all else takes; the next ones go on with it.
    void DrawAheadFor(std::chrono::steady_clock::duration share) { mAheadLeft = share; }
    // Makes everything black, unless the first thing that is drawn covers it; End makes sure of that.
    void Clear(Size pixels);
    void End();
    // False when something of this frame is still to come.
    bool Complete() const { return mComplete; }

    void Picture(const Texture& texture, const Rect& from, const Rect& to, const Look& look) override;
    void Fill(const Rect& area, const Look& look) override;
    void Prepare(const Texture& texture) override;
    bool Ahead(const std::function<void()>& draw) override;
    void PushClip(const Rect& area) override;
    void PopClip() override;
    bool CanSee(const Rect& area) const override;

private:
    bool HasTime() const { return !mOnlyAhead || std::chrono::steady_clock::now() < mAheadEnd; }
    std::optional<SDL_Rect> GoIntoMemory(const SDL_Rect& place) const;
    void ApplyClip();
    void ClearUnless(bool opaque, const Rect& covered);

    std::shared_ptr<SDL_Renderer> mRenderer;
    SDL_Surface* mMemory;
    Rect mUncleared;           // in pixels, as the clips
    std::vector<Rect> mClips;  // the first is everything visible
    float mUsualScale = 1;
    int mFrame = 0;
    bool mLasting = false;
    bool mComplete = true;
    bool mOnlyAhead = false;  // nothing is shown
    bool mWaits = false;      // for another thread's picture
    std::chrono::steady_clock::duration mAheadLeft{};
    std::chrono::steady_clock::time_point mAheadEnd;
};
