/*
 * Draws pictures and fills through an SDL renderer, or straight into its memory where that is
 * possible. Begin sets the transform and the outermost clip; each drawing call then turns its area
 * into pixels, drops what cannot be seen and picks a route: a direct copy, an SDL copy, or two
 * triangles for what is turned. Clear is only noted and carried out by the first drawing call that
 * does not cover everything, or by End. Within Ahead the same drawing code runs against a
 * deadline, but only asks textures for their pixels.
 */
#include "SdlCanvas.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "Texture.h"

namespace {
// Halves go the same way on both sides of zero, and so does what is a half but for its last digits: pictures that meet
// still do when they move.
int Whole(float value) {
    // So 2.5 and 2.49 both give 3, and -2.5 gives -2.
    constexpr float half = 0.5f + 1.0f / 64;
    return static_cast<int>(std::floor(value + half));
}

Rect Common(const Rect& a, const Rect& b) {
    // Areas that lie apart give a size of 0, never a negative one.
    const Vec2 from{std::max(a.MinX(), b.MinX()), std::max(a.MinY(), b.MinY())};
    return {
        from,
        {std::max(0.f, std::min(a.MaxX(), b.MaxX()) - from.x), std::max(0.f, std::min(a.MaxY(), b.MaxY()) - from.y)}};
}

SDL_Rect Whole(const Rect& area) {
    // Rounds the edges, not the size, so neighbours share theirs: 0 to 10.4 and 10.4 to 20.8
    // become 0 to 10 and 10 to 21, without a gap.
    const int x = Whole(area.MinX()), y = Whole(area.MinY());
    return {x, y, Whole(area.MaxX()) - x, Whole(area.MaxY()) - y};
}

SDL_Rect Around(const Rect& area) {
    const int x = static_cast<int>(std::floor(area.MinX())), y = static_cast<int>(std::floor(area.MinY()));
    return {x, y, static_cast<int>(std::ceil(area.MaxX())) - x, static_cast<int>(std::ceil(area.MaxY())) - y};
}

// Leads from the pixels of a picture, whose upper left corner is 0, 0, to where its `part` fills `area`.
Transform PlaceOf(const Rect& part, const Rect& area) {
    // The y factor is negative because pictures run down and areas run up: the part's top edge
    // lands on area.MaxY(). The part must not be empty, since its size divides.
    const float x = area.size.width / part.size.width, y = -area.size.height / part.size.height;
    return {x, 0, 0, y, area.MinX() - part.MinX() * x, area.MaxY() - part.MinY() * y};
}

SDL_BlendMode Blend(const Canvas::Look& look, bool opaque) {
    return opaque && look.opacity == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
}

// Two triangles over `area` of the node's space; with a texture, over its part `from` in pixels.
void DrawTurned(SDL_Renderer* renderer, const Transform& space, const Rect& area, const Canvas::Look& look,
                SDL_Texture* texture = nullptr, const SDL_FRect& part = {}) {
    const SDL_Color color{look.tint.r, look.tint.g, look.tint.b, look.opacity};
    auto corner = [&](float x, float y) {
        const Vec2 at = space * Vec2{area.MinX() + x * area.size.width, area.MinY() + y * area.size.height};
        // `part` holds shares of the texture from 0 to 1, as SDL_RenderGeometry takes them; 1 - y
        // turns the picture's downward y around.
        return SDL_Vertex{{at.x, at.y}, color, {part.x + x * part.w, part.y + (1 - y) * part.h}};
    };
    const SDL_Vertex corners[] = {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)};
    const int triangles[] = {0, 1, 2, 0, 2, 3};
    SDL_RenderGeometry(renderer, texture, corners, 4, triangles, 6);
}
}  // namespace

void SdlCanvas::Begin(const Transform& toPixels, const Rect& visible, bool lasting) {
    mSpace = toPixels;
    mInherited = {};
    mUsualScale = std::abs(toPixels.a);
    mLasting = lasting;
    mComplete = true;
    ++mFrame;
    // The first clip stays for the whole frame, and every drawing call reads the last one; so each
    // PopClip needs its PushClip.
    mClips.assign(1, visible);
    ApplyClip();
}

