/*
 * Checks what a reward, a gift code, a purchase and the prize machine do to the town. Rewards pass
 * through Helper::newDropFun, which changes the town and returns the reward that was really given,
 * so the tests compare both. Codes and purchases come in through TownOnServer or
 * Helper::BuySuccess and must already be stored when the call returns, which is shown by reopening
 * the town without saving it. Random::Script fixes the draws in advance, and Disk cuts off or
 * fills the storage to show that a purchase is not kept by halves.
 */
#include "Disk.h"
#include "GashaponHelper.h"
#include "Grant.h"
#include "Messages.h"
#include "TownOnServer.h"
#include "TownTest.h"
#include "TownView.h"
#include "awardinfo_cmConfig.h"

struct RewardsTest : TownTest {
    GashaponHelper& machine = *GashaponHelper::Instance();
};

// Lets EXPECT_EQ compare rewards, also inside vectors and pairs; two are equal when kind, item and
// count agree.
static bool operator==(const Reward& one, const Reward& other) {
    return std::tie(one.kind, one.itemId, one.count) == std::tie(other.kind, other.itemId, other.count);
}
// GoogleTest calls this for its failure messages, so a reward of kind 23 with item 101 and count 1
// reads as 23:101:1.
static void PrintTo(const Reward& reward, std::ostream* out) {
    *out << static_cast<int>(reward.kind) << ':' << reward.itemId << ':' << reward.count;
}

TEST_F(RewardsTest, EachKindGoesWhereItBelongs) {
    // Both start at 0 so that the sums below are the rewards alone.
    town.coin = town.diamond = 0;
    for (const Reward& reward : std::initializer_list<Reward>{{RewardKind::Coins, 998, 50},
                                                              {RewardKind::Diamonds, 999, 40},
                                                              {RewardKind::Material, 995, 3},
                                                              {RewardKind::Material, 101, 2},
                                                              {RewardKind::Equipment, 111102, 1},
                                                              {RewardKind::ExpBook, 984, 5},
                                                              {RewardKind::ResearchPoints, 2, 7},
                                                              {RewardKind::ResearchPoints, 4, 7},
                                                              {RewardKind::HeroCards, 940, 9},
                                                              {RewardKind::TownSkin, 0, 6},
                                                              {RewardKind::Reputation, 0, 8},
                                                              {static_cast<RewardKind>(23), 101, 1}})
        EXPECT_EQ(Helper::newDropFun(reward), reward);
    // Material 995 is counted as runes and does not enter the bag, while equipment and experience
    // books do.
    EXPECT_EQ(std::tie(town.coin, town.diamond, town.rune, town.heroCard, town.townSkin), std::tuple(50, 40, 3, 9, 6));
    EXPECT_EQ(town.bag, (std::map<int, int>{{101, 2}, {984, 5}, {111102, 1}}));
    // Research points for 2 land at index 1; those for 4 lie beyond the three places and are
    // dropped. Reputation and the unknown kind 23 change nothing here, though newDropFun returns
    // them unchanged.
    EXPECT_EQ(town.studyPoints, (std::array{0, 7, 0}));
    EXPECT_EQ(town.reputation, 0);
}

TEST_F(RewardsTest, ARecipeIsLearnedOnce) {
    const Reward any{RewardKind::RandomRecipe, 10, 1}, sword{RewardKind::Recipe, 111101, 1};
    const int first = achievementConfigMgr::Instance().Group(Quest::Recipes)[0].id;
    // The scripted 0 picks the sword in both rounds, even once it is known. It is granted four
    // times in all, yet it stands in the list once and counts once for the achievement.
    for (int times = 0; times < 2; ++times) {
        Random::Script({0});
        EXPECT_EQ(Helper::newDropFun(any), sword);
        Helper::newDropFun(sword);
        EXPECT_EQ(town.formula, std::vector{111101});
        EXPECT_EQ(town.achievements.GetAchievementValue(first - 1), 1);
    }
    // With 9 as the count no recipe is found, and the reward comes back as it went in.
    const Reward nothing{RewardKind::RandomRecipe, 10, 9};
    EXPECT_EQ(Helper::newDropFun(nothing), nothing);
    EXPECT_TRUE(town.eventIds.empty()) << "the player sees what he gets himself";
    // Only when a hero is passed along is the recipe noted as an event, and only the first time,
    // while it is still new.
    for (int times = 0; times < 2; ++times) Helper::newDropFun({RewardKind::Recipe, 111102, 1}, &AddHero(1));
    EXPECT_EQ(town.eventIds, std::vector{111102});
}

