#include "Label.h"

#include <SDL.h>

#include <cmath>

#include "Canvas.h"
#include "Font.h"

namespace {
Image WriteRun(const Font& font, const std::string& text, float size, Size area, Vec2 start, float outline,
               float scale) {
    Image image =
        NewImage(static_cast<int>(std::ceil(area.width * scale)), static_cast<int>(std::ceil(area.height * scale)));
    const Vec2 place{start.x * scale, static_cast<float>(image->h) - start.y * scale};
    font.Write(*image, text, size * scale, place, outline * scale);
    if (outline > 0 || font.ownSize == 0) return image;
    // A lettering runs from its upper to its lower colour over the height of a capital.
    for (int y = 0; y < image->h; ++y) {
        const float down = std::clamp((static_cast<float>(y) - place.y) / (0.8f * size * scale) + 1, 0.f, 1.f);
        auto mix = [down](uint8_t a, uint8_t b) { return static_cast<Uint32>(a + (b - a) * down); };
        const Uint32 color =
            mix(font.top.r, font.bottom.r) << 16 | mix(font.top.g, font.bottom.g) << 8 | mix(font.top.b, font.bottom.b);
        auto* row = reinterpret_cast<Uint32*>(static_cast<Uint8*>(image->pixels) + y * image->pitch);
        for (int x = 0; x < image->w; ++x) row[x] = (row[x] & 0xff000000) | color;
    }
    return image;
}
}  // namespace

Label::Label() {
    SetAnchor({0.5f, 0.5f});
}

std::unique_ptr<Label> Label::Create(std::string_view text, std::string_view font, float fontSize) {
    auto label = std::make_unique<Label>();
    label->mText = text;
    label->SetFont(font, fontSize);
    return label;
}

void Label::SetText(std::string_view text) {
    if (text == mText) return;
    mText = text;
    LayOutAgain();
}

void Label::SetFont(std::string_view font, float fontSize) {
    mStyle.font = font;
    mStyle.fontSize = fontSize;
    const Font& face = Font::Named(font);
    if (face.outline > 0) {
        mOutlineColor = face.outlineColor;
        mOutline = face.outline;
    }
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

void Label::SetLineSpacing(float spacing) {
    mStyle.lineSpacing = spacing;
    LayOutAgain();
}

void Label::SetBreaksWords(bool breaks) {
    mStyle.breaksWords = breaks;
    LayOutAgain();
}

void Label::SetOutline(Color color, float width) {
    mOutlineColor = color;
    mOutline = width;
    LayOutAgain();
}

void Label::LayOutAgain() {
    const TextLayout layout = LayOut(mText, mStyle);
    SetContentSize(layout.size);
    const Font& font = Font::Named(mStyle.font);
    const float size = font.ownSize > 0 ? font.ownSize : mStyle.fontSize;
    mLines.clear();
    for (const TextLayout::Line& line : layout.lines) {
        if (line.width <= 0) continue;
        // Some room around the letters for slanted ends and the outline.
        const float side = 0.1f * size + mOutline, below = 0.35f * size + mOutline, above = 1.05f * size + mOutline;
        const Size area{std::ceil(line.width + 2 * side), std::ceil(below + above)};
        auto written = [&](float outline) {
            return std::make_shared<Texture>(
                Drawing{area,
                        {},
                        [&font, text = std::string(line.text), size, area, start = Vec2{side, below},
                         outline](float scale) { return WriteRun(font, text, size, area, start, outline, scale); }});
        };
        mLines.push_back(
            {written(0), mOutline > 0 ? written(mOutline) : nullptr, {line.start - Vec2{side, below}, area}});
    }
}

void Label::Draw(Canvas& canvas) {
    for (const Line& line : mLines) {
        if (!canvas.CanSee(line.area)) continue;
        const Rect whole{{}, line.area.size};
        if (line.outline) canvas.Picture(*line.outline, whole, line.area, {mOutlineColor, Opacity()});
        canvas.Picture(*line.letters, whole, line.area, {Tint(), Opacity()});
    }
}
