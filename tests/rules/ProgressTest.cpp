/*
 * Checks what the town keeps over days and restarts: daily tasks, class bonuses, dungeon prices
 * and the sign-in. A day passes by moving serverOffset by 86400 seconds, and Save followed by
 * Reopen stands for a new start. The time helper is a shared instance, so each test that changes
 * it puts the old value back.
 */
#include "SignIn.h"
#include "TimeHelper.h"
#include "TownTest.h"

struct ProgressTest : TownTest {};

TEST_F(ProgressTest, ADailyTaskWaitsForItsRewardAndStartsAnewNextDay) {
    Heard rewards(News::DailyTaskChanged);
    const auto progress = [&](int task) { return static_cast<int>(town.UpdateDaily(task, 1)); };
    // The upper 32 bits hold the target 3, the lower ones the progress; the cast in progress keeps
    // the lower half. On reaching 3 the value becomes 9, a reward that waits.
    EXPECT_EQ(town.UpdateDaily(2, 1), (std::int64_t{3} << 32) + 1);
    EXPECT_EQ(progress(2), 2);
    EXPECT_EQ(progress(2), 9);
    EXPECT_EQ(progress(2), 9);
    EXPECT_EQ(rewards.numbers, (std::vector{1, 1}));
    town.daily[3] = -9;  // claimed
    EXPECT_EQ(progress(3), -9);
    EXPECT_EQ(town.UpdateDaily(99, 1), -1);

    // On the same day a reset leaves the claimed mark; on the next, -9 turns to 0 while the
    // unclaimed 9 stays.
    town.ResetDaily();
    EXPECT_EQ(town.daily[3], -9);
    auto& offset = Helper::TimeHelper::Instance()->serverOffset;
    offset += 86400;
    town.Update(1);
    offset -= 86400;
    EXPECT_EQ(town.daily[2], 9);
    EXPECT_EQ(town.daily[3], 0);
    EXPECT_EQ(town.daily[1], 9) << "who plays at midnight has logged in on the new day";
}

TEST_F(ProgressTest, ARewardOfYesterdayTakesNothingFromTodaysTask) {
    constexpr int weapons = 2, reward = 30;
    const auto claimAll = [this] {
        const int before = town.diamond;
        while (town.ClaimDaily(weapons) > 0) {
        }
        return town.diamond - before;
    };
    auto& offset = Helper::TimeHelper::Instance()->serverOffset;
    // Three days without a claim pile up 3 * 30 diamonds, which must survive saving. Afterwards
    // offset stands three days ahead.
    for (int day = 0; day < 3; ++day, offset += 86400) {
        town.ResetDaily();
        town.UpdateDaily(weapons, 3);
        town.Save(true);
        Reopen();
    }
    EXPECT_EQ(claimAll(), 3 * reward);
    EXPECT_EQ(claimAll(), 0);
    town.ResetDaily();
    town.UpdateDaily(weapons, 3);
    offset += 86400;
    town.ResetDaily();
    town.UpdateDaily(weapons, 2);
    EXPECT_EQ(claimAll(), reward);
    EXPECT_EQ(town.daily[weapons], 2) << "what was made since midnight counts";
    town.UpdateDaily(weapons, 1);
    EXPECT_EQ(claimAll(), reward);
    // Three days from the loop and one from the step after it.
    offset -= 4 * 86400;
}

TEST_F(ProgressTest, TheTownsClassAddsUpItsBonuses) {
    using enum townclassConfig::BonusKind;
    EXPECT_EQ(town.TownClassValue(OfflinePercent), 0);
    for (int level = 0; level < 4; ++level) town.FinishownClassUpdate();
    EXPECT_EQ(town.TownClassValue(OfflinePercent), 20);
    town.Save(true);
    Reopen();
    // The sum must come back as 20, neither lost nor added twice.
    EXPECT_EQ(town.TownClassValue(OfflinePercent), 20);
}

TEST_F(ProgressTest, ADungeonsPriceAndStateFollowItsRecord) {
    EXPECT_EQ(town.GetMainQusetPrice(3, true), 300);
    town.mainQuestInfoMap[3].pricePercent = 150;
    EXPECT_EQ(town.GetMainQusetPrice(3, true), 450);
    EXPECT_EQ(town.GetMainQusetPrice(3, false), 300);
    EXPECT_EQ(town.GetMainQusetPrice(8, true), 0);
    town.AddMainQuestStatePoint(4, 50);
    EXPECT_EQ(town.GetMainQuestStateLevel(4), 0) << "nobody has looked at it yet";
    // The points add up to 20, 21, 51, 71 and 91. The next 100 are capped, or else taking 20 away
    // would leave 171 and level 4.
    for (const auto& [points, level] :
         {std::pair{20, 0}, {1, 1}, {30, 2}, {20, 3}, {20, 4}, {100, 4}, {-20, 3}, {-200, 0}}) {
        town.AddMainQuestStatePoint(-1, points);
        EXPECT_EQ(town.GetMainQuestStateLevel(3), level) << points;
    }
}

TEST_F(ProgressTest, ADayOfTheSignInIsClaimedOnceADay) {
    bool& known = Helper::TimeHelper::Instance()->bServerTimeKnown;
    EXPECT_FALSE(Helper::CheckSign()) << "whoever sets his clock forward gains nothing";
    known = true;
    EXPECT_TRUE(Helper::CheckSign());
    EXPECT_EQ(Helper::ClaimSign().kind, RewardKind::Coins);
    EXPECT_GT(town.coin, 0);
    EXPECT_EQ(Helper::NextSignDay(), 1);
    EXPECT_FALSE(Helper::CheckSign());
    EXPECT_EQ(Helper::ClaimSign().kind, RewardKind::None);
    town.signInState -= 86400;
    EXPECT_TRUE(Helper::CheckSign());
    known = false;
}
