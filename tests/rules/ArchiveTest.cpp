#include <fstream>
#include <random>

#include "BaseArchive.h"
#include "Json.h"
#include "NewGame.h"
#include "TownTest.h"

struct ArchiveTest : TownTest {
    void Store(const char* section, const std::string& text) { UserData::SetStringValue(section, text, true); }
    std::string Stored(const char* section) { return UserData::GetStringValue(section, "", true); }
};

TEST_F(ArchiveTest, ReadsTheSectionsOfAllTimes) {
    std::ifstream file("tests/rules/old_towns.txt");
    std::string line, section, before;
    int checked = 0;
    const auto check = [&](const std::string& after) {
        town.Clear(true);
        Store(section.c_str(), before);
        ASSERT_TRUE(Reopen()) << section << ": " << before;
        town.Save(true);
        EXPECT_EQ(Stored(section.c_str()), after) << section << ": " << before;
        ++checked;
        section.clear();
    };
    while (std::getline(file, line)) {
        const std::string after = line.starts_with("    -> ") ? line.substr(7) : before;
        if (!section.empty()) check(after);
        if (line.empty() || line[0] == '#' || line[0] == ' ') continue;
        section = line.substr(0, line.find(':'));
        before = line.substr(line.find(':') + 2);
    }
    if (!section.empty()) check(before);
    EXPECT_GT(checked, 30);
}

TEST_F(ArchiveTest, ASavedTownComesBackAsItWas) {
    InitGame();
    town.townName = "22";  // what the digest looks for
    town.diamond = 1234;
    town.townClassLevel = 3;
    town.log5.assign(120, "x");
    town.log5.back() = "\"火|\n";
    town.talentSeenFlags = -1;
    town.Save(true);
    const std::string archive = town.MakeArchive();
    ASSERT_TRUE(Reopen());
    EXPECT_EQ(town.diamond, 1234);
    EXPECT_EQ(town.log5.size(), 50);
    town.Save(true);
    EXPECT_EQ(town.MakeArchive(), archive);
    const std::string base = Stored("base");
    EXPECT_EQ(Json::Parse(base)["0"]["23"].Unsigned(), BaseDigest(base));
}

TEST_F(ArchiveTest, AnUnreadableSlotIsNeitherEnteredNorSavedOver) {
    InitGame();
    for (const auto& [section, text] : {std::pair{"base", R"({"0":{"0":1}})"},
                                        {"shop", "no text at all"},
                                        {"archievementIds", R"({"archievementIds":["x"]})"},
                                        {"dateInfo", R"({"data":[1.5,0,0,0,0,0,0,0,0,0]})"}}) {
        const std::string good = Stored(section);
        Store(section, text);
        const std::string damaged = Stored(section);
        EXPECT_FALSE(Reopen()) << section;
        EXPECT_EQ(town.coin, 0) << section;
        town.Save(true);
        EXPECT_EQ(Stored(section), damaged) << section;
        Store(section, good);
        EXPECT_TRUE(Reopen()) << section;
        EXPECT_EQ(town.build.size(), 7) << section;
    }
}

TEST_F(ArchiveTest, AReceivedArchiveCountsWholeOrNotAtAll) {
    InitGame();
    const std::string archive = town.MakeArchive();
    OpenSlot(1);
    UserData::SetIntValue("SJ30001", 5);
    town.coin = 77;
    town.Save(true);
    const std::string own = town.MakeArchive();
    const auto change = [&](std::string what, const std::string& into) {
        std::string changed = archive;
        changed.replace(changed.find(what), what.size(), into);
        return changed;
    };
    for (const std::string& bad :
         {std::string(), archive.substr(0, 500), change("\"VIP1\":-1", "\"VIP1\":\"x\""), change("\"VIP2\":-1,", ""),
          change("{\\\"v2\\\":[0,1,0,0", "{\\\"v2\\\":[0,1,0,0.5")}) {
        EXPECT_FALSE(town.LoadArchive(bad));
        EXPECT_EQ(town.coin, 77);
        EXPECT_EQ(town.MakeArchive(), own);
    }
    EXPECT_TRUE(town.LoadArchive(archive));
    EXPECT_EQ(town.coin, 90000);
    EXPECT_EQ(UserData::GetIntValue("SJ30001", -1), -1) << "the card is not this town's";
    OpenSlot(0);
    EXPECT_EQ(town.MakeArchive(), archive);
}

TEST_F(ArchiveTest, ADeletedSlotStartsAnew) {
    InitGame();
    town.shopSettingInfoMap[5] = {5, false, 10, true};
    town.Save(true);
    town.Clear(true);
    EXPECT_TRUE(Reopen());
    EXPECT_EQ(town.coin, 0);
    EXPECT_FALSE(town.shopSettingInfoMap.contains(5));
    InitGame();
    EXPECT_EQ(town.coin, 90000);
    InitGame();
    EXPECT_EQ(town.coin, 90000);
}

// However a received archive is broken, the town that was there stays, or the whole of the new one comes. Give
// MUTATIONS for a long run, best in a build with -DSANITIZE=ON.
TEST_F(ArchiveTest, BrokenArchivesHarmNothing) {
    InitGame();
    InitHero(3, 1, 5, false);
    town.rsp = {{"", 0, 2, 5, 1, 0, {9001}, 3, 20}, {"", 5, 1, 2, 3, 4, {9001}, 70, 2304}};
    town.offlineMap[1] = {-1013, Now};
    town.workerInfoMap[5] = {{1, 5, 40}};
    town.log1 = {"02|5"};
    town.Save(true);
    const std::string archive = town.MakeArchive();
    const char* wanted = std::getenv("MUTATIONS");
    std::mt19937 random(1);
    const auto pick = [&](std::size_t n) { return random() % n; };
    int taken = 0;
    for (int i = 0, n = wanted ? std::atoi(wanted) : 500; i < n; ++i) {
        std::string broken = archive;
        for (std::size_t times = 1 + pick(3); times > 0; --times) {
            const std::size_t at = pick(broken.size());
            switch (pick(4)) {
                case 0:
                    broken[at] = static_cast<char>(pick(256));
                    break;
                case 1:
                    broken.erase(at, pick(20));
                    break;
                case 2:
                    broken.insert(at, std::to_string(static_cast<int>(random())));
                    break;
                case 3:
                    if (const auto digit = broken.find_first_of("0123456789", at); digit != broken.npos)
                        broken[digit] = static_cast<char>('0' + pick(10));
            }
        }
        if (town.LoadArchive(broken)) {
            ++taken;
            town.calendar.running = true;
            for (int day = 0; day < 8; ++day) town.DayEvent(day), town.MonthEvent(day), town.Update(900);
            town.Save(true);
            EXPECT_TRUE(Reopen());
            ASSERT_TRUE(town.LoadArchive(archive));
        }
        if (i % 50 == 0) {
            EXPECT_EQ(town.MakeArchive(), archive);
        }
    }
    EXPECT_GT(taken, 0);
}
