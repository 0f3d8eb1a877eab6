// How strong he is: what his class, his grade, a god, his gear, his talents and his training make of him, in this
// order. Each step is cut to whole numbers before the next one.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Equipment.h"
#include "Hero.h"
#include "Maths.h"
#include "Study.h"
#include "Townsfolk.h"
#include "buildingConfig.h"
#include "heroConfig.h"
#include "itemConfig.h"
#include "prayConfig.h"
#include "skillConfig.h"
#include "spheroConfig.h"

namespace {

using Kind = giftConfig::Kind;

constexpr float kBirthMonth = 1.25f;
// Training adds at most this part of the value it is applied to.
constexpr float kTrainingLimit = 0.15f;

void Multiply(int& value, float factor) {
    value = Cut(static_cast<float>(value) * factor);
}

// Each attribute is multiplied and cut by itself, so small values lose relatively more: 3 times
// 1.25 stays 3.
void Multiply(HeroAttr& attr, float factor) {
    for (int i = 0; i < Attribute::Count; ++i) Multiply(attr[i], factor);
}

void Bless(HeroAttr& attr, int prayId) {
    // The god's attrKind as a number is the index here, so this list has to keep the order of that
    // enum. The -1 fills the place of None, which returns before the lookup.
    constexpr int raised[] = {-1,
                              Attribute::HP,
                              Attribute::Attack,
                              Attribute::MagicAttack,
                              Attribute::Defence,
                              Attribute::MagicDefence,
                              Attribute::Recovery,
                              Attribute::MP,
                              Attribute::Agility,
                              Attribute::Luck};
    const prayConfig* god = prayConfigMgr::Instance().Find(prayId);
    if (!god || god->attrKind == prayConfig::Attribute::None) return;
    // The blessing is a percentage: 20 makes the factor 1.2, and 50 becomes 60.
    Multiply(attr[raised[static_cast<int>(god->attrKind)]], static_cast<float>(Helper::Blessing(prayId)) / 100 + 1);
}

void Equip(HeroAttr& attr, int itemKey) {
    const itemConfig& item = itemConfig::Of(itemKey);
    const float quality = Helper::QualityPoint(itemKey);
    // Quality scales only what the piece gives, not what he has already, and the sum is cut once
    // for each piece.
    for (int i = 0; i < Attribute::Count; ++i)
        attr[i] = Cut(item.attributes[i] * quality + static_cast<float>(attr[i]));
}

void Empower(HeroAttr& attr, const Hero::Effects& effects) {
    constexpr std::pair<Kind, int> raised[] = {
        {Kind::Attack, Attribute::Attack},   {Kind::MagicAttack, Attribute::MagicAttack},
        {Kind::Defence, Attribute::Defence}, {Kind::MagicDefence, Attribute::MagicDefence},
        {Kind::HP, Attribute::HP},           {Kind::Recovery, Attribute::Recovery}};
    // Only these six kinds change attributes; others, such as ExploringSpeed, are read through
    // Talent. A value of 100 doubles the attribute.
    for (const auto& [kind, attribute] : raised)
        if (const auto effect = effects.find(static_cast<int>(kind)); effect != effects.end())
            Multiply(attr[attribute], (effect->second + 100) / 100);
}

void Train(int& value, float points) {
    // The bounds are sorted because a negative value gives a negative limit, and std::clamp needs
    // the lower bound first. At 200 the range is 0 to 30: 50 points make 230, and negative points
    // change nothing.
    const float limit = static_cast<float>(value) * kTrainingLimit;
    value = Cut(std::clamp(points, std::min(limit, 0.0f), std::max(limit, 0.0f)) + static_cast<float>(value));
}

// A studied skill is kept by the row of its first level.
const giftConfig& StudiedRow(const std::pair<const int, int>& skill) {
    // The levels of a skill lie in consecutive rows: skill 41 at level 3 is row 43.
    return giftConfigMgr::Instance()[skill.first + skill.second - 1];
}

void AddEffects(const giftConfig& gift, Hero::Effects& own, Hero::Effects& selfAndTeam, Hero::Effects& teamOnly) {
    // Each scope from 1 to 3 counts for the hero himself; 2 and 3 are also summed up for his team.
    // Values of the same kind add up, so the maps must be cleared before a fresh count.
    for (const auto& [kind, scope, value] : gift.effects) {
        if (scope < 1 || scope > 3) continue;
        if (scope == 2) selfAndTeam[static_cast<int>(kind)] += value;
        if (scope == 3) teamOnly[static_cast<int>(kind)] += value;
        own[static_cast<int>(kind)] += value;
    }
}

}  // namespace

HeroAttr Hero::AttrOf(int classId, int spId, int level, int quality) {
    HeroAttr result;
    const AttributeGrowth& growth = heroConfigMgr::Instance()[classId].growth;
    const spheroConfig* special = spheroConfigMgr::Instance().Find(spId);
    for (int i = 0; i < Attribute::Count; ++i) {
        result[i] = Cut(growth[i].At(level));
        // The special growth comes on top of the class growth, after that has been cut. Heroes
        // without a row for spId keep the class growth alone.
        if (special) result[i] = Cut(special->growth[i].At(level) + static_cast<float>(result[i]));
    }
    // A quality below 1 counts as 1.
    Multiply(result, Helper::Series("Adventurers.QualityE", std::max(quality, 1)));
    return result;
}

