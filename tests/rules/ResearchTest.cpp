/*
 * Checks how research ends, is announced, helps the keepers' work and is started or bought to its
 * end, then the keepers' levels and the collection book. Research lives in town.townup as an end
 * time under its id, and the bonuses are worked out from those times and the clock. The tests
 * therefore set end times around the fixed moment Now and move the clock instead of waiting.
 * Starting and finishing go through Helper, which takes coins, materials and diamonds from the
 * same town that the checks then read.
 */
#include "CollectionBook.h"
#include "NpcBufferHelper.h"
#include "Research.h"
#include "TownTest.h"
#include "Townsfolk.h"
#include "npcbufferConfig.h"
#include "npclvConfig.h"
#include "spheroConfig.h"

struct ResearchTest : TownTest {};

TEST_F(ResearchTest, HelpsFromTheMomentItEnds) {
    town.townup = {{Research::WeaponTime, Now + 1}};
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(Research::WeaponTime), 0);
    // Half a second before the stored end the bonus of 10 already counts, while the town still
    // says that a research is running; that stops at the full second.
    Clock::Advance(0.5);
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(Research::WeaponTime), 10);
    EXPECT_TRUE(Heler::IsHasTownUpdate());
    Clock::Advance(0.5);
    EXPECT_FALSE(Heler::IsHasTownUpdate());
    // An end time of 0 counts as finished. An entry alone is not enough, as 999 gives no bonus,
    // and neither does a research without an entry.
    town.townup = {{Research::WeaponTime, 0}, {999, 0}};  // ended early
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(Research::WeaponTime), 10);
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(999), 0);
    EXPECT_EQ(NpcBufferHelper::NewNpcBuffer(Research::WeaponPrice), 0);
}

TEST_F(ResearchTest, TellsOnceThatItHasEnded) {
    const Told told;
    constexpr int sweep = 200;
    const auto live = [&](int seconds) {
        Clock::Advance(seconds);
        town.Update(1);
    };
    // WeaponPrice ended 50 seconds before the town is saved and opened again, so it must stay
    // silent. WeaponTime and the skill both end 60 seconds after Now.
    town.townup = {{Research::WeaponPrice, Now - 50}, {Research::WeaponTime, Now + 60}};
    town.skill[sweep] = {2, 60, Now, sweep};
    town.Save(true);
    ASSERT_TRUE(Reopen());
    live(59);
    EXPECT_TRUE(told.tips.empty()) << "older games never settled what had ended";
    // The first of these two steps reaches second 60 and brings both messages, research before
    // skill; the second step must not repeat them.
    live(1);
    live(1);
    EXPECT_EQ(told.tips, (std::vector<std::string>{"科技研究完成：\n武器制作时间", "技能研究完成：Lv.2 横扫攻击"}));
}

TEST_F(ResearchTest, EachKeeperHasHisOwn) {
    // With all of these finished the bonuses have their full size, so the table below shows only
    // how an item is matched to its keeper. An item without a keeper, such as 991, gets -1 and no
    // bonus.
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
    Heard told(News::KeeperLearned);
    const auto& levels = npclvConfigMgr::Instance();
    EXPECT_EQ(town.npcLevels[guild].level, 1) << "since the town was opened";
    EXPECT_EQ(Helper::NpcBuff(guild, 1), 50);
    EXPECT_EQ(Helper::NpcBuff(guild, 2), 0);
    town.worldLevel = 3;
    // Halfway between the totals of levels 2 and 3 the level is 2 and the progress 0.5.
    // UpdateNpcExp adds to what is there, so it is given the difference.
    const int half = (levels.At(guild, 2).totalExp + levels.At(guild, 3).totalExp) / 2;
    UpdateNpcExp(guild, half - town.npcExp[guild]);
    EXPECT_EQ(town.npcLevels[guild].level, 2);
    EXPECT_NEAR(town.npcLevels[guild].progress, 0.5f, 0.01f);
    // However much is added here, the keeper stops at the town's level, 3.
    UpdateNpcExp(guild, 9999999);
    EXPECT_EQ(town.npcLevels[guild].level, 3);
    // CalNpcLevel alone does not look at the town's level: it goes up to 100 and cuts the
    // experience down to that level's total. A keeper who does not exist, 99, gives false.
    town.npcExp[guild] = 2000000000;
    EXPECT_TRUE(town.CalNpcLevel(guild));
    EXPECT_EQ(town.npcLevels[guild].level, 100);
    EXPECT_EQ(town.npcExp[guild], levels.At(guild, 100).totalExp);
    EXPECT_FALSE(town.CalNpcLevel(99));
    // The level rose three times but only two pieces of news came, so the direct call of
    // CalNpcLevel brought none.
    EXPECT_EQ(told.numbers, (std::vector{guild, guild}));
}

