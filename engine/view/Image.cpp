/*
 * Makes, loads and changes pictures held as SDL surfaces. Pixels are read and written through
 * PixelRow as 32-bit numbers and taken apart by shifts, with no check of the format, so a surface
 * has to come from NewImage or go through ToImage first; ReadImage and DrawSvg see to that
 * themselves. Scaled works in two passes with the weights from Shares, while Silhouette lays
 * shifted copies of the alpha over each other. Nothing is kept between calls.
 */
#include "Image.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <vector>

namespace {
constexpr Uint32 kFormat = SDL_PIXELFORMAT_ARGB8888;

// What one pixel of a scaled line takes from the line it is made from.
struct Share {
    // The first old pixel that counts; weights[i] belongs to old pixel from + i. The weights of
    // one share add up to about 1, so brightness stays as it was.
    int from;
    std::vector<float> weights;
};

// From 4 pixels to 2, the first new one covers old 0 to 2 and takes half of each. From 2 to 4, the
// second has its middle at 0.75 and covers 0.25 to 1.25: three quarters of old pixel 0 and one
// quarter of pixel 1.
std::vector<Share> Shares(int from, int to) {
    std::vector<Share> shares;
    const double step = static_cast<double>(from) / to;
    for (int i = 0; i < to; ++i) {
        // The stretch of the old line under the new pixel, at least one old pixel wide.
        const double middle = (i + 0.5) * step, reach = std::max(step, 1.0) / 2;
        // The tiny margins keep rounding errors from drawing in a further old pixel that is hardly
        // touched.
        const int first = static_cast<int>(std::floor(middle - reach + 1e-6));
        const int last = static_cast<int>(std::ceil(middle + reach - 1e-6));
        auto inside = [from](int at) { return std::clamp(at, 0, from - 1); };
        Share share{inside(first), std::vector<float>(inside(last - 1) - inside(first) + 1)};
        for (int at = first; at < last; ++at) {
            const double overlap = std::min(at + 1.0, middle + reach) - std::max<double>(at, middle - reach);
            // A stretch may hang over the edge when enlarging; what lies outside goes to the edge
            // pixel, so the sum stays whole. With 2 to 4, the first new pixel covers -0.25 to 0.75
            // and both parts land on old pixel 0.
            share.weights[inside(at) - share.from] += static_cast<float>(overlap / (2 * reach));
        }
        shares.push_back(std::move(share));
    }
    return shares;
}
}  // namespace

void FreeSurface::operator()(SDL_Surface* surface) const {
    SDL_FreeSurface(surface);
}

Image NewImage(int width, int height) {
    return Image(SDL_CreateRGBSurfaceWithFormat(0, std::max(width, 1), std::max(height, 1), 32, kFormat));
}

// The pitch counts bytes and may be more than four times the width, so the step down is made in
// bytes before the cast.
uint32_t* PixelRow(const SDL_Surface& image, int y) {
    return reinterpret_cast<uint32_t*>(static_cast<Uint8*>(image.pixels) + y * image.pitch);
}

Image ToImage(SDL_Surface* surface) {
    Image given(surface);
    // Null and pictures that already have the format pass straight through; otherwise a converted
    // copy goes out and the given surface is freed on return.
    if (!given || given->format->format == kFormat) return given;
    return Image(SDL_ConvertSurfaceFormat(given.get(), kFormat, 0));
}

Image ReadImage(const std::string& path) {
    return ToImage(IMG_Load(path.c_str()));
}

Image DrawSvg(std::string_view svg, int width, int height) {
    // The stream reads from the caller's text without copying it, and the loader leaves it open,
    // so it is closed here once the picture is drawn.
    SDL_RWops* stream = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    Image image = ToImage(IMG_LoadSizedSVG_RW(stream, width, height));
    SDL_RWclose(stream);
    return image;
}

bool SavePng(const SDL_Surface& image, const std::string& path) {
    return IMG_SavePNG(const_cast<SDL_Surface*>(&image), path.c_str()) == 0;
}

