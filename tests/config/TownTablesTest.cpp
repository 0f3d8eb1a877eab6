// What the rules and screens take for granted in the town's tables, whoever edits them.
#include <gtest/gtest.h>

#include "achievementConfig.h"
#include "assistantwordConfig.h"
#include "buildingConfig.h"
#include "npclvConfig.h"
#include "wordConfig.h"
#include "wordtextConfig.h"

namespace {

std::ptrdiff_t Letters(std::string_view text) {
    // UTF-8 continuation bytes have the top bits 10, so counting the others counts characters:
    // "3성" is four bytes but two letters.
    return std::count_if(text.begin(), text.end(), [](unsigned char byte) { return (byte & 0xC0) != 0x80; });
}

TEST(TownTables, BuildingsHaveEightLevels) {
    const auto& buildings = buildingConfigMgr::Instance();
    for (const buildingConfig& row : buildings) {
        EXPECT_EQ(buildings.Group(row.type).size(), 8u) << row.type;
        EXPECT_EQ(row.preBuild, row.type == 1 ? 0 : 1) << row.type;
        // A cost is whole or blank: an id without an amount fails, and so does an amount without
        // an id.
        for (const MaterialCost& cost : row.res) EXPECT_EQ(cost.id > 0, cost.num > 0) << row.type << " " << row.level;
    }
    EXPECT_EQ(buildings.At(8, 8).coin, 2000000);
    // The loop wants 1 from any row of type 10, so this 0 can only come from At finding no such
    // row and answering with a blank one.
    EXPECT_EQ(buildings.At(10, 1).preBuild, 0);
}

TEST(TownTables, AchievementsClimbLadders) {
    std::set<int> ids;
    const achievementConfig* before = nullptr;
    for (const achievementConfig& row : achievementConfigMgr::Instance()) {
        ids.insert(row.id);
        constexpr int specialHeroes = 23;  // a goal for each of them, in no order
        // A row continues a ladder when the one before it has the same questType, so rows of a
        // type must stand together in climbing order. The first of a ladder has preId 0 and a
        // target above 0.
        const bool next = before && before->questType == row.questType && row.questType != specialHeroes;
        EXPECT_EQ(row.preId, next ? before->id : 0) << row.id;
        EXPECT_GT(row.target, next ? before->target : 0) << row.id;
        before = &row;
    }
    // With ids counted from 1, the highest equals their number only if none is left out: 1, 2, 4
    // would give 4 against 3.
    EXPECT_EQ(*ids.rbegin(), int(ids.size())) << "archives keep the progress by id";
}

TEST(TownTables, KeepersClimbLevels) {
    const auto& levels = npclvConfigMgr::Instance();
    for (const npclvConfig& row : levels) EXPECT_GT(row.totalExp, levels.At(row.npc, row.lv - 1).totalExp) << row.npc;
    EXPECT_EQ(levels.At(2, 6).buffs[1].value, -1.3f);
    EXPECT_EQ(levels.At(2, 41).totalExp, 676780);
}

TEST(TownTables, TalkFitsItsBubble) {
    // Indexed by language number, from Simplified Chinese at 0 to Korean at 4, and counted in
    // letters, not bytes.
    constexpr int most[] = {14, 14, 56, 27, 31};
    for (const wordtextConfig& row : wordtextConfigMgr::Instance())
        for (int language = 0; language < 5; ++language)
            EXPECT_LE(Letters(row.text.texts[language]), most[language]) << row.id << " in language " << language;
    for (const wordConfig& row : wordConfigMgr::Instance())
        EXPECT_FALSE(row.lineList.empty()) << row.group << " " << row.situation;
}

TEST(TownTables, AdvisorNamesHisSubjectInEveryLanguage) {
    for (const assistantwordConfig& row : assistantwordConfigMgr::Instance()) {
        // English decides: where it has XX the other languages must have it, and where it has none
        // they must not.
        const bool named = row.text.In(Language::English).find("XX") != std::string_view::npos;
        for (int language = 0; language < 5; ++language)
            EXPECT_EQ(row.text.In(Language(language)).find("XX") != std::string_view::npos, named) << row.id;
    }
}

}  // namespace
