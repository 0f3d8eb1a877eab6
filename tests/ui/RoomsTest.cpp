// The rooms of the town: how they open and close, and what their buttons do.
#include "BuildingScene.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "HeroView.h"
#include "MainTown.h"
#include "News.h"
#include "ScreenTest.h"
#include "Sprite.h"
#include "TownCover.h"
#include "UIBuildBg.h"
#include "UIChangeShop.h"
#include "UILog.h"
#include "UIRoad.h"
#include "UITracing.h"

namespace {

// Puts the town map under the root with its buildings already at level 1. Rooms are entered
// through the map, so covering and uncovering the town is part of what the tests see.
struct RoomsTest : ScreenTest {
    RoomsTest() {
        for (int id = Building::Church; id <= Building::Bank; ++id) town.build[id].level = 1;
        map = Root()->Add(MainTown::createNode("MainTown.ccbi"));
    }
    // Opens the room through the map and returns the scene that has become current. The reference
    // holds only until that room is left or exchanged for another.
    BuildingScene& Enter(int building) {
        map->Open(building);
        return *BuildingScene::Current();
    }

    // Owned by the root, to which it was added.
    MainTown* map;
};

}  // namespace

// Goes through the rooms one after the other. In each, the map must be hidden, the buttons must
// lie below the beam and open their own panels, and leaving must bring the map back.
TEST_F(RoomsTest, EveryRoomOpensOverTheTownAndGivesItBack) {
    constexpr int rooms[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 13, 15, 17, 18, 19, 20, 21, 24};
    constexpr float beam = 642;  // its lower edge
    int open = 0;
    // Adds 1 when the town is covered and takes 1 away when it is uncovered. The sum is 1 inside a
    // room and 0 outside, so news sent twice or not at all shows up at once.
    const int heard =
        Events::Instance().Listen(News::TownCovered, [&](const Event& event) { open += event.Number() ? 1 : -1; });
    for (const int id : rooms) {
        ASSERT_EQ(Enter(id).room.building, id);
        EXPECT_FALSE(map->VisibleInTree());
        EXPECT_EQ(open, 1);
        BuildingScene& scene = *BuildingScene::Current();
        const Node& column = *scene.mButtons->Parent();
        EXPECT_LT(column.NodeToWorld({0, column.ContentSize().height}).y, beam) << "the way back is free";
        for (int i = 0; i < std::ssize(scene.room.panels); ++i) {
            const RoomPanel& panel = scene.room.panels[i];
            // Button and panel share their index, which is the button's tag in the column.
            scene.mButtons->Child<Button>(i)->Press();
            // Panels of the Dialog manner open on their own and don't become the room's open
            // panel, so they are let through here.
            EXPECT_TRUE(scene.OpenPanel() == &panel || panel.manner == RoomPanel::Dialog) << panel.handler;
        }
        scene.ClosePanel();
        Helper::ExitBuild();
        EXPECT_FALSE(BuildingScene::Current());
        EXPECT_TRUE(map->VisibleInTree());
        EXPECT_EQ(open, 0);
    }
    // The listener refers to a local variable and must go before the test returns.
    Events::Instance().Remove(heard);
}

// A churchTime above 0 marks hero 8 as dead and hides him, though his location is the church; hero
// 9 is simply elsewhere.
TEST_F(RoomsTest, TheLivingAreInsideAndTheDeadAreNot) {
    AddHero(7, Location::Church);
    AddHero(8, Location::Church).churchTime = 60;
    AddHero(9, Location::Pub);
    HeroStage& inside = *Enter(Building::Church).mContainer;
    EXPECT_TRUE(inside.Figure(7));
    EXPECT_FALSE(inside.Figure(8) || inside.Figure(9));
}

// The level is taken back to 0 after the fixture has raised it, so the button answers with a
// message.
TEST_F(RoomsTest, FoodIsSoldOnceThereIsAFarm) {
    town.build[Building::Farm].level = 0;
    Enter(Building::Inn).Press("OnFood");
    EXPECT_TRUE(Shows("The town has no Farm yet!"));
}

// Pressing the same button twice closes the panel, which is why it is pressed a third time before
// the change of shop. The log must then be open in the next shop and show that shop's entries.
TEST_F(RoomsTest, OnePanelIsOpenAtATimeAndGoesAlongToTheNextShop) {
    town.buildingLogs[Building::AlchemyShop] = {"02|5"};
    Enter(Building::WeaponShop).Press("OnLog");
    EXPECT_TRUE(UILog::Self());
    BuildingScene::Current()->Press("OnLog");
    EXPECT_FALSE(UILog::Self());
    BuildingScene::Current()->Press("OnLog");
    for (Button* door : All<Button>(UIChangeShop::Self()))
        if (door->Tag() == Building::AlchemyShop) door->Press();
    EXPECT_EQ(BuildingScene::Current()->room.building, Building::AlchemyShop);
    EXPECT_TRUE(Shows("The world has reached level 5.\n"));
}

