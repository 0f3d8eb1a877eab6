// A town whose clock is wrong for a while.
#include "Absence.h"
#include "Advisor.h"
#include "BuildingSites.h"
#include "ClaimTime.h"
#include "ClassSkills.h"
#include "CloudKitManager_Bridge.h"
#include "Dispatch.h"
#include "Offers.h"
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

// Two clocks are at work: that of the device, behind Clock, and that of the server, behind
// TimeHelper. Set moves both together; only the test of the device that runs behind sets them
// apart.
struct ClockTest : TownTest {
    ClockTest() {
        InitGame();
        town.coin = 100000;
        Set(Now);
        server.bServerTimeKnown = true;
    }
    // TimeHelper is shared and outlives the test, so its time is put back for the tests that
    // follow.
    ~ClockTest() override {
        server.launchTime = launch;
        server.bServerTimeKnown = false;
    }
    // The device, and its own server with it.
    void Set(std::int64_t now) {
        Clock::Set(static_cast<double>(now));
        server.launchTime = now;
    }

    // Everything that waits for a moment, as the player sees it.
    void BeginToWait() {
        // NextLevel goes by the level the building has now. A shop finished in an earlier round
        // would bring the time of a higher level, so it is emptied first.
        town.build[Building::WeaponShop] = {};
        town.tradeInfoList.clear();
        town.build[Building::WeaponShop] = {0, 1, Clock::Seconds() + Helper::NextLevel(Building::WeaponShop).buildTime};
        town.townup[research] = Clock::Seconds() + Cut(npcbufferConfigMgr::Instance()[research].time);
        town.offlineMap[7] = {-11, Clock::Seconds() + Helper::WalkTime(-11)};
        town.AddTradeInfo(5, Clock::Seconds() + Helper::GetTradeTime(1));
        town.skill[sweep] = {2, 3600, Clock::Seconds(), sweep};
        constexpr int hero = 9, sword = 111101;
        town.shop[hero] = {std::make_shared<shopItemInfo>(shopItemInfo{hero, sword, Clock::Seconds(), 100})};
        town.ResetRecruitTime(true);
        town.ResetPlazaRewardData();
        town.ResetTownRewardData();
        Helper::StartSearch();
        // The last digit carries the days signed in, the others the moment: 1234 becomes 1233, and
        // NextSignDay later gives 3.
        town.signInState = Clock::Seconds() / 10 * 10 + 3;
        town.daily[task] = -9;  // claimed
        UserData::SetIntValue("VIP2", Clock::Seconds());
    }
    // The tests below pick entries by position, 5 and 6 being the two incomes. Add new ones at the
    // end.
    std::vector<std::int64_t> Waits() {
        const std::int64_t now = Clock::Seconds();
        return {Helper::BuildSeconds(Building::WeaponShop),
                Helper::ResearchLeft(research).value_or(0),
                town.ExpeditionSecondsLeft(7),
                town.tradeInfoList.back().endTime - now,
                town.CalRecruitTime(),
                Helper::IncomeWait(Helper::Income::Fountain, server.Now()),
                Helper::IncomeWait(Helper::Income::Rent, server.Now()),
                Helper::SearchLeft(),
                Helper::SkillResearchLeft(Building::WarriorsHall),
                Helper::SecondsToMarkdown(*town.shop.begin()->second.front(), Clock::Now())};
    }
    Helper::TimeHelper& server = *Helper::TimeHelper::Instance();
    const std::int64_t launch = server.launchTime;
    static constexpr int research = 8, task = 3, sweep = 200;
    static constexpr int Year = 365 * 86400;
};

// Everything begins while the clock is three years ahead; then the clock goes back. Each wait has
// to shrink to its usual length instead of lasting three years more.
TEST_F(ClockTest, OnceItIsPutRightNothingWaitsLongerThanItTakes) {
    BeginToWait();
    const auto usual = Waits();
    // Without this, waits that had already ended would be compared and would prove nothing.
    EXPECT_GT(std::ranges::min(usual), 0);
    const int claimed = achievementConfigMgr::Instance().Group(Quest::TownHallLevel)[0].id - 1;
    enum { Playing, Reopened, SavedSince };  // by an older game, which put nothing right
    for (const int how : {Playing, Reopened, SavedSince}) {
        Set(Now + 3LL * Year);
        BeginToWait();
        town.achievements.UpdateAchievement(Quest::TownHallLevel, -1, 5, false);
        town.achievements.RewardAchievement({claimed});
        town.Update(1);
        town.Save(true);
        Set(Now + 10);
        // Saved again after the clock went back, so the time of the last save no longer shows that
        // it was ever ahead.
        if (how == SavedSince) town.Save(true);
        ASSERT_TRUE(how == Playing || Reopen());
        town.Update(1);
        EXPECT_EQ(Waits(), usual) << how;
        EXPECT_GT(town.CardFactor(), 1) << "what was paid for lasts";
        EXPECT_EQ(Helper::NextSignDay(), 3);
        EXPECT_TRUE(Helper::CheckSign());
        EXPECT_EQ(town.daily[task], 0) << "today has its tasks";
        EXPECT_EQ(ClaimTime(town.achievements.GetAchievementValue(claimed)), Now + 10);
        Set(Now + 10 + Year);
        EXPECT_LE(std::ranges::max(Waits()), 0) << "nothing waits for ever";
    }
}

