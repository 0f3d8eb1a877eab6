#pragma once
#include <array>
#include <string_view>

// A text in the game's five languages. It reads as the text of the language that the player chose; one index for the
// whole process decides, so that changing the language touches no row.

enum class Language { SimplifiedChinese, TraditionalChinese, English, Japanese, Korean };

Language TextLanguage();
void SetTextLanguage(int index);  // an index that is no language counts as 0

struct TextGroup {
    std::array<std::string_view, 5> texts;

    // A language that has no text yet shows the English one.
    std::string_view In(Language language) const {
        const std::string_view text = texts[static_cast<int>(language)];
        return text.empty() ? texts[static_cast<int>(Language::English)] : text;
    }
    std::string_view Text() const { return In(TextLanguage()); }
    operator std::string_view() const { return Text(); }
    bool operator==(std::string_view text) const { return Text() == text; }
};