// Button taps switch straight from one panel to the next, without a first tap that merely closes.
// A tap on the board leaves a list open and one beside it closes it, while the log stays open even
// then.
TEST_F(RoomsTest, ATouchBesideAListClosesItAndTheButtonsActAtOnce) {
    BuildingScene& hall = Enter(Building::WarriorsHall);
    // Taps the middle of a button and returns the handler of the panel open afterwards, or an
    // empty text if there is none.
    const auto tapButton = [&](int number) {
        const auto* button = hall.mButtons->Child<Button>(number);
        Tap(button->NodeToWorld({button->ContentSize().width / 2, button->ContentSize().height / 2}));
        return hall.OpenPanel() ? hall.OpenPanel()->handler : "";
    };
    constexpr Vec2 board{700, 12}, beside{700, 650};
    // In the order of the buttons, as the numbers are used to find them.
    enum { ClassChange, Training, Skills, Log };
    EXPECT_EQ(tapButton(Training), "OnTeam");
    EXPECT_EQ(tapButton(ClassChange), "OnChangeClass");
    EXPECT_EQ(tapButton(Training), "OnTeam");
    Tap(board);
    EXPECT_TRUE(hall.OpenPanel());
    Tap(beside);
    EXPECT_FALSE(hall.OpenPanel());
    EXPECT_EQ(tapButton(Log), "OnLog");
    Tap(beside);
    EXPECT_TRUE(hall.OpenPanel()) << "what one works in stays";
}

// Following the hero must lead into his shop and show his remaining work, 600 seconds as 00:10:00,
// although he stands at a negative x.
TEST_F(RoomsTest, WhoWorksBehindTheShopIsNotLost) {
    Hero& hero = AddHero(7, Location::AlchemyShop);
    hero.MovingTo({-150, 50}, {-150, 50}, -1, -1, 80, 0);
    town.workerInfoMap[Building::AlchemyShop] = {{7, 600, 100}};
    heroes.Follow(7);
    EXPECT_TRUE(Shows("00:10:00"));
}

TEST_F(RoomsTest, TheViewGoesAlongWithTheFollowedHero) {
    Hero& hero = AddHero(7, Location::Street);
    heroes.Follow(7);
    EXPECT_TRUE(UIRoad::Self() && UITracing::Self());
    hero.location = Location::Pub;
    // The location is set by hand, so the arrival has to be reported by hand, too. It closes the
    // road and opens the pub, and removing the hero later closes the pub and ends the tracing.
    HeroView::Current().Arrives(hero, Location::Pub);
    EXPECT_FALSE(UIRoad::Self());
    ASSERT_TRUE(BuildingScene::Current());
    EXPECT_EQ(BuildingScene::Current()->room.building, Building::Pub);
    EXPECT_FALSE(Shows("Recruit"));  // there is nothing to press
    heroes.RemoveEntity(7);
    EXPECT_FALSE(BuildingScene::Current() || UITracing::Self());
    EXPECT_TRUE(map->VisibleInTree());
}

// The phase is set before entering, so the lamps already burn when the room opens. Three are lit,
// and a tap on one of them puts it out.
TEST_F(RoomsTest, LampsBurnAtNightAndWhenTheyAreTouched) {
    town.calendar.phaseIndex = 4;
    Enter(Building::Inn);
    // Goes by the picture a visible sprite shows at the moment, not by a state kept elsewhere.
    const auto lit = [] {
        return std::ranges::count_if(All<Sprite>(UIBuildBg::Self()), [](const Sprite* sprite) {
            return sprite->VisibleInTree() &&
                   sprite->CurrentFrame()->texture == Textures::Instance().Find("room_lamp_lit.png");
        });
    };
    EXPECT_EQ(lit(), 3);
    Tap({420, 572});
    EXPECT_EQ(lit(), 2);
}

TEST_F(RoomsTest, AShopHangsUpWhatItSells) {
    constexpr int sword = 111101, hat = 232101, price = 1234;
    // Replaces the whole stock by one piece, so the price of 1,234 can come from that piece alone.
    const auto sell = [this](int piece) {
        town.shop[kPlayer] = {
            std::make_shared<shopItemInfo>(shopItemInfo{.itemKey = piece, .saleTime = 1, .price = price})};
    };
    sell(hat);
    Enter(Building::WeaponShop);
    EXPECT_FALSE(Shows("1,234"));
    sell(sword);
    // The wall takes up a new stock by itself while the room is open; 40 frames are a little over
    // a second.
    for (int i = 0; i < 40; ++i) Frame();
    EXPECT_TRUE(Shows("1,234"));
}
