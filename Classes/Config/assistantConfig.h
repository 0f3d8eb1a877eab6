#pragma once
#include "Table.h"

// What the mayor's advisor looks out for: a condition, how often he may mention it, and the lines that he then chooses
// from. Rows of one `type` rest together after one of them was mentioned; `subType` is a slot of equipment or a class.
struct assistantConfig {
    enum Type {
        NoneLeft = 1,  // of a kind of equipment, to sell or in stock
        EmptyShelf,
        Unequipped,  // a hero
        Materials,   // 1: heroes hoard one; 2: a request is filled
        NewArea,
        Defeat,  // 1: beaten; 2: out of food
        NewWorkshop,
        Bargain,
        Coins,  // 1: many; 2: no room for more; 3: few
        Research,
        BlackMarket,
        Harvest,
        Drinks,
        Meals,
        Potions,
        Voyage,
        FullBag,
        Weakest,
        ClassChanges,
        Lessons
    };

    int id = 0;
    int type = 0;
    int subType = 0;
    IntList wordIds;
    int randMin = 0;  // a roll from 0 to 100 must fall between these two
    int randMax = 0;
    int cdMax = 0;  // seconds of rest
    std::string_view icon;

    int BaseClass() const { return subType + 1; }  // that class changes and lessons are about

    static Columns columns() {
        return {{"id", &assistantConfig::id},           {"type", &assistantConfig::type},
                {"subType", &assistantConfig::subType}, {"wordIds", &assistantConfig::wordIds, Ref{"assistantword.id"}},
                {"randMin", &assistantConfig::randMin}, {"randMax", &assistantConfig::randMax},
                {"cdMax", &assistantConfig::cdMax},     {"icon", &assistantConfig::icon}};
    }
};
using assistantConfigMgr = Table<int, assistantConfig, "assistant">;
