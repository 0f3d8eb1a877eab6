/*
 * Checks how the town makes up for time in which nobody played. A test sends News::Returned, or
 * moves the clock and enters the save slot again; Dawnhall then counts the absence while
 * bUpdateLock holds back the normal ticks, and a report follows. WaitForReport runs frames until
 * the counting window is gone, after which a tap and Confirm lead through the pages. Opening the
 * town counts an absence as well, so tests first deal with that report before they set up their
 * own values.
 */
#include "Dawnhall.h"

#include "AbsenceReport.h"
#include "Chapters.h"
#include "DataManager.h"
#include "Format.h"
#include "Messages.h"
#include "MissionResults.h"
#include "NewGame.h"
#include "News.h"
#include "PaidProducts.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "TownScreens.h"
#include "UIMonthEventDlg.h"
#include "UIProfit4.h"
#include "UITextTip.h"
#include "UserData.h"
#include "buildingConfig.h"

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
    void Return(int seconds) { Events::Instance().Send(News::Returned, seconds); }
    void WaitForReport() {
        // Gives up after 300 frames, or 30 seconds of game time, so that a count that never ends
        // fails the test instead of hanging it.
        for (int frame = 0; frame < 300 && UIProfit4::Self(); ++frame) Frame(0.1f);
        // The half second also matters for the tap that usually follows: a page that has only just
        // appeared does not accept one yet.
        Frame(0.5f);  // and read it
    }
};

TEST_F(DawnhallTest, AnAbsenceIsLivedThroughAndReported) {
    Open();
    WaitForReport();
    Tap({640, 100});
    town.craft[5] = {{111101, 200}};
    town.workerInfoMap[5] = {{1, 200}};
    town.missonRefreshTime = 200;
    // Three minutes are made up for at once, without a lock: 200 - 180 leaves 20 seconds on work,
    // worker and mission alike.
    Return(180);
    EXPECT_FALSE(Dawnhall::bUpdateLock);
    EXPECT_EQ(town.craft[5][0].seconds, 20) << "work goes on";
    EXPECT_EQ(town.workerInfoMap[5][0].seconds, 20);
    EXPECT_EQ(town.missonRefreshTime, 20);

    town.bag.clear();
    town.worldExp = 0;
    town.playSeconds = 0;
    // 3720 seconds are 1 h 2 min, but the report says 1 h 5 min: the 180 seconds from before had
    // no report of their own and are added, which makes 3900.
    Return(3720);
    EXPECT_TRUE(Shows("Counting what happened while you were away."));
    for (int second = 0; second < 5; ++second) Frame(0.1f);
    EXPECT_EQ(town.playSeconds, 0) << "the town's own ticks rest";
    // The goods arrive while the absence is being counted, so the report has to list them as
    // income. The vault is full, so there is no room for the 500 coins, and the report must name
    // the loss.
    town.bag = {{101, 250}, {111102, 2}};
    town.coin = town.MaxCoin();
    town.EarnCoin(500);
    WaitForReport();
    EXPECT_FALSE(Dawnhall::bUpdateLock);
    EXPECT_TRUE(Shows("You have been away for 1 h 5 min, please check the income report!"));
    Tap({640, 100});
    EXPECT_TRUE(Shows("Town coins:"));
    EXPECT_TRUE(Shows(Format("The vault was full, and %'d gold coins were lost!", town.withoutRoom)));
    Press("Confirm");
    EXPECT_TRUE(Shows("250"));
    Press("Confirm");
    EXPECT_FALSE(Root()->GoBack()) << "nothing is open any more";
    EXPECT_NEAR(SecondsAway(), 0, 5) << "the next start must not count it again";
}

