/*
 * Checks how a town is founded: its first stock, buildings and heroes, and what is made up for
 * when building ends while nobody plays. The tests reload the saved game with Reopen, so they see
 * what was really stored. "Init" reads -1 until the founding is on the disk, and whatever
 * interrupts it, the game must hold either the whole town or nothing of it.
 */
#include "Disk.h"
#include "Format.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct NewGameTest : TownTest {};

TEST_F(NewGameTest, ATownIsFoundedOnceAndWhatIsBuiltThereGoesOn) {
    town.studyPoints = {3, 0, 0};
    // Founding must fill in only what is missing: building 3 keeps its level 2, and building 6
    // keeps its work that ends a second from now.
    town.build = {{3, {2, 0, 0}}, {6, {1, 1, Now + 1}}};
    // The second visit starts from the reloaded town. If the founding ran again, there would be
    // 180,000 coins.
    for (int visit = 0; visit < 2; ++visit) {
        InitGame();
        EXPECT_EQ(town.coin, 90000);
        EXPECT_EQ(town.diamond, 900);
        EXPECT_EQ(town.bag, (std::map<int, int>{{101, 50}, {201, 50}, {301, 50}, {401, 50}, {701, 50}}));
        EXPECT_EQ(town.task.size(), 5);
        EXPECT_TRUE(town.eventIds.empty());
        EXPECT_EQ(town.studyPoints, (std::array{3, 50, 0}));
        for (const auto& [id, level] : {std::pair{0, 1}, {1, 1}, {2, 1}, {3, 2}, {4, 1}, {6, 1}, {17, 1}, {23, 1}})
            EXPECT_EQ(town.BuildingLevel(id), level) << id;
        EXPECT_EQ(town.build[6].endTime, Now + 1);
        EXPECT_FALSE(town.marketInfoMap.empty());
        EXPECT_EQ(town.CalRecruitTime(), 0);
        ASSERT_TRUE(Reopen());
    }
}

TEST_F(NewGameTest, WhatWasBuiltWhileNobodyPlayedBringsAllThatItBrings) {
    Heard completed(News::BuildingCompleted);
    InitGame();
    // The three values are level, whether work is going on, and when it ends. Work that ends at
    // Now is done; the bank's ends a second later and has to wait.
    town.build[Building::TownHall] = {1, 1, Now};
    town.build[Building::Workshop] = {0, 1, 1};
    town.build[Building::Pub] = {99, 1, Now};  // a level that the table doesn't know
    town.build[Building::Bank] = {2, 1, Now + 1};
    EXPECT_EQ(town.BuildingSite(), Building::TownHall);
    town.AddWorldExp(70000, false, false);
    // Taken after the first 70,000, so that only what the buildings add is measured.
    const int before = town.worldExp;
    town.CompleteBuildings();
    const auto& table = buildingConfigMgr::Instance();
    const int hall = table.At(Building::TownHall, 2).worldExp, workshop = table.At(Building::Workshop, 1).worldExp;
    // The experience is that of the level just reached. The pub reaches level 100, for which the
    // table has no row, so it completes without adding any.
    EXPECT_EQ(town.worldExp, before + hall + workshop);
    EXPECT_EQ(town.BuildingLevel(Building::TownHall), 2);
    EXPECT_EQ(town.BuildingLevel(Building::Pub), 100);
    EXPECT_EQ(completed.numbers, (std::vector<int>{Building::TownHall, Building::Workshop, Building::Pub}));
    EXPECT_EQ(town.buildTradeInfoMap[Building::TownHall].upgradeVisitors, table.At(Building::TownHall, 2).needVisitor);
    const std::string line = Format("36|1|b8|%d", workshop);
    EXPECT_EQ(std::ranges::count(town.buildingLogs[Building::TownHall], line), 1);
    EXPECT_EQ(
        town.achievements.GetAchievementValue(achievementConfigMgr::Instance().Group(Quest::TownHallLevel)[0].id - 1),
        2);
    EXPECT_EQ(town.eventIds, completed.numbers) << "the player is told of each";
    EXPECT_EQ(town.BuildingSite(), Building::Bank);
    EXPECT_FALSE(town.CompleteBuilding(Building::Bank, true));
}

TEST_F(NewGameTest, ATownIsFoundedWholeOrNotYet) {
    Disk disk;
    int founded = 0;
    const auto expectWhole = [&] {
        // The mark is read before reloading, and the reloaded town then has to agree with it.
        const bool begun = UserData::GetIntValue("Init", -1) != -1;
        ASSERT_TRUE(Reopen());
        EXPECT_EQ(town.coin, begun ? 90000 : 0);
        EXPECT_EQ(town.build.size(), begun ? 7u : 0u);
        founded += begun;
    };
    // Where the kill strikes differs from run to run. There are at least ten attempts, and up to
    // 200 until one of them has got as far as a founded town; otherwise only the empty outcome
    // would have been seen.
    for (int times = 0; times < 10 || (founded == 0 && times < 200); ++times) {
        disk.KillWhile([&] {
            town.Clear(true);
            OpenSlot(0);
            InitGame();
        });
        expectWhole();
    }
    EXPECT_GT(founded, 0);

    for (const bool dies : {true, false}) {
        town.Clear(true);
        OpenSlot(0);
        // On a full disk the town is founded in memory only. If the game dies then, nothing
        // remains; if it lives until there is room, the next save stores everything, the mark
        // included.
        disk.Fill(true);
        InitGame();
        EXPECT_EQ(town.coin, 90000);
        disk.Fill(false);
        if (dies)
            disk.Restart();
        else
            town.Save(true);
        EXPECT_EQ(UserData::GetIntValue("Init", -1), dies ? -1 : 1);
        expectWhole();
    }
}

TEST_F(NewGameTest, HeroesMoveInUntilTheTownHasItsFirstPopulation) {
    for (int id = 1; id <= 12; ++id) AddHero(id);
    // Three places are free up to the 15 of the first population. The first two newcomers, 13 and
    // 14, get level 20 and the last stays below it. Once the town is full, another call moves
    // nobody in and returns false.
    EXPECT_TRUE(InitHero(-1, 2, 20, false));
    EXPECT_EQ(heroes.GetCount(), 15);
    EXPECT_EQ(heroes.GetEntityFromID(14)->level, 20);
    EXPECT_LT(heroes.GetEntityFromID(15)->level, 20);
    EXPECT_FALSE(InitHero(-1, 2, 20, false));
}
