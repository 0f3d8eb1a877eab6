// Writes down the pictures and colours of a frame, to hand them straight to SDL: what a frame costs at the very least
// without a game behind it.
#pragma once
#include <SDL.h>

#include "Director.h"
#include "SdlCanvas.h"
#include "Texture.h"
#include "Window.h"

// A canvas that records where it would draw. The constructor lets the director draw one frame into
// it, and Draw can then repeat that frame as often as wanted, in the same order, so later quads
// still cover earlier ones.
class Quads : public SdlCanvas {
public:
    explicit Quads(const Window& window) : SdlCanvas(window.Renderer()), mRenderer(window.Renderer()) {
        // The matrix turns y around: a point at 100, 0 goes to 100, 720. The calls that Draw makes
        // from here reach the overrides below, as the members are ready by then.
        Begin({1, 0, 0, -1, 0, 720}, {{}, {1280, 720}}, true);
        Director::Instance().Draw(*this);
    }
    void Draw() const {
        for (const auto& [texture, to, look, opaque] : mQuads) {
            const SDL_BlendMode blend = opaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
            if (texture) {
                // SDL keeps the blend mode with the texture, so it is set anew for each quad.
                SDL_SetTextureBlendMode(texture, blend);
                SDL_RenderCopy(mRenderer.get(), texture, nullptr, &to);
            } else {
                SDL_SetRenderDrawBlendMode(mRenderer.get(), blend);
                SDL_SetRenderDrawColor(mRenderer.get(), look.tint.r, look.tint.g, look.tint.b, look.opacity);
                SDL_RenderFillRect(mRenderer.get(), &to);
            }
        }
        SDL_RenderPresent(mRenderer.get());
    }

private:
    void Picture(const Texture& texture, const Rect&, const Rect& to, const Look& look) override {
        // Turning y around makes d negative, hence the minus; a negative a means mirrored. What is
        // fully clear or out of sight is not even looked up, and nothing is recorded without
        // pixels.
        const Texture::Pixels* pixels =
            look.opacity && CanSee(to) ? texture.At({-mSpace.d, 1, mSpace.a < 0, 1, true, false}, mRenderer) : nullptr;
        if (pixels) Add(pixels->OnRenderer(), to, look, pixels->opaque);
    }
    void Fill(const Rect& area, const Look& look) override {
        if (look.opacity && CanSee(area)) Add(nullptr, area, look, look.opacity == 255);
    }
    void Add(SDL_Texture* texture, const Rect& to, const Look& look, bool opaque) {
        const Rect on = mSpace * to;
        int width = static_cast<int>(on.size.width), height = static_cast<int>(on.size.height);
        // A picture takes its texture's own size, so SDL copies it without scaling. Only fills
        // keep the size worked out from the matrix.
        if (texture) SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
        mQuads.push_back(
            {texture, {static_cast<int>(on.MinX()), static_cast<int>(on.MinY()), width, height}, look, opaque});
    }
    struct Quad {
        // Not owned, and null for a plain fill. The texture has to live for as long as Draw is
        // called.
        SDL_Texture* texture;
        SDL_Rect to;
        Look look;
        bool opaque;
    };
    std::shared_ptr<SDL_Renderer> mRenderer;
    std::vector<Quad> mQuads;
};
