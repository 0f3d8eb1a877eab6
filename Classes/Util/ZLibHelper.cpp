/*
 * Turns texts into forms for storing and sending, and back. base64Encode makes the stored form, an
 * XOR under Base64; zlibCompress makes the sent one, a zlib stream written as hexadecimal digits.
 * compress_string and decompress_string work on bare streams instead: they share the loop in Pump
 * and throw when it doesn't reach the stream's end.
 */
#include "ZLibHelper.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

#include "Base64.h"

std::array<unsigned char, 3> ZLibHelper::key = {0x5b, 0xa7, 0x36};

// The key starts over with each text, and the fourth byte meets key[0] again. Each position thus
// gets the same key byte on the way back.
void ZLibHelper::xstring(std::string& text) {
    for (std::size_t i = 0; i < text.size(); ++i) text[i] ^= static_cast<char>(key[i % key.size()]);
}

void ZLibHelper::base64Encode(std::string& text) {
    // The XOR can yield any byte, even zero; Base64 after it makes the result printable.
    // base64Decode takes the two steps in reverse.
    xstring(text);
    text = Base64Encode(text);
}

void ZLibHelper::base64Decode(std::string& text) {
    text = Base64Decode(text);
    xstring(text);
}

void ZLibHelper::Char2Hex(unsigned char byte, char* digits) {
    constexpr std::string_view letters = "0123456789ABCDEF";
    digits[0] = letters[byte >> 4];
    digits[1] = letters[byte & 15];
    digits[2] = 0;
}

// Knows uppercase digits only. "7G" gives 7 and "G7" gives 0; after a bad first digit the second
// isn't read, so reading stops at a closing zero.
void ZLibHelper::Hex2Char(const char* digits, unsigned char& byte) {
    auto value = [](char digit) {
        return digit >= '0' && digit <= '9' ? digit - '0' : digit >= 'A' && digit <= 'F' ? digit - 'A' + 10 : -1;
    };
    const int high = value(digits[0]);
    const int low = high < 0 ? -1 : value(digits[1]);
    byte = static_cast<unsigned char>(high < 0 ? 0 : low < 0 ? high : 16 * high + low);
}

// `dst` needs 2 * len + 1 bytes: the closing zero of each pair is overwritten by the next pair,
// and the last one stays.
void ZLibHelper::CharStr2HexStr(const char* src, char* dst, int len) {
    *dst = 0;
    for (int i = 0; i < len; ++i) Char2Hex(static_cast<unsigned char>(src[i]), dst + 2 * i);
}

void ZLibHelper::HexStr2CharStr(const char* src, char* dst, int len) {
    for (int i = 0; i < len; ++i) {
        unsigned char byte = 0;
        Hex2Char(src + 2 * i, byte);
        dst[i] = static_cast<char>(byte);
    }
}

static Bytef* Bytes(const std::string& text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
}

bool ZLibHelper::zlibCompress(std::string& text) {
    // compressBound is the most that compress can write, so the room suffices; compress then sets
    // `size` to the real length.
    uLongf size = compressBound(text.size());
    std::string packed(size, 0);
    if (compress(Bytes(packed), &size, Bytes(text), text.size()) != Z_OK) return false;
    text.resize(2 * size);
    CharStr2HexStr(packed.data(), text.data(), static_cast<int>(size));
    return true;
}

// An odd last digit is dropped. 100 digits make 50 bytes, for which the overload without a
// capacity allows 2000 characters; if more would come out, uncompress fails and the text stays.
bool ZLibHelper::zlibUncompress(std::string& text, int capacity) {
    std::string packed(text.size() / 2, 0);
    HexStr2CharStr(text.data(), packed.data(), static_cast<int>(packed.size()));
    std::string plain(std::max(capacity, 0), 0);
    uLongf size = plain.size();
    if (uncompress(Bytes(plain), &size, Bytes(packed), packed.size()) != Z_OK) return false;
    plain.resize(size);
    text = std::move(plain);
    return true;
}

std::string ZLibHelper::ZLibStr(const std::string& text) {
    std::string packed = text;
    if (!zlibCompress(packed)) return {};
    // A very repetitive text can shrink to less than a fortieth and then exceeds the default
    // capacity, which only this round trip shows. Even an empty text packs to some digits, so an
    // empty answer can only mean failure.
    std::string plain = packed;
    return zlibUncompress(plain) && plain == text ? packed : std::string();
}

static void Replace(std::string& text, std::string_view from, std::string_view to) {
    // Goes on behind what it has put in; otherwise a doubled backslash would be found and doubled
    // again without end.
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
}

void ZLibHelper::encode(std::string& text) {
    // Backslashes have to go first: later, those that the other three lines add would be doubled
    // as well.
    Replace(text, "\\", "\\\\");
    Replace(text, "\r", "\\r");
    Replace(text, "\n", "\\n");
    Replace(text, "\"", "\\\"");
}

void ZLibHelper::decode(std::string& text) {
    Replace(text, "\\\"", "\"");
    Replace(text, "\\r", "\r");
    Replace(text, "\\n", "\n");
    Replace(text, "\\\\", "\\");
}

// Feeds the whole text to `step` (deflate or inflate) and collects what comes out; answers the last status.
template <class Step>
static int Pump(z_stream& stream, const std::string& text, std::string& out, Step step) {
    char chunk[32768];
    stream.next_in = Bytes(text);
    stream.avail_in = static_cast<uInt>(text.size());
    int status = Z_OK;
    // Z_OK means that there is more to do: 70000 packed bytes come as 32768, 32768 and 4464. Input
    // that is cut short allows no more progress, which inflate reports as Z_BUF_ERROR, and the
    // loop ends.
    while (status == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(chunk);
        stream.avail_out = sizeof chunk;
        status = step();
        out.append(chunk, sizeof chunk - stream.avail_out);
    }
    return status;
}

[[noreturn]] static void Fail(const char* work, int status, const char* message) {
    throw std::runtime_error(std::string("Exception during zlib ") + work + ": (" + std::to_string(status) + ") " +
                             (message ? message : ""));
}

std::string ZLibHelper::compress_string(const std::string& text, int level) {
    z_stream stream{};
    if (deflateInit(&stream, level) != Z_OK) throw std::runtime_error("deflateInit failed while compressing.");
    std::string out;
    const int status = Pump(stream, text, out, [&] { return deflate(&stream, Z_FINISH); });
    // Frees zlib's state before Fail can throw.
    deflateEnd(&stream);
    if (status != Z_STREAM_END) Fail("compression", status, stream.msg);
    return out;
}

std::string ZLibHelper::decompress_string(const std::string& text) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) throw std::runtime_error("inflateInit failed while decompressing.");
    std::string out;
    const int status = Pump(stream, text, out, [&] { return inflate(&stream, Z_NO_FLUSH); });
    inflateEnd(&stream);
    // Part of a text may be in `out` by now; throwing keeps it from passing for the whole.
    if (status != Z_STREAM_END) Fail("decompression", status, stream.msg);
    return out;
}
