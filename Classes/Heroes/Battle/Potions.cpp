// Potions that heroes drink in a fight. Those for mana stay in their bags: a strike costs only the striker's own.
#include <algorithm>

#include "Battle.h"
#include "Maths.h"
#include "Random.h"
#include "Turns.h"

namespace {

struct Potion {
    int itemKey, percent;  // of all his health; or the chance that a spell goes
};
constexpr std::array kHealing{Potion{8200011, 30}, Potion{8200022, 80}, Potion{8200033, 100}};
constexpr std::array kPurifying{Potion{8200071, 30}, Potion{8200082, 80}, Potion{8200093, 100}};

bool Holds(const Hero& hero, const Potion& potion) {
    const auto item = hero.bag.find(potion.itemKey);
    return item != hero.bag.end() && item->second >= 1;
}

void Drink(Hero& hero, const Potion& potion) {
    --hero.bag[potion.itemKey];
    if (BattleView::Blow* blow = hero.team->GetBattle().blow)
        blow->deeds.push_back({BattleView::Deed::Drinks, hero.id, potion.itemKey});
}

// The smallest one that makes up for all that his row misses, or else the largest that he has.
bool UsePorp_Hp(Hero& hero, int missing) {
    const Potion* chosen = nullptr;
    int amount = 0;
    for (const Potion& potion : kHealing) {
        if (!Holds(hero, potion)) continue;
        chosen = &potion;
        amount = Cut(static_cast<float>(potion.percent) / 100 * static_cast<float>(hero.attr.hpMax));
        if (amount >= missing) break;
    }
    if (!chosen) return false;
    Drink(hero, *chosen);
    hero.team->ChangeHp(hero, amount);
    return true;
}

bool IsHarmful(const buffer_& buffer) {
    return buffer.turnsLeft >= 1 && buffConfigMgr::Instance()[buffer.buffId].Harms();
}

// Without a potion it helps once in a hundred times.
bool ClearSelfBuffer(Hero& hero) {
    const auto potion = std::ranges::find_if(kPurifying, [&](const Potion& each) { return Holds(hero, each); });
    if (potion != kPurifying.end()) Drink(hero, *potion);
    const int chance = potion == kPurifying.end() ? 0 : potion->percent;
    bool helped = false;
    for (buffer_& buffer : hero.buffers) {
        if (!IsHarmful(buffer) || Random::Int(0, 100) > chance) continue;
        buffer.turnsLeft = -1;
        helped = true;
    }
    return helped;
}

bool UsePorp_ClearBuffer(Hero& hero) {
    const auto harmful = std::ranges::count_if(hero.buffers, IsHarmful);
    if (harmful == 0 || Random::Real() > static_cast<float>(harmful) / 10) return false;
    bool helped = false;
    for (Hero& each : hero.team->HeroGroup(hero.team->RowOf(hero))) helped |= ClearSelfBuffer(each);
    return helped;
}

}  // namespace

bool HeroBattling::UseProp(Hero& hero) {
    const auto [left, full] = hero.team->rows[hero.team->RowOf(hero)];
    const bool weak = static_cast<float>(left) / static_cast<float>(full) < 0.5f;
    return (weak && UsePorp_Hp(hero, full - left)) || UsePorp_ClearBuffer(hero);
}
