// What the rules take for granted in the tables of heroes, goods and battles, whoever edits them, and the look-ups that
// stand beside them.
#include <gtest/gtest.h>

#include <set>

#include "Goods.h"
#include "Monsters.h"
#include "Names.h"
#include "buffConfig.h"
#include "giftConfig.h"
#include "heroConfig.h"
#include "itemConfig.h"
#include "monsterConfig.h"
#include "nameConfig.h"
#include "skillConfig.h"
#include "spheroConfig.h"
#include "trainConfig.h"

namespace {

TEST(HeroTables, SkillCodesNameSkills) {
    const auto& skills = skillConfigMgr::Instance();
    // A code packs a skill's id and level, and the pair must lead to a row. An empty list fails
    // too, so a hero or monster without skills is not allowed.
    const auto check = [&](int owner, const IntList& codes) {
        EXPECT_FALSE(codes.empty()) << owner;
        for (const int code : codes)
            EXPECT_TRUE(skills.Find(skillConfig::IdOf(code), skillConfig::LevelOf(code))) << owner << ": " << code;
    };
    for (const heroConfig& row : heroConfigMgr::Instance()) check(row.id, row.skillList);
    for (const monsterConfig& row : monsterConfigMgr::Instance()) check(row.id, row.skills);
    EXPECT_TRUE(skills.Find(900, 1)) << "the attack of whoever has no skill ready";
}

TEST(HeroTables, HallsTeachAllLevelsOfAClassSkill) {
    // Group gathers the rows of one id: six for a skill with a hall to teach it, a single one
    // where hallBuildingId is 0.
    for (const skillConfig& row : skillConfigMgr::Instance()) {
        EXPECT_EQ(row.id % 10, 0) << row.id;
        EXPECT_EQ(skillConfigMgr::Instance().Group(row.id).size(), row.hallBuildingId ? 6u : 1u) << row.id;
    }
}

TEST(HeroTables, EachAttributeIsTrainedOnce) {
    std::set<int> codes;
    // The set swallows repeats, so what is compared is which codes occur: 1 to 8 and no other.
    for (const trainConfig& row : trainConfigMgr::Instance()) codes.insert(row.attributeCode);
    EXPECT_EQ(codes, (std::set<int>{1, 2, 3, 4, 5, 6, 7, 8}));
    // Codes stand one above the Attribute constants, so code 1 is the constant 0.
    EXPECT_EQ(trainConfigMgr::Instance()[1].attributeCode - 1, Attribute::Defence);
    EXPECT_EQ(trainConfigMgr::Instance()[3].attributeCode - 1, Attribute::MagicAttack);
}

// Whoever loads an old town finds a hero by his name, and draws new names until one is free.
TEST(HeroTables, NoTwoHeroesShareAName) {
    for (int language = 0; language < 5; ++language) {
        SetTextLanguage(language);
        // A fresh set for each language: names must differ within one, not across them. The sphero
        // names go in first, so the names below are held against them as well.
        std::set<std::string> names;
        for (const spheroConfig& row : spheroConfigMgr::Instance())
            EXPECT_TRUE(names.emplace(std::string_view(row.name)).second) << row.id << " in language " << language;
        for (const nameConfig& row : nameConfigMgr::Instance()) {
            if (row.id == nameConfig::Visitor) continue;
            // A row gives a name for either gender, and the two must differ from each other too.
            for (const int gender : {0, 1})
                EXPECT_TRUE(names.insert(Helper::FindNameStr(row.id, gender)).second)
                    << row.id << " in language " << language;
        }
    }
    EXPECT_EQ((nameConfigMgr::Instance().end() - 1)->id, nameConfig::Visitor);
}

TEST(HeroTables, TraitsComeFromFifteenGroups) {
    std::set<int> groups;
    for (const giftConfig& row : giftConfigMgr::Instance())
        if (row.talentGroup == giftConfig::Traits) groups.insert(row.exclusionGroup);
    EXPECT_EQ(groups.size(), 15u);
    EXPECT_FALSE(groups.contains(0));
}

TEST(HeroTables, CodesReadAsNamesInTheCurrentLanguage) {
    // A hero's number is the row's id times ten plus the gender: h11 is row 1, gender 1. Spheros
    // use the same sum with a negative id, so -20 and -19 both mean sphero 2, where a plain
    // division by ten would cut -19 to -1. A code that leads to no name comes back unchanged. A
    // class and a hero joined by & are written with a space or without one, depending on the
    // language.
    const struct {
        int language;
        std::string (*name)(std::string_view);
        std::string_view code, expected;
    } cases[] = {
        {2, Helper::HeroName, "h10", "Liam·Smith"},
        {2, Helper::HeroName, "h11", "Olivia·Smith"},
        {2, Helper::HeroName, "h9991", "Visitor"},
        {2, Helper::HeroName, "h-20", "Viviana·Valladares"},
        {2, Helper::HeroName, "h-19", "Viviana·Valladares"},
        {3, Helper::HeroName, "h-10", "アルフレッド・ガヴィ"},
        {2, Helper::HeroName, "h5", "h5"},
        {2, Helper::HeroName, "x10", "x10"},
        {2, Helper::HeroName, "", ""},
        {2, Helper::ClassName, "c32", "Elementalist"},
        {2, Helper::ClassName, "c7", "c7"},
        {2, Helper::ClassName, "c1&h10", "Adventurer Liam·Smith"},
        {3, Helper::ClassName, "c1&h10", "冒険者リアム・スミス"},
        {4, Helper::ClassName, "c1&h10", "모험가 리암 스미스"},
        {0, Helper::ClassName, "c1&h10", "冒险者利亚姆·史密斯"},
        {2, Helper::ClassName, "c1&h10&x", "c1&h10&x"},
        {2, Helper::HeroQualityName, "u3", "Experienced"},
        {2, Helper::HeroQualityName, "u9", "u9"},
        {2, Helper::ItemName, "i11110", "Iron sword"},
        {2, Helper::MaterialName, "m404", "Dark Iron Magic Stone"},
        {2, Helper::MaterialName, "m706", "m706"},
        {1, Helper::SkillName, "s5100", "毒刃偷襲"},
        {2, Helper::SkillName, "s201", "s201"},
        {2, Helper::formulaName, "f111101", "Iron sword"},
        {2, Helper::formulaName, "f123", "f123"},
    };
    for (const auto& [language, name, code, expected] : cases) {
        // The look-ups take no language and go by the one set last, so it has to be set before the
        // call.
        SetTextLanguage(language);
        EXPECT_EQ(name(code), expected) << code << " in language " << language;
    }
}

TEST(HeroTables, NamesLeadBackToTheirIds) {
    SetTextLanguage(2);
    // The answer 0 means not found, also when the name belongs to the other gender; a sphero's id
    // comes back negative.
    EXPECT_EQ(Helper::FindNameId("Olivia·Smith", 1), 1);
    EXPECT_EQ(Helper::FindNameId("Olivia·Smith", 0), 0);
    EXPECT_EQ(Helper::FindNameId("Viviana·Valladares", 0), -2);
    EXPECT_EQ(Helper::FindNameId("", 0), 0);
    SetTextLanguage(3);
    // Japanese names are found with either form of the middle dot.
    for (const char* old : {"オリビア・スミス", "オリビア·スミス"}) EXPECT_EQ(Helper::FindNameId(old, 1), 1) << old;
}

TEST(Goods, AreFoundByNumberOrName) {
    SetTextLanguage(2);
    for (const int nothing : {-1, 0, 99, 100, 706, 1000, 11110}) EXPECT_EQ(DataHelper::FindMaterial(nothing), nullptr);
    for (const materialConfig& row : materialConfigMgr::Instance())
        EXPECT_EQ(DataHelper::FindMaterial(row.id), &row) << row.id << " is too large, or stands in two categories";
    // 706 has no row, as shown above, yet counts as a material: a true answer here does not
    // promise that FindMaterial returns one.
    EXPECT_TRUE(DataHelper::IsMaterial(706));
    EXPECT_FALSE(DataHelper::IsMaterial(1000));
    EXPECT_EQ(DataHelper::FindMaterial(404)->quality, 6);
    EXPECT_EQ(DataHelper::FindMaterial("Mithril ore"), DataHelper::FindMaterial(205));
    EXPECT_EQ(DataHelper::FindMaterial("Mithril"), nullptr);
    EXPECT_EQ(DataHelper::FindMaterial(""), nullptr);
    EXPECT_TRUE(DataHelper::IsFood(810009));
    EXPECT_FALSE(DataHelper::IsFood(820001));
}

TEST(Goods, EquipmentSaysWhoMayWearItAndWhere) {
    SetTextLanguage(2);
    const itemConfig& hat = itemConfigMgr::Instance()[21110];
    EXPECT_TRUE(hat.classList().Has(42));
    EXPECT_FALSE(hat.classList().Has(2));
    EXPECT_EQ(hat.className(), "Mage, Pastor");
    EXPECT_EQ(hat.partName(), "Head");
    const itemConfig& pizza = itemConfigMgr::Instance()[810404];
    EXPECT_EQ(pizza.fatigue, 20);
    // What is not worn has no classes and no part, and both read as empty.
    EXPECT_TRUE(pizza.classList().empty());
    EXPECT_EQ(pizza.partName(), "");
}

TEST(Monsters, FillTheSlotsOfTheirArmy) {
    // -1 marks an empty slot, and places the army leaves free keep it.
    std::vector<int> slots(9, -1);
    Helper::MonsterFromCsv(slots, 6006);
    EXPECT_EQ(slots, (std::vector{-1, 6006, -1, 6003, -1, 6003, -1, 6004, -1}));
    // There is no army 1, and asking for it must not clear the slots filled before.
    Helper::MonsterFromCsv(slots, 1);
    EXPECT_EQ(slots[1], 6006);
    // Several monsters can share one menu entry, as 3006 comes out as 3005. The result is sorted,
    // and 5 and -1 yield nothing.
    EXPECT_EQ(Helper::ToMonsterMenuIds({3006, 43003, 10011, 1001, 5, -1}), (std::vector{1001, 3005, 41003}));
    // A list is summed, with a repeated monster counted twice and -1 and 0 adding nothing.
    EXPECT_EQ(Helper::GetMonsterPower({-1, 1001, 1001, 0}), 2 * Helper::GetMonsterPower(1001));
    EXPECT_GT(Helper::GetMonsterPower(70061), Helper::GetMonsterPower(7006));
}

}  // namespace
