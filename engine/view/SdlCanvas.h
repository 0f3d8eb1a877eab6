// Draws on an SDL renderer: a window's, or one over pixels in memory.
//
// An upright picture in its own size lands on whole pixels and is copied as it is, which is what makes software drawing
// fast; turned ones are drawn as triangles.
#pragma once
#include <memory>
#include <vector>

#include "Canvas.h"

struct SDL_Renderer;

class SdlCanvas : public Canvas {
public:
    explicit SdlCanvas(std::shared_ptr<SDL_Renderer> renderer) : mRenderer(std::move(renderer)) {}

    // From now on design points go through `toPixels`; only `visible` pixels are drawn. A lasting picture, as against a
    // frame of many, has every texture drawn at its exact scale at once.
    void Begin(const Transform& toPixels, const Rect& visible, bool lasting = false);
    float PixelsPerUnit() const { return mUsualScale; }

    void Picture(const Texture& texture, const Rect& from, const Rect& to, const Look& look) override;
    void Fill(const Rect& area, const Look& look) override;
    void PushClip(const Rect& area) override;
    void PopClip() override;
    bool CanSee(const Rect& area) const override;

private:
    void ApplyClip();

    std::shared_ptr<SDL_Renderer> mRenderer;
    std::vector<Rect> mClips;  // in pixels; the first is everything visible
    float mUsualScale = 1;
    int mFrame = 0;
    bool mLasting = false;
};
