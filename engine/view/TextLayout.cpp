#include "TextLayout.h"

#include <algorithm>

#include "Characters.h"
#include "Font.h"

namespace {
// Chinese and Japanese characters and their punctuation: a line may end after each. Korean has words.
bool StandsAlone(char32_t c) {
    return (c >= 0x2e80 && c < 0xa4d0) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffe0) || c >= 0x20000;
}

// Punctuation and small kana, which must not stand at the beginning of a line.
bool ClosesOthers(char32_t c) {
    return std::u32string_view(
               U"、。，．！？：；）》」』】〕”’…～ー,.!?:;)]%ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ")
               .find(c) != std::u32string_view::npos;
}

// And such that must not stand at its end.
bool OpensOthers(char32_t c) {
    return std::u32string_view(U"（《「『【〔“‘([").find(c) != std::u32string_view::npos;
}

// A word, blanks, or a single character, with the punctuation around it: what no line break may part.
size_t EndOfPiece(std::string_view text, size_t at, bool letters) {
    size_t next;
    const char32_t first = CharacterAt(text, at, next);
    if (OpensOthers(first) && next < text.size() && text[next] != ' ') return EndOfPiece(text, next, letters);
    bool complete = first != ' ' && (letters || StandsAlone(first));  // only punctuation may follow
    for (size_t end = next; end < text.size(); end = next) {
        const char32_t c = CharacterAt(text, end, next);
        if (!complete && first != ' ' && StandsAlone(c)) complete = true;  // a word in a Chinese sentence
        const bool joins = complete ? ClosesOthers(c) : (c == ' ') == (first == ' ') && !StandsAlone(c);
        if (!joins) return end;
    }
    return text.size();
}
}  // namespace

TextLayout LayOut(std::string_view text, const TextStyle& style) {
    const Font& font = Font::Named(style.font);
    const float size = font.SizeFor(style.fontSize), room = style.dimensions.width;
    TextLayout layout;
    // Measured as a whole: in the sum of its words a long line comes out too short, and its end would be cut.
    auto add = [&](size_t from, size_t end) {
        const std::string_view line = text.substr(from, end - from);
        layout.lines.push_back({line, font.Width(line, size), {}});
        layout.size.width = std::max(layout.size.width, layout.lines.back().width);
    };
    for (size_t from = 0; from <= text.size() && !text.empty();) {
        const size_t paragraph = std::min(text.find('\n', from), text.size());
        const std::string_view whole = text.substr(0, paragraph);
        if (room <= 0) {
            add(from, paragraph);
            from = paragraph + 1;
            continue;
        }
        // Blanks at the end of a line reach out of the box: `end` is behind the last letter.
        float width = 0;
        size_t end = from, tooLong = 0;
        for (size_t at = from; at < paragraph;) {
            size_t next = EndOfPiece(whole, at, at < tooLong);
            float wide = font.Width(whole.substr(at, next - at), size);
            if (wide > room && whole[at] != ' ') {  // no line has room for the word: it breaks between letters
                tooLong = next;
                next = EndOfPiece(whole, at, true);
                wide = font.Width(whole.substr(at, next - at), size);
            }
            const bool blank = whole[at] == ' ';
            if (!blank && width + wide > room && end > from) {
                add(from, end);
                from = at;
                width = 0;
            }
            width += wide;
            if (!blank) end = next;
            at = next;
        }
        add(from, end);
        from = paragraph + 1;
    }

    // A line stands so that capitals and Chinese characters look centred in it.
    const float height = style.lineHeight > 0 ? style.lineHeight : size * 1.3f;
    const float all = height * static_cast<float>(layout.lines.size());
    if (style.dimensions.width > 0) layout.size.width = style.dimensions.width;
    layout.size.height = style.dimensions.height > 0 ? style.dimensions.height : all;
    const float free = layout.size.height - all;
    const float top = layout.size.height - free * static_cast<float>(style.alignY) / 2;
    for (size_t i = 0; i < layout.lines.size(); ++i) {
        TextLayout::Line& line = layout.lines[i];
        line.start = {(layout.size.width - line.width) * static_cast<float>(style.alignX) / 2,
                      top - height * static_cast<float>(i) - height / 2 - size * 0.37f};
    }
    return layout;
}