// Here the clock jumps ahead while things wait, and they end. When it goes back they have to stay
// ended, while the two incomes wait as long as they did at Now + 10.
TEST_F(ClockTest, OnceItIsPutRightWhatWasOverStaysOver) {
    BeginToWait();
    Set(Now + 10);
    const auto begun = Waits();
    Set(Now + 10 + Year);
    town.Update(1);
    town.Save(true);
    for (const bool playing : {true, false}) {
        Set(Now + 10);
        if (playing)
            town.Update(1);
        else
            EXPECT_TRUE(Reopen());
        const auto waits = Waits();
        for (const int income : {5, 6}) EXPECT_EQ(waits[income], begun[income]) << "nobody is paid for it";
        for (const int over : {0, 1, 2, 3, 4, 7, 8}) EXPECT_LE(waits[over], 0) << over << playing;
    }
}

// Its clock is right only once the server has answered, a while after each start.
TEST_F(ClockTest, ADeviceHoursBehindItsServerHasTheSameDay) {
    constexpr int behind = 23 * 3600;
    server.launchTime = Now + behind;
    town.Update(1);
    BeginToWait();
    // BeginToWait writes these moments by the device's clock, but they are compared with the
    // server's, so they are moved on by the same 23 hours.
    for (std::int64_t* moment : {&town.plazaRewardTime, &town.townRewardTime, &town.signInState}) *moment += behind;
    const auto waits = Waits();
    town.Save(true);
    // First the game is opened with the device's time alone, then the server answers while it
    // runs. Neither step may change a wait or start a new day.
    for (const bool known : {false, true}) {
        server.bServerTimeKnown = known;
        server.launchTime = known ? Now + behind : Now;
        ASSERT_TRUE(known || Reopen());
        town.Update(1);
    }
    EXPECT_EQ(Waits(), waits);
    EXPECT_FALSE(Helper::CheckSign());
    EXPECT_EQ(town.daily[task], -9);
    EXPECT_EQ(SecondsAway(), 0) << "he was there when the server answered";
}

// It counted the time in which the game ran for every town: here ten minutes after an absence of an hour.
TEST_F(ClockTest, ATownOfAnOlderGameHasNotLivedWhileAnotherOneWasOpen) {
    town.Save(true);
    UserData::SetIntValue("lastServerTime", Now + 3600);
    UserData::SetIntValue("offlineTime", 3600);
    UserData::SetIntValue("delOfflineTime", 600);
    Set(Now + 5000);
    // The town was saved at Now and is opened 5000 seconds later. That difference counts, not the
    // 3600 and 600 the older game has left.
    EXPECT_TRUE(Reopen());
    EXPECT_EQ(SecondsAway(), 5000);
    EXPECT_EQ(town.offlineTime, 0);
}

TEST_F(ClockTest, GoesOnAfterThe32BitsOfItsSecondsAreUsedUp) {
    // 2^31 seconds end in January 2038, and a year more leads into 2039. The LL matters, as the
    // shift would not fit into an int.
    Set((1LL << 31) + Year);
    BeginToWait();
    const auto waits = Waits();
    EXPECT_GT(std::ranges::min(waits), 0);
    Advisor::CheckCondition(assistantConfig::NewArea, 1, {"Mine Mountain"});
    UserData::SetIntValue("VIP2", Clock::Seconds());
    town.Save(true);
    ASSERT_TRUE(Reopen());
    ASSERT_EQ(town.assistantMsgs.size(), 1u);
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Clock::Seconds());
    // Hides the fixture's server in the rest of this test; Waits still asks the fixture's own.
    const TownOnServer server;
    EXPECT_TRUE(SummaryOf(CloudKitManager_Bridge::Pack())->hasLastingCard);
    EXPECT_EQ(Waits(), waits);
    EXPECT_EQ(town.lastSaveTime, Clock::Seconds());
    EXPECT_EQ(Helper::ToTimeString(town.lastSaveTime).substr(0, 4), "2039");
    // Long enough for the building to be finished, which shows that its end, too, was kept in more
    // than 32 bits.
    Clock::Advance(100 * 86400);
    town.CompleteBuildings();
    EXPECT_EQ(town.BuildingLevel(Building::WeaponShop), 1);
}
