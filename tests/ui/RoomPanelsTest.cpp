// What the player does in the panels of the rooms, with a finger.
#include "BuildingScene.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Gods.h"
#include "Messages.h"
#include "Random.h"
#include "Roster.h"
#include "ScreenTest.h"
#include "Teams.h"
#include "UIGodLevelUpDlg.h"
#include "UIPrayList.h"
#include "UIPropSell.h"
#include "UIResQuest.h"
#include "UIResQuestItemInfo.h"
#include "UIShopSettingDlg.h"
#include "UITrainList.h"
#include "UIWorkerList.h"
#include "materialConfig.h"

namespace {

// Levels the buildings before a test opens a room, and opens rooms from their layouts without a
// town map behind them. Tests that need another level set it afterwards.
struct RoomPanelsTest : ScreenTest {
    RoomPanelsTest() {
        for (int id = Building::Church; id <= Building::Bank; ++id) town.build[id].level = 1;
    }
    // Adding the layout makes its scene the current one, so the order matters: the handler is then
    // pressed by name on that scene, as its button would do.
    void Open(std::string_view room, std::string_view handler) {
        Root()->Add(ReadLayout(room));
        BuildingScene::Current()->Press(handler);
    }
};

}  // namespace

// Follows one order from the slider to the delivery: 20.7 is cut to 20 pieces, at 50 coins each
// that makes 1,000, and a delivery of 4 leaves 16 of the 50 that a guild of level 1 may ask for.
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
    town.build[Building::Guild].level = 2;
    Frame(1.1f);
    EXPECT_TRUE(Shows("50/100")) << "a larger guild asks for more";

    const auto* bar = All<Slider>(UIResQuestItemInfo::Self()).front();
    Pause();
    // Puts a finger on the bar at a third of its width and leaves it there. The guild grows
    // meanwhile, which would stretch the bar's range, but the value under a resting finger must
    // not move.
    Touches::Instance().Began(0, bar->ToWorld() * Vec2{bar->ContentSize().width * 0.333f, 0});
    const float held = bar->Value();
    town.build[Building::Guild].level = 3;
    Frame(1.1f);
    EXPECT_EQ(bar->Value(), held);
}

// The first revival uses up the three diamonds, so the second press is turned down and the count
// stays at 2. Removing a hero elsewhere lowers the count as well, with the next look at the list
// and without a press.
TEST_F(RoomPanelsTest, WhoIsBackLeavesTheListOfTheDeadWhoeverBroughtHimBack) {
    town.diamond = 3;
    for (const int id : {1, 2, 3, 4}) AddHero(id, Location::Church).churchTime = 30;
    heroes.GetEntityFromID(4)->churchTime = 5;
    Open("UISceneBuild00.ccbi", "OnBtn0");
    const std::string beds = "/" + std::to_string(Helper::MaxReviveCount());
    EXPECT_TRUE(Shows("3" + beds));
    Press("Revive");
    EXPECT_EQ(town.diamond, 0);
    EXPECT_TRUE(Shows("2" + beds));
    Press("Revive");
    EXPECT_TRUE(Shows("Not enough diamonds!") && Shows("2" + beds));
    heroes.RemoveEntity(2);
    Frame(1.1f);
    EXPECT_TRUE(Shows("1" + beds)) << "he has left for good";
}

