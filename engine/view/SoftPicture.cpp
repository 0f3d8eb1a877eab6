/*
 * Draws pictures and plain colours onto a 32-bit surface by the processor alone. Upright pictures
 * go through Draw, which uses runs of equal treatment that the constructor finds once per image.
 * Turned or scaled ones go through EachLine, which walks the target line by line and maps each
 * pixel back into the source. Both kinds blend by shares of 256 and leave the target opaque. The
 * clip must lie within the surface, since rows are written without a further check.
 */
#include "SoftPicture.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>

namespace {
constexpr uint32_t kOpaque = 0xff000000;

// How much of 256 parts a colour with this alpha takes.
uint32_t ShareOf(uint32_t alpha) {
    // Adds 1 from 128 on, so 0 stays 0 and 255 becomes 256. Full alpha then takes the whole
    // colour, and dividing by 256 is a mere shift.
    return alpha + (alpha >> 7);
}

uint32_t Mixed(uint32_t color, uint32_t below, uint32_t share) {
    const uint32_t rest = 256 - share;
    // Red and blue share one multiplication, as the eight bits between them are free. The shares
    // add up to 256, so a sum is at most 255 * 256 and never spills into its neighbour. White over
    // black with alpha 128 has share 129 and gives 255 * 129 >> 8 = 128.
    const uint32_t redBlue = ((color & 0xff00ff) * share + (below & 0xff00ff) * rest) >> 8 & 0xff00ff;
    const uint32_t green = ((color >> 8 & 0xff) * share + (below >> 8 & 0xff) * rest) & 0xff00;
    return kOpaque | redBlue | green;
}

// Two pixels at once, each byte in a lane of its own.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Lanes = uint16_t __attribute__((vector_size(16)));

Lanes Lane(const uint32_t* pixels) {
    Bytes bytes;
    // Copied rather than cast, because a pixel pointer need not be aligned for eight bytes.
    std::memcpy(&bytes, pixels, sizeof bytes);
    return __builtin_convertvector(bytes, Lanes);
}

void Store(Lanes sums, uint32_t* to) {
    // Bytes 3 and 7 are the alphas of the two pixels in little-endian order. The blended alpha
    // means nothing and is overwritten.
    constexpr Bytes opaque{0, 0, 0, 255, 0, 0, 0, 255};
    const Bytes bytes = __builtin_convertvector(sums >> 8, Bytes) | opaque;
    std::memcpy(to, &bytes, sizeof bytes);
}

void Mix(const uint32_t* from, uint32_t* to, int count) {
    for (; count >= 2; count -= 2, from += 2, to += 2) {
        const auto a = static_cast<uint16_t>(ShareOf(from[0] >> 24)), b = static_cast<uint16_t>(ShareOf(from[1] >> 24));
        const Lanes share{a, a, a, a, b, b, b, b};
        // Each sum fits in 16 bits for the same reason as in Mixed, so pairs and the odd last
        // pixel come out alike.
        Store(Lane(from) * share + Lane(to) * (256 - share), to);
    }
    if (count) *to = Mixed(*from, *to, ShareOf(*from >> 24));
}

uint32_t Tinted(uint32_t pixel, Color tint, uint8_t opacity) {
    // A tint or opacity of 255 has share 256 and leaves its channel unchanged.
    const auto part = [pixel](int shift, uint8_t of) { return ((pixel >> shift & 0xff) * ShareOf(of) >> 8) << shift; };
    return part(24, opacity) | part(16, tint.r) | part(8, tint.g) | part(0, tint.b);
}

constexpr int kFraction = 24;  // bits behind the point: a picture of one pixel may fill the window

// A coordinate of the image, along a line of the surface.
struct Way {
    int64_t at, step;

