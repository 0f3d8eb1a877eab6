/*
 * Checks that the town keeps its logs as codes and turns them into text only on reading, in the
 * language set at that moment. Lines enter through WriteLog or as ready codes; LoadLogStr reads
 * one of them, LogText a whole log with the newest line first.
 */
#include "TownLog.h"

#include "Names.h"
#include "Text.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "logConfig.h"

struct TownLogTest : TownTest {
    // The language outlasts the test, so it goes back to 0 for the next one.
    ~TownLogTest() override { SetTextLanguage(0); }
};

// A leading zero in the message number does not count, and fields that are lacking read as empty.
// d13 counts weeks from 0, four to a month: twelve of them fill three months, which leaves the
// second week of the fourth.
TEST_F(TownLogTest, StoredLinesReadInTheLanguageOfToday) {
    const struct {
        int language;
        const char *line, *expected;
    } cases[] = {
        {2, "02|5", "The world has reached level 5."},
        {2, "2|5", "The world has reached level 5."},
        {2, "01|c2&h10|i11110|500", "The mayor bought Warrior Liam·Smith's [Iron sword] and spent 500 gold coins."},
        {2, "01|5", "The mayor bought 5's [] and spent  gold coins."},
        {2, "70|d13|1200", "Y1 M4 W2: the town paid 1,200 gold coins to adventurers!"},
        {0, "101|c1&h10|7", "冒险者利亚姆·史密斯幸运地捡到了7金币。"},
        {0, "101|c1&h9990|7", "游客幸运地捡到了7金币。"},
        {2, "02", "02"},
        {2, "", ""},
        {2, "99|x", "99|x"},
        {2, "150|x", ""},
        {2, "01|1|2|3|4|5|6|7|8", ""},
    };
    for (const auto& [language, line, expected] : cases) {
        SetTextLanguage(language);
        EXPECT_EQ(Helper::LoadLogStr(line), expected) << line;
    }
    SetTextLanguage(2);
    for (const auto& [code, name] : {std::pair{"b5", "Weapon Shop"},
                                     {"q3", "Superior"},
                                     {"q6", "q6"},
                                     {"p9", ""},
                                     {"bread", "Church"},
                                     {"help", "help"},
                                     {"Bob", "Bob"},
                                     {"12", "12"}})
        EXPECT_EQ(Helper::MakeItemStr(code), name) << code;
}

TEST_F(TownLogTest, CallsHeroesAsTheyAreCalledThen) {
    SetTextLanguage(2);
    town.WriteLog(Building::Pub, kLog.MovedIn(AddHero(1, 2)));
    std::string log = "Warrior Liam·Smith joined the town.\n";
    // The names hold the separators of the stored line, a text that looks like a code, a percent
    // sign and multi-byte letters. None of it may be taken apart on reading.
    for (const std::string name : {"A|B & C|", "m101", "h\"20% %s", "小明😀"}) {
        Hero& hero = *heroes.GetEntityFromID(1);
        hero.customName = name;
        town.WriteLog(Building::Pub, kLog.MovedIn(hero));
        // Earlier lines keep the name he had when they were written.
        log.insert(0, "Warrior " + name + " joined the town.\n");
        for (int i = 0; i < 100; ++i) hero.Say(5, 1);
        town.Save(true);
        ASSERT_TRUE(Reopen());
        EXPECT_EQ(Helper::LogText(town.buildingLogs[Building::Pub]), log);
        ASSERT_FALSE(town.logTown.empty());
        EXPECT_EQ(Helper::HeroName(town.logTown.back().hero), name);
    }
}

TEST_F(TownLogTest, ATownFromTheTableFollowsTheLanguage) {
    SetTextLanguage(2);
    const std::string name = Helper::FindNameStr(2);
    EXPECT_EQ(Helper::FindNameId(name), 2);
    SetTextLanguage(0);
    EXPECT_NE(Helper::FindNameStr(2), name);
    EXPECT_EQ(Helper::FindNameId(name), -1);
    EXPECT_EQ(Helper::FindNameStr(-1), "");
}

// Equal needs are counted even with other lines between them, and stand where the newest of them
// was. Heroes 10, 50 and 70 share level 10, so their names are dropped and ×3 is added; hero 11
// comes up twice and keeps the name.
TEST_F(TownLogTest, NeedsThatManyHaveAreReadOnce) {
    SetTextLanguage(2);
    EXPECT_EQ(Helper::LogText({"33|c2&h10|10", "33|c2&h11|20", "33|c2&h50|10", "33|c2&h9990|10", "33|c3&h9991|10",
                               "02|4", "33|c2&h70|10", "33|c2&h11|20"}),
              "Warrior Olivia·Smith found no better level 20 weapon they could afford. ×2\n"
              "Warrior found no better level 10 weapon they could afford. ×3\n"
              "The world has reached level 4.\n"
              "Visitor found no better level 10 weapon they could afford. ×2\n");
}

// The length is only held between bounds: the last 100 lines must be there, and no more than 200
// may pile up before old ones go.
TEST_F(TownLogTest, ALongLogKeepsItsLastLines) {
    for (int i = 0; i < 1000; ++i) {
        town.WriteLog(Building::Inn, kLog.VaultFull(DayCode(i)));
        const std::vector<std::string>& log = town.buildingLogs[Building::Inn];
        ASSERT_GE(std::ssize(log), std::min(i + 1, 100));
        ASSERT_LE(log.size(), 200);
    }
}
