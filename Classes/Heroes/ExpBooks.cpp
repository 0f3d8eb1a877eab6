/*
 * Turns books into experience, and tells beforehand what they would bring. ReadBooks checks the
 * warehouse, drops the books that would be wasted, and only then teaches the hero and takes the
 * rest out. The forecasts change nothing and share ExpAfter, so talent, town and last level count
 * in all of them.
 */
#include "ExpBooks.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"

int Helper::ExpOf(const BookCounts& books) {
    int exp = 0;
    for (std::size_t i = 0; i < books.size(); ++i) exp += books[i] * kExpBooks[i].exp;
    return exp;
}

Helper::Growing Helper::Foresee(const Hero& hero, int exp) {
    Growing result;
    // ExpAfter stops at his class's limit; a hero who is already beyond it is shown with what he
    // has.
    result.gained = static_cast<int>(std::max(ExpAfter(hero, exp), hero.exp));
    const int last = std::max(hero.MaxLevel(), hero.level);
    result.level = std::min(Exp2Level(result.gained), last);
    result.needed = GetLevelExp(std::min(result.level + 1, last));
    if (result.level == last) result.gained = result.needed;
    result.score = hero.BattleScoreAt(result.level, hero.quality);
    return result;
}

BookCounts Helper::BooksOfUse(const Hero& hero, BookCounts books) {
    const std::int64_t after = ExpAfter(hero, ExpOf(books));
    // Drops books one by one, smallest kind first, while the result stays the same. Who is 30
    // short of his limit and is offered two books of 50 and one of 100 ends up with the 100 alone,
    // if nothing else changes his gain.
    for (std::size_t i = 0; i < books.size(); ++i)
        for (BookCounts fewer = books; --fewer[i] >= 0 && ExpAfter(hero, ExpOf(fewer)) == after;) books = fewer;
    return books;
}

bool Helper::ReadBooks(Hero& hero, BookCounts books) {
    DataManager& town = *DataManager::Instance();
    // All kinds are checked before anything changes. A negative count is refused, as it would put
    // books into the warehouse.
    for (std::size_t i = 0; i < books.size(); ++i)
        if (books[i] < 0 || books[i] > DataHelper::CountOf(town.bag, kExpBooks[i].material)) return false;
    books = BooksOfUse(hero, books);
    if (ExpOf(books) == 0) return false;
    hero.AddExp(ExpOf(books));
    for (std::size_t i = 0; i < books.size(); ++i) town.UpdateBagItemNum(kExpBooks[i].material, -books[i]);
    town.Save(true);
    return true;
}

Helper::Unteachable Helper::WhyNoBooks(const Hero& hero) {
    if (hero.exp >= hero.MaxExp()) return Unteachable::LastLevel;
    // If even the biggest book leaves him where he is, the town is holding him back.
    return ExpAfter(hero, kExpBooks.back().exp) > hero.exp ? Unteachable::No : Unteachable::AheadOfTown;
}
