// Breaks a text into lines and measures them: the one layout that labels are measured by and drawn from.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Geometry.h"

enum class AlignX : uint8_t { Left, Center, Right };
enum class AlignY : uint8_t { Top, Center, Bottom };

struct TextStyle {
    std::string font;
    float fontSize = 20;
    float lineHeight = 0;
    Size dimensions;
    AlignX alignX = AlignX::Left;
    AlignY alignY = AlignY::Top;
};

struct TextLayout {
    struct Line {
        std::string_view text;  // of the text that was laid out
        float width;
        Vec2 start;  // of its base line, from the lower left corner
    };
    std::vector<Line> lines;
    Size size;
};

TextLayout LayOut(std::string_view text, const TextStyle& style);
