// Books that the mayor gives to a hero: from the warehouse, and for good.
#pragma once
#include <array>

class Hero;

struct ExpBook {
    int material = 0, exp = 0;
};
inline constexpr std::array<ExpBook, 3> kExpBooks{{{974, 50}, {975, 100}, {976, 500}}};
using BookCounts = std::array<int, kExpBooks.size()>;

namespace Helper {

int ExpOf(const BookCounts& books);

// What so much experience would make of him, as long as nothing holds him back.
struct Growing {
    int level = 1;
    int gained = 0, needed = 0;  // on the way to the next one; both the same on his last
    int score = 0;               // of the level that he is on the way to
};
Growing Foresee(const Hero& hero, int exp);

bool ReadBooks(Hero& hero, const BookCounts& books);  // false, and nothing happens, when the warehouse lacks one

}  // namespace Helper
