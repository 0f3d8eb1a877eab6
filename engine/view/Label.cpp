/*
 * Lays out a text and keeps one texture for each line that has something to show. The setters that
 * change text, style, tint or outline end in LayOutAgain, which sets the content size and replaces
 * the lines at once. The letters are written by a function handed to each texture, with colour and
 * outline already in them, so Draw adds only the opacity.
 */
#include "Label.h"

#include <SDL.h>

#include <cmath>

#include "Canvas.h"
#include "Font.h"

Label::Label() {
    SetAnchor({0.5f, 0.5f});
}

std::unique_ptr<Label> Label::Create(std::string_view text, std::string_view font, float fontSize) {
    auto label = std::make_unique<Label>();
    // Set directly and not through SetText, so the text is laid out once, in SetFont.
    label->mText = text;
    label->SetFont(font, fontSize);
    return label;
}

void Label::SetText(std::string_view text) {
    if (text == mText) return;
    mText = text;
    LayOutAgain();
}

void Label::SetFont(std::string_view name, float fontSize) {
    // The old font is looked up before its name is replaced. Between two plain faces an outline
    // given by SetOutline stays.
    const Font &before = Font::Named(mStyle.font), &font = Font::Named(name);
    if (before.ownSize > 0 || font.ownSize > 0) {  // a lettering brings its outline and takes it along
        mOutlineColor = font.outlineColor;
        mOutline = font.outline;
    }
    mStyle.font = name;
    mStyle.fontSize = fontSize;
    LayOutAgain();
}

void Label::SetDimensions(Size dimensions) {
    mStyle.dimensions = dimensions;
    LayOutAgain();
}

void Label::SetAlignment(AlignX x, AlignY y) {
    mStyle.alignX = x;
    mStyle.alignY = y;
    LayOutAgain();
}

void Label::SetLineHeight(float height) {
    mStyle.lineHeight = height;
    LayOutAgain();
}

void Label::SetOutline(Color color, float width) {
    mOutlineColor = color;
    mOutline = width;
    LayOutAgain();
}

// The colour is part of the written lines, so a new tint needs new ones; an equal tint keeps them.
void Label::SetTint(Color tint) {
    if (tint == Tint()) return;
    Node::SetTint(tint);
    LayOutAgain();
}

void Label::LayOutAgain() {
    const TextLayout layout = LayOut(mText, mStyle);
    SetContentSize(layout.size);
    const Font& font = Font::Named(mStyle.font);
    const float size = font.SizeFor(mStyle.fontSize);
    // Some room around the letters, for slanted ends and the outline.
    const float side = 0.1f * size + mOutline, below = 0.35f * size + mOutline, above = 1.05f * size + mOutline;
    mLines.clear();
    for (const TextLayout::Line& line : layout.lines) {
        // An empty line keeps its place in the layout but needs no texture.
        if (line.width <= 0) continue;
        const Size area{std::ceil(line.width + 2 * side), std::ceil(below + above)};
        // The function may run after the label has changed or gone, so it holds copies of all but
        // the font, which has to outlive the texture.
        auto write = [&font, text = std::string(line.text), size, area, side, below, tint = Tint(),
                      outlineColor = mOutlineColor, outline = mOutline](float scale) {
            Image image = NewImage(static_cast<int>(std::ceil(area.width * scale)),
                                   static_cast<int>(std::ceil(area.height * scale)));
            // The start of the line within the picture, counted from its top. With size 20 and
            // outline 1 the side is 3, below is 8 and the height 30; at scale 2 the picture is 60
            // high and the start lies at (6, 44).
            const Vec2 start{side * scale, static_cast<float>(image->h) - below * scale};
            // The outline comes first, so that the letters lie on top of it.
            if (outline > 0) font.Write(*image, text, size * scale, start, outlineColor, outline * scale);
            font.Write(*image, text, size * scale, start, tint);
            return image;
        };
        mLines.push_back({std::make_shared<Texture>(Drawing{area, {}, write}), {line.start - Vec2{side, below}, area}});
    }
}

void Label::Draw(Canvas& canvas) {
    for (const Line& line : mLines)
        if (canvas.CanSee(line.area))
            canvas.Picture(*line.writing, {{}, line.area.size}, line.area, {Color::White, Opacity()});
}
