// What the build's own check cannot know: that no table has lost rows, and a few odd cells.
#include <gtest/gtest.h>

#include "AllTables.h"

namespace {

struct Size {
    // A lower bound: more rows are fine, fewer fail.
    std::size_t rows;
    int first, last;  // the lowest and the highest key, or group
};

// What each table has had. New rows and new tables need no line here.
const std::map<std::string_view, Size> sizes = {
    {"tokenshop", {26, 10001, 92004}},
    {"sign", {7, 1, 7}},
    {"awardinfo_cm", {226, 980434, 19012201}},
    {"formula", {614, 9912, 8200181}},
    {"workshop", {8, 1, 8}},
    {"wanted", {7, 1006, 7006}},
    {"timefound", {10, 1, 10}},
    {"misson", {14, 1011, 1072}},
    {"expedition", {10, 1, 103}},
    {"force", {112, 1, 702}},
    {"monstermenu", {43, 1001, 41005}},
    {"truesurebox", {663, 1, 1809190202}},
    {"box", {968, 1, 100999052}},
    {"ad", {20, 1, 2}},
    {"cachabox", {23, 1, 23}},
    {"badword", {0, 0, 0}},
    {"skin", {0, 0, 0}},
    {"bmftext", {270, 1, 270}},
    {"guide", {42, 101, 143}},
    {"help", {90, -99, 99}},
    {"loading", {3, 1, 3}},
    {"log", {77, 1, 77}},
    {"series", {614, 1, 30}},
    {"talking", {3, 1, 3}},
    {"privacy", {12, 1, 12}},
    {"ttftext", {63, 1, 63}},
    {"warning", {383, 2001, 3003}},
    {"building", {176, 0, 25}},
    {"daily", {12, 1, 12}},
    {"event", {9, 101, 109}},
    {"gala", {9, 1, 9}},
    {"pray", {6, 1, 6}},
    {"townquest", {39, 1001, 6007}},
    {"townclass", {8, 1, 8}},
    {"townname", {32, 1, 34}},
    {"npcbuffer", {61, 1, 61}},
    {"npclv", {600, 2, 8}},
    {"npcinfo", {6, 2, 8}},
    {"npcstory", {150, 1, 861}},
    {"npcstoryindex", {150, 2, 8}},
    {"achievement", {542, 1, 92}},
    {"assistantword", {103, 20001, 99202}},
    {"assistant", {51, 1, 51}},
    {"wordtext", {409, 0, 99022}},
    {"word", {101, 0, 99}},
    {"material", {102, 1, 22}},
    {"corp", {9, 830001, 830009}},
    {"food", {9, 810001, 810009}},
    {"prop", {6, 820001, 820006}},
    {"quality", {5, 1, 5}},
    {"hero", {13, 1, 52}},
    {"gift", {136, 111, 9933}},
    {"sphero", {32, 1, 116}},
    {"name", {201, 1, 999}},
    {"star", {12, 1, 12}},
    {"train", {8, 1, 8}},
    {"item", {166, 11110, 820018}},
    {"itempart", {6, 1, 6}},
    {"itemusers", {6, 2, 99}},
    {"buff", {146, 1, 146}},
    {"monster", {56, 1001, 70061}},
    {"army", {74, 1001, 70061}},
    {"skill", {280, 200, 700630}},
};

TEST(Tables, LoseNothing) {
    std::size_t found = 0;
    ForEachTable([&]<class Table>(std::string_view name, const Table& table) {
        // The constants are keyed by text, so the int keys below do not suit them; if constexpr
        // drops the body for this one type.
        if constexpr (!std::is_same_v<Table, constvalueConfigMgr>) {
            const auto known = sizes.find(name);
            if (known == sizes.end()) return;
            // Counting the listed tables that turn up lets the last check notice one that
            // ForEachTable no longer visits. A table not in the list has already returned and adds
            // nothing.
            ++found;
            const auto& [rows, first, last] = known->second;
            EXPECT_GE(table.size(), rows) << name;
            // A table with Group is asked for a group, the others for a single row: for building,
            // groups 0 and 25 must both hold rows. Tables without Group that are listed with 0
            // rows pass even if the key finds nothing.
            for (const int key : {first, last})
                if constexpr (requires { table.Group(key); })
                    EXPECT_FALSE(table.Group(key).empty()) << name << " " << key;
                else
                    EXPECT_TRUE(table.Find(key) || rows == 0) << name << " " << key;
        }
    });
    EXPECT_EQ(found, sizes.size()) << "a table has gone";
}

TEST(Tables, KeepOddCells) {
    // Cells without In are read in the language set here, so it comes before the array is filled.
    SetTextLanguage(2);
    // Among the cells are inner quotes, a line break and a lone #, which have to arrive unchanged.
    const struct {
        std::string_view text, expected;
    } cells[] = {
        {forceConfigMgr::Instance().At(6, 6).name, "Golden Desert, Layer 6"},
        {forceConfigMgr::Instance().At(6, 6).name.In(Language::SimplifiedChinese), "金色荒漠第5层"},
        {monstermenuConfigMgr::Instance()[41003].desc, "A red mushroom with a giant \"hat\"."},
        {warningConfigMgr::Instance()[2138].text, "Spend %d hero fragments to invite\n%s?"},
        {warningConfigMgr::Instance()[2016].text.In(Language::Japanese), "#"},
        {bmftextConfigMgr::Instance()[32].text.In(Language::Korean), "3성"},
    };
    for (const auto& cell : cells) EXPECT_EQ(cell.text, cell.expected);
}

TEST(Tables, FindRowsWithoutAddingAny) {
    const auto& constants = constvalueConfigMgr::Instance();
    EXPECT_GE(constants.size(), 207u);
    EXPECT_FLOAT_EQ(constants["Material.Quality3CostE"].value, 2.2f);
    // Indexing with a missing name gives a row whose value is 0. The Find after it must still
    // return null, which shows that, unlike with std::map, the index added nothing.
    EXPECT_EQ(constants["Hotel.RestTime"].value, 0);  // the inn's constant is called Hote.RestTime
    EXPECT_EQ(constants.Find("Hotel.RestTime"), nullptr);

    // 135 lies between the first and last keys, 101 and 143, but a gap must give null and not a
    // neighbour.
    EXPECT_EQ(guideConfigMgr::Instance().Find(135), nullptr);
    const auto& help = helpConfigMgr::Instance();
    EXPECT_EQ(help.begin()->group, -99);
    EXPECT_EQ(help.Group(9).size(), 5u);
    // Indexes in group 9 end at 5, so 6 is the first past the end and yields null.
    EXPECT_EQ(help.Group(9).back().index, 5);
    EXPECT_TRUE(help.Group(10).empty());
    EXPECT_EQ(help.Find(9, 6), nullptr);
}

TEST(Tables, TextsFollowTheLanguage) {
    // One reference serves all the cases: the text is picked when it is compared, not when it is
    // fetched.
    const TextGroup& text = bmftextConfigMgr::Instance()[1].text;
    const struct {
        int language;
        std::string_view expected;
    } cases[] = {{0, "确定"}, {1, "確定"}, {2, "Confirm"}, {3, "決定"}, {4, "확인"}, {5, "确定"}, {-1, "确定"}};
    // Numbers outside 0 to 4, here 5 and -1, fall back to Simplified Chinese.
    for (const auto& [language, expected] : cases) {
        SetTextLanguage(language);
        EXPECT_EQ(text, expected) << language;
    }
    SetTextLanguage(4);
    // An empty Korean text falls back to the English one.
    EXPECT_EQ((TextGroup{{"", "", "Not translated yet", "", ""}}), "Not translated yet");
}

TEST(Series, ExistForEveryConstantThatNamesOne) {
    for (const auto& constant : constvalueConfigMgr::Instance()) {
        // The value of such a constant is the number of a series group, converted to int for the
        // look-up; 0 names no series and is passed over.
        if (!constant.description.starts_with("the series") || constant.value == 0) continue;
        EXPECT_FALSE(seriesConfigMgr::Instance().Group(int(constant.value)).empty()) << constant.name;
    }
}

}  // namespace
