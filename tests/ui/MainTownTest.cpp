/*
 * Checks the town map against the state of the town: which buildings stand, where plots and
 * countdowns appear, and what a tap, a season or a time of day changes. A test mostly writes into
 * town first, then calls Open to build the map from it. Later changes reach the map through
 * UpdateBuilding, UpdateBg, a news event or the game's own helpers. Rooms are entered and left
 * through Helper or by tapping, and BuildingScene::Current tells which one is open.
 */
#include "MainTown.h"

#include "BuildingPlots.h"
#include "BuildingScene.h"
#include "BuildingSites.h"
#include "DataManager.h"
#include "News.h"
#include "ScreenTest.h"
#include "Sprite.h"
#include "Texture.h"
#include "TownCover.h"
#include "UITown.h"
#include "UIWarningTip.h"
#include "buildingConfig.h"

namespace {

// The map is not built in a constructor, so that a test can set up the town beforehand. Until Open
// has run, map is null and Stands must not be called. Stands also needs a building that has a
// button, since it follows the pointer unchecked.
struct MainTownTest : ScreenTest {
    void Open() { map = Root()->Add(MainTown::createNode("MainTown.ccbi")); }
    bool Stands(int building) const { return map->GetBuildBtn(building)->VisibleInTree(); }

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
    // A building without a place on this map yields null, not a hidden button.
    EXPECT_EQ(map->GetBuildBtn(Building::Watchtower), nullptr);

