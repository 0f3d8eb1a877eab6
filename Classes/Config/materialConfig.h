#pragma once
#include "Table.h"

// Everything that goes by a number from 100 to 999: what recipes take, what the farm and the woods give, and the coins,
// books, keys and chests that are handed out like materials.
struct materialConfig {
    enum Category {
        Cloth = 1,
        Ore = 2,
        Gems = 3,
        MagicStones = 4,
        Hides = 5,
        WildFinds = 7,
        Ingredients = 8,
        SpecialGoods = 9,
        ExperienceBooks = 11,
        Chests = 12,
        HeroFragments = 22,
    };
    // The ids that code knows. Two better ones follow the rune stone, the book and the rock.
    enum Known {
        RuneStone = 971,
        ExpBook = 974,
        Rock = 981,
        GoldChest = 984,
        ResourceChest,
        ExpChest,
        SummoningRune = 995,
        PurpleDiamond,
        WorldExp,
        Coins,
        Diamonds,
    };

    int category = 0;
    int id = 0;
    TextGroup name;
    int tradeClass = 0;      // 1: can be discovered, requested and traded; 2: cannot
    int quality = 0;         // of a wild find: its area; of an ingredient: the farm's level that it needs
    int baseCost = 0;        // what selling it brings; the black market asks two and a half times as much
    int unitPrice = 0;       // what the town pays when a hero brings it
    float marketRarity = 0;  // the black market draws it with weight 1 / rarity; 0: never
    IntList gatherAreas;     // where heroes gather it while nobody plays
    float gatherRate = 0;
    IntList harvestMonths;  // when the farm yields more of it
    int harvestBonus = 0;   // percent
    TextGroup description;

    static Columns columns() {
        return {{"category", &materialConfig::category},
                {"id", &materialConfig::id},
                {"name", &materialConfig::name},
                {"tradeClass", &materialConfig::tradeClass},
                {"quality", &materialConfig::quality},
                {"baseCost", &materialConfig::baseCost},
                {"unitPrice", &materialConfig::unitPrice},
                {"marketRarity", &materialConfig::marketRarity},
                {"gatherAreas", &materialConfig::gatherAreas, Ref{"force.id"}},
                {"gatherRate", &materialConfig::gatherRate},
                {"harvestMonths", &materialConfig::harvestMonths},
                {"harvestBonus", &materialConfig::harvestBonus},
                {"description", &materialConfig::description}};
    }
};
using materialConfigMgr = Table2<materialConfig, "material">;
