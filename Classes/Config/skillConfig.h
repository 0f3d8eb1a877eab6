#pragma once
#include "MaterialCost.h"
#include "Table.h"

// Every skill of heroes and monsters, a row a level. Skill ids end in 0, so that heroes and monsters can keep a skill
// and its level as one code: id + level.
struct skillConfig {
    static constexpr int IdOf(int code) { return code / 10 * 10; }
    static constexpr int LevelOf(int code) { return code % 10; }

    enum class Kind { BuffOnly, Physical, Magic, Heal };
    enum class Side { None, Opponents, Own };
    enum class Scope { FrontRow, TwoRows, AllRows, Self };
    // What an effect is a multiple of: a value of the caster, or just the number 1.
    enum class Base { One, Attack, Defence, MagicAttack, MagicDefence, HP, Recovery, MP };
    enum class Element { Steel, Fire, Ice, Light, Shadow, Poison, Wind, Earth };  // only what it looks like
    struct Effect {
        Base attribute = Base::One;
        Kind kind = Kind::BuffOnly;
        float factor = 0;
        Side side = Side::None;
        Scope scope = Scope::FrontRow;
        int buffId = 0;
        int buffChance = 0;  // percent
    };

    int id = 0;
    int level = 0;
    TextGroup name;
    int classId = 0;         // who learns it; 0: monsters only
    int hallBuildingId = 0;  // where the town researches it and heroes learn it
    bool innate = false;     // learned at any hero level and without a fee
    std::array<Effect, 2> effects{};
    int hitCount = 0;        // 0 and 1: one hit
    int extraHitChance = 0;  // percent, for each hit after the first
    int pickWeight = 0;      // among the skills that are ready
    int cooldown = 0;        // ready again after this many turns, the one that used it included
    int researchBuildingLevel = 0;
    int researchCoins = 0;
    std::array<MaterialCost, 2> researchRes{};
    int researchSeconds = 0;
    int minHeroLevel = 0;
    int studyFee = 0;
    float battleScoreBonus = 0;
    Element element = Element::Steel;
    TextGroup desc;

    bool Does(Kind kind) const { return effects[0].kind == kind || effects[1].kind == kind; }

    static Columns columns() {
        return {{"id", &skillConfig::id},
                {"level", &skillConfig::level},
                {"name", &skillConfig::name},
                {"classId", &skillConfig::classId, Ref{"hero.id"}},
                {"hallBuildingId", &skillConfig::hallBuildingId, Ref{"building.type"}},
                {"innate", &skillConfig::innate},
                {"effect",
                 &skillConfig::effects,
                 {{"Attribute", &Effect::attribute},
                  {"Kind", &Effect::kind},
                  {"Factor", &Effect::factor},
                  {"Side", &Effect::side},
                  {"Scope", &Effect::scope},
                  {"BuffId", &Effect::buffId, Ref{"buff.id"}},
                  {"BuffChance", &Effect::buffChance}}},
                {"hitCount", &skillConfig::hitCount},
                {"extraHitChance", &skillConfig::extraHitChance},
                {"pickWeight", &skillConfig::pickWeight},
                {"cooldown", &skillConfig::cooldown},
                {"researchBuildingLevel", &skillConfig::researchBuildingLevel},
                {"researchCoins", &skillConfig::researchCoins},
                {"researchRes", &skillConfig::researchRes, MaterialCost::columns()},
                {"researchSeconds", &skillConfig::researchSeconds},
                {"minHeroLevel", &skillConfig::minHeroLevel},
                {"studyFee", &skillConfig::studyFee},
                {"battleScoreBonus", &skillConfig::battleScoreBonus},
                {"element", &skillConfig::element},
                {"desc", &skillConfig::desc}};
    }
};
using skillConfigMgr = Table2<skillConfig, "skill">;
