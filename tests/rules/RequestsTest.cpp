// What the boards of guild and farm list, and what can be asked for there.
#include "Requests.h"

#include "PaidRequests.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

struct RequestsTest : TownTest {
    static const materialConfig& Material(int id) { return *DataHelper::FindMaterial(id); }
};

// A town level of 0 counts as 1 at the farm, so a farm not yet built still lists crops up to
// quality 1 with a limit of 100; level 4 allows quality 4 and 400. The guild's list leaves out
// 801, although the town has it.
TEST_F(RequestsTest, TheGuildListsWhatTheTownKnowsAndTheFarmWhatItCanGrow) {
    town.task = {{101, {}}, {201, {}}, {301, {}}, {801, {}}};
    int limit = 0;
    EXPECT_EQ(Helper::ResFilter(Building::Guild, limit), (std::vector{101, 201, 301}));
    EXPECT_EQ(limit, 9999);
    for (const int level : {0, 1, 4}) {
        town.build[Building::Farm].level = level;
        const std::vector crops = Helper::ResFilter(Building::Farm, limit);
        ASSERT_FALSE(crops.empty());
        for (const int crop : crops) EXPECT_LE(Material(crop).quality, std::max(level, 1));
        EXPECT_EQ(limit, std::max(level, 1) * 100);
    }
}

TEST_F(RequestsTest, NobodyAsksForMoreThanTheBuildingAllows) {
    town.build[Building::Guild].level = 3;
    town.build[Building::Farm].level = 1;
    town.task = {{101, {}}, {102, {170, 900}}, {103, {40, 20}}, {201, {7, 7}}};
    // The guild allows 50 for each level, so at level 3 the 400 asked for shrink to 150.
    Helper::PublishRes(Building::Guild, 101, 400);
    EXPECT_EQ(Helper::ResWanted(101), 150);
    const int known[] = {102, 103, 104};
    Helper::FitResQuests(Building::Guild, known);
    EXPECT_EQ(Helper::ResWanted(102), 150);
    EXPECT_EQ(Helper::ResWanted(103), 20);
    // Only materials that are both in the given list and in the town's tasks change: 201 is not in
    // the list, and 104 must not gain an entry by being looked up.
    Helper::UpdateAllResQuestItem(Building::Guild, known, 37);
    EXPECT_EQ(Helper::ResWanted(102), 37);
    EXPECT_EQ(Helper::ResWanted(201), 7) << "another board's";
    EXPECT_FALSE(town.task.contains(104)) << "nobody knows it";
    EXPECT_EQ(Helper::MaxPublishNum(Material(801)), 50);
    EXPECT_TRUE(town.daily[8] > 0 && town.daily[9] == 0) << "it counts for the day's task";
}

TEST_F(RequestsTest, ResearchMakesMaterialsCheaper) {
    EXPECT_EQ(Helper::ResPrice(Material(101)), 30);
    town.FinishTownUpdate(Research::MaterialPrice);
    EXPECT_LT(Helper::ResPrice(Material(101)), 30);
}

TEST_F(RequestsTest, WhatIsPaidInAdvanceComesBackLessATenth) {
    town.task = {{101, {}}};
    town.coin = 1000;
    // The rows run on one town, so each builds on the row before. At a price of 30, 5 units with 1
    // star cost 150 and 4 units with 5 stars cost 600, which leaves 250. The last order would cost
    // 360 and must change nothing.
    const struct {
        int units, stars;
        bool enough;
        int coins, wanted, heat;
    } orders[] = {{5, 1, true, 850, 5, 150}, {4, 5, true, 250, 9, 750}, {6, 2, false, 250, 9, 750}};
    for (const auto& [units, stars, enough, coins, wanted, heat] : orders) {
        EXPECT_EQ(Helper::PublishPaid(101, units, stars), enough);
        EXPECT_EQ(town.coin, coins);
        EXPECT_EQ(Helper::ResWanted(101), wanted);
        EXPECT_EQ(town.taskHot[101], heat);
    }
    town.task[101] = {4, 10};
    // Four units at 30 make 120. A tenth, 12, is kept as the fee, 108 come back, and the heat
    // falls by the same 108.
    EXPECT_EQ(Helper::RefundOf(101).fee, 12);
    Helper::WithdrawRequest(101);
    EXPECT_EQ(town.coin, 250 + 108);
    EXPECT_EQ(town.taskHot[101], 750 - 108);
    EXPECT_TRUE(Helper::OpenRequests().empty());
    EXPECT_EQ(Helper::KnownMaterials(), std::vector{101}) << "the town still knows it";
}