// Waking somebody shortens the list, so the next sleeper's button slides under the same finger.
// Neither the second half of a double tap nor a late release may wake or charge for that one.
TEST_F(RoomPanelsTest, ATapWakesNobodyButTheSleeperWhomItWasMeantFor) {
    town.diamond = 100;
    for (const int id : {1, 2, 3, 4}) AddHero(id, Location::InnRoom).waitTime = 30;
    Open("UISceneBuild04.ccbi", "OnHeroList");
    EXPECT_TRUE(Shows("0/" + std::to_string(Helper::MaxRestCount()))) << "all lie in the stables";
    // Counts among the heroes themselves and not in the list, which may lag behind.
    const auto asleep = [] { return std::ssize(Helper::FilterByRest()); };
    // Finds the buttons anew at each call because rows move. World y grows upwards, so sorting
    // from the greatest y makes row 0 the topmost; the result is a point a little inside the
    // button.
    const auto buttonOf = [this](int row) {
        std::vector<Button*> buttons = All<Button>(Root());
        std::erase_if(buttons, [](const Button* button) { return button->Title() != "Speed up"; });
        std::ranges::sort(buttons, std::greater(), [](Button* button) { return button->NodeToWorld({}).y; });
        return buttons[row]->NodeToWorld({40, 20});
    };
    for (const int row : {0, 1, 2}) {
        AddHero(10 + row, Location::InnRoom).waitTime = 30;  // who comes is not in the list yet
        // Taken after the newcomer has been added, so a double tap has to lower it by exactly one.
        const auto before = asleep();
        const Vec2 finger = buttonOf(row);
        Tap(finger);
        // A drag without distance is a second tap on the same spot, right after the first.
        Drag(finger, finger);
        EXPECT_EQ(asleep(), before - 1) << "a double tap on row " << row;
    }
    const int diamonds = town.diamond;
    Pause();
    Touches::Instance().Began(0, buttonOf(0));
    // The sleeper wakes between touch and release, and the list is filled anew in between. The
    // release then lands on a row that wasn't there when the finger came down, so no diamonds may
    // be spent.
    Helper::FilterByRest().front()->waitTime = 0;
    Frame(1.1f);
    Touches::Instance().Ended(0, buttonOf(0));
    EXPECT_EQ(town.diamond, diamonds) << "the one below the finger has woken by himself";
}

// The stock comes after the first look, so the panel is closed and opened again to list the dish.
// Its price starts at 400, and 150% makes it 600.
TEST_F(RoomPanelsTest, DishesAreTakenOffTheTableAndCostWhatTheMayorSays) {
    constexpr int friedRice = 8104011;
    // With each material known, an empty table can only come from the empty stock, which is what
    // the message is about.
    for (const materialConfig& material : materialConfigMgr::Instance()) town.Discover(material.id);
    Open("UISceneBuild04.ccbi", "OnFood");
    EXPECT_TRUE(Shows(
        "The table is empty. Switch off \"In stock only\" to see what is served here, then make it on the farm!"));
    town.bag[friedRice] = 2;
    BuildingScene::Current()->ClosePanel();
    BuildingScene::Current()->Press("OnFood");
    auto& offer = town.foodInfoMap[friedRice];
    EXPECT_EQ(offer.price, 400);
    Press("Adjust");
    Press("150%");
    Press("Confirm");
    EXPECT_EQ(offer.price, 600);
    EXPECT_TRUE(Shows("150%"));
    // The small switch in the list takes the dish off sale, and the one in the panel beside it
    // puts it back. Both work on the same offer.
    All<UIPropSellItem>(Root()).front()->OnOpenState(nullptr, 0);
    EXPECT_FALSE(offer.onSale);
    UIPropSellItemInfo::Self()->OnOpen(nullptr, 0);
    EXPECT_TRUE(offer.onSale);
}

// One price stands in three places, and half a second is allowed for all of them to follow.
TEST_F(RoomPanelsTest, ANewPriceShowsAtOnceInTheOpenListAndOnTheWall) {
    constexpr int potion = 8200011, herb = 701;
    town.bag[potion] = 1;
    town.Discover(herb);
    Open("UISceneBuild18.ccbi", "OnShopSj");
    // The third argument is the dialog's tag, which tells it whose prices it sets.
    auto* dialog = Root()->Add(UIShopSettingDlg::createNode("UIShopSettingDlg.ccbi"), 0, Building::AlchemyShop);
    All<Slider>(dialog).front()->SetValue(2);
    Press("Confirm");
    Frame(0.5f);
    // Hidden labels may hold the same text, so they are left out of the count.
    const auto shown = [](const Label* label) { return label->VisibleInTree() && label->Text() == "1,200"; };
    EXPECT_EQ(std::ranges::count_if(All<Label>(Root()), shown), 3) << "in the list, beside it and on the wall";
}

