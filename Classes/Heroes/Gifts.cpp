/*
 * Hands a piece from the town's stock to a hero and settles what he pays for it. Give takes the
 * piece away first; then he either wears it and pays, or puts it into his bag for nothing.
 * ThanksFor shows the range beforehand from the same shares of its worth and the same purse, and
 * changes nothing.
 */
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
// Compared in 64 bits, as a purse may hold more than an int; the result is no more than `thanks`
// and so fits.
int Payable(const Hero& hero, int thanks) {
    return static_cast<int>(std::min<std::int64_t>(hero.coin, thanks));
}

}  // namespace

Helper::Thanks Helper::ThanksFor(const Hero& hero, int itemKey) {
    if (!BetterItem(hero, itemKey)) return {};
    const DataManager& town = *DataManager::Instance();
    const int least = Payable(hero, Share(itemKey, kLeast)), most = Payable(hero, Share(itemKey, kMost));
    return {least, most, !town.HasRoomFor(most)};
}

std::string Helper::Give(Hero& hero, shopItemInfo& piece) {
    constexpr Message<std::string_view, int> overjoyed = 2031, satisfied = 2032, stingy = 2033, lastCoins = 2034,
                                             keepsRest = 4148;
    constexpr int penniless = 2035, noUse = 2036, keepsAll = 4149, joy = 10;
    if (Helper::HasGone(piece)) return "";
    DataManager& town = *DataManager::Instance();
    // Must be asked before he puts it on: afterwards the piece would be measured against itself
    // and be no better.
    const bool useful = BetterItem(hero, piece.itemKey);
    const std::string name = hero.GetClassName(false, false);
    Helper::TakeAway(piece);
    if (!useful) {
        ++hero.bag[piece.itemKey];
        return TextFromCode(noUse, name);
    }
    hero.Wear(piece.itemKey);
    hero.AddMoodPoint(joy);

    // Three sums, each at most the one before: what he wants to give, what his purse allows, what
    // the vault takes. For a worth of 200 at 150 percent he wants to give 300; with 250 coins he
    // offers 250; if the vault takes 100, he pays 100 and keeps the rest.
    const int percent = Random::Int(kLeast, kMost), thanks = Share(piece.itemKey, percent),
              offered = Payable(hero, thanks), paid = town.VaultTakes(offered);
    hero.coin -= paid;
    town.AddCoin(paid, true);
    town.achievements.UpdateAchievement(Quest::Gifts, -1, paid, true);
    // A full vault is named before a thin purse, so when both fall short the player hears of the
    // vault. The percentage decides the words once he has paid in full.
    if (paid < offered) return paid < 1 ? TextFromCode(keepsAll, name) : TextFromCode(keepsRest, name, paid);
    if (paid < thanks) return paid < 1 ? TextFromCode(penniless, name) : TextFromCode(lastCoins, name, paid);
    return TextFromCode(percent >= 200 ? overjoyed : percent >= 100 ? satisfied : stingy, name, paid);
}