TEST_F(DawnhallTest, TheReportCountsWhatWasBuiltMeanwhile) {
    // The work on the next level ended a minute ago by the clock, yet the building still has level
    // 0. It is completed only while the absence is counted.
    town.build[Building::Workshop] = {0, 1, Clock::Seconds() - 60};
    town.Save(true);
    clock.launchTime += 3600;
    ASSERT_TRUE(EnterSlot(0));
    Open();
    WaitForReport();
    Tap({640, 100});
    EXPECT_TRUE(Shows(Format("+%'d", buildingConfigMgr::Instance().At(Building::Workshop, 1).worldExp)));
    // Completion is announced once, and the news is still there after the report.
    EXPECT_EQ(town.eventIds, std::vector<int>{Building::Workshop});
}

TEST_F(DawnhallTest, WhoLeavesAgainBeforeHeHasReadTheReportFindsBothAbsencesInIt) {
    Open();
    WaitForReport();
    Tap({640, 100});
    // No tap comes between the two returns, so the first report is still unread. Twice 3600
    // seconds must appear as 2 h 0 min.
    for (int i = 0; i < 2; ++i) {
        Return(3600);
        WaitForReport();
    }
    EXPECT_TRUE(Shows(Helper::TextFromCode(2142, 2, 0)));
}

TEST_F(DawnhallTest, HowAMissionHasEndedMeanwhileIsToldAfterTheReport) {
    const TownScreens screens;
    Open();
    WaitForReport();
    Tap({640, 100});
    Return(3600);
    // Both missions are lost while the absence is still being counted. Their messages have to wait
    // for the report and then come one at a time, in the order of the losses.
    for (const int misson : {1011, 1012}) TownView::Current().MissionLost(misson);
    WaitForReport();
    Tap({640, 100});
    EXPECT_FALSE(UIMissonFail::Self());
    Press("Confirm");
    if (IsComingBack()) Press("Confirm");  // the heroes have found something, too
    for (const int misson : {1011, 1012}) {
        Frame();
        ASSERT_TRUE(UIMissonFail::Self());
        EXPECT_EQ(UIMissonFail::Self()->Tag(), misson);
        UIMissonFail::Self()->Remove();
    }
}

TEST_F(DawnhallTest, WhatComesByItselfWaitsUntilItCanBeSeenAndNoTapOfThatMomentClosesIt) {
    Open();
    WaitForReport();
    Tap({640, 100});
    // An empty page covers the town. For 20 seconds neither the gains nor the month's account may
    // open beneath it.
    Node* page = Root()->Add(std::make_unique<Node>());
    town.revenueInfoMap[1] = {.month = 1, .total = 900, .interest = 50};
    TownView::Current().ShowGains({{101, 5}}, 0);  // of a hurried day
    Events::Instance().Send(News::NewMonth, 1);
    for (int second = 0; second < 20; ++second) Frame(1);
    EXPECT_FALSE(UIProfit2::Self() || UIMonthEventDlg::Self());
    page->Remove();
    Frame();
    EXPECT_TRUE(UIProfit2::Self() && !UIMonthEventDlg::Self()) << "one after the other";
    Press("Confirm");
    Frame();
    const Vec2 confirm{640, 232};
    // Tap and GoBack come right after the window has appeared and must both be ignored, as they
    // were meant for what was there before. Half a second later the same tap closes it.
    Tap(confirm);
    Root()->GoBack();
    EXPECT_TRUE(Shows("Taxes received: 900\nPaid for golden keys: 50"));
    Frame(0.5f);
    Tap(confirm);
    EXPECT_FALSE(UIMonthEventDlg::Self());
}

TEST_F(DawnhallTest, LeavingInTheMiddleLetsTheNextTownLive) {
    Open();
    Return(3600);
    EXPECT_TRUE(Dawnhall::bUpdateLock);
    // Changes the scene while the count is running. The lock is static and outlives the town, so
    // if it stayed set the next town would stand still.
    Director::Instance().Run(std::make_unique<Scene>());
    Frame();
    EXPECT_FALSE(Dawnhall::bUpdateLock);
}

