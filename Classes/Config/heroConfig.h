#pragma once
#include "Attributes.h"
#include "Table.h"

// The classes of heroes: 1 the adventurer, 2 to 5 the base classes, and two advanced classes for each of those.
struct heroConfig {
    static constexpr int AdvancedOf(int base, int which) { return base * 10 + which; }  // which: 1 or 2
    static constexpr bool IsAdvanced(int id) { return id > 10; }
    static constexpr int BaseOf(int id) { return IsAdvanced(id) ? id / 10 : id; }

    struct Target {  // a class that this one can change to, and the hall that must stand
        int classId = 0;
        int hall = 0;
        int hallLevel = 0;
    };

    int id = 0;
    TextGroup name;
    TextGroup description;
    int formationRows = 0;  // the rows of a team that he prefers, first choice first; 123: anywhere
    IntList skillList;      // the codes that he starts with: skill id + level
    AttributeGrowth growth{};
    int changeCost = 0;  // coins; this and the next two are what a change away from this class asks for
    int changeMinLevel = 0;
    int changeMinQuality = 0;
    std::array<Target, 4> targets{};  // classId 0: none
    std::array<int, 6> weights{};     // how much he values an item's first six attributes

    static Columns columns() {
        return {{"id", &heroConfig::id},
                {"name", &heroConfig::name},
                {"description", &heroConfig::description},
                {"formationRows", &heroConfig::formationRows},
                {"skillList", &heroConfig::skillList, Ref{"skill.code"}},
                Column("", &heroConfig::growth, Growth::columns()).Named(Attribute::Names),
                {"changeCost", &heroConfig::changeCost},
                {"changeMinLevel", &heroConfig::changeMinLevel},
                {"changeMinQuality", &heroConfig::changeMinQuality},
                {"target",
                 &heroConfig::targets,
                 {{"Class", &Target::classId, Ref{"hero.id"}},
                  {"Hall", &Target::hall, Ref{"building.type"}},
                  {"HallLevel", &Target::hallLevel}}},
                Column("Weight", &heroConfig::weights).Named(Attribute::Names)};
    }
};
using heroConfigMgr = Table<int, heroConfig, "hero">;
