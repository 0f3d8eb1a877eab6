// A picture that can be drawn, and the cache of those that were read from files or made at run time.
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
#include "Image.h"
#include "SoftPicture.h"

struct SDL_Renderer;
struct SDL_Texture;

// How far the borders of a picture reach in that a nine-slice panel must not stretch.
struct Insets {
    float left = 0, bottom = 0, right = 0, top = 0;
    friend bool operator==(const Insets&, const Insets&) = default;
};

// What a texture shows: its size, and its pixels at any scale (pixels for each design unit).
struct Drawing {
    Size size;
    Insets insets;
    std::function<Image(float scale)> draw;
    bool byAnybody = false;  // another thread may call `draw`
};
Drawing DrawingOf(Image image);

class Texture {
public:
    explicit Texture(Drawing drawing);
    ~Texture();
    Size ContentSize() const { return mDrawing.size; }
    // As the drawing itself says; a third of the picture on each side where it says nothing.
    Insets BorderInsets() const;
    // All that shows this texture shows the other drawing from now on, in the size of the first.
    void Replace(Drawing drawing);
    int Replaced() const { return mReplaced; }  // how often: for what was made from the pixels
    // Whether something is drawn at this place, which counts from the upper left corner.
    bool Shows(Vec2 at) const;
    Image Draw(float scale) const { return mDrawing.draw ? mDrawing.draw(scale) : nullptr; }

    // For canvases: the pixels to use now, null while there are none. `usual` is the scale of an unscaled node.
    class Pixels {
    public:
        int width = 0, height = 0;
        bool opaque = false;
        SDL_Texture* OnRenderer() const;
        const SoftPicture* InMemory() const;  // null with graphics hardware

    private:
        friend Texture;
        void Take(Image image, const std::shared_ptr<SDL_Renderer>& renderer);
        void Free();
        std::weak_ptr<SDL_Renderer> mRenderer;
        // With graphics hardware the texture is all there is; without it each form is made when it is first drawn.
        mutable SDL_Texture* mTexture = nullptr;
        mutable std::unique_ptr<SoftPicture> mSoft;
        Image mImage;
    };
    struct Wish {
        float scale, usual;
        bool mirrored;
        int frame;
        bool atOnce;   // exactly this scale, even if it is never asked for again
        bool mayWait;  // null is an answer while another thread draws a large picture
    };
    const Pixels* At(const Wish& wish, const std::shared_ptr<SDL_Renderer>& renderer) const;

private:
    struct Level;
    class Turn;
    Level& LevelFor(float scale, const Wish& wish) const;
    Drawing mDrawing;
    int mReplaced = 0;
    mutable std::vector<Level> mLevels;
    mutable Image mShape;  // small, and only of those that were asked
};
using TexturePtr = std::shared_ptr<Texture>;

class Textures {
public:
    static Textures& Instance();
    TexturePtr Load(std::string_view name);        // from the cache or the file; null when there is none
    TexturePtr Find(std::string_view name) const;  // only what is in the cache
    void Add(std::string_view name, TexturePtr texture);
    // Puts another file's picture behind a cached name. Name not cached or file unreadable: nothing happens.
    void Replace(std::string_view name, std::string_view file);
    void RemoveUnused();
    void Clear();  // what is on screen keeps its pictures

private:
    std::map<std::string, TexturePtr, std::less<>> mTextures;
};
