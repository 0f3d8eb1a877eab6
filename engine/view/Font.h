// The faces that texts are set in. A name with ".fnt" is a lettering of ours: a face with a size and colours of its
// own, described in "letterings.txt". Any other name stands for the plain face. Both have the letters' forms of the
// player's language: one character is written differently in Japan, Taiwan and China.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "Geometry.h"
#include "Image.h"

class Font {
public:
    static const Font& Named(std::string_view name);

    // Where to get letters that our own face lacks: a font file, and the place in it. The app knows the system's fonts.
    struct Source {
        std::string file;
        int place = 0;
    };
    static inline std::function<Source(char32_t letter, bool bold)> others;
    // The text without the letters that can't be drawn.
    static std::string Drawable(std::string_view text);

    // How far the text reaches at this size, in design units.
    float Width(std::string_view text, float size) const;
    // Writes over what is there: `place` in pixels is where the writing begins and its base line, `size` counts in
    // pixels too. With an outline, only that is drawn; the letters come after it.
    void Write(SDL_Surface& onto, std::string_view text, float size, Vec2 place, Color color, float outline = 0) const;

    float SizeFor(float wanted) const { return ownSize > 0 ? ownSize : wanted; }

    // Letterings only: 0 and black for plain faces.
    float ownSize = 0, outline = 0;
    Color outlineColor = Color::Black;

private:
    Color Shaded(Color color, float below) const;  // so far below the base line, in sizes
    static Font Read(std::string_view name);
    Color mTop, mBottom;  // a lettering runs from one to the other over the height of a capital
    mutable std::map<std::string, float, std::less<>> mWidths;  // of texts that were measured before, at a size of 1
    int mForms = 0;                                             // the place in the font collection
    bool mBold = false;
};
