// The characters of a UTF-8 text.
#pragma once
#include <cstddef>
#include <string>
#include <string_view>

inline bool StartsCharacter(char byte) {
    return (byte & 0xc0) != 0x80;
}

// `next` becomes the place of the one behind it.
inline char32_t CharacterAt(std::string_view text, std::size_t at, std::size_t& next) {
    const auto first = static_cast<unsigned char>(text[at]);
    const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
    char32_t character = more ? first & (0x3f >> more) : first;
    next = at + 1;
    for (int i = 0; i < more && next < text.size(); ++i, ++next) character = character << 6 | (text[next] & 0x3f);
    return character;
}

// One line, cut after so many whole characters.
inline std::string FirstLine(std::string_view text, int characters) {
    text = text.substr(0, text.find_first_of("\r\n"));
    std::size_t end = 0;
    for (; end < text.size(); ++end)
        if (StartsCharacter(text[end]) && characters-- == 0) break;
    return std::string(text.substr(0, end));
}
