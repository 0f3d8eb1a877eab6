#pragma once
#include "Attributes.h"
#include "Table.h"

// The monsters: the area times 1000 plus a number, and stronger ones of the same kind with a digit more. What players
// read about a monster stands in the monster book (monstermenuConfig.h).
struct monsterConfig {
    int id = 0;
    int bookEntry = 0;  // under which it counts in the monster book
    int bookOrder = 0;
    int level = 0;
    IntList skills;  // codes: skill id + level
    std::array<int, 6> attributes{};
    int skeleton = 0;
    int skin = 0;
    float scale = 0;  // 0: as large as others

    static Columns columns() {
        return {{"id", &monsterConfig::id},
                {"bookEntry", &monsterConfig::bookEntry, Ref{"monstermenu.id"}},
                {"bookOrder", &monsterConfig::bookOrder},
                {"level", &monsterConfig::level},
                {"skills", &monsterConfig::skills, Ref{"skill.code"}},
                Column("", &monsterConfig::attributes).Named(Attribute::Names),
                {"skeleton", &monsterConfig::skeleton},
                {"skin", &monsterConfig::skin},
                {"scale", &monsterConfig::scale}};
    }
};
using monsterConfigMgr = Table<int, monsterConfig, "monster">;
