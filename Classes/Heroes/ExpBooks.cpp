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
    result.gained = static_cast<int>(hero.exp) + exp;
    const int last = std::max(hero.MaxLevel(), hero.level);
    result.level = std::min(Exp2Level(result.gained), last);
    const int next = std::min(result.level + 1, last);
    result.needed = GetLevelExp(next);
    if (result.level == last) result.gained = result.needed;
    result.score = hero.BattleScoreAt(next, hero.quality);
    return result;
}

bool Helper::ReadBooks(Hero& hero, const BookCounts& books) {
    DataManager& town = *DataManager::Instance();
    for (std::size_t i = 0; i < books.size(); ++i)
        if (books[i] < 0 || books[i] > DataHelper::CountOf(town.bag, kExpBooks[i].material)) return false;
    if (ExpOf(books) == 0) return false;
    hero.AddExp(ExpOf(books));
    for (std::size_t i = 0; i < books.size(); ++i) town.UpdateBagItemNum(kExpBooks[i].material, -books[i]);
    town.Save(true);
    return true;
}