void SdlCanvas::Picture(const Texture& texture, const Rect& from, const Rect& to, const Look& own) {
    const Look look = own * mInherited;
    const Rect on = mSpace * to;
    constexpr float kMost = 30000;  // SDL stretches nothing beyond that safely
    if (look.opacity == 0 || !on.Intersects(mClips.back()) || on.size.width > kMost || on.size.height > kMost) return;
    if (!HasTime()) return;

    // Design y runs up and pixel y down, so the usual d is negative. A picture flipped top to
    // bottom takes the turned route.
    const bool upright = mSpace.Upright() && mSpace.d < 0;
    // The longer of the two axes counts, so a picture stretched one way still gets enough pixels
    // for it.
    const float scale = std::max(std::hypot(mSpace.a, mSpace.b), std::hypot(mSpace.c, mSpace.d));
    const bool mirrored = upright && mSpace.a < 0;
    const Texture::Pixels* const pixels =
        texture.At({scale, mUsualScale, mirrored, mFrame, mLasting, mOnlyAhead}, mRenderer);
    if (mOnlyAhead) {
        // Asking is all that happens ahead of time; a picture that is not there yet makes Ahead
        // report that it is not ready.
        if (pixels && mMemory) pixels->InMemory();
        mWaits = mWaits || !pixels;
        return;
    }
    if (!pixels) return;

    const float perX = static_cast<float>(pixels->width) / texture.ContentSize().width;
    const float perY = static_cast<float>(pixels->height) / texture.ContentSize().height;
    SDL_Rect part{Whole(from.MinX() * perX), Whole(from.MinY() * perY), 0, 0};
    part.w = Whole(from.MaxX() * perX) - part.x;
    part.h = Whole(from.MaxY() * perY) - part.y;
    if (part.w <= 0 || part.h <= 0) return;
    // The pixels come already mirrored, so the part is counted from the other side: in a width of
    // 100, a part 30 wide at 10 is found at 60.
    if (mirrored) part.x = pixels->width - part.x - part.w;

    // Stands after the last early return and before any drawing: earlier, a picture that is then
    // skipped could use up the pending clear; later, the black would wipe out what was drawn.
    ClearUnless(upright && pixels->opaque && look.opacity == 255, on);
    if (const SoftPicture* soft = mMemory && !upright ? pixels->InMemory() : nullptr) {
        const Rect taken{{static_cast<float>(part.x), static_cast<float>(part.y)},
                         {static_cast<float>(part.w), static_cast<float>(part.h)}};
        if (const auto seen = GoIntoMemory(Around(on)))
            soft->DrawTurned(*mMemory, mSpace * PlaceOf(taken, to), part, look.tint, look.opacity, *seen);
        return;
    }
    if (!upright) {
        SDL_SetTextureBlendMode(pixels->OnRenderer(), Blend(look, pixels->opaque));
        const auto width = static_cast<float>(pixels->width), height = static_cast<float>(pixels->height);
        DrawTurned(mRenderer.get(), mSpace, to, look, pixels->OnRenderer(),
                   {static_cast<float>(part.x) / width, static_cast<float>(part.y) / height,
                    static_cast<float>(part.w) / width, static_cast<float>(part.h) / height});
        return;
    }
    SDL_Rect place = Whole(on);
    // Rounding must not stretch a picture by one pixel: that would blur it, and cost a scaled copy. The parts of a
    // panel have to meet instead.
    const bool whole = part.w == pixels->width && part.h == pixels->height;
    // For example, 33 pixels placed from 10.5 to 43.4 would round to 11 and 43, only 32 wide; this
    // gives the 33 back.
    if (whole && std::abs(on.size.width - static_cast<float>(part.w)) < 1) place.w = part.w;
    if (whole && std::abs(on.size.height - static_cast<float>(part.h)) < 1) place.h = part.h;
    const bool asItIs = place.w == part.w && place.h == part.h && look.tint == Color::White && look.opacity == 255;
    if (const SoftPicture* soft = mMemory && asItIs ? pixels->InMemory() : nullptr) {
        // Passes the place where the whole picture's corner would lie; `seen` cuts it down to the
        // part.
        if (const auto seen = GoIntoMemory(place)) soft->Draw(*mMemory, place.x - part.x, place.y - part.y, *seen);
        return;
    }
    SDL_Texture* const handle = pixels->OnRenderer();
    SDL_SetTextureBlendMode(handle, Blend(look, pixels->opaque));
    // SDL keeps tint and opacity with the texture, so they are set for each copy, even when plain;
    // otherwise those of the last use would show.
    SDL_SetTextureColorMod(handle, look.tint.r, look.tint.g, look.tint.b);
    SDL_SetTextureAlphaMod(handle, look.opacity);
    SDL_RenderCopy(mRenderer.get(), handle, &part, &place);
}

