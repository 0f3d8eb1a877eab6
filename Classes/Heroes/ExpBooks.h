// Books that the mayor gives to a hero: from the warehouse, and for good.
#pragma once
#include <array>
#include <cstdint>

#include "materialConfig.h"

class Hero;

struct ExpBook {
    int material = 0, exp = 0;
};
inline constexpr std::array<ExpBook, 3> kExpBooks{
    {{materialConfig::ExpBook, 50}, {materialConfig::ExpBook + 1, 100}, {materialConfig::ExpBook + 2, 500}}};
using BookCounts = std::array<int, kExpBooks.size()>;

namespace Helper {

int ExpOf(const BookCounts& books);
std::int64_t ExpAfter(const Hero& hero, int amount);  // what he would have then, as the town holds him back

// What he would be after so much experience.
struct Growing {
    int level = 1;
    int gained = 0, needed = 0;  // on the way to the next one; both the same on his last
    int score = 0;
};
Growing Foresee(const Hero& hero, int exp);

BookCounts BooksOfUse(const Hero& hero, BookCounts books);  // without those that teach him nothing more
// Takes only these. False, and nothing happens, when there are none or the warehouse lacks one.
bool ReadBooks(Hero& hero, BookCounts books);

enum class Unteachable { No, LastLevel, AheadOfTown };
Unteachable WhyNoBooks(const Hero& hero);

}  // namespace Helper