TEST_F(ResearchTest, OneRunsAtATimeAndCostsWhatTheBoardSays) {
    for (int building : {2, 4, 5, 8}) town.build[building] = {3};
    town.coin = 100000;
    town.diamond = 1000;
    const std::vector<int> offered = Helper::OfferedResearch();
    ASSERT_GT(offered.size(), 2);
    const npcbufferConfig& first = npcbufferConfigMgr::Instance()[offered[0]];
    // A refused start must leave the coins alone, so materials are checked before anything is
    // paid.
    EXPECT_NE(Helper::StartResearch(first.id), 0) << "without materials";
    EXPECT_EQ(town.coin, 100000);
    for (int research : offered)
        for (const MaterialCost& cost : npcbufferConfigMgr::Instance()[research].res) town.bag[cost.id] = 500;
    EXPECT_EQ(Helper::StartResearch(first.id), 0);
    EXPECT_EQ(town.coin, 100000 - first.coin);
    EXPECT_EQ(town.bag[first.res[0].id], 500 - first.res[0].num);
    EXPECT_EQ(Helper::ResearchLeft(first.id), first.time);
    // The first research still runs, and 2116 is the answer to a second one.
    EXPECT_EQ(Helper::StartResearch(offered[1]), 2116);

    // The clock has not moved, so the diamonds are those for the full time. Finishing once more
    // also answers true but takes nothing, which makes a repeated call harmless to the purse.
    EXPECT_TRUE(Helper::FinishResearch(first.id));
    EXPECT_EQ(town.diamond, 1000 - DataHelper::FastBuilding(first.time));
    EXPECT_EQ(Helper::OfferedResearch().back(), first.id);
    EXPECT_TRUE(Helper::FinishResearch(first.id));
    EXPECT_EQ(town.diamond, 1000 - DataHelper::FastBuilding(first.time)) << "it was over";
    // What is finished cannot be started again, but it no longer blocks the next one.
    EXPECT_NE(Helper::StartResearch(first.id), 0);
    EXPECT_EQ(Helper::StartResearch(offered[1]), 0);
}

TEST_F(ResearchTest, TheCollectionBookInvitesSpecialHeroesForCards) {
    EXPECT_EQ(Helper::BookRecipes().size(), 555);
    EXPECT_EQ(Helper::BookMonsters().size(), 42);
    EXPECT_EQ(Helper::BookMonsters()[17], 41003);
    town.monsterIds = {1001, 41005};
    EXPECT_EQ(Helper::MonstersMet(), 1);

    constexpr int special = 1;
    const int cost = spheroConfigMgr::Instance()[special].cardCost;
    town.heroCard = cost - 1;
    EXPECT_EQ(Helper::InvitationOf(special), Helper::Invitation::TooFewCards);
    EXPECT_EQ(Helper::Invite(special, true), 3260);
    town.heroCard = cost;
    // A record whose nameId is the negated id of the special hero blocks the invitation, even with
    // enough cards.
    town.rRecord.emplace_back().nameId = -special;
    EXPECT_EQ(Helper::Invite(special, true), 2152);
    town.rRecord.clear();
    // With false the call only asks whether the invitation would succeed: the cards stay, and the
    // same call with true still works afterwards and takes them.
    EXPECT_EQ(Helper::Invite(special, false), 0);
    EXPECT_EQ(town.heroCard, cost);
    EXPECT_EQ(Helper::Invite(special, true), 0);
    EXPECT_EQ(town.heroCard, 0);
    EXPECT_EQ(Helper::SpecialHeroesInTown(), 1);
    EXPECT_EQ(Helper::InvitationOf(special), Helper::Invitation::None);
}
