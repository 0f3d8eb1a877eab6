#include "MainTown.h"

#include "DataManager.h"
#include "ScreenTest.h"
#include "TownCover.h"
#include "buildingConfig.h"

namespace {

struct MainTownTest : ScreenTest {
    MainTownTest() { town.Clear(false); }
    ~MainTownTest() override { town.Clear(false); }
    void Open() { map = Root()->Add(MainTown::createNode("MainTown.ccbi")); }
    bool Stands(int building) const { return map->GetBuildBtn(building)->VisibleInTree(); }

    DataManager& town = *DataManager::Instance();
    MainTown* map = nullptr;
};

}  // namespace

TEST_F(MainTownTest, ANewTownHasItsFirstBuildingsAndPlotsForTheOthers) {
    town.build[Building::Bank] = {0, 1, 60};  // its first construction runs
    Open();
    for (const int id :
         {Building::Church, Building::TownHall, Building::Guild, Building::Square, Building::Inn, Building::Pub})
        EXPECT_TRUE(Stands(id)) << id;
    for (const int id : {Building::WeaponShop, Building::Bank, Building::Harbour}) EXPECT_FALSE(Stands(id)) << id;
    EXPECT_EQ(map->GetBuildBtn(Building::Watchtower), nullptr);

    town.build[Building::Bank] = {1, 0, 0};
    map->UpdateBuilding();
    EXPECT_TRUE(Stands(Building::Bank));
    EXPECT_TRUE(Shows("Lv.1Bank"));
}

TEST_F(MainTownTest, APlaceWithoutItsBuildingSaysWhatToBuild) {
    Open();
    map->Open(Building::WeaponShop);
    EXPECT_TRUE(Shows("Please build a level 1 Weapon Shop!"));
}

TEST_F(MainTownTest, TheMapHidesBelowARoom) {
    Open();
    int closed = 0;
    Helper::EnterBuild(Building::Inn, [&] {
        ++closed;
        Helper::ExitBuild(Building::Inn);
    });
    EXPECT_FALSE(map->VisibleInTree());
    EXPECT_EQ(Helper::g_build, Building::Inn);
    Helper::ExitBuild();
    Helper::ExitBuild();  // nothing is open any more
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(map->VisibleInTree());
    EXPECT_EQ(Helper::g_build, -1);
}
