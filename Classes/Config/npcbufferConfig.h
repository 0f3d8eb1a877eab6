#pragma once
#include "MaterialCost.h"
#include "Table.h"

// What the town can research. The other ids are only bonuses of the keepers.
namespace Research {
enum Type {
    MaterialPrice = 2,
    RecruitLevel,
    WeaponTime = 8,
    WeaponPoints,
    WeaponPrice,
    ArmourTime = 13,
    ArmourPoints,
    ArmourPrice,
    JewelleryTime = 18,
    JewelleryPoints,
    JewelleryPrice,
    BuildingTime,
    RecipePrice = 23,
    SleepTime,
    RoomPrice = 27,
    RevivalTime = 29,
    WorkTime,
    WorkPay,
    FountainTime,
    FountainYield,
    MealIncome,
    WeaponIncome,
    ArmourIncome,
    JewelleryIncome,
    WarriorCourseTime,
    WarriorCourseIncome,
    MageCourseTime,
    MageCourseIncome,
    PriestCourseTime,
    PriestCourseIncome,
    ThiefCourseTime,
    ThiefCourseIncome,
    DrinkIncome,
    PotionPrice,
    PotionTime,
    PotionIncome,
    CropPrice,
    MealPrice,
    MealTime,
    Strengthening,
    Disassembly,
    MaterialTrade,
    UsedGoodsTrade,
    ExplorationTime,
    ExplorationFinds,
    TicketIssue,
    VoyageTime,
    VoyageIncome,
};
}

// What the town can research to live better, each at the keeper of a building. The ids up to 28 are also the kinds of
// bonus that keepers grant by their level (npclvConfig.h); the hidden rows are nothing else.
struct npcbufferConfig {
    int id = 0;
    int npc = 0;  // the keeper's building
    TextGroup name;
    TextGroup intro;  // with one placeholder for the value, a real number
    int needLv = 0;   // of the workshop and of the keeper's building
    int coin = 0;
    int time = 0;  // seconds
    std::array<MaterialCost, 3> res{};
    bool hide = false;
    float value = 0;

    static Columns columns() {
        return {{"id", &npcbufferConfig::id},         {"npc", &npcbufferConfig::npc, Ref{"building.type"}},
                {"name", &npcbufferConfig::name},     {"intro", &npcbufferConfig::intro},
                {"needLv", &npcbufferConfig::needLv}, {"coin", &npcbufferConfig::coin},
                {"time", &npcbufferConfig::time},     {"res", &npcbufferConfig::res, MaterialCost::columns()},
                {"hide", &npcbufferConfig::hide},     {"value", &npcbufferConfig::value}};
    }
};
using npcbufferConfigMgr = Table<int, npcbufferConfig, "npcbuffer">;
