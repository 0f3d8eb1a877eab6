#pragma once
#include "Table.h"

// What the achievements count.
namespace Quest {
enum Type {
    FreeRolls = 1,  // of recruits
    PaidRolls,
    WeaponsMade,
    ArmourMade,
    JewelleryMade,
    Recipes,
    SpecialHeroes = 23,
    WeaponsSold,
    ArmourSold,
    JewellerySold,
    HeroQuality = 26,  // plus the quality
    Rests = 32,
    Revivals,
    Gifts = 69,
    Rent,
    Fountain,
    Shares,
    DungeonsLost,
    TownHallLevel,
    WorldLevel,
    DungeonsWon,
    Areas,
    Cloth,
    Hides,
    Ore,
    Gems,
    MagicStones,
    Herbs,
    Vegetables,
    Fruit,
    Meat,
    PotionsMade,
    PotionsSold,
    DrinksMade,
    DrinksSold,
    MealsMade,
    MealsSold,
};
}

// The achievements, grouped by what they count (`questType`). The rows of a group are the grades of one ladder: all of
// them count the same deeds, and a grade is offered once the one before it is reached. An archive keeps the progress of
// every row by its id, so ids stay as they are and run from 1 without a gap.
struct achievementConfig {
    int questType = 0;
    int id = 0;
    int category = 0;  // tab of the screen, 1 to 3
    TextGroup name;
    TextGroup desc;
    int questParam = 0;  // what is counted, where the type alone does not say it: a material, a special hero
    int target = 0;
    int preId = 0;
    int diamond = 0;
    int point = 0;
    bool hidden = false;  // counts, but is never shown nor claimed

    static Columns columns() {
        return {
            {"questType", &achievementConfig::questType}, {"id", &achievementConfig::id},
            {"category", &achievementConfig::category},   {"name", &achievementConfig::name},
            {"desc", &achievementConfig::desc},           {"questParam", &achievementConfig::questParam},
            {"target", &achievementConfig::target},       {"preId", &achievementConfig::preId, Ref{"achievement.id"}},
            {"diamond", &achievementConfig::diamond},     {"point", &achievementConfig::point},
            {"hidden", &achievementConfig::hidden}};
    }
};
using achievementConfigMgr = Table2<achievementConfig, "achievement">;
