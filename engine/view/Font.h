// The faces that texts are set in. A name with ".fnt" is a lettering of ours: a face with a size and colours of its
// own, described in "letterings.txt". Any other name stands for the plain face with the forms of its language.
#pragma once
#include <string>
#include <string_view>

#include "Geometry.h"
#include "Image.h"

class Font {
public:
    static const Font& Named(std::string_view name);

    // How far the text reaches at this size, in design units.
    float Width(std::string_view text, float size) const;
    // White letters (or their outline) on transparent ground: `place` in pixels is where the writing begins and its
    // base line, `size` counts in pixels too.
    void Write(SDL_Surface& onto, std::string_view text, float size, Vec2 place, float outline = 0) const;

    // Letterings only: 0 and white for plain faces.
    float ownSize = 0, outline = 0;
    Color top, bottom, outlineColor = Color::Black;

private:
    static Font Read(std::string_view name);
    int mForms = 2;  // which language's forms: the place in the font collection
    bool mBold = false;
};
