// A picture in memory, and the cache of those that were read from files or made at run time.
//
// Sizes are in design units; the pixels behind them follow the scale at which the picture is drawn, so that drawings
// stay crisp in any window. The cache is keyed by the plain name that the caller gave. Whoever keeps a pointer keeps
// the entry: RemoveUnused drops only what nobody else holds.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Geometry.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

// How far the borders of a picture reach in that a nine-slice panel must not stretch.
struct Insets {
    float left = 0, bottom = 0, right = 0, top = 0;
    friend bool operator==(const Insets&, const Insets&) = default;
};

// Pixels of our own; null when a file was unreadable.
struct FreeSurface {
    void operator()(SDL_Surface* surface) const;
};
using Image = std::unique_ptr<SDL_Surface, FreeSurface>;

// What a texture is made from: its size, and its pixels at any scale (pixels for each design unit).
struct Drawing {
    Size size;
    Insets insets;
    std::function<Image(float scale)> rasterise;  // may give another scale than asked: a photo has only its own
};

class Texture {
public:
    explicit Texture(Drawing drawing);
    ~Texture();
    Size ContentSize() const { return mDrawing.size; }
    // As the drawing itself says; a third of the picture on each side where it says nothing.
    Insets BorderInsets() const;

    // All that draws from this texture shows the other drawing from now on.
    void Replace(Drawing drawing);

    // The pixels to draw at this scale. Null while there is nothing to show.
    struct Pixels {
        SDL_Texture* texture = nullptr;
        float scaleX = 1, scaleY = 1;  // pixels for each design unit
        int width = 0, height = 0;
        bool opaque = false;
    };
    const Pixels* At(float scale, SDL_Renderer* renderer) const;

private:
    struct Level;
    Drawing mDrawing;
    mutable std::vector<std::unique_ptr<Level>> mLevels;
    mutable float mWanted = 0;  // the scale last asked for: only one that stays gets pixels of its own
};
using TexturePtr = std::shared_ptr<Texture>;

class Textures {
public:
    static Textures& Instance();
    TexturePtr Load(std::string_view name);        // from the cache or the file; null when there is none
    TexturePtr Find(std::string_view name) const;  // only what is in the cache
    void Add(std::string_view name, TexturePtr texture);
    void Remove(std::string_view name);
    // Puts another file's picture behind a cached name. Name not cached or file unreadable: nothing happens.
    void Replace(std::string_view name, std::string_view file);
    void RemoveUnused();
    void Clear();  // what is on screen keeps its pictures

private:
    std::map<std::string, TexturePtr, std::less<>> mTextures;
};