// A leader with 300 seconds left on the square shows 00:05:00; in the wild his position takes its
// place. When he is removed, the two members still carry his team number but no longer make a team
// in the list.
TEST_F(RoomPanelsTest, ATeamMovesToTheOthersWhenItHasLeftTheSquare) {
    for (const int id : {1, 2, 3}) AddHero(id, Location::Square).teamId = 1;
    Hero& leader = *heroes.GetEntityFromID(1);
    leader.memberIds = {2, 3};
    leader.squareTime = 300;
    Open("UISceneBuild03.ccbi", "OnTeamList");
    EXPECT_TRUE(Shows("00:05:00"));
    leader.location = Location::Wild;
    Frame(1.1f);
    EXPECT_FALSE(Shows("00:05:00"));
    EXPECT_TRUE(Shows(leader.PositionText()));
    heroes.RemoveEntity(1);
    Frame(1.1f);
    EXPECT_TRUE(Shows("No team has formed yet.")) << "nobody leads the two any more";
}

TEST_F(RoomPanelsTest, WhatATeamsWayHomeCostsGrowsWithItsHeroesInView) {
    town.coin = 1000;
    Hero& leader = AddHero(1, Location::Wild);
    leader.teamId = leader.id;
    Open("UISceneBuild03.ccbi", "OnTeamList");
    // Sets the experience and derives the level from it in one step, so the two agree. This
    // happens after the panel has opened, which is why a frame must pass before the price is
    // compared.
    leader.CalHeroLevel(leader.exp = DataHelper::HeroTotalExpByLev(30));
    Frame(1);
    const int price = Helper::CalTeamNeedCoin(leader.id);
    EXPECT_TRUE(Shows(std::to_string(price)));
    Press("Recall");
    EXPECT_EQ(town.coin, 1000 - price);
}

// Goes through prayers at a fixed outcome. When the church rises to level 3 with the dialog open,
// the price goes from 5,000 to 15,000: the first Yes merely shows the new price, and the second
// pays it.
TEST_F(RoomPanelsTest, TheMayorHasPrayersSaidAndSeesWhatCameOfThem) {
    town.coin = 5000;
    Open("UISceneBuild00.ccbi", "OnBtn2");
    EXPECT_TRUE(Shows("Warrior god") && !Shows("God of mages"));
    // Fixes the rolls, on which the +2 and the 89 prayers left depend.
    Random::Script({0, 0, 0, 0, 0, 0, 0, 0, 0, 96});
    All<UIPrayListItem>(Root()).front()->OnLevelUp(nullptr, 0);
    EXPECT_TRUE(Shows("5,000"));
    UIGodLevelUpDlg::Self()->OnYes(nullptr, 0);
    EXPECT_EQ(town.coin, 0);
    EXPECT_TRUE(Shows("+2") && Shows("Prayers until the next level: 89"));
    UIGodLevelUpResultDlg::Self()->OnOk(nullptr, 0);
    town.coin = 15000;
    town.build[Building::Church].level = 3;
    UIGodLevelUpDlg::Self()->OnYes(nullptr, 0);
    EXPECT_EQ(town.coin, 15000) << "he had read 5,000";
    EXPECT_TRUE(Shows("15,000"));
    UIGodLevelUpDlg::Self()->OnYes(nullptr, 0);
    EXPECT_EQ(town.coin, 0);
    UIGodLevelUpResultDlg::Self()->OnOk(nullptr, 0);
    UIGodLevelUpDlg::Self()->OnYes(nullptr, 0);
    EXPECT_FALSE(UIGodLevelUpDlg::Self() || UIGodLevelUpResultDlg::Self()) << "nothing without coins";
}

