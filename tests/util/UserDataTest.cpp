/*
 * Checks how values are kept apart by save slot and how texts are scrambled on their way into the
 * store. LoadArchive picks the slot that later calls of UserData use, by a static index that the
 * fixture sets back to 0.
 */
#include "UserData.h"

#include <gtest/gtest.h>

#include "Store.h"

struct UserDataTest : testing::Test {
    UserDataTest() { Store::Open(""); }
    ~UserDataTest() override { UserData::s_archiveIndex = 0; }
};

TEST_F(UserDataTest, KeepsTheSlotsApart) {
    const char* keys[] = {"Init", "b_Init", "c_Init", "", ""};
    for (int slot = 0; slot < 5; ++slot) {
        EXPECT_TRUE(UserData::LoadArchive(slot, "any"));
        UserData::SetIntValue("Init", 10 + slot);
        EXPECT_EQ(Store::GetInt(keys[slot], 0), 10 + slot);
        EXPECT_EQ(Store::GetInt("lastArchiveID", -1), slot);
    }
    EXPECT_EQ(Helper::GetIntData("Init", 1, 0), 11) << "whichever slot is open";
    // The second argument is the slot, here 2 while 4 is open. The third is the value; in
    // GetIntData it is the default.
    Helper::SetIntData("Init", 2, 5);
    UserData::LoadArchive(2, "");
    EXPECT_EQ(UserData::GetIntValue("Init", 0), 5);
    UserData::deleteValueForKey("Init");
    EXPECT_EQ(UserData::GetIntValue("Init", -1), -1);
}

TEST_F(UserDataTest, ScramblesJsonAndReadsPlainJsonToo) {
    const std::string json = R"({"name":"火"})";
    UserData::SetStringValue("base", json, true);
    EXPECT_EQ(Store::GetText("base").find('{'), std::string::npos);
    EXPECT_EQ(UserData::GetStringValue("base", "", true), json);
    UserData::SetStringValue("base", json, false);
    EXPECT_EQ(UserData::GetStringValue("base", "", true), json);
    // An empty text that was saved counts as a value, so the default "none" isn't used.
    UserData::SetStringValue("base", "", true);
    EXPECT_EQ(UserData::GetStringValue("base", "none", true), "");
    Store::SetText("base", "=damaged=");
    EXPECT_EQ(UserData::GetStringValue("base", "", true), "");
}