void SdlCanvas::Fill(const Rect& area, const Look& own) {
    const Look look = own * mInherited;
    const Rect on = mSpace * area;
    if (look.opacity == 0 || mOnlyAhead || !on.Intersects(mClips.back())) return;
    ClearUnless(mSpace.Upright() && look.opacity == 255, on);
    SDL_SetRenderDrawBlendMode(mRenderer.get(), Blend(look, true));
    const bool upright = mSpace.Upright();
    const SDL_Rect place = upright ? Whole(on) : Around(on);
    if (mMemory) {
        const auto seen = GoIntoMemory(place);
        if (seen && upright) SoftFill(*mMemory, *seen, look.tint, look.opacity);
        // The unit square stands in for a picture here, so PlaceOf leads from it to the turned
        // area.
        if (seen && !upright)
            SoftFillTurned(*mMemory, mSpace * PlaceOf({{}, {1, 1}}, area), look.tint, look.opacity, *seen);
        return;
    }
    if (!upright) return DrawTurned(mRenderer.get(), mSpace, area, look);
    SDL_SetRenderDrawColor(mRenderer.get(), look.tint.r, look.tint.g, look.tint.b, look.opacity);
    SDL_RenderFillRect(mRenderer.get(), &place);
}

// What can be seen of this place, after SDL has drawn all that it still keeps to itself.
std::optional<SDL_Rect> SdlCanvas::GoIntoMemory(const SDL_Rect& place) const {
    const SDL_Rect clip = Whole(mClips.back());
    SDL_Rect seen;
    if (!SDL_IntersectRect(&place, &clip, &seen)) return std::nullopt;
    // What SDL has queued would otherwise be drawn later, on top of the pixels that are now
    // written directly.
    SDL_RenderFlush(mRenderer.get());
    return seen;
}

void SdlCanvas::Clear(Size pixels) {
    mUncleared = {{}, pixels};
}

void SdlCanvas::ClearUnless(bool opaque, const Rect& covered) {
    // Emptied at once, so only the first drawing call after Clear decides. An opaque backdrop over
    // all of it saves the black; a small button does not.
    const Rect all = std::exchange(mUncleared, {});
    if (all.size == Size{} || (opaque && Common(Common(covered, mClips.back()), all) == all)) return;
    SDL_RenderSetClipRect(mRenderer.get(), nullptr);
    SDL_SetRenderDrawColor(mRenderer.get(), 0, 0, 0, 255);
    SDL_RenderClear(mRenderer.get());
    ApplyClip();
}

void SdlCanvas::End() {
    ClearUnless(false, {});
}

void SdlCanvas::Prepare(const Texture& texture) {
    // Asks as for a lasting picture and not as ahead of time, whatever the canvas is doing at the
    // moment.
    texture.At({mUsualScale, mUsualScale, false, mFrame, true, false}, mRenderer);
}

bool SdlCanvas::Ahead(const std::function<void()>& draw) {
    if (mLasting) return true;
    // Calls may be nested: only the outermost sets the deadline and takes what is left of the
    // share. With 5 ms, a first call that uses 3 leaves 2 for the next. mWaits starts afresh, so
    // that each call answers for its own drawing.
    const bool within = std::exchange(mOnlyAhead, true), waited = std::exchange(mWaits, false);
    if (!within) mAheadEnd = std::chrono::steady_clock::now() + mAheadLeft;
    draw();
    // Must come before mOnlyAhead is put back, since outside of Ahead HasTime is true.
    const bool ready = HasTime() && !mWaits;
    if (!within) mAheadLeft = mAheadEnd - std::chrono::steady_clock::now();
    mOnlyAhead = within;
    mWaits = waited || !ready;
    mComplete = mComplete && ready;
    return ready;
}

void SdlCanvas::PushClip(const Rect& area) {
    // Cut by the clip before it, so an inner clip can never show more than the outer one. It is
    // kept in pixels, so later changes of mSpace do not move it.
    mClips.push_back(Common(mSpace * area, mClips.back()));
    ApplyClip();
}

void SdlCanvas::PopClip() {
    mClips.pop_back();
    ApplyClip();
}

bool SdlCanvas::CanSee(const Rect& area) const {
    // Also false once the time for drawing ahead is over.
    return (mSpace * area).Intersects(mClips.back()) && HasTime();
}

void SdlCanvas::ApplyClip() {
    // Rounded just as in GoIntoMemory, so both routes cut at the same pixels.
    const SDL_Rect place = Whole(mClips.back());
    SDL_RenderSetClipRect(mRenderer.get(), &place);
}
