// What a party eats between two groups of monsters. Food heals, and lets a row that has fallen stand up again.
#include <algorithm>

#include "Battle.h"
#include "DataHelper.h"
#include "Maths.h"

void Team::UpdateFood() {
    static const float revival = Helper::Constant("Adventurers.DeadCostWeightP");    // food for each hero of a row
    static const float healing = Helper::Constant("Adventurers.DamageCostWeightP");  // part of a row for a unit each
    float price = 1;
    float heroes = 0;
    for (const Hero& hero : HeroGroup()) {
        price *= 1 + hero.Talent(giftConfig::Kind::TeamFood) / 100;
        ++heroes;
    }
    price += Helper::FoodSurcharge(mBattle.layer);

    bool eaten = false;
    for (int row = 0; row < Rows && food > 0; ++row) {
        auto& [left, full] = rows[row];
        if (left >= full && full > 0) continue;
        const auto members = static_cast<float>(std::ranges::distance(Members(row)));
        const auto all = static_cast<float>(full), before = static_cast<float>(left);
        const bool fallen = left <= 0;
        const float cost = members * price * (fallen ? revival : (1 - before / all) / healing);
        if (food >= cost) {
            left = full;
            food -= cost;
        } else {
            left = std::min(Cut(fallen ? all * food / cost : before + healing * (food / members) * all), full);
            food = 0;
        }
        eaten = true;
    }
    if (eaten) {
        for (int row = 0; row < Rows; ++row)
            for (Hero& hero : HeroGroup(row)) {
                hero.food = food / heroes;
                hero.attr.hp = ShareOf(hero, row);
            }
    }
    if (BattleView* view = mBattle.View()) view->Eats(Cut(food), rows);
}
