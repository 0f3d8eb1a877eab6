#pragma once
#include "Table.h"

// What a hero has a gift for. Three sorts share the table: 18 families of talents that he studies in three levels (id
// 100 + 10 * family + level), traits that he is born with (group 999), and the talents of the special heroes (1001).
struct giftConfig {
    static constexpr int Traits = 999;
    static constexpr int SpecialTalents = 1001;

    enum class Kind {
        None = 0,
        HP = 1,
        Attack = 2,
        MagicAttack = 3,
        Defence = 4,
        MagicDefence = 5,
        Recovery = 6,
        Experience = 7,
        Coins = 8,
        BuildingTime = 9,
        Chests = 10,
        Reputation = 12,
        ExploringSpeed = 14,
        TeamFood = 15,
        Talkativeness = 16,
        RevivalTime = 17,
        RestTime = 18,
        StartingBox = 19,  // the value is the box's id
        StartingCoins = 20,
        MaximumFood = 21,
        FarmYield = 30,
        Discount = 32,
        TrainingTime = 33,
        Wages = 34,
    };
    struct Effect {
        Kind kind = Kind::None;
        int scope = 0;    // 1 himself, 2 and 3 his whole team
        float value = 0;  // percent
    };

    int id = 0;
    TextGroup name;
    int talentGroup = 0;
    int exclusionGroup = 0;  // a hero is born with one trait of a group at most
    std::array<Effect, 3> effects{};
    float scoreBonus = 0;  // adds to the factor of his battle score
    bool harmful = false;
    TextGroup description;

    static Columns columns() {
        return {{"id", &giftConfig::id},
                {"name", &giftConfig::name},
                {"talentGroup", &giftConfig::talentGroup},
                {"exclusionGroup", &giftConfig::exclusionGroup},
                {"effect",
                 &giftConfig::effects,
                 {{"Kind", &Effect::kind}, {"Scope", &Effect::scope}, {"Value", &Effect::value}}},
                {"scoreBonus", &giftConfig::scoreBonus},
                {"harmful", &giftConfig::harmful},
                {"description", &giftConfig::description}};
    }
};
using giftConfigMgr = Table<int, giftConfig, "gift">;
