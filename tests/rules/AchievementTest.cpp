/*
 * Follows achievements from the first count to the last chest. UpdateAchievement moves a quest's
 * count, which makes grades reached; RewardAchievement pays their diamonds and turns them into
 * claimed points; and those points open the chests of a tab. Table rows are numbered from 1 while
 * the helper takes indexes from 0, hence the many "id - 1".
 */
#include "Json.h"
#include "TownTest.h"

struct AchievementTest : TownTest {
    AchievementHelper& deeds = town.achievements;
    std::span<const achievementConfig> weapons = achievementConfigMgr::Instance().Group(Quest::WeaponsMade);
    // The grade is a position within the ladder of made weapons, 0 being the lowest.
    AchievementHelper::State StateOf(int grade) { return deeds.GetAchievementState(&weapons[grade]); }
};

TEST_F(AchievementTest, ADeedCountsForEveryGradeOfItsLadder) {
    Heard reached(News::AchievementReached);
    // Nine are not enough for the first grade, so there is no news, and the second grade stays
    // closed until the first is reached.
    deeds.UpdateAchievement(Quest::WeaponsMade, -1, 9, true);
    EXPECT_TRUE(reached.numbers.empty());
    EXPECT_EQ(StateOf(1), AchievementHelper::NotAvailable);
    deeds.UpdateAchievement(Quest::WeaponsMade, -1, 1, true);
    deeds.UpdateAchievement(Quest::WeaponsMade, -1, 1, true);
    // Two more were counted, but the news of the first grade went out once.
    EXPECT_EQ(reached.numbers, std::vector{weapons[0].id - 1});
    EXPECT_EQ(StateOf(0), AchievementHelper::Reached);
    EXPECT_EQ(StateOf(1), AchievementHelper::InProgress);
    // The count belongs to the whole ladder: 9 + 1 + 1 = 11 can be read from a much higher grade,
    // too.
    EXPECT_EQ(deeds.GetAchievementValue(weapons[7].id - 1), 11);
}

TEST_F(AchievementTest, AMaterialFindsItsOwnLadder) {
    // With a quest type of -1 the quest is looked up from the id of the item.
    deeds.UpdateAchievement(-1, 101, 3, true);  // cloth, not special hero 101
    EXPECT_EQ(deeds.GetAchievementValue(achievementConfigMgr::Instance().Group(35)[0].id - 1), 3);
    for (const achievementConfig& hero : achievementConfigMgr::Instance().Group(Quest::SpecialHeroes))
        EXPECT_EQ(deeds.GetAchievementValue(hero.id - 1), 0);
    EXPECT_EQ(Helper::findQuestType(4711), -1);
}

TEST_F(AchievementTest, EveryClaimIsPaidInFullAndOnce) {
    const auto levels = achievementConfigMgr::Instance().Group(Quest::WorldLevel);
    const int first = levels.front().id - 1, last = levels.back().id - 1;
    deeds.UpdateAchievement(Quest::WorldLevel, -1, 70, false);
    town.diamond = 0;
    Clock::Set(1514739661);
    EXPECT_FALSE(deeds.RewardAchievement({last})) << "a clock that is far behind claims nothing";
    Clock::Set(Now);
    // The list names one index twice and two that do not exist. The double must not pay again, and
    // the bad ones must neither fail the call nor hold up the others.
    EXPECT_TRUE(deeds.RewardAchievement({last, first, last, -5, 99999}));
    EXPECT_EQ(town.diamond, 800 + levels.front().diamond);
    EXPECT_FALSE(deeds.RewardAchievement({first}));
    // Another report of the same level must not turn a claimed grade back into one that can be
    // claimed.
    deeds.UpdateAchievement(Quest::WorldLevel, -1, 70, false);
    EXPECT_EQ(deeds.GetAchievementState(&levels.back()), AchievementHelper::Claimed);
    const AchievementHelper::Tab tab = deeds.CheckAchievement(2);
    // The tab lists first before last although they were claimed the other way round.
    EXPECT_EQ(tab.claimed, (std::vector{first, last}));
    EXPECT_EQ(tab.claimedPoints, levels.front().point + levels.back().point);
    EXPECT_EQ(tab.totalCount, 29) << "hidden ones do not count";
}

TEST_F(AchievementTest, AChestOpensOnceItsShareOfThePointsIsThere) {
    EXPECT_FALSE(deeds.OpenChest(3, 0));
    // Brings each row of the third tab to its target, so that rewards are there to claim.
    for (const achievementConfig& row : achievementConfigMgr::Instance())
        if (row.category == 3) deeds.UpdateAchievement(row.questType, -1, row.target, false);
    // Claims one reward after another and stops as soon as the first chest is no longer in
    // progress. The points then stand at a quarter, just enough for that chest and too few for the
    // next.
    for (const int index : deeds.CheckAchievement(3).reached)
        if (deeds.GetChestState(3, 0) == AchievementHelper::InProgress) deeds.RewardAchievement({index});
    const AchievementHelper::Tab tab = deeds.CheckAchievement(3);
    EXPECT_EQ(tab.claimedPoints * 100 / tab.totalPoints, 25);
    EXPECT_FALSE(deeds.OpenChest(3, 1)) << "it takes half of the points";

    deeds.RewardAchievement(tab.reached);
    town.diamond = 0;
    // The achievements are claimed by now, so what still waits can only be the chests.
    EXPECT_TRUE(deeds.RewardWaits(3)) << "the chests have a badge";
    for (const int chest : {0, 1, 2}) {
        EXPECT_TRUE(deeds.OpenChest(3, chest));
        EXPECT_FALSE(deeds.OpenChest(3, chest));
    }
    EXPECT_EQ(town.diamond, 300 + 1500 + 3000);
    EXPECT_FALSE(deeds.RewardWaits(3));
}

TEST_F(AchievementTest, NoCountRunsOver) {
    // Twice the largest int would wrap round to a negative number and undo the grade, so the count
    // has to stop at its limit.
    for (int times = 0; times < 2; ++times) deeds.UpdateAchievement(Quest::WeaponsMade, -1, 2147483647, true);
    EXPECT_EQ(StateOf(7), AchievementHelper::Reached);
}

TEST_F(AchievementTest, AnOldArchiveCatchesUpOnce) {
    AddHero(1).quality = 3;
    AddHero(2).spId = 7;
    town.formula = {111101, 111102};
    UserData::SetIntValue("cj", -1);
    // The list holds pairs of row id and count: [1,5] gives row 1, at index 0, a count of 5.
    deeds.Read(Json::Parse(R"({"archievementIds":[1,5]})"));
    // The second pass must find the same numbers. Adding what the town owns once more would double
    // them.
    for (int times = 0; times < 2; ++times) {
        deeds.CatchUp();
        const auto progress = [&](int quest) {
            return deeds.GetAchievementValue(achievementConfigMgr::Instance().Group(quest)[0].id - 1);
        };
        EXPECT_EQ(deeds.GetAchievementValue(0), 5);
        EXPECT_EQ(progress(Quest::Recipes), 2);
        EXPECT_EQ(progress(Quest::HeroQuality + 3), 1);
        EXPECT_EQ(deeds.GetAchievementValue(54), 1) << "special hero 7";
    }
}
