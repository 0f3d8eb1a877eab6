#pragma once
#include "Table.h"

// What a skill can lay on a fighter for some turns.
struct buffConfig {
    enum class Kind {
        None,
        Attack,
        MagicAttack,
        Defence,
        MagicDefence,
        Recovery,
        Burn,
        Frostbite,
        Poison,
        Healing,
        StopActing,
    };

    int id = 0;
    Kind kind = Kind::None;
    float value = 0;  // times the attribute of the caster that the skill names
    int turns = 0;

    bool Harms() const {
        return value < 0 || kind == Kind::Burn || kind == Kind::Frostbite || kind == Kind::Poison ||
               kind == Kind::StopActing;
    }

    static Columns columns() {
        return {{"id", &buffConfig::id},
                {"kind", &buffConfig::kind},
                {"value", &buffConfig::value},
                {"turns", &buffConfig::turns}};
    }
};
using buffConfigMgr = Table<int, buffConfig, "buff">;