TEST_F(RoomPanelsTest, NobodyIsAskedToPrayToAGodWhoCantRise) {
    town.coin = 5000;
    Open("UISceneBuild00.ccbi", "OnBtn2");
    All<UIPrayListItem>(Root()).front()->OnLevelUp(nullptr, 0);
    // The dialog's tag is the god's key in this map. At the limit there is nothing to gain, so the
    // open dialog must close by itself and leave the coins alone.
    town.prayInfoMap[UIGodLevelUpDlg::Self()->Tag()].level = Helper::GodLevelLimit();  // heroes pray, too
    Frame(1.1f);
    EXPECT_FALSE(UIGodLevelUpDlg::Self());
    EXPECT_TRUE(Shows(Helper::TextFromCode(Helper::kHasChanged)));
}

// The trainee belongs to the second row, and 150 seconds show as 00:02:30. Boosting the empty
// first row does nothing, and neither does Complete without diamonds; with them the time drops to
// 0 and the place is free.
TEST_F(RoomPanelsTest, ATraineeStandsBesideHisOwnCourseUntilDiamondsEndIt) {
    constexpr int secondCourse = 5;  // of the warriors' hall: more health
    Hero& trainee = AddHero(1, Location::WarriorsHall);
    trainee.trainId = secondCourse;
    trainee.trainTime = 150;
    town.diamond = 0;
    auto made = UITrainList::createNode("UITrainList.ccbi");
    // The building has to be known before the list is added to the screen, since it decides which
    // courses are listed.
    made->SetData(Building::WarriorsHall);
    Root()->Add(std::move(made));
    EXPECT_TRUE(Shows("1/2") && Shows("00:02:30"));
    const auto rows = All<UITrainListItem>(Root());
    ASSERT_EQ(rows.size(), 2);
    rows[0]->OnBoost(nullptr, Released);  // nobody there
    Press("Complete");
    EXPECT_EQ(trainee.trainTime, 150);
    town.diamond = 1000;
    Press("Complete");
    EXPECT_EQ(trainee.trainTime, 0);
    EXPECT_LT(town.diamond, 1000);
    EXPECT_TRUE(Shows("0/2"));
}

// The shop's level 2 leaves the third place locked. The second costs all 500 diamonds, so pressing
// it again buys nothing and the shop still has one entry.
TEST_F(RoomPanelsTest, AWorkPlaceIsBoughtAndPaysItsHeroOnce) {
    town.build[Building::WeaponShop].level = 2;
    town.diamond = 500;
    Root()->Add(UIWorkerList::createNode("UIWorkerList.ccbi"), 0, Building::WeaponShop);
    const auto places = All<UIWorkerListItem>(Root());
    places[2]->OnInfo(nullptr, Released);  // locked
    EXPECT_EQ(town.diamond, 500);
    places[1]->OnInfo(nullptr, Released);
    places[1]->OnInfo(nullptr, Released);  // too few diamonds by now
    EXPECT_EQ(town.diamond, 0);
    auto& bought = town.workerInfoMap[Building::WeaponShop];
    ASSERT_EQ(bought.size(), 1);

    Hero& worker = AddHero(1, Location::WeaponShop);
    const int purse = worker.coin;
    // Hero, time left and pay: with 0 left the work is done, and 70 coins wait to be collected.
    // The first press pays them, the second finds nothing more to pay.
    bought[0] = {worker.id, 0, 70};
    UIWorkerList::Self()->Load();
    places[0]->OnInfo(places[0], Released);
    places[0]->OnInfo(places[0], Released);
    EXPECT_EQ(worker.coin, purse + 70);
    // No hero has the number 99, so Load has to free the place instead of waiting out the 50
    // seconds.
    bought[0] = {99, 50, 70};  // somebody who has left for good
    UIWorkerList::Self()->Load();
    EXPECT_EQ(bought[0].heroId, 0);
}
