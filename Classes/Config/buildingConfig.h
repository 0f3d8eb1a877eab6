#pragma once
#include "MaterialCost.h"
#include "Table.h"

// The buildings as tables, archives and logs number them.
namespace Building {
enum Type {
    Church,
    TownHall,
    Guild,
    Square,
    Inn,
    WeaponShop,
    ArmourShop,
    JewelleryShop,
    Workshop,
    WarriorsHall,
    MagesHall = 11,
    PriestsHall = 13,
    ThievesHall = 15,
    Pub = 17,
    AlchemyShop,
    Laboratory,
    Farm,
    TradingCentre,
    Watchtower,
    Balloon,
    Bank,
    Harbour,
};

// The halls of the classes: those whose base class has the number 2 learn in the first one. Adventurers have none.
inline constexpr Type Halls[] = {WarriorsHall, MagesHall, PriestsHall, ThievesHall};
constexpr int HallOf(int baseClass) {
    return baseClass >= 2 && baseClass <= 5 ? Halls[baseClass - 2] : 0;
}
constexpr int ClassOf(int hall) {  // 0 for all other buildings
    int baseClass = 5;
    while (baseClass > 1 && HallOf(baseClass) != hall) --baseClass;
    return baseClass > 1 ? baseClass : 0;
}
}  // namespace Building

// What it takes to raise a building to each of its levels, and what the building is called. A building that does not
// stand yet is built from its row of level 1. Only the town hall asks for a world level, all others ask for the hall.
struct buildingConfig {
    int type = 0;
    int level = 0;
    TextGroup name;
    TextGroup desc;
    int needWorldLv = 0;
    int preBuild = 0;  // 0: none, though the church is building 0
    int preBuildLv = 0;
    int needVisitor = 0;
    std::array<MaterialCost, 3> res{};
    int coin = 0;
    int buildTime = 0;  // seconds
    int worldExp = 0;

    static Columns columns() {
        return {{"type", &buildingConfig::type},
                {"level", &buildingConfig::level},
                {"name", &buildingConfig::name},
                {"desc", &buildingConfig::desc},
                {"needWorldLv", &buildingConfig::needWorldLv},
                {"preBuild", &buildingConfig::preBuild},
                {"preBuildLv", &buildingConfig::preBuildLv},
                {"needVisitor", &buildingConfig::needVisitor},
                {"res", &buildingConfig::res, MaterialCost::columns()},
                {"coin", &buildingConfig::coin},
                {"buildTime", &buildingConfig::buildTime},
                {"worldExp", &buildingConfig::worldExp}};
    }
};
using buildingConfigMgr = Table2<buildingConfig, "building">;
