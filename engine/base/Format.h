// Fills a text with numbers and names. Patterns come from translated tables and stored texts, so none can crash it: an
// argument brings its own type, a missing one leaves nothing, a surplus one is ignored.
//
//   %d %'d (1,234) %.2d (two digits or more) %.d (nothing for 0) % d (a blank before 0 and more)   %s   %f %.2f   %%
//
// Stray blanks as in "%. 2f" and "%0.0 f" do no harm. Any other "%" stays as it is, also in "10% for %d rounds".
#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

class FormatArgument {
public:
    template <std::integral T>
    FormatArgument(T number) : mValue(static_cast<std::int64_t>(number)) {}
    template <std::floating_point T>
    FormatArgument(T number) : mValue(static_cast<double>(number)) {}
    template <std::convertible_to<std::string_view> T>
    FormatArgument(const T& text) : mValue(std::string_view(text)) {}

    std::string Text() const;
    std::string Whole(int digits, bool blank) const;
    std::string Real(int decimals) const;

private:
    std::variant<std::int64_t, double, std::string_view> mValue;
};

std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments);

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    return FormatAll(pattern, {FormatArgument(arguments)...});
}

// Patterns stand in the code or in a table. A std::string is a finished text; FormatAll takes one all the same.
template <std::same_as<std::string> Text, class... Arguments>
std::string Format(const Text& pattern, const Arguments&... arguments) = delete;

// What a pattern takes, in its order, such as "dsf": its translations have to take the same.
std::string Placeholders(std::string_view pattern);
