// The mayor's desk over the town: the clock, the day's tasks, the tax and the next star.
#include "DataManager.h"
#include "EntityManager.h"
#include "Events.h"
#include "ScreenTest.h"
#include "UIDailyTask.h"
#include "UIDaytAccelerate.h"
#include "UITown.h"
#include "UITownClass.h"
#include "UITownInfo.h"
#include "dailyConfig.h"

namespace {

struct DeskTest : ScreenTest {
    DeskTest() {
        town.Clear(false);
        town.daily.assign(dailyConfigMgr::Instance().size() + 1, 0);
    }
    ~DeskTest() override {
        EntityManager::Instance()->Clear(false);
        town.Clear(false);
    }
    DataManager& town = *DataManager::Instance();
};

}  // namespace

TEST_F(DeskTest, TheWorkingDayCanBeHurriedOn) {
    Root()->Add(UITown::createNode("UITown.ccbi"));
    ASSERT_TRUE(town.calendar.running);
    town.calendar.phaseIndex = 1;
    Events::Instance().Send("DaytAccelerateMsg", 1);
    UIDaytAccelerate::Self()->OnSpeed(nullptr, Released);
    EXPECT_FALSE(town.calendar.running);
    for (int frame = 0; frame < 150; ++frame) Frame();
    EXPECT_TRUE(town.calendar.running);
    EXPECT_NEAR(town.calendar.phaseLeft[1], 0, 0.1);
}

TEST_F(DeskTest, AFinishedTaskPaysOnce) {
    town.daily[3] = 9;
    town.diamond = 0;
    auto* list = Root()->Add(UIDailyTask::createNode("UIDailyTask.ccbi"));
    Press("Receive");
    EXPECT_EQ(town.diamond, dailyConfigMgr::Instance()[3].rewardDiamonds);
    EXPECT_EQ(town.ClaimDaily(3), 0);
    EXPECT_TRUE(list->OnScreen());
}

TEST_F(DeskTest, TheSliderSetsTheTax) {
    town.taxRate = 35;
    auto* people = Root()->Add(UITownInfo2::createNode("UITownInfo3.ccbi"));
    EXPECT_EQ(town.taxRate, 35);
    All<Slider>(people).front()->SetValue(80);
    EXPECT_EQ(town.taxRate, 80);
    EXPECT_TRUE(Shows("Tax proportion:80%"));
}

TEST_F(DeskTest, TheNextStarAsksForMoreThanCoins) {
    town.coin = 900000;
    auto* stars = Root()->Add(UITownClass::createNode("UITownClass.ccbi"));
    stars->OnStepUp(nullptr, Released);
    EXPECT_EQ(town.townClassLevel, 0);
    EXPECT_EQ(town.coin, 900000);
}
