#include "Gifts.h"

#include <algorithm>

#include "DataManager.h"
#include "Equipment.h"
#include "Hero.h"
#include "Maths.h"
#include "Messages.h"
#include "Random.h"
#include "Storekeeping.h"

namespace {

constexpr int kLeast = 50, kMost = 300;  // percent of its worth

int Share(int itemKey, int percent) {
    return Cut(static_cast<float>(percent) / 100 * static_cast<float>(Helper::Worth(itemKey)));
}
int Payable(const Hero& hero, int thanks) {
    return static_cast<int>(std::min<std::int64_t>(hero.coin, thanks));
}

}  // namespace

Helper::Thanks Helper::ThanksFor(const Hero& hero, int itemKey) {
    if (!BetterItem(hero, itemKey)) return {};
    return {Payable(hero, Share(itemKey, kLeast)), Payable(hero, Share(itemKey, kMost))};
}

std::string Helper::Give(Hero& hero, shopItemInfo& piece) {
    constexpr Message<std::string_view, int> overjoyed = 2031, satisfied = 2032, stingy = 2033, lastCoins = 2034;
    constexpr int penniless = 2035, noUse = 2036, joy = 10;
    if (Helper::HasGone(piece)) return "";
    DataManager& town = *DataManager::Instance();
    const bool useful = BetterItem(hero, piece.itemKey);
    if (useful && !town.HasRoomFor(ThanksFor(hero, piece.itemKey).most)) return TextFromCode(kNoRoom);
    const std::string name = hero.GetClassName(false, false);
    Helper::TakeAway(piece);
    if (!useful) {
        ++hero.bag[piece.itemKey];
        return TextFromCode(noUse, name);
    }
    hero.Wear(piece.itemKey);
    hero.AddMoodPoint(joy);

    const int percent = Random::Int(kLeast, kMost), thanks = Share(piece.itemKey, percent),
              paid = Payable(hero, thanks);
    hero.coin -= paid;
    town.AddCoin(paid, true);
    town.achievements.UpdateAchievement(Quest::Gifts, -1, paid, true);
    if (paid < thanks) return paid < 1 ? TextFromCode(penniless, name) : TextFromCode(lastCoins, name, paid);
    return TextFromCode(percent >= 200 ? overjoyed : percent >= 100 ? satisfied : stingy, name, paid);
}
