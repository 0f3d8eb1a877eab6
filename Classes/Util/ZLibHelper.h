// How texts are disguised in the store and packed for the road. Unless said otherwise a text is changed in place, and
// one that can't be changed stays as it is.
#pragma once
#include <array>
#include <string>

class ZLibHelper {
public:
    // Stored JSON: the bytes XORed with the key, then Base64. Whoever reads the same stored games needs the same key.
    static std::array<unsigned char, 3> key;
    static void base64Encode(std::string& text);
    static void base64Decode(std::string& text);
    static void xstring(std::string& text);  // the XOR alone, which undoes itself
    static void xor_string(std::string& text) { xstring(text); }

    // Saved games on the road: compressed, as uppercase hexadecimal. Both answer whether they changed the text;
    // `capacity` is the most that may come out.
    static bool zlibCompress(std::string& text);
    static bool zlibUncompress(std::string& text, int capacity);
    static bool zlibUncompress(std::string& text) { return zlibUncompress(text, 20 * static_cast<int>(text.size())); }
    // The packed text, or an empty one when the other side could not unpack it.
    static std::string ZLibStr(const std::string& text);

    // Backslashes, line breaks and double quotes behind a backslash.
    static void encode(std::string& text);
    static void decode(std::string& text);

    static void Char2Hex(unsigned char byte, char* digits);
    static void Hex2Char(const char* digits, unsigned char& byte);
    static void CharStr2HexStr(const char* src, char* dst, int len);
    static void HexStr2CharStr(const char* src, char* dst, int len);

    // Plain zlib streams; what fails raises a std::runtime_error.
    static std::string compress_string(const std::string& text, int level);
    static std::string decompress_string(const std::string& text);
};