Image Scaled(const SDL_Surface& image, int width, int height) {
    Image scaled = NewImage(width, height);
    // Measured against the new picture and not the arguments, because NewImage raises sizes below
    // 1.
    const auto columns = Shares(image.w, scaled->w), rows = Shares(image.h, scaled->h);
    // Colours count as much as they cover: sums are taken of colour x alpha.
    struct Sum {
        float a = 0, r = 0, g = 0, b = 0;
    };
    // One new row at the old width: old rows are summed into it first, then its columns are
    // brought to the new width.
    std::vector<Sum> line(image.w);
    for (int y = 0; y < scaled->h; ++y) {
        std::ranges::fill(line, Sum{});
        for (size_t i = 0; i < rows[y].weights.size(); ++i) {
            const Uint32* from = PixelRow(image, rows[y].from + static_cast<int>(i));
            const float weight = rows[y].weights[i];
            for (int x = 0; x < image.w; ++x) {
                const float alpha = weight * static_cast<float>(from[x] >> 24);
                line[x].a += alpha;
                line[x].r += alpha * static_cast<float>(from[x] >> 16 & 255);
                line[x].g += alpha * static_cast<float>(from[x] >> 8 & 255);
                line[x].b += alpha * static_cast<float>(from[x] & 255);
            }
        }
        Uint32* to = PixelRow(*scaled, y);
        for (int x = 0; x < scaled->w; ++x) {
            Sum sum;
            for (size_t i = 0; i < columns[x].weights.size(); ++i) {
                const Sum& part = line[columns[x].from + i];
                const float weight = columns[x].weights[i];
                sum.a += weight * part.a, sum.r += weight * part.r, sum.g += weight * part.g, sum.b += weight * part.b;
            }
            // Without any alpha the pixel stays transparent as NewImage left it, and nothing is
            // divided by zero. Half opaque red and half clear black gives alpha 128 and still full
            // red, since the clear half adds no colour.
            if (sum.a <= 0) continue;
            auto byte = [](float value) { return static_cast<Uint32>(std::min(value + 0.5f, 255.f)); };
            to[x] = byte(sum.a) << 24 | byte(sum.r / sum.a) << 16 | byte(sum.g / sum.a) << 8 | byte(sum.b / sum.a);
        }
    }
    return scaled;
}

// The result has the size of the picture, so whatever would spread past its edges is cut off;
// leave an empty margin of that width around the shape.
Image Silhouette(const SDL_Surface& image, float wider) {
    std::vector<Uint8> alpha(static_cast<size_t>(image.w) * image.h), widened(alpha.size());
    for (int y = 0; y < image.h; ++y)
        std::transform(PixelRow(image, y), PixelRow(image, y) + image.w, &alpha[static_cast<size_t>(y) * image.w],
                       [](Uint32 pixel) { return static_cast<Uint8>(pixel >> 24); });
    const int reach = static_cast<int>(std::ceil(wider));
    for (int dy = -reach; dy <= reach; ++dy)
        for (int dx = -reach; dx <= reach; ++dx) {
            // Full within the radius, fading over one pixel at its rim. With wider = 1 the pixel
            // itself counts 256/256, a direct neighbour 128/256 and a diagonal one 21/256.
            const float covered = wider + 0.5f - std::hypot(static_cast<float>(dx), static_cast<float>(dy));
            const int share = static_cast<int>(std::clamp(covered, 0.f, 1.f) * 256);
            const int first = std::max(0, dx), last = std::min(image.w, image.w + dx);
            for (int y = std::max(0, dy); share > 0 && y < std::min(image.h, image.h + dy); ++y) {
                // from[x] is the alpha at (x - dx, y - dy); the bounds of both loops keep that
                // inside the picture. The strongest share wins, so overlapping copies don't add
                // up.
                const Uint8* from = alpha.data() + static_cast<ptrdiff_t>(y - dy) * image.w - dx;
                Uint8* to = widened.data() + static_cast<ptrdiff_t>(y) * image.w;
                for (int x = first; x < last; ++x) to[x] = std::max(to[x], static_cast<Uint8>(from[x] * share >> 8));
            }
        }
    Image shape = NewImage(image.w, image.h);
    for (int y = 0; y < image.h; ++y)
        std::transform(&widened[static_cast<size_t>(y) * image.w], &widened[static_cast<size_t>(y) * image.w] + image.w,
                       PixelRow(*shape, y), [](Uint8 covered) { return Uint32{covered} << 24 | 0xffffff; });
    return shape;
}

void Mirror(SDL_Surface& image) {
    for (int y = 0; y < image.h; ++y) std::reverse(PixelRow(image, y), PixelRow(image, y) + image.w);
}

bool IsOpaque(const SDL_Surface& image) {
    for (int y = 0; y < image.h; ++y)
        if (std::any_of(PixelRow(image, y), PixelRow(image, y) + image.w,
                        [](Uint32 pixel) { return pixel >> 24 < 255; }))
            return false;
    return true;
}