    // Leaves the steps of the line that lead to 0 <= coordinate < size.
    void Narrow(int64_t size, int& first, int& last) const {
        // Division rounded up, for a positive b; for a <= 0 the language's rounding towards zero
        // already does that. With at -5, step 2 and size 4, the first step is up(5, 2) = 3 and the
        // end up(9, 2) = 5: steps 3 and 4 lead to 1 and 3.
        const auto up = [](int64_t a, int64_t b) { return a > 0 ? (a + b - 1) / b : a / b; };
        // Mirrors the coordinate within the size, so a falling line becomes a rising one with the
        // same valid steps.
        if (step < 0) return Way{size - 1 - at, -step}.Narrow(size, first, last);
        if (step == 0) {
            if (at < 0 || at >= size) last = first;
            return;
        }
        first = static_cast<int>(std::clamp<int64_t>(up(-at, step), first, last));
        last = static_cast<int>(std::clamp<int64_t>(up(size - at, step), first, last));
    }
};

// Hands over each line of pixels whose middles lie on the turned part, and where in that part the line begins.
template <class Draw>
void EachLine(const Transform& place, const SDL_Rect& part, const SDL_Rect& clip, Draw draw) {
    const Transform back = place.Inverse();
    // Turns a value into fixed point. The limit keeps it in range: 1e11 times 2^24 is about
    // 1.7e18, and 64 bits hold up to 9.2e18.
    const auto whole = [](float value) {
        constexpr float far = 1e11f;  // where next to nothing is left of a picture
        return static_cast<int64_t>(std::clamp(value, -far, far) * (1 << kFraction));
    };
    for (int y = clip.y; y < clip.y + clip.h; ++y) {
        // The middle of the pixel is mapped, not its corner. One pixel to the right then adds
        // back.a across and back.b down.
        const Vec2 from = back * Vec2{static_cast<float>(clip.x) + 0.5f, static_cast<float>(y) + 0.5f};
        Way across{whole(from.x - static_cast<float>(part.x)), whole(back.a)};
        Way down{whole(from.y - static_cast<float>(part.y)), whole(back.b)};
        int first = 0, last = clip.w;
        // The second call narrows what the first has left, so both coordinates stay inside the
        // part on every remaining step, and the drawing loops need no test of their own.
        across.Narrow(int64_t{part.w} << kFraction, first, last);
        down.Narrow(int64_t{part.h} << kFraction, first, last);
        across.at += first * across.step;
        down.at += first * down.step;
        if (first < last) draw(SDL_Rect{clip.x + first, y, last - first, 1}, across, down);
    }
}
}  // namespace

SoftPicture::SoftPicture(const SDL_Surface& image) : mImage(image) {
    mRows.reserve(image.h + 1);
    for (int y = 0; y < image.h; ++y) {
        // Holds the index of each row's first run. One more entry after the last row lets Draw
        // find the end of any row at line + 1.
        mRows.push_back(static_cast<uint32_t>(mRuns.size()));
        const uint32_t *row = PixelRow(image, y), *const end = row + image.w;
        const auto count = [&](auto belongs) {
            const uint32_t* const from = row;
            row = std::find_if_not(row, end, belongs);
            return static_cast<uint16_t>(row - from);
        };
        while (row < end) {
            // A run is clear pixels, then opaque, then partly clear ones, and each count may be 0.
            // Alphas 0, 0, 255, 128, 255 give {2, 1, 1} and {0, 1, 0}. Every pixel fits one of the
            // three, so each run moves on.
            Run& run = mRuns.emplace_back();
            run.skipped = count([](uint32_t pixel) { return pixel >> 24 == 0; });
            run.copied = count([](uint32_t pixel) { return pixel >> 24 == 255; });
            run.mixed = count([](uint32_t pixel) { return pixel >> 24 != 0 && pixel >> 24 != 255; });
        }
    }
    mRows.push_back(static_cast<uint32_t>(mRuns.size()));
}