// Works on a copy and leaves the hero as he is, so it can also answer for a level or quality that
// he doesn't have.
HeroAttr Hero::AttrAt(int level, int quality, What with) const {
    HeroAttr result = AttrOf(classId, spId, level, quality);
    Bless(result, prayId);
    if (IsBoostMonth()) Multiply(result, kBirthMonth);
    if (with.equipment)
        for (const auto& [slot, itemKey] : equipment)
            if (itemKey >= 1) Equip(result, itemKey);
    if (with.talents) {
        Empower(result, talentValues);
        Empower(result, skillValues);
    }
    // Training comes last, so its limit is taken from the value with gear and talents, if those
    // are asked for.
    for (int i = 0; i < Attribute::Count; ++i) Train(result[i], trainParams[i]);
    // Only the full result is kept from falling below these floors; a partial one, as in
    // BattleScoreAt, may be negative.
    if (with.equipment && with.talents) {
        for (int* value : {&result.att, &result.attM, &result.restor}) *value = std::max(*value, 0);
        result.hpMax = std::max(result.hpMax, 1);
    }
    return result;
}

void Hero::MakeAttr() {
    for (const auto& [slot, itemKey] : equipment)
        if (itemKey >= 1) UpdateEquHp(slot);
    UpdateAttr();
}

void Hero::UpdateAttr() {
    // In a team the effects stay as they are: UpdateEffects would refill them from his own talents
    // and skills alone.
    if (!team) UpdateEffects();
    const HeroAttr made = AttrAt(level, quality, {});
    for (int i = 0; i < Attribute::Count; ++i) attr[i] = made[i];
    // Team::TakeHit uses battleDef up, and here it is filled again.
    battleDef = attr.def;
}

int Hero::BattleScoreAt(int level, int quality) const {
    using Helper::Constant;
    // Talents are left out of the attributes because they count below through their scoreBonus,
    // and would otherwise count twice.
    const HeroAttr bare = AttrAt(level, quality, {.equipment = true, .talents = false});
    float sum = 0;
    for (const auto& [value, weight] : {std::pair{bare.att, "Battle.AttE"},
                                        {bare.attM, "Battle.AttME"},
                                        {bare.def, "Battle.DefE"},
                                        {bare.defM, "Battle.DefME"},
                                        {bare.hpMax, "Battle.HpE"},
                                        {bare.restor, "Battle.RestorE"}})
        sum += static_cast<float>(value) * Constant(weight);
    // Bonuses add up within a group, and the two groups multiply: a sum of 1000, two talents with
    // 0.1 each and a battle skill with 0.05 make 1000 * 1.2 * 1.05 = 1260.
    float gifts = 1, skilled = 1;
    for (const auto& [talent, value] : talents) gifts += giftConfigMgr::Instance()[talent].scoreBonus;
    for (const auto& skill : skills) gifts += StudiedRow(skill).scoreBonus;
    for (const auto& [code, rest] : battleSkills)
        skilled += skillConfigMgr::Instance().At(skillConfig::IdOf(code), skillConfig::LevelOf(code)).battleScoreBonus;
    return Cut(sum * gifts * skilled + 0.5f);
}

void Hero::UpdateEffects() {
    // What would go to the team is collected here and dropped; only his own part is kept.
    Effects shared;
    talentValues.clear();
    CalTalent(talentValues, shared, shared);
    skillValues.clear();
    CalSkill(skillValues, shared, shared);
}

void Hero::CalTalent(Effects& own, Effects& selfAndTeam, Effects& teamOnly) const {
    for (const auto& [talent, value] : talents)
        AddEffects(giftConfigMgr::Instance()[talent], own, selfAndTeam, teamOnly);
}

void Hero::CalSkill(Effects& own, Effects& selfAndTeam, Effects& teamOnly) const {
    for (const auto& skill : skills) AddEffects(StudiedRow(skill), own, selfAndTeam, teamOnly);
}

// Adds both sources, and gives 0 when neither has the kind. AttrAt applies them one after the
// other instead: 100 and 100 are 200 here, but a factor of 4 there.
float Hero::Talent(giftConfig::Kind kind) const {
    float percent = 0;
    for (const Effects* effects : {&talentValues, &skillValues})
        if (const auto effect = effects->find(static_cast<int>(kind)); effect != effects->end())
            percent += effect->second;
    return percent;
}

void Hero::ResetBattleSkills() {
    for (auto& [code, rest] : battleSkills) rest = 0;
    // Skills join the map while the loop runs, so each check already sees those added before it.
    for (int code : heroConfigMgr::Instance()[classId].skillList)
        if (Helper::CanStudyNewSkill(code, battleSkills, true)) battleSkills[code] = 0;
    const std::vector<int> taught =
        DataManager::Instance()->GetStudySkills(Building::HallOf(GetHeroClassType()), classId, 999);
    // This comes after the additions, so it also takes out a new skill that his hall doesn't teach
    // or whose level isn't 1 to 6.
    std::erase_if(battleSkills, [&](const auto& skill) {
        const int level = skillConfig::LevelOf(skill.first);
        return level < 1 || level > 6 || std::ranges::count(taught, skillConfig::IdOf(skill.first)) == 0;
    });
}

void Hero::ClearEffectData() {
    for (auto& [code, rest] : battleSkills) rest = 0;
    // The list of buffs and the values made from them go together, or one would outlast the other.
    buffers.clear();
    buffValues = {};
}

bool Hero::IsBoostMonth() const {
    // The month is read at each call, but attr keeps an old boost until UpdateAttr runs again.
    return birthMonth == DataManager::Instance()->calendar.Month();
}