TEST_F(RewardsTest, HeroesMoveInAtTheirLevel) {
    struct : TownView {
        void HeroesChanged() override { ++changes; }
        int changes = 0;
    } view;
    // The second grant of hero 3 must neither add him again nor take his level from 25 to 1, and
    // 1001 brings nobody. A special hero's nameId is his id negated.
    for (const Reward& reward : std::initializer_list<Reward>{
             {RewardKind::SpecialHero, 3, 25}, {RewardKind::SpecialHero, 3, 1}, {RewardKind::SpecialHero, 1001, 1}})
        Helper::newDropFun(reward);
    ASSERT_EQ(heroes.Heroes().size(), 1);
    EXPECT_EQ(heroes.Heroes()[0]->spId, 3);
    EXPECT_EQ(heroes.Heroes()[0]->nameId, -3);
    EXPECT_EQ(heroes.Heroes()[0]->level, 25);

    // A count of -1 comes back as 1, since the returned reward tells what arrived.
    EXPECT_EQ(Helper::newDropFun({RewardKind::Adventurer, 21, -1}), (Reward{RewardKind::Adventurer, 21, 1}));
    ASSERT_EQ(heroes.Heroes().size(), 2);
    EXPECT_EQ(heroes.Heroes()[1]->classId, 21);
    EXPECT_FALSE(heroes.Heroes()[1]->GetName(true).empty());
    // One change for each of the two who moved in, none for the grants that brought nobody.
    EXPECT_EQ(view.changes, 2);
}

TEST_F(RewardsTest, WhatACodeBringsIsKeptAtOnce) {
    TownOnServer().OpenBoxId(17091401);
    // The test does not save, so the diamonds survive only if opening the code stored them.
    Reopen();
    EXPECT_EQ(town.diamond, 100);
}

TEST_F(RewardsTest, OfAPackThePlayerSeesWhatItBrings) {
    struct : TownView {
        void ShowRewards(const Drops& rewards) override { seen = rewards; }
        Drops seen;
    } view;
    // The order matters: the same code stands here twice, and only its first use brings 40 instead
    // of 20.
    const std::pair<int, Drops> codes[] = {
        {17091422, {{RewardKind::Diamonds, 999, 10000}}},
        {17091426, {{RewardKind::Product, 30001, 1}, {RewardKind::Diamonds, 999, 500}}},
        {18071902, {{RewardKind::FishCoins, 996, 40}}},  // twice as much the first time
        {18071902, {{RewardKind::FishCoins, 996, 20}}}};
    for (const auto& [code, brings] : codes) {
        TownOnServer().OpenBoxId(code);
        EXPECT_EQ(view.seen, brings) << code;
    }
}

TEST_F(RewardsTest, ACodeThatWouldBringNothingIsRefused) {
    constexpr int recipe = 980434, product = 18020801, stranger = 17120701, hero = 17092201, pack = 17091415,
                  unknown = 3280, owned = 3281;
    TownOnServer server;
    // These three constants are keys of the award table, so the code to send is looked up there;
    // the ones below are sent as they are.
    for (const int code : {recipe, product, stranger})
        EXPECT_EQ(server.OpenBoxId(awardinfo_cmConfigMgr::Instance()[code].boxId), unknown) << code;
    // The first use succeeds; the second is told that the player has it already.
    for (const int answer : {0, owned}) EXPECT_EQ(server.OpenBoxId(hero), answer);
    for (const int answer : {0, owned}) EXPECT_EQ(server.OpenBoxId(pack), answer);
    constexpr int coins = 17091423;
    town.coin = town.MaxCoin();
    EXPECT_EQ(server.OpenBoxId(coins), 0);
    EXPECT_GT(town.coin, town.MaxCoin()) << "a gift arrives in full";
}

TEST_F(RewardsTest, ProductsBringTheirContentsAndWhatLasts) {
    const auto buy = [](int product) { TownOnServer().BuySuccess(std::to_string(product)); };
    town.fishCoin = 0;
    buy(91001);
    EXPECT_EQ(town.fishCoin, 40) << "the first time brings twice as much";
    // Given as a reward instead of bought, the product brings the plain 20, so 40 become 60.
    Helper::newDropFun({RewardKind::Product, 91001, 1});
    EXPECT_EQ(town.fishCoin, 60);
    buy(12);
    EXPECT_EQ(UserData::GetIntValue("SJ12", -1), -1) << "there is no such product";

    constexpr int week = 604800;
    buy(30001);
    EXPECT_EQ(town.diamond, 500);
    // The first card runs until Now + week. Bought again at half time, it is extended from its end
    // and not from the clock, which gives two weeks. At three weeks it has run out, so the next
    // purchase counts from the clock and ends at four.
    Clock::Set(Now + week / 2);
    buy(30001);
    EXPECT_EQ(UserData::GetIntValue("VIP1", -1), Now + 2 * week) << "a card that still runs is prolonged";
    Clock::Set(Now + 3 * week);
    buy(30001);
    EXPECT_EQ(UserData::GetIntValue("VIP1", -1), Now + 4 * week);
    // VIP2 holds the time of the first purchase, three weeks after Now; buying again at five weeks
    // must not move it.
    for (int i = 0; i < 2; ++i) {
        buy(32002);
        EXPECT_EQ(UserData::GetIntValue("VIP2", -1), Now + 3 * week);
        Clock::Set(Now + 5 * week);
    }
    Reopen();
    EXPECT_EQ(town.fishCoin, 60);
    TownOnServer().SaveFishCoin(20);
    EXPECT_EQ(town.fishCoin, 20) << "what the server says that a purchase has left";
}