// Ten hours in which nobody played.
TEST_F(DawnhallTest, HoweverTheGameEndsTheNextStartMakesUpForTheTimeSince) {
    const bool known = clock.bServerTimeKnown;
    const auto pass = [&] { clock.launchTime += 36000; };
    const auto save = [&] { town.Save(true); };
    const auto play = [&] {
        for (int second = 0; second < 40; ++second, ++clock.launchTime) Frame(1);
    };
    const auto toTitle = [&] {
        Director::Instance().Run(std::make_unique<Scene>());
        Frame();
    };
    // The cases differ in where the last save falls. Saved after the ten hours, the town must not
    // take that moment for the time it was last played. Killed, it has lost 40 seconds of play,
    // which have to be made up for too.
    const struct {
        const char* how;
        std::function<void()> end;
        bool hasServer = true;
    } cases[] = {{"closed", [&] { play(), save(), pass(); }},
                 {"minimised, then closed", [&] { play(), pass(), save(); }},
                 {"from the title", [&] { save(), toTitle(), pass(), save(); }},
                 {"killed", [&] { save(), play(), pass(); }},
                 {"while it counted an absence", [&] { save(), pass(), EnterSlot(0), Open(), save(); }},
                 {"without a server", [&] { save(), pass(); }, false}};
    for (const auto& [how, end, hasServer] : cases) {
        SCOPED_TRACE(how);
        clock.bServerTimeKnown = hasServer;
        Open();
        WaitForReport();
        // Set after the first report, so that only the time from here on can shorten it. In the
        // case "closed" that is 40 + 36000 seconds, which leaves 13960.
        town.craft[5] = {{111101, 50000}};
        const std::int64_t since = clock.Now();
        end();
        ASSERT_TRUE(EnterSlot(0));
        Open();
        EXPECT_NEAR(town.craft[5][0].seconds, 50000 - static_cast<int>(clock.Now() - since), 2);
        WaitForReport();
        EXPECT_TRUE(UIProfit0::Self());
        EXPECT_EQ(town.offlineTime, 0);
    }
    clock.bServerTimeKnown = known;
}

TEST_F(DawnhallTest, TheReportSaysWhatOfTheTimeCounts) {
    // Saved first, so that the three old numbers written next are what the slot finds on entering.
    // 36500 seconds since the last start, less 600 played, plus 100 still owed, make 36000: the 10
    // hours in the report.
    town.Save(true);
    // An older game kept three numbers: the last start, how long it ran then, and what had not been lived through.
    UserData::SetIntValue("lastServerTime", clock.Now() - 36000 - 500);
    UserData::SetIntValue("delOfflineTime", 600);
    UserData::SetIntValue("offlineTime", 100);
    ASSERT_TRUE(EnterSlot(0));
    Open();
    EXPECT_EQ(town.daily[1], 9) << "this was today's first visit";
    WaitForReport();
    UITextTip::Say("No toast takes the report away.");
    EXPECT_TRUE(Shows("10 h 0 min away,\nof which 5 h 36 min counted."));
}

TEST_F(DawnhallTest, EveryPaidProductArrivesOnce) {
    const auto first = PaidProducts::Payment(), second = PaidProducts::Payment();
    // One payment answers three times: a repeated success must not deliver twice, and a late
    // failure must not take the product back. No PaidProducts node exists yet, so the answer has
    // to be kept until one does.
    for (const char* answer : {"success", "success", "fail"}) first(91001, answer);
    Node* town = Root()->Add(std::make_unique<PaidProducts>());
    Frame(0.6f);
    EXPECT_EQ(UserData::GetIntValue("SJ91001", 0), 1) << "paid before the town opened, and told twice";
    second(91001, "success");
    // Removed before a frame has passed, so the second payment is not delivered here. It has to
    // wait for the next node, which raises the count to 2.
    town->Remove();
    EXPECT_EQ(UserData::GetIntValue("SJ91001", 0), 1);
    Root()->Add(std::make_unique<PaidProducts>());
    Frame(0.6f);
    EXPECT_EQ(UserData::GetIntValue("SJ91001", 0), 2) << "paid just before the town closed";
}
