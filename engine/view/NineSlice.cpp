/*
 * Draws a picture as three rows of three parts, so that the borders keep their size while the
 * middle stretches. Draw chooses between one texture that Make has put together and the nine
 * separate pictures of DrawParts, which serve very large panels and those that have just changed.
 * Both ways take their cuts from CutsOf. Make shares its textures among equal panels through a
 * static list.
 */
#include "NineSlice.h"

#include <SDL.h>

#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "Canvas.h"

NineSlice::NineSlice() {
    SetAnchor({0.5f, 0.5f});
}

std::unique_ptr<NineSlice> NineSlice::Create(std::string_view picture) {
    return Create(PictureOrTile(picture));
}

std::unique_ptr<NineSlice> NineSlice::Create(FramePtr frame) {
    auto panel = std::make_unique<NineSlice>();
    panel->SetFrame(std::move(frame));
    return panel;
}

bool NineSlice::SetFrame(FramePtr frame) {
    if (!frame) return false;
    mFrame = std::move(frame);
    SetContentSize(mFrame->ContentSize());
    return true;
}

namespace {
// Where the borders lie, along one axis, in the picture and on the panel. Smaller than its borders, a panel squeezes
// them.
struct Cuts {
    std::array<float, 4> from, to;
    Cuts(float start, float length, float first, float last, float wanted) {
        // With borders of 20 and 20, a panel of 100 gets the cuts 0, 20, 80, 100. One of 30
        // squeezes them by 0.75 to 0, 15, 15, 30, and the middle vanishes. The 1 avoids a division
        // by zero without borders.
        const float squeeze = std::min(1.f, wanted / std::max(first + last, 1.f));
        from = {start, start + first, start + length - last, start + length};
        to = {0, first * squeeze, wanted - last * squeeze, wanted};
    }
};

// From the left, and from the top.
std::pair<Cuts, Cuts> CutsOf(const Frame& frame, Size wanted) {
    const Rect& part = frame.area;
    const Insets borders = frame.texture->BorderInsets();
    return {Cuts(part.MinX(), part.size.width, borders.left, borders.right, wanted.width),
            Cuts(part.MinY(), part.size.height, borders.top, borders.bottom, wanted.height)};
}
}  // namespace

void NineSlice::Draw(Canvas& canvas) {
    constexpr float kLargest = 2048;  // no renderer takes pictures of any size
    const Size size = ContentSize();
    // Written this way round, the test also turns away sizes that are not a number.
    if (!mFrame || !(size.width > 0 && size.height > 0)) return;
    if (size.width > kLargest || size.height > kLargest) return DrawParts(canvas);
    const Made made{size, mFrame->texture.get(), mFrame->area, mFrame->texture->Replaced()};
    if (made != mMade) {
        // The first time, the texture is made at once. After a change the parts are drawn for one
        // frame; if the next frame finds the same values, Make is called.
        const bool changes = mMade.from != nullptr;
        mMade = made;
        mWhole = nullptr;
        if (changes) return DrawParts(canvas);  // perhaps again in the next frame, as a bar that fills
    }
    if (!mWhole) mWhole = Make(made, mFrame);
    // Tint and opacity are applied here and aren't part of Made, so panels of different colours
    // can share a texture.
    canvas.Picture(*mWhole, {{}, size}, {{}, size}, {Tint(), Opacity()});
}

void NineSlice::DrawParts(Canvas& canvas) const {
    const auto [x, y] = CutsOf(*mFrame, ContentSize());
    for (int j = 0; j < 3; ++j)
        for (int i = 0; i < 3; ++i) {
            const Rect from{{x.from[i], y.from[j]}, {x.from[i + 1] - x.from[i], y.from[j + 1] - y.from[j]}};
            // The cuts count from the top, the node's y from the bottom: in a panel 100 high with
            // a top border of 20, the top row starts at y = 80.
            const Rect to{{x.to[i], y.to[3] - y.to[j + 1]}, {x.to[i + 1] - x.to[i], y.to[j + 1] - y.to[j]}};
            if (to.size.width > 0 && to.size.height > 0)
                canvas.Picture(*mFrame->texture, from, to, {Tint(), Opacity()});
        }
}

TexturePtr NineSlice::Make(const Made& made, const FramePtr& frame) {
    // Weak, so a texture goes when the last panel lets go of it. Expired entries are swept out
    // before the search.
    static std::vector<std::pair<Made, std::weak_ptr<Texture>>> all;
    std::erase_if(all, [](const auto& entry) { return entry.second.expired(); });
    for (const auto& [known, texture] : all)
        if (known == made) return texture.lock();

    auto draw = [frame, size = made.size](float scale) -> Image {
        const Image source = frame->texture->Draw(scale);
        if (!source) return nullptr;
        auto at = [](float value, float perUnit) { return static_cast<int>(std::lround(value * perUnit)); };
        const float perX = static_cast<float>(source->w) / frame->texture->ContentSize().width;
        const float perY = static_cast<float>(source->h) / frame->texture->ContentSize().height;
        Image panel = NewImage(at(size.width, scale), at(size.height, scale));
        const auto [x, y] = CutsOf(*frame, size);
        for (int j = 0; j < 3; ++j)
            for (int i = 0; i < 3; ++i) {
                const int left = at(x.from[i], perX), top = at(y.from[j], perY);
                // Edges are rounded, not widths: at scale 1.5 a cut at 15 becomes pixel 23, where
                // one part ends and the next begins, without a gap.
                const int toLeft = at(x.to[i], scale), toTop = at(y.to[j], scale);
                const SDL_Rect from{left, top, at(x.from[i + 1], perX) - left, at(y.from[j + 1], perY) - top};
                const SDL_Rect to{toLeft, toTop, at(x.to[i + 1], scale) - toLeft, at(y.to[j + 1], scale) - toTop};
                if (from.w > 0 && from.h > 0 && to.w > 0 && to.h > 0)
                    SDL_SoftStretchLinear(source.get(), &from, panel.get(), &to);
            }
        return panel;
    };
    const TexturePtr texture = std::make_shared<Texture>(Drawing{made.size, {}, draw});
    all.emplace_back(made, texture);
    return texture;
}
