// A text. Its content size is right as soon as a setter returns, on screen or not.
//
// Without dimensions lines break only at "\n"; (w, 0) wraps at w and the height follows; (w, h) is a fixed box.
// Chinese and Japanese wrap between any two characters, other scripts between words. The tint colours the letters,
// not their outline.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Node.h"
#include "TextLayout.h"
#include "Texture.h"

class Label : public Node {
public:
    Label();
    // The font is a lettering, such as "magic.fnt", which has a size and colours of its own. Any other name, or none,
    // stands for the game's plain face.
    static std::unique_ptr<Label> Create(std::string_view text, std::string_view font = {}, float fontSize = 20);

    void SetText(std::string_view text);
    const std::string& Text() const { return mText; }
    void SetFont(std::string_view font, float fontSize);
    void SetFont(std::string_view font) { SetFont(font, mStyle.fontSize); }
    const std::string& FontName() const { return mStyle.font; }

    void SetDimensions(Size dimensions);
    void SetAlignment(AlignX x, AlignY y = AlignY::Top);
    void SetLineHeight(float height);  // 0: the font's own

    void SetTint(Color tint) override;
    void SetOutline(Color color, float width = 1);  // width 0: none

protected:
    void Draw(Canvas& canvas) override;

private:
    // Written when the line is first seen, in its colours: a tint given while drawing would cost far more.
    struct Line {
        TexturePtr writing;
        Rect area;
    };
    void LayOutAgain();

    std::string mText;
    TextStyle mStyle;
    std::vector<Line> mLines;
    Color mOutlineColor = Color::Black;
    float mOutline = 0;
};