    // The bank under construction is the one countdown on the map. Once the town's data say it is
    // finished, UpdateBuilding has to take the countdown away and put up the building with its
    // sign.
    ASSERT_EQ(All<UITimeFast>(map).size(), 1u);
    town.build[Building::Bank] = {1, 0, 0};
    map->UpdateBuilding();
    EXPECT_TRUE(All<UITimeFast>(map).empty());
    EXPECT_TRUE(Stands(Building::Bank));
    EXPECT_TRUE(Shows("Lv.1 Bank"));
}

TEST_F(MainTownTest, WorkIsSeenAsSoonAsItBegins) {
    town.build[Building::TownHall] = {1};
    town.coin = 1000000;
    Open();
    // The number of offers depends on the town, so it is counted before and compared.
    // StartBuilding answers with an empty text when it succeeds. No UpdateBuilding is called here:
    // the map has to notice the work by itself, swapping one offer for one countdown.
    const size_t offers = All<UIAddBuilding>(map).size();
    ASSERT_EQ(Helper::StartBuilding(Building::WeaponShop), "");
    EXPECT_EQ(All<UITimeFast>(map).size(), 1u);
    EXPECT_EQ(All<UIAddBuilding>(map).size(), offers - 1);
}

TEST_F(MainTownTest, APlaceWithoutItsBuildingSaysSo) {
    Open();
    map->Open(Building::WeaponShop);
    EXPECT_TRUE(Shows("The town has no Weapon Shop yet!"));
}

// The callback leaves the same room again while it is being left. It still has to run just once,
// so the exit must not call it a second time. Another exit with nothing open changes nothing, and
// g_build is back at -1.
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

TEST_F(MainTownTest, ABuildingTellsWhatItHasEarned) {
    Open();
    map->ShowAddCoinEffect(Building::Inn, 250);
    EXPECT_TRUE(Shows("+250"));
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_FALSE(Shows("+250"));
}

TEST_F(MainTownTest, SeasonsAndSnowChangeWhatIsShownAlready) {
    Open();
    // Replaced() is compared on the same two texture objects throughout. Pictures that are on the
    // screen already hold these textures, so a new season has to change them in place. Each is
    // redrawn exactly once, and not at all when the month is the same.
    const TexturePtr roof = Textures::Instance().Find("build04.png"), tree = Textures::Instance().Find("tree_01.png");
    const auto drawnAnew = [&] { return std::pair{tree->Replaced(), roof->Replaced()}; };
    auto before = drawnAnew();
    map->UpdateBg();  // the same month again
    EXPECT_EQ(drawnAnew(), before);
    town.calendar.seasonOverride = 4;
    map->UpdateBg();
    EXPECT_EQ(drawnAnew(), std::pair(before.first + 1, before.second + 1));
}

TEST_F(MainTownTest, WhatIsDrawnOfAHouseOpensIt) {
    Open();
    // Taps, notes which building's room has opened, or -1 for none, and then removes everything
    // but the map. Without this the next tap would meet the room instead of the town.
    const auto opens = [this](Vec2 at) {
        Tap(at);
        const BuildingScene* room = BuildingScene::Current();
        const int building = room ? room->room.building : -1;
        for (Node* child : Root()->Children())
            if (child != map) child->Remove();
        return building;
    };
    // The first three points lie on the drawn house, the last two close to it on lawn and street.
    // A plain rectangle around the picture would not tell them apart.
    const Vec2 door{385, 185}, gable{530, 200}, roof{300, 350}, lawnBefore{250, 120}, streetBehind{530, 340};
    for (const Vec2 at : {door, gable, roof}) EXPECT_EQ(opens(at), Building::Inn) << at.x << ", " << at.y;
    for (const Vec2 at : {lawnBefore, streetBehind}) EXPECT_EQ(opens(at), -1) << at.x << ", " << at.y;
}

TEST_F(MainTownTest, ASignUnderAMenuFadesAndComesBack) {
    Open();
    Root()->Add(UITown::createNode("UITown.ccbi"));
    const Button& name = *map->GetBuildBtn(Building::Inn);
    // Shifts the map so that the sign's corner lands on the given place: a sign at (300, 200)
    // wanted at (500, 400) moves the map by (200, 200). The thirty frames give the fading time to
    // finish. The covered place is tried first, so the second check proves that the sign returns.
    const auto opacityAt = [&](Vec2 place) {
        map->mZoom->SetPosition(map->mZoom->Position() + place - name.NodeToWorld({}));
        for (int i = 0; i < 30; ++i) Frame();
        return name.Parent()->Opacity();
    };
    const Vec2 free{500, 400}, underThePurses{800, 670};
    EXPECT_EQ(opacityAt(underThePurses), 0);
    EXPECT_EQ(opacityAt(free), 255);
}

TEST_F(MainTownTest, LampsBurnFromDuskTillDawnWhileSomebodyLooks) {
    constexpr int work = 1, night = 4, panes = 999;
    town.calendar.phaseIndex = work;
    Open();
    // Sets the phase in the calendar and also sends the news of it, so that listeners and readers
    // of the calendar agree. A lamp counts as lit at full opacity: one such pane is enough for
    // night, while by day not a single one may be left after 200 frames.
    const auto lit = [this](int phase) {
        town.calendar.phaseIndex = phase;
        Events::Instance().Send(News::DayPhase, phase);
        for (int i = 0; i < 200; ++i) Frame();
        const auto sprites = All<Sprite>(map->mHeroContainer);
        return std::ranges::any_of(sprites, [](Sprite* at) { return at->Tag() == panes && at->Opacity() == 255; });
    };
    EXPECT_TRUE(lit(night));
    EXPECT_FALSE(lit(work));
}

TEST_F(MainTownTest, ABadgeOpensWhatItCallsFor) {
    town.build[Building::WeaponShop] = {1};  // its shelf is empty
    Open();
    const auto badges = All<UIWarningTip>(map->GetBuildBtn(Building::WeaponShop)->Parent());
    ASSERT_EQ(badges.size(), 1u);
    All<Button>(badges[0]).at(0)->Press();
    // The assertion has to stop the test here, because the next line follows both pointers. The
    // badge leads past the room straight to the panel that deals with its cause.
    ASSERT_TRUE(BuildingScene::Current() && BuildingScene::Current()->OpenPanel());
    EXPECT_EQ(BuildingScene::Current()->OpenPanel()->handler, "OnShopSj");
}
