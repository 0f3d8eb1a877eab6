/*
 * Fills printf-like patterns from typed arguments, so that an argument of another kind than the
 * pattern asks for still gives a text. Split takes the pattern apart and hands plain text and
 * conversions to two callbacks: FormatAll builds the result with them, Placeholders only notes the
 * kinds. Both thus agree on what counts as a conversion. A width is read over and has no effect.
 */
#include "Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

// Bounds the decimals so that they fit the buffer in Decimals: the largest double has 309 digits
// before the point, and 400 hold those, a sign and the point.
constexpr int kMostDigits = 64;

// What stands behind a "%". `length` is 0 when that is no conversion.
struct Conversion {
    std::size_t length = 0;
    char kind = 0;
    bool blank = false, grouped = false;
    // -1 when the pattern has no point: "d" then takes 1 digit and "f" 6 decimals. A bare point
    // means 0.
    int precision = -1;
};

Conversion Read(std::string_view text) {
    Conversion result;
    std::size_t at = 0;
    auto skip = [&](std::string_view letters) {
        const std::size_t begin = at;
        at = std::min(text.find_first_not_of(letters, at), text.size());
        return text.substr(begin, at - begin);
    };
    result.grouped = !skip("'").empty();
    result.blank = skip(" 0123456789").starts_with(' ');
    if (at < text.size() && text[at] == '.') {
        ++at;
        skip(" ");
        result.precision = 0;
        // Capped after each digit, so that a long row of them can't overflow: 999 goes 9, 64, 64.
        for (const char digit : skip("0123456789"))
            result.precision = std::min(result.precision * 10 + (digit - '0'), kMostDigits);
        skip(" ");
    }
    if (at < text.size() && (text[at] == 'd' || text[at] == 's' || text[at] == 'f')) {
        result.kind = text[at];
        result.length = at + 1;
    }
    return result;
}

// Takes a pattern apart: `text` gets what stands as it is, `fill` each conversion.
template <class Text, class Fill>
void Split(std::string_view pattern, Text text, Fill fill) {
    while (!pattern.empty()) {
        const std::size_t percent = pattern.find('%');
        text(pattern.substr(0, percent));
        if (percent == pattern.npos) return;
        const bool afterDigit = percent > 0 && pattern[percent - 1] >= '0' && pattern[percent - 1] <= '9';
        pattern.remove_prefix(percent + 1);
        // In "50% sure" the "% s" would pass for a conversion. Between a digit and a blank the
        // sign is plain text.
        const Conversion conversion = afterDigit && pattern.starts_with(' ') ? Conversion{} : Read(pattern);
        if (conversion.length > 0)
            fill(conversion);
        else
            text("%");
        // A second "%" is no conversion, so "%%" has put out one sign by now and the other is
        // dropped here.
        pattern.remove_prefix(pattern.starts_with('%') ? 1 : conversion.length);
    }
}

// 1,234,567. Negative numbers and what is no number stay as they are.
std::string WithCommas(std::string text) {
    constexpr std::size_t group = 3;
    if (text.find_first_not_of("0123456789") != text.npos) return text;
    // Works from the right, so the places still to come don't shift: 1234567 becomes 1234,567,
    // then 1,234,567.
    for (std::size_t at = text.size(); at > group;) text.insert(at -= group, 1, ',');
    return text;
}

// The C library would write a decimal comma in some countries.
std::string Decimals(double number, int count) {
    char buffer[400 + kMostDigits];
    return {buffer, std::to_chars(buffer, std::end(buffer), number, std::chars_format::fixed, count).ptr};
}

}  // namespace

std::string FormatArgument::Text() const {
    if (const auto* text = std::get_if<std::string_view>(&mValue)) return std::string(*text);
    if (const auto* whole = std::get_if<std::int64_t>(&mValue)) return std::to_string(*whole);
    char buffer[400];
    return {buffer, std::to_chars(buffer, std::end(buffer), std::get<double>(mValue)).ptr};
}

std::string FormatArgument::Whole(int digits, bool blank) const {
    const auto* real = std::get_if<double>(&mValue);
    // Cutting -0.5 leaves a negative zero, which would read "-0"; adding 0.0 makes it a plain one.
    std::string text = real ? Decimals(std::trunc(*real) + 0.0, 0) : Text();
    if (std::holds_alternative<std::string_view>(mValue)) return text;
    // As in printf, a zero with precision 0 leaves no digits.
    if (digits == 0 && text == "0") text.clear();
    const bool negative = text.starts_with('-');
    // The sign is no digit: -7 with 3 digits lacks 3 - 2 + 1 = 2 zeros, which go in behind the
    // sign and give -007.
    const int missing = digits - static_cast<int>(text.size()) + negative;
    if (missing > 0) text.insert(negative, missing, '0');
    return blank && !negative ? " " + text : text;
}

std::string FormatArgument::Real(int decimals) const {
    if (const auto* whole = std::get_if<std::int64_t>(&mValue)) return Decimals(static_cast<double>(*whole), decimals);
    const auto* real = std::get_if<double>(&mValue);
    return real ? Decimals(*real, decimals) : Text();
}

std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    std::string result;
    const FormatArgument* next = arguments.begin();
    const auto keep = [&](std::string_view text) { result += text; };
    const auto fill = [&](const Conversion& conversion) {
        // A conversion that finds no argument left puts out nothing; arguments left over are
        // ignored.
        if (next == arguments.end()) return;
        const FormatArgument& argument = *next++;
        const int precision = conversion.precision;
        std::string text = conversion.kind == 's'   ? argument.Text()
                           : conversion.kind == 'f' ? argument.Real(precision < 0 ? 6 : precision)
                                                    : argument.Whole(precision < 0 ? 1 : precision, conversion.blank);
        result += conversion.grouped ? WithCommas(std::move(text)) : text;
    };
    Split(pattern, keep, fill);
    return result;
}

// One letter for each conversion, in their order: "%s: %'d of 100%%" gives "sd".
std::string Placeholders(std::string_view pattern) {
    std::string kinds;
    const auto skip = [](std::string_view) {};
    const auto note = [&](const Conversion& conversion) { kinds += conversion.kind; };
    Split(pattern, skip, note);
    return kinds;
}
