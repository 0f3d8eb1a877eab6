#include "NpcBufferHelper.h"
#include "TownTest.h"
#include "Townsfolk.h"
#include "npclvConfig.h"

struct ResearchTest : TownTest {};

TEST_F(ResearchTest, HelpsFromTheMomentItEnds) {
    town.townup = {{8, Now + 1}};
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(8), 0);
    Clock::Advance(0.5);
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(8), 10);
    EXPECT_TRUE(Heler::IsHasTownUpdate());
    Clock::Advance(0.5);
    EXPECT_FALSE(Heler::IsHasTownUpdate());
    town.townup = {{8, 0}, {999, 0}};  // ended early
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(8), 10);
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(999), 0);
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(10), 0);
}

TEST_F(ResearchTest, EachKeeperHasHisOwn) {
    for (int id = 1; id <= 61; ++id) town.townup[id] = 0;
    const struct {
        int itemKey, keeper;
        float time, coin, points;
    } cases[] = {{111101, 5, -10, -5, 9},  {211101, 6, -10, -5, 9},   {310701, 7, -10, -5, 9},
                 {8104011, 4, -10, -5, 0}, {8117061, 17, -10, -5, 0}, {991, -1, 0, 0, 0}};
    for (const auto& [itemKey, keeper, time, coin, points] : cases) {
        EXPECT_EQ(Helper::NpcId(itemKey), keeper) << itemKey;
        EXPECT_EQ(NpcBufferHelper::EquBuffTime(itemKey), time) << itemKey;
        EXPECT_EQ(NpcBufferHelper::EquBuffCoin(itemKey), coin) << itemKey;
        EXPECT_EQ(NpcBufferHelper::EquBuffPoint(itemKey), points) << itemKey;
    }
}

TEST_F(ResearchTest, AKeeperIsNeverFurtherThanTheTown) {
    constexpr int guild = 2;
    Heard told("NpcExpMsg");
    const auto& levels = npclvConfigMgr::Instance();
    EXPECT_EQ(town.npcLevels[guild].level, 1) << "since the town was opened";
    EXPECT_EQ(Helper::NpcBuff(guild, 1), 50);
    EXPECT_EQ(Helper::NpcBuff(guild, 2), 0);
    town.worldLevel = 3;
    const int half = (levels.At(guild, 2).totalExp + levels.At(guild, 3).totalExp) / 2;
    UpdateNpcExp(guild, half - town.npcExp[guild]);
    EXPECT_EQ(town.npcLevels[guild].level, 2);
    EXPECT_NEAR(town.npcLevels[guild].progress, 0.5f, 0.01f);
    UpdateNpcExp(guild, 9999999);
    EXPECT_EQ(town.npcLevels[guild].level, 3);
    town.npcExp[guild] = 2000000000;
    EXPECT_TRUE(town.CalNpcLevel(guild));
    EXPECT_EQ(town.npcLevels[guild].level, 100);
    EXPECT_EQ(town.npcExp[guild], levels.At(guild, 100).totalExp);
    EXPECT_FALSE(town.CalNpcLevel(99));
    EXPECT_EQ(told.numbers, (std::vector{guild, guild}));
}
