#include "Texture.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <future>
#include <optional>
#include <utility>

#include "PictureFile.h"

// The pixels of one scale. A scale that passes by, as while a window pops up, gets none: the nearest one is stretched
// until the motion has come to rest.
struct Texture::Level {
    float scale = 0;
    bool mirrored = false;
    int asked = 0;   // the last frame that wanted it
    int steady = 0;  // how many frames have wanted it, without a longer break
    Pixels pixels{};
    std::future<Image> coming{};

    void Draw(const Drawing& drawing, const std::shared_ptr<SDL_Renderer>& to) {
        Take(coming.valid() ? coming.get() : drawing.draw(scale), to);
    }

    // Leaves a large picture to another thread, and takes it when that is done.
    void DrawInTime(const Drawing& drawing, const std::shared_ptr<SDL_Renderer>& to) {
        constexpr float kLarge = 300 * 300;
        constexpr int kThreads = 4;
        static std::atomic<int> busy = 0;
        if (!coming.valid()) {
            if (!drawing.byAnybody || drawing.size.width * drawing.size.height * scale * scale < kLarge)
                return Draw(drawing, to);
            if (busy == kThreads) return;
            ++busy;
            coming = std::async(std::launch::async, [draw = drawing.draw, at = scale] {
                Image image = draw(at);
                --busy;
                return image;
            });
        }
        if (coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Take(coming.get(), to);
    }

private:
    void Take(Image image, const std::shared_ptr<SDL_Renderer>& to) {
        if (!image) return;
        if (mirrored) Mirror(*image);
        pixels.Take(std::move(image), to);
    }
};

void Texture::Pixels::Take(Image image, const std::shared_ptr<SDL_Renderer>& renderer) {
    width = image->w;
    height = image->h;
    opaque = IsOpaque(*image);
    mRenderer = renderer;
    mImage = std::move(image);
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer.get(), &info);
    if (info.flags & SDL_RENDERER_SOFTWARE) return;
    OnRenderer();
    mImage = nullptr;
}

SDL_Texture* Texture::Pixels::OnRenderer() const {
    if (!mTexture) mTexture = SDL_CreateTextureFromSurface(mRenderer.lock().get(), mImage.get());
    return mTexture;
}

const SoftPicture* Texture::Pixels::InMemory() const {
    if (!mSoft && mImage) mSoft = std::make_unique<SoftPicture>(*mImage);
    return mSoft.get();
}

void Texture::Pixels::Free() {
    if (mTexture && !mRenderer.expired()) SDL_DestroyTexture(mTexture);  // else it went with its window
    *this = {};
}

Drawing DrawingOf(Image image) {
    if (!image) return {};
    const Size size{static_cast<float>(image->w), static_cast<float>(image->h)};
    std::shared_ptr<SDL_Surface> pixels = std::move(image);
    return {size, {}, [pixels, size](float scale) {
                const float used = std::min(scale, 1.0f);  // more pixels than it has would add nothing
                return Scaled(*pixels, static_cast<int>(std::lround(size.width * used)),
                              static_cast<int>(std::lround(size.height * used)));
            }};
}

Texture::Texture(Drawing drawing) : mDrawing(std::move(drawing)) {}

Texture::~Texture() {
    for (Level& level : mLevels) level.pixels.Free();
}

Insets Texture::BorderInsets() const {
    if (mDrawing.insets != Insets{}) return mDrawing.insets;
    const float x = mDrawing.size.width / 3, y = mDrawing.size.height / 3;
    return {x, y, x, y};
}

void Texture::Replace(Drawing drawing) {
    for (Level& level : mLevels) level.pixels.Free();
    mLevels.clear();
    const Size size = mDrawing.size;
    mDrawing = std::move(drawing);
    mShape = nullptr;
    const float larger = std::max(size.width / mDrawing.size.width, size.height / mDrawing.size.height);
    if (larger != 1) mDrawing.draw = [draw = mDrawing.draw, larger](float scale) { return draw(scale * larger); };
    mDrawing.size = size;
    ++mReplaced;
}

bool Texture::Shows(Vec2 at) const {
    constexpr float kSmall = 0.25f;
    constexpr uint32_t kFaint = 64;  // shadows are
    if (!mShape) mShape = Draw(kSmall);
    const int x = static_cast<int>(std::floor(at.x * kSmall)), y = static_cast<int>(std::floor(at.y * kSmall));
    return mShape && x >= 0 && y >= 0 && x < mShape->w && y < mShape->h && PixelRow(*mShape, y)[x] >> 24 > kFaint;
}

