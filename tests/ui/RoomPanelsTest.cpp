// What the player does in the panels of the rooms, with a finger.
#include "BuildingScene.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "ScreenTest.h"
#include "UIResQuest.h"
#include "UIResQuestItemInfo.h"

namespace {

struct RoomPanelsTest : ScreenTest {
    RoomPanelsTest() {
        town.Clear(false);
        for (int id = Building::Church; id <= Building::Bank; ++id) town.build[id].level = 1;
    }
    ~RoomPanelsTest() override {
        heroes.Clear(false);
        town.Clear(false);
    }
    void Open(std::string_view room, std::string_view handler) {
        Root()->Add(ReadLayout(room));
        BuildingScene::Current()->Press(handler);
    }

    DataManager& town = *DataManager::Instance();
    EntityManager& heroes = *EntityManager::Instance();
};

}  // namespace

TEST_F(RoomPanelsTest, MovingTheSliderAsksForMaterialsAndDeliveriesCountDown) {
    town.task = {{101, {5, 5}}, {201, {}}};
    Open("UISceneBuild02.ccbi", "OnPublishTask");
    EXPECT_EQ(town.task[101].remaining, 5) << "looking changes nothing";
    UIResQuest::Self()->DoSelect(201);
    EXPECT_EQ(town.task[201].remaining, 0);
    All<Slider>(UIResQuestItemInfo::Self()).front()->SetValue(20.7f);
    EXPECT_EQ(town.task[201].remaining, 20);
    EXPECT_TRUE(Shows("50x20=1,000"));
    town.FillTask(201, 4);
    EXPECT_TRUE(Shows("16/50"));
    Press("All");
    Press("100%");
    Press("Confirm");
    EXPECT_EQ(town.task[101].remaining, 50);
    EXPECT_TRUE(Shows("50/50"));
}
