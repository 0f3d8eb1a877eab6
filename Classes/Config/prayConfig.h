#pragma once
#include "Table.h"

// The gods of the church. Each raises one attribute of those who pray to it, by `bonusBase` + the god's level percent.
struct prayConfig {
    enum class Attribute {
        None,
        MaxHp,
        PhysicalAttack,
        MagicAttack,
        PhysicalDefence,
        MagicDefence,
        HpRecovery,
        MaxMp,
        Agility,
        Luck
    };

    int id = 0;
    TextGroup name;
    TextGroup effect;  // with a %d for the percentage
    Attribute attrKind = Attribute::None;
    int bonusBase = 0;

    static Columns columns() {
        return {{"id", &prayConfig::id},
                {"name", &prayConfig::name},
                {"effect", &prayConfig::effect},
                {"attrKind", &prayConfig::attrKind},
                {"bonusBase", &prayConfig::bonusBase}};
    }
};
using prayConfigMgr = Table<int, prayConfig, "pray">;