// A map that has come to rest at another scale shows hundreds of pictures that could be finer. They get it in turns, so
// that no frame halts: false when this one has done its share.
class Texture::Turn {
public:
    static bool Left(int frame) {
        constexpr std::chrono::milliseconds kShare{12};
        if (std::exchange(sFrame, frame) != frame) sSpent = {};
        return sSpent < kShare;
    }
    Turn() = default;
    ~Turn() { sSpent += std::chrono::steady_clock::now() - mStart; }

private:
    static inline int sFrame = 0;
    static inline std::chrono::steady_clock::duration sSpent{};
    const std::chrono::steady_clock::time_point mStart = std::chrono::steady_clock::now();
};

const Texture::Pixels* Texture::At(const Wish& wish, const std::shared_ptr<SDL_Renderer>& renderer) const {
    constexpr int kRest = 3, kBreak = 40;  // frames; a picture of a walking figure comes again with its next step
    if (!mDrawing.draw) return nullptr;
    for (Level& level : mLevels)
        if (level.pixels.width && level.pixels.mRenderer.lock() != renderer) level.pixels.Free();

    Level& exact = LevelFor(wish.scale, wish);
    if (exact.asked != wish.frame) {
        exact.steady = exact.asked > wish.frame - kBreak ? exact.steady + 1 : 1;
        exact.asked = wish.frame;
    }
    const bool isThere = wish.scale > 0;  // or it waits to grow, and its one pixel would stay until it is at rest
    if (!exact.pixels.width && isThere && (wish.atOnce || (exact.steady >= kRest && Turn::Left(wish.frame)))) {
        const Turn turn;
        wish.atOnce ? exact.Draw(mDrawing, renderer) : exact.DrawInTime(mDrawing, renderer);
    }
    if (exact.pixels.width) return &exact.pixels;

    // The smallest that is large enough, else the largest.
    Level* nearest = nullptr;
    for (Level& level : mLevels)
        if (level.pixels.width && level.mirrored == wish.mirrored &&
            (!nearest || (nearest->scale < wish.scale ? level.scale > nearest->scale
                                                      : level.scale >= wish.scale && level.scale < nearest->scale)))
            nearest = &level;
    if (!nearest) {
        // A node that is just growing will soon need its usual size.
        nearest = &LevelFor(std::max(wish.scale, wish.usual), wish);
        wish.mayWait ? nearest->DrawInTime(mDrawing, renderer) : nearest->Draw(mDrawing, renderer);
    }
    nearest->asked = wish.frame;
    return nearest->pixels.width ? &nearest->pixels : nullptr;
}

// The level of this scale, a new one in place of the one that nobody has wanted for the longest time.
Texture::Level& Texture::LevelFor(float scale, const Wish& wish) const {
    constexpr size_t kMost = 8;
    const float longest = std::max(mDrawing.size.width, mDrawing.size.height);
    for (Level& level : mLevels)
        if (level.mirrored == wish.mirrored && std::abs(level.scale - scale) * longest < 0.5f) return level;
    if (mLevels.size() < kMost) {
        mLevels.reserve(kMost);  // so that levels stay where they are
        return mLevels.emplace_back(Level{scale, wish.mirrored});
    }
    Level& oldest = *std::ranges::min_element(mLevels, {}, &Level::asked);
    oldest.pixels.Free();
    return oldest = Level{scale, wish.mirrored};
}

Textures& Textures::Instance() {
    static Textures* textures = new Textures;
    return *textures;
}

TexturePtr Textures::Load(std::string_view name) {
    if (TexturePtr known = Find(name)) return known;
    std::optional<Drawing> drawing = ReadPicture(name);
    if (!drawing) return nullptr;
    return mTextures[std::string(name)] = std::make_shared<Texture>(*std::move(drawing));
}

TexturePtr Textures::Find(std::string_view name) const {
    const auto at = mTextures.find(name);
    return at == mTextures.end() ? nullptr : at->second;
}

void Textures::Add(std::string_view name, TexturePtr texture) {
    mTextures[std::string(name)] = std::move(texture);
}

void Textures::Replace(std::string_view name, std::string_view file) {
    const TexturePtr texture = Find(name);
    if (!texture) return;
    if (std::optional<Drawing> drawing = ReadPicture(file)) texture->Replace(*std::move(drawing));
}

void Textures::RemoveUnused() {
    std::erase_if(mTextures, [](const auto& entry) { return entry.second.use_count() == 1; });
}

void Textures::Clear() {
    mTextures.clear();
}