TEST_F(RewardsTest, APurchaseArrivesWholeOrNotAtAll) {
    Told player;
    constexpr int week = 604800;
    Disk disk;
    // Compares three traces of the same purchases: the counter SJ30001, the card's end, one week
    // further for each, and 500 diamonds for each. The clock stands still, so they must agree
    // exactly after a kill, whether the last purchase counted or not.
    const auto bought = [&] {
        const int times = std::max(UserData::GetIntValue("SJ30001", 0), 0);
        EXPECT_EQ(UserData::GetLongValue("VIP1", -1), times ? Now + std::int64_t{times} * week : -1);
        EXPECT_TRUE(Reopen());
        EXPECT_EQ(town.diamond, 500 * times);
        return times;
    };
    Reopen();
    for (int kill = 0; kill < 10; ++kill) {
        disk.KillWhile([] { Helper::BuySuccess("30001", true); });
        bought();
    }
    const int before = bought();
    // At least one purchase must have got through, or the checks above would have compared only
    // zeros.
    EXPECT_GT(before, 0);

    for (const bool dies : {true, false}) {
        disk.Fill(true);
        player.tips.clear();
        EXPECT_FALSE(Helper::BuySuccess("30001", true));
        EXPECT_EQ(player.tips, std::vector{Helper::TextFromCode(Helper::kSavingFailed)});
        // The diamonds are already in the town in memory although storing failed. A restart on a
        // full disk loses them, while a later save with room again keeps them, hence before +
        // !dies. The losing round comes first, so before still holds in the second.
        EXPECT_EQ(town.diamond, 500 * (before + 1));
        disk.Fill(false);
        if (dies)
            disk.Restart();
        else
            town.Save(true);
        EXPECT_EQ(bought(), before + !dies);
    }
}

TEST_F(RewardsTest, TheMachineDrawsByWeight) {
    const int cap = town.MaxCoin();
    const struct {
        int drawn, vault;
        double count;
        Reward prize;
    } cases[] = {
        {0, 0, 1, {RewardKind::SpecialHero, 101, 1}},  // the first prize answers 0 and 1
        {2, 0, 1, {RewardKind::SpecialHero, 1, 1}},
        {4, 0, 100, {RewardKind::Diamonds, 999, 100}},
        {22, cap - 10000, 10000, {RewardKind::Coins, 998, 10000}},
        {22, cap - 9999, 10000, {RewardKind::Diamonds, 999, 100}},
        {66, cap, 30000, {RewardKind::Diamonds, 999, 200}},
        {71, cap, 90000, {RewardKind::Diamonds, 999, 300}},
        {173, 0, 9, {RewardKind::HeroCards, 940, 9}},
    };
    for (const auto& [drawn, vault, count, prize] : cases) {
        town.coin = vault;
        // Of the scripted numbers the first chooses the prize and the last gives its count.
        Random::Script({static_cast<double>(drawn), 0, count});
        machine.DoGashaponing(1);
        EXPECT_EQ(machine.Results(), std::vector{prize}) << drawn;
    }
    // After a single draw only index 0 is filled; indexes outside the results give an empty reward
    // or a null pointer.
    EXPECT_EQ(machine.GetItem(1), Reward{});
    EXPECT_EQ(machine.GetPeopleInfo(-1), nullptr);
}

TEST_F(RewardsTest, PatienceBringsASpecialHeroWhoIsNotThereYet) {
    std::vector<int> owned, notOwned;
    town.GetGashaponHeroCount(owned, notOwned);
    ASSERT_GT(notOwned.size(), 2);
    // The first free special hero is now taken, so the machine has to give the second.
    AddHero(1).spId = notOwned[0];
    town.gashaponPity = 48;
    // The counter goes from 48 to 49 with the first draw, which brings diamonds. The second draw
    // rolls diamonds too but is the fiftieth, so a special hero replaces them; the last 0 picks
    // the first who is not there, and the counter returns to 0.
    Random::Script({4, 0, 100, 4, 0, 100, 0});
    machine.DoGashaponing(2);
    EXPECT_EQ(machine.Results(),
              (std::vector<Reward>{{RewardKind::Diamonds, 999, 100}, {RewardKind::SpecialHero, notOwned[1], 1}}));
    EXPECT_EQ(town.gashaponPity, 0);

    AddHero(2).spId = 101;
    // The first two draws hit hero 101, who is already in town, so the machine draws until the
    // third brings diamonds. All nine numbers are used, yet this counts as one draw for the
    // patience counter.
    Random::Script({0, 0, 1, 0, 0, 1, 4, 0, 100});
    machine.DoGashaponing(1);
    EXPECT_EQ(Random::Scripted(), 0) << "who is there already is drawn again";
    EXPECT_EQ(town.gashaponPity, 1);
    machine.DoGashaponing(10);
    EXPECT_EQ(machine.Results().size(), 10);
}
