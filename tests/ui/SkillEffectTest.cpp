/*
 * These tests hold the look of skills against the skill table and the pictures. LookOf gives up to
 * three picture names for a skill: what flies, what lands and what the skill shows on its own
 * side. An empty name means that there is no such part. The number of the element is appended to a
 * name to find the picture, so skills with the same names can still differ by element.
 */
#include "SkillEffect.h"

#include "BattlePopUps.h"
#include "ScreenTest.h"

namespace {
using SkillEffectTest = ScreenTest;

// The result of Find is dereferenced at once, so the id must be in the table.
const skillConfig& Skill(int id) {
    return *skillConfigMgr::Instance().Find(id, 1);
}
}  // namespace

TEST_F(SkillEffectTest, SkillsCanBeToldApartWithoutTheirNames) {
    using Element = skillConfig::Element;
    const struct {
        int skill;
        std::string_view flies, lands, own;
        Element element;
    } cases[] = {
        {200, "", "slash", "", Element::Steel},      // sweep attack
        {220, "", "slash", "rise", Element::Steel},  // motivate self
        {310, "bolt", "burst", "", Element::Ice},    // frost nova
        {3110, "", "burst", "", Element::Fire},      // phoenix flames fall on all rows
        {410, "", "", "heal", Element::Light},       // all cured
        {520, "", "stab", "", Element::Poison},      // poison blade
        {2210, "", "", "guard", Element::Earth},     // stone guardian
        {3210, "", "sink", "", Element::Shadow},     // debilitating spell
        {5200, "arrow", "stab", "", Element::Wind},  // arrow of wind
        {50050, "", "claw", "", Element::Shadow},    // what monsters do
    };
    for (const auto& [id, flies, lands, own, element] : cases) {
        const SkillEffect::Look look = SkillEffect::LookOf(Skill(id));
        EXPECT_EQ(look.flies, flies) << id;
        EXPECT_EQ(look.lands, lands) << id;
        EXPECT_EQ(look.own, own) << id;
        EXPECT_EQ(Skill(id).element, element) << id;
    }
}

TEST_F(SkillEffectTest, EverySkillHasItsPicturesAndGoesByItself) {
    for (const skillConfig& skill : skillConfigMgr::Instance()) {
        const auto [flies, lands, own] = SkillEffect::LookOf(skill);
        // Something that flies isn't enough: a skill must also show something where it lands or on
        // its own side.
        EXPECT_FALSE(lands.empty() && own.empty()) << skill.id;
        const std::string element = std::to_string(static_cast<int>(skill.element));
        EXPECT_TRUE(flies.empty() || FindPicture(std::string(flies) + element + ".png")) << skill.id;
        // A flying picture is looked up as name and element number, while these two need a picture
        // ending in "_2" as well.
        for (const std::string_view what : {lands, own})
            EXPECT_TRUE(what.empty() || FindPicture(std::string(what) + element + "_2.png")) << skill.id;
    }
    Root()->Add(SkillEffect::Create("burst", skillConfig::Element::Ice));
    UIBattleDamge::ShowDamgeNum(Root(), {}, 1, 50, UIBattleDamge::Magic);
    // Damage of 0 adds no node. The count of 2 below is made up of the burst and the number 50.
    UIBattleDamge::ShowDamgeNum(Root(), {}, 1, 0, UIBattleDamge::Physical);
    EXPECT_EQ(Root()->ChildCount(), 2);
    EXPECT_TRUE(Shows("50"));
    // Nothing is removed by hand; both nodes must be gone by themselves within these 40 frames.
    for (int i = 0; i < 40; ++i) Frame();
    EXPECT_EQ(Root()->ChildCount(), 0);
}
