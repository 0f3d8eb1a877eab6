#pragma once
#include "MaterialCost.h"
#include "Table.h"

// A crafting recipe. Its id is the key of what it makes (itemConfig.h).
struct formulaConfig {
    enum Type { Gear = 1, Medal, Potion, Dish, Drink };  // scrolls count as potions

    int id = 0;
    int bookNo = 0;  // its number in the collection book; 0: not in it
    TextGroup name;
    int type = 0;  // below 0: withdrawn
    int lv = 0;
    int quality = 0;
    int itemId = 0;
    std::array<MaterialCost, 3> res{};  // for one piece
    int coin = 0;
    int time = 0;  // seconds

    static Columns columns() {
        return {{"id", &formulaConfig::id},         {"bookNo", &formulaConfig::bookNo},
                {"name", &formulaConfig::name},     {"type", &formulaConfig::type},
                {"lv", &formulaConfig::lv},         {"quality", &formulaConfig::quality},
                {"itemId", &formulaConfig::itemId}, {"res", &formulaConfig::res, MaterialCost::columns()},
                {"coin", &formulaConfig::coin},     {"time", &formulaConfig::time}};
    }
};
using formulaConfigMgr = Table<int, formulaConfig, "formula">;