void SoftPicture::Draw(SDL_Surface& onto, int x, int y, const SDL_Rect& clip) const {
    // The clip in columns of the image: for x = 10 and a clip from 15 with width 20, columns 5 to
    // 24 are drawn.
    const int left = clip.x - x, right = left + clip.w;
    for (int line = std::max(0, clip.y - y); line < std::min(mImage.h, clip.y + clip.h - y); ++line) {
        const uint32_t* const from = PixelRow(mImage, line);
        uint32_t* const to = PixelRow(onto, y + line);
        int at = 0;
        // Runs before the clip must still be counted to know the column, but the row ends as soon
        // as the clip does.
        for (uint32_t i = mRows[line]; i < mRows[line + 1] && at < right; ++i) {
            at += mRuns[i].skipped;
            const int copyEnd = at + mRuns[i].copied, mixEnd = copyEnd + mRuns[i].mixed;
            if (const int first = std::max(at, left), last = std::min(copyEnd, right); first < last)
                std::copy(from + first, from + last, to + x + first);
            if (const int first = std::max(copyEnd, left), last = std::min(mixEnd, right); first < last)
                Mix(from + first, to + x + first, last - first);
            at = mixEnd;
        }
    }
}

void SoftPicture::DrawTurned(SDL_Surface& onto, const Transform& place, const SDL_Rect& part, Color tint,
                             uint8_t opacity, const SDL_Rect& clip) const {
    const SDL_Rect all{0, 0, mImage.w, mImage.h};
    SDL_Rect there;
    if (!SDL_IntersectRect(&all, &part, &there)) return;
    const bool asItIs = tint == Color::White && opacity == 255;
    const uint32_t* const image = PixelRow(mImage, there.y) + there.x;
    // The distance between rows in pixels, which may be more than the image's width.
    const int64_t width = PixelRow(mImage, 1) - PixelRow(mImage, 0);
    EachLine(place, there, clip, [&](const SDL_Rect& line, Way across, Way down) {
        uint32_t* const to = PixelRow(onto, line.y) + line.x;
        for (int i = 0; i < line.w; ++i, across.at += across.step, down.at += down.step) {
            // Takes the one nearest pixel without smoothing. Both coordinates count from the
            // corner of `there`, as `image` does.
            uint32_t pixel = image[(down.at >> kFraction) * width + (across.at >> kFraction)];
            if (pixel >> 24 == 0) continue;
            if (!asItIs) pixel = Tinted(pixel, tint, opacity);
            to[i] = pixel >> 24 == 255 ? pixel : Mixed(pixel, to[i], ShareOf(pixel >> 24));
        }
    });
}

void SoftFillTurned(SDL_Surface& onto, const Transform& place, Color color, uint8_t opacity, const SDL_Rect& clip) {
    // The source is a square of one unit, so `place` carries the size as well as the turn.
    EachLine(place, {0, 0, 1, 1}, clip, [&](const SDL_Rect& line, Way, Way) { SoftFill(onto, line, color, opacity); });
}

void SoftFill(SDL_Surface& onto, const SDL_Rect& area, Color color, uint8_t opacity) {
    const uint32_t pixel = kOpaque | color.r << 16 | color.g << 8 | color.b, share = ShareOf(opacity);
    if (opacity == 255) {  // not by SDL_FillRect, which keeps to the clip of whatever SDL drew last
        for (int y = area.y; y < area.y + area.h; ++y) std::fill_n(PixelRow(onto, y) + area.x, area.w, pixel);
        return;
    }
    const uint32_t pair[] = {pixel, pixel};
    // The colour's part is the same for every pixel and is worked out once; only what lies below
    // is multiplied in the loop.
    const Lanes add = Lane(pair) * static_cast<uint16_t>(share), rest = Lanes{} + static_cast<uint16_t>(256 - share);
    for (int y = area.y; y < area.y + area.h; ++y) {
        uint32_t* const row = PixelRow(onto, y) + area.x;
        // Goes in pairs: a width of 5 handles pixels 0 to 3 here and leaves pixel 4 to the line
        // after it.
        for (int x = 0; x + 1 < area.w; x += 2) Store(add + Lane(row + x) * rest, row + x);
        if (area.w % 2) row[area.w - 1] = Mixed(pixel, row[area.w - 1], share);
    }
}
