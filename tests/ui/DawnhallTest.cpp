#include "Dawnhall.h"

#include "Chapters.h"
#include "DataManager.h"
#include "Events.h"
#include "Format.h"
#include "Messages.h"
#include "MissionResults.h"
#include "NewGame.h"
#include "PaidProducts.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "TimeHelper.h"
#include "TownScreens.h"
#include "UIProfit4.h"
#include "UserData.h"

struct DawnhallTest : ScreenTest {
    DawnhallTest() {
        FoundTown(0, "Here");
        FinishChapters();
    }
    ~DawnhallTest() override { SelectSlot(0); }
    void Open() {
        Dawnhall::Open();
        Frame();
    }
    void Return(int seconds) { Events::Instance().Send("OfflineMsg", seconds); }
    void WaitForReport() {
        for (int frame = 0; frame < 300 && UIProfit4::Self(); ++frame) Frame(0.1f);
    }
};

TEST_F(DawnhallTest, AnAbsenceIsLivedThroughAndReported) {
    Open();
    WaitForReport();
    Tap({640, 100});
    town.craft[5] = {{111101, 200}};
    town.workerInfoMap[5] = {{1, 200}};
    town.missonRefreshTime = 200;
    Return(180);
    EXPECT_FALSE(Dawnhall::bUpdateLock);
    EXPECT_EQ(town.craft[5][0].seconds, 20) << "work goes on";
    EXPECT_EQ(town.workerInfoMap[5][0].seconds, 20);
    EXPECT_EQ(town.missonRefreshTime, 20);

    town.bag.clear();
    town.worldExp = 0;
    town.playSeconds = 0;
    Return(3720);
    EXPECT_TRUE(Shows("Counting what happened while you were away."));
    for (int second = 0; second < 5; ++second) Frame(0.1f);
    EXPECT_EQ(town.playSeconds, 0) << "the town's own ticks rest";
    town.bag = {{101, 250}, {111102, 2}};
    WaitForReport();
    EXPECT_FALSE(Dawnhall::bUpdateLock);
    EXPECT_TRUE(Shows("You have been away for 1 h 2 min, please check the income report!"));
    Tap({640, 100});
    EXPECT_TRUE(Shows("Town coins:"));
    Press("Confirm");
    EXPECT_TRUE(Shows("250"));
    Press("Confirm");
    EXPECT_FALSE(Root()->GoBack()) << "nothing is open any more";
    EXPECT_NEAR(UserData::GetIntValue("delOfflineTime", 0), 3725, 5) << "the next start must not count it again";
}

TEST_F(DawnhallTest, WhoLeavesAgainBeforeHeHasReadTheReportFindsBothAbsencesInIt) {
    Open();
    WaitForReport();
    Tap({640, 100});
    for (int i = 0; i < 2; ++i) {
        Return(3600);
        WaitForReport();
    }
    EXPECT_TRUE(Shows(Format(Helper::TextFromCode(2142), 2, 0)));
}

TEST_F(DawnhallTest, HowAMissionHasEndedMeanwhileIsToldAfterTheReport) {
    const TownScreens screens;
    Open();
    WaitForReport();
    Tap({640, 100});
    Return(3600);
    for (const int misson : {1011, 1012}) TownView::Current().MissionLost(misson);
    WaitForReport();
    Tap({640, 100});
    EXPECT_FALSE(UIMissonFail::Self());
    Press("Confirm");
    for (const int misson : {1011, 1012}) {
        Frame();
        ASSERT_TRUE(UIMissonFail::Self());
        EXPECT_EQ(UIMissonFail::Self()->Tag(), misson);
        UIMissonFail::Self()->Remove();
    }
}

TEST_F(DawnhallTest, LeavingInTheMiddleLetsTheNextTownLive) {
    Open();
    Return(3600);
    EXPECT_TRUE(Dawnhall::bUpdateLock);
    Director::Instance().Run(std::make_unique<Scene>());
    Frame();
    EXPECT_FALSE(Dawnhall::bUpdateLock);
}

TEST_F(DawnhallTest, WhatWasKeptSinceTheLastStartIsLivedThroughOnce) {
    Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    const bool known = std::exchange(clock.bServerTimeKnown, true);
    Clock::Set(1'700'000'000);
    town.craft[5] = {{111101, 5000}};
    town.Save(true);
    UserData::SetIntValue("offlineTime", 4000);
    Clock::Advance(4000);
    Open();
    EXPECT_EQ(town.craft[5][0].seconds, 1000) << "though an absence this long is saved on the way";
    EXPECT_EQ(UserData::GetIntValue("offlineTime", -1), 0);
    EXPECT_EQ(town.daily[1], 9) << "this was today's first visit";
    WaitForReport();
    EXPECT_TRUE(Shows("You have been away for 1 h 6 min, please check the income report!"));
    clock.bServerTimeKnown = known;
}

TEST_F(DawnhallTest, EveryPaidProductArrivesOnce) {
    const auto first = PaidProducts::Payment(), second = PaidProducts::Payment();
    for (const char* answer : {"success", "success", "fail"}) first(91001, answer);
    Node* town = Root()->Add(std::make_unique<PaidProducts>());
    Frame(0.6f);
    EXPECT_EQ(UserData::GetIntValue("SJ91001", 0), 1) << "paid before the town opened, and told twice";
    second(91001, "success");
    town->Remove();
    EXPECT_EQ(UserData::GetIntValue("SJ91001", 0), 1);
    Root()->Add(std::make_unique<PaidProducts>());
    Frame(0.6f);
    EXPECT_EQ(UserData::GetIntValue("SJ91001", 0), 2) << "paid just before the town closed";
}
