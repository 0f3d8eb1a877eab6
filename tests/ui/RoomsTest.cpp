// The rooms of the town: how they open and close, and what their buttons do.
#include "BuildingScene.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Events.h"
#include "MainTown.h"
#include "ScreenTest.h"
#include "TownCover.h"

namespace {

struct RoomsTest : ScreenTest {
    RoomsTest() {
        town.Clear(false);
        for (int id = Building::Church; id <= Building::Bank; ++id) town.build[id].level = 1;
        map = Root()->Add(MainTown::createNode("MainTown.ccbi"));
    }
    ~RoomsTest() override {
        heroes.Clear(false);
        town.Clear(false);
    }
    BuildingScene& Enter(int building) {
        map->Open(building);
        return *BuildingScene::Current();
    }
    Hero& AddHero(int id, int location) {
        heroes.RegisterEntity(std::make_unique<Hero>(id, 2, -1), false);
        Hero& hero = *heroes.GetEntityFromID(id);
        hero.location = location;
        return hero;
    }

    DataManager& town = *DataManager::Instance();
    EntityManager& heroes = *EntityManager::Instance();
    MainTown* map;
};

}  // namespace

TEST_F(RoomsTest, EveryRoomOpensOverTheTownAndGivesItBack) {
    constexpr int rooms[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 13, 15, 17, 18, 19, 20, 21, 24};
    int open = 0;
    const int heard = Events::Instance().Listen("UIMsg", [&](const Event& event) { open += event.Number() ? 1 : -1; });
    for (const int id : rooms) {
        ASSERT_EQ(Enter(id).room.building, id);
        EXPECT_FALSE(map->VisibleInTree());
        EXPECT_EQ(open, 1);
        for (const RoomPanel& panel : BuildingScene::Current()->room.panels)
            BuildingScene::Current()->Press(panel.handler);
        BuildingScene::Current()->ClosePanel();
        Helper::ExitBuild();
        EXPECT_FALSE(BuildingScene::Current());
        EXPECT_TRUE(map->VisibleInTree());
        EXPECT_EQ(open, 0);
    }
    Events::Instance().Remove(heard);
}

TEST_F(RoomsTest, TheLivingAreInsideAndTheDeadAreNot) {
    AddHero(7, Location::Church);
    AddHero(8, Location::Church).churchTime = 60;
    AddHero(9, Location::Pub);
    HeroStage& inside = *Enter(Building::Church).mContainer;
    EXPECT_TRUE(inside.Figure(7));
    EXPECT_FALSE(inside.Figure(8) || inside.Figure(9));
}

TEST_F(RoomsTest, FoodIsSoldOnceThereIsAFarm) {
    town.build[Building::Farm].level = 0;
    Enter(Building::Inn).Press("OnFood");
    EXPECT_TRUE(Shows("Please build a farm and produce goods!"));
}
