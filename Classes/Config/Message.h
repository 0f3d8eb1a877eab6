// A message by its number, with what its text asks for: int stands for any number, std::string_view for any text.
//
//   constexpr Helper::Message<std::string_view> learned = 2013, better = 2014;
//
// The number of a message that asks for something else doesn't compile. Most code needs no more than TextFromCode.
#pragma once
#include <string_view>
#include <type_traits>

namespace Helper {

struct Pattern {
    int code;
    std::string_view placeholders;
};
// Of data/warning.tsv, listed by the build.
inline constexpr Pattern kPatterns[] = {
#include "Patterns.inc"
};

void TheTextAsksForSomethingElse();

template <class... Fields>
struct Message {
    consteval Message(int code) : code(code) {
        std::string_view asked;
        for (const Pattern& pattern : kPatterns)
            if (pattern.code == code) asked = pattern.placeholders;
        std::size_t at = 0;
        if (asked.size() != sizeof...(Fields) || !((asked[at++] == 's' || std::is_same_v<Fields, int>)&&...))
            TheTextAsksForSomethingElse();
    }
    int code;
};

template <class T>
using Field = std::conditional_t<std::is_arithmetic_v<T>, int, std::string_view>;

}  // namespace Helper
