/*
 * Turns each three bytes into four letters of six bits and back. Both ways gather a group in one
 * number, the first byte highest, and share one table: encoding looks up by place, decoding
 * searches for the place. Nothing is kept between calls.
 */
#include "Base64.h"

#include <cstdint>

static constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string Base64Encode(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t at = 0; at < bytes.size(); at += 3) {
        const std::string_view group = bytes.substr(at, 3);
        std::uint32_t bits = 0;
        for (std::size_t i = 0; i < 3; ++i)
            bits = bits << 8 | (i < group.size() ? static_cast<unsigned char>(group[i]) : 0);
        // One byte fills two letters, two bytes fill three: "M" becomes "TQ==".
        for (std::size_t i = 0; i < 4; ++i) text += i <= group.size() ? kLetters[bits >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::string Base64Decode(std::string_view text) {
    std::string bytes;
    std::uint32_t bits = 0;
    int letters = 0;  // of the present group
    for (const char letter : text) {
        if (letter == '=') break;
        const std::size_t value = kLetters.find(letter);
        if (value == kLetters.npos) continue;
        bits = bits << 6 | static_cast<std::uint32_t>(value);
        if (++letters < 4) continue;
        // Bits of earlier groups may still stand above the lowest 24; the cast drops them.
        for (const int shift : {16, 8, 0}) bytes += static_cast<char>(bits >> shift);
        letters = 0;
    }
    if (letters == 0 || text.find('=') == text.npos) return bytes;
    if (letters == 1) return {};
    // Moves a short group to where a whole one would stand: "TQ" gives 0x4D0, then 0x4D0000, whose
    // top byte is "M".
    bits <<= 6 * (4 - letters);
    for (int i = 1; i < letters; ++i) bytes += static_cast<char>(bits >> (24 - 8 * i));
    return bytes;
}
