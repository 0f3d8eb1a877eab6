// A town whose clock is wrong for a while.
#include "Advisor.h"
#include "BuildingSites.h"
#include "ClaimTime.h"
#include "CloudKitManager_Bridge.h"
#include "Dispatch.h"
#include "Recruits.h"
#include "Research.h"
#include "SignIn.h"
#include "SlotSummary.h"
#include "TimeHelper.h"
#include "TownIncome.h"
#include "TownOnServer.h"
#include "TownTest.h"
#include "Voyage.h"
#include "assistantConfig.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

struct ClockTest : TownTest {
    ClockTest() {
        InitGame();
        town.coin = 100000;
        server.launchTime = Now;
    }
    ~ClockTest() override { server.launchTime = launch; }

    // Everything that waits for a moment, as the player sees it.
    void BeginToWait() {
        town.build[Building::WeaponShop] = {};
        town.tradeInfoList.clear();
        town.build[Building::WeaponShop] = {0, 1, Clock::Seconds() + Helper::NextLevel(Building::WeaponShop).buildTime};
        town.townup[research] = Clock::Seconds() + Cut(npcbufferConfigMgr::Instance()[research].time);
        town.offlineMap[7] = {-11, Clock::Seconds() + Helper::WalkTime(-11)};
        town.AddTradeInfo(5, Clock::Seconds() + Helper::GetTradeTime(1));
        town.ResetRecruitTime(true);
        town.ResetPlazaRewardData();
        town.ResetTownRewardData();
        Helper::StartSearch();
        town.signInState = Clock::Seconds() / 10 * 10 + 3;
    }
    std::vector<std::int64_t> Waits() {
        const std::int64_t now = Clock::Seconds();
        return {Helper::BuildSeconds(Building::WeaponShop),
                Helper::ResearchLeft(research).value_or(0),
                town.ExpeditionSecondsLeft(7),
                town.tradeInfoList.back().endTime - now,
                town.CalRecruitTime(),
                Helper::IncomeWait(Helper::Income::Fountain, now),
                Helper::IncomeWait(Helper::Income::Rent, now),
                Helper::SearchLeft()};
    }
    Helper::TimeHelper& server = *Helper::TimeHelper::Instance();
    const std::int64_t launch = server.launchTime;
    static constexpr int research = 8;
    static constexpr int Year = 365 * 86400;
};

TEST_F(ClockTest, OnceItIsPutRightNothingWaitsLongerThanItTakes) {
    BeginToWait();
    const auto usual = Waits();
    EXPECT_GT(std::ranges::min(usual), 0);
    const int claimed = achievementConfigMgr::Instance().Group(Quest::TownHallLevel)[0].id - 1;
    for (const bool playing : {true, false}) {
        Clock::Set(Now + 3.0 * Year);
        BeginToWait();
        town.achievements.UpdateAchievement(Quest::TownHallLevel, -1, 5, false);
        town.achievements.RewardAchievement({claimed});
        town.Update(1);
        town.Save(true);
        Clock::Set(Now + 5);
        if (playing)
            town.Update(1);
        else
            EXPECT_TRUE(Reopen());
        EXPECT_EQ(Waits(), usual) << playing;
        EXPECT_EQ(Helper::NextSignDay(), 3);
        EXPECT_LT(town.signInState, Now + 20);
        EXPECT_EQ(ClaimTime(town.achievements.GetAchievementValue(claimed)), Now + 5);
    }
}

TEST_F(ClockTest, OnceItIsPutRightWhatWasOverStaysOver) {
    BeginToWait();
    Clock::Advance(10);
    const auto begun = Waits();
    Clock::Advance(Year);
    town.Update(1);
    town.Save(true);
    for (const bool playing : {true, false}) {
        Clock::Set(Now + 10);
        if (playing)
            town.Update(1);
        else
            EXPECT_TRUE(Reopen());
        const auto waits = Waits();
        for (const int income : {5, 6}) EXPECT_EQ(waits[income], begun[income]) << "nobody is paid for it";
        for (const int over : {0, 1, 2, 3, 4, 7}) EXPECT_LE(waits[over], 0) << over << playing;
    }
}

TEST_F(ClockTest, GoesOnAfterThe32BitsOfItsSecondsAreUsedUp) {
    Clock::Set(2147483648.0 + Year);
    BeginToWait();
    const auto waits = Waits();
    EXPECT_GT(std::ranges::min(waits), 0);
    Advisor::CheckCondition(assistantConfig::NewArea, 1, {"Mine Mountain"});
    UserData::SetIntValue("VIP2", Clock::Seconds());
    town.Save(true);
    ASSERT_TRUE(Reopen());
    ASSERT_EQ(town.assistantMsgs.size(), 1u);
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Clock::Seconds());
    const TownOnServer server;
    EXPECT_TRUE(SummaryOf(CloudKitManager_Bridge::Pack())->hasLastingCard);
    EXPECT_EQ(Waits(), waits);
    EXPECT_EQ(town.lastSaveTime, Clock::Seconds());
    EXPECT_EQ(Helper::ToTimeString(town.lastSaveTime).substr(0, 4), "2039");
    Clock::Advance(100 * 86400);
    town.CompleteBuildings();
    EXPECT_EQ(town.BuildingLevel(Building::WeaponShop), 1);
}
