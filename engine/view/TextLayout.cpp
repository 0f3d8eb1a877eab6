#include "TextLayout.h"

#include <algorithm>

#include "Characters.h"
#include "Font.h"

namespace {
// Chinese and Japanese characters and their punctuation: a line may end after each. Korean has words.
bool StandsAlone(char32_t c) {
    return (c >= 0x2e80 && c < 0xa4d0) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffe0) || c >= 0x20000;
}

// Katakana write names and foreign words.
bool IsKatakana(char32_t c) {
    return c >= 0x30a1 && c < 0x3100 && c != U'・';
}

// Punctuation and small kana, which must not stand at the beginning of a line.
bool ClosesOthers(char32_t c) {
    return std::u32string_view(
               U"、。，．！？：；・·）》」』】〕”’…～ー,.!?:;)]%ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ")
               .find(c) != std::u32string_view::npos;
}

// And such that must not stand at its end.
bool OpensOthers(char32_t c) {
    return std::u32string_view(U"（《「『【〔“‘([").find(c) != std::u32string_view::npos;
}

// A katakana word goes on, or a number is followed by what it counts.
bool Continues(char32_t last, char32_t c) {
    return IsKatakana(last) ? IsKatakana(c) : last >= '0' && last <= '9' && StandsAlone(c);
}

enum class Whole { Letters, Words, Phrases };

// A word, blanks, or a single character, with the punctuation around it: what no line break may part.
size_t EndOfPiece(std::string_view text, size_t at, Whole whole) {
    size_t next;
    const char32_t first = CharacterAt(text, at, next);
    if (OpensOthers(first) && next < text.size() && text[next] != ' ') return EndOfPiece(text, next, whole);
    bool complete = first != ' ' && (whole == Whole::Letters || StandsAlone(first));  // only punctuation may follow
    char32_t last = first;
    for (size_t end = next; end < text.size(); end = next) {
        const char32_t c = CharacterAt(text, end, next);
        if (!complete && first != ' ' && StandsAlone(c)) complete = true;  // a word in a Chinese sentence
        const bool joins = complete ? ClosesOthers(c) || (whole == Whole::Phrases && Continues(last, c))
                                    : (c == ' ') == (first == ' ') && !StandsAlone(c) && last != U'·';
        if (!joins) return end;
        last = c;
    }
    return text.size();
}

// Blanks at the end of a line reach out of the box.
std::vector<std::string_view> Wrapped(std::string_view paragraph, const Font& font, float size, float room,
                                      Whole whole) {
    std::vector<std::string_view> lines;
    float width = 0;
    size_t from = 0, end = 0, tooLong = 0;  // `end` is behind the line's last letter
    for (size_t at = 0; at < paragraph.size();) {
        size_t next = EndOfPiece(paragraph, at, at < tooLong ? Whole::Letters : whole);
        float wide = font.Width(paragraph.substr(at, next - at), size);
        if (wide > room && paragraph[at] != ' ') {  // no line has room for the word: it breaks between letters
            tooLong = next;
            next = EndOfPiece(paragraph, at, Whole::Letters);
            wide = font.Width(paragraph.substr(at, next - at), size);
        }
        const bool blank = paragraph[at] == ' ';
        if (!blank && width + wide > room && end > from) {
            lines.push_back(paragraph.substr(from, end - from));
            from = at;
            width = 0;
        }
        width += wide;
        if (!blank) end = next;
        at = next;
    }
    lines.push_back(paragraph.substr(from, end - from));
    return lines;
}

float Widest(std::string_view paragraph, const Font& font, float size, Whole whole) {
    float widest = 0;
    for (size_t at = 0, next; at < paragraph.size(); at = next) {
        next = EndOfPiece(paragraph, at, whole);
        widest = std::max(widest, font.Width(paragraph.substr(at, next - at), size));
    }
    return widest;
}

std::ptrdiff_t Pauses(const std::vector<std::string_view>& lines) {
    return std::count_if(lines.begin(), lines.end() - 1, [](std::string_view line) {
        for (const std::string_view mark : {"，", "。", "、", "；", "：", "！", "？", ",", ".", ";", ":", "!", "?"})
            if (line.ends_with(mark)) return true;
        return false;
    });
}

// Lines that end where the sentence pauses, else of about the same length, and no more of them: a single character
// below a full line looks lost.
std::vector<std::string_view> Balanced(std::vector<std::string_view> best, std::string_view paragraph, const Font& font,
                                       float size, float room, Whole whole) {
    const float widest = Widest(paragraph, font, size, whole);  // no word breaks for it
    auto pauses = Pauses(best);
    while ((room -= size / 2) >= widest) {
        std::vector<std::string_view> lines = Wrapped(paragraph, font, size, room, whole);
        if (lines.size() > best.size()) break;
        const auto more = Pauses(lines);
        if (more < pauses) continue;
        pauses = more;
        best = std::move(lines);
    }
    return best;
}

// Phrases stay whole, and the last character gets company, where that takes no more lines.
std::vector<std::string_view> Lines(std::string_view paragraph, const Font& font, float size, float room,
                                    AlignX align) {
    std::vector<std::string_view> lines = Wrapped(paragraph, font, size, room, Whole::Words);
    if (lines.size() < 2) return lines;
    Whole whole = Whole::Words;
    if (Widest(paragraph, font, size, Whole::Phrases) <= room) {
        std::vector<std::string_view> better = Wrapped(paragraph, font, size, room, Whole::Phrases);
        if (better.size() == lines.size()) {
            whole = Whole::Phrases;
            lines = std::move(better);
        }
    }
    if (align == AlignX::Center) return Balanced(std::move(lines), paragraph, font, size, room, whole);
    const float widest = Widest(paragraph, font, size, whole);
    while (font.Width(lines.back(), size) < 2.1f * size && (room -= size / 2) >= widest) {
        std::vector<std::string_view> narrower = Wrapped(paragraph, font, size, room, whole);
        if (narrower.size() > lines.size()) break;
        lines = std::move(narrower);
    }
    return lines;
}
}  // namespace

TextLayout LayOut(std::string_view text, const TextStyle& style) {
    const Font& font = Font::Named(style.font);
    const float size = font.SizeFor(style.fontSize), room = style.dimensions.width;
    TextLayout layout;
    for (size_t from = 0; from <= text.size() && !text.empty();) {
        const size_t end = std::min(text.find('\n', from), text.size());
        const std::string_view paragraph = text.substr(from, end - from);
        // Measured as a whole: in the sum of its words a long line comes out too short, and its end would be cut.
        for (const std::string_view line :
             room > 0 ? Lines(paragraph, font, size, room, style.alignX) : std::vector{paragraph}) {
            layout.lines.push_back({line, font.Width(line, size), {}});
            layout.size.width = std::max(layout.size.width, layout.lines.back().width);
        }
        from = end + 1;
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
