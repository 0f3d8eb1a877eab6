#pragma once
#include "Table.h"

// The festivals that the mayor can hold. Each hero who takes part costs `unitCost` and may gain the amount.
struct galaConfig {
    enum class Effect { None, Mood, Coins, Visitors, Stamina };
    enum class Currency { None, Coins = 8, Diamonds = 9 };

    int id = 0;
    TextGroup name;
    TextGroup effect;
    Effect effectKind = Effect::None;
    int chance = 0;  // in percent, for each hero
    int amount = 0;
    Currency costKind = Currency::None;
    int unitCost = 0;

    static Columns columns() {
        return {{"id", &galaConfig::id},
                {"name", &galaConfig::name},
                {"effect", &galaConfig::effect},
                {"effectKind", &galaConfig::effectKind},
                {"chance", &galaConfig::chance},
                {"amount", &galaConfig::amount},
                {"costKind", &galaConfig::costKind},
                {"unitCost", &galaConfig::unitCost}};
    }
};
using galaConfigMgr = Table<int, galaConfig, "gala">;
