// The town lives on below what is open.
#include <functional>

#include "AchievementHelper.h"
#include "CellGrid.h"
#include "Format.h"
#include "Layout.h"
#include "Market.h"
#include "Messages.h"
#include "Recruits.h"
#include "ScreenTest.h"
#include "Storekeeping.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "materialConfig.h"

namespace {

struct KeepUpTest : ScreenTest {
    KeepUpTest() {
        // Walks through the ids from church to bank, so it counts on those buildings following
        // each other without a gap. Tests that need a higher level raise it themselves afterwards.
        for (int id = Building::Church; id <= Building::Bank; ++id) town.build[id].level = 1;
    }
    // Puts an unsold item into the player's own stock, stamped with the present second, as the
    // lists of goods expect it.
    void Keep(int itemKey) {
        town.shop[kPlayer].push_back(
            std::make_shared<shopItemInfo>(shopItemInfo{kPlayer, itemKey, Clock::Seconds(), 100, SaleFlag::Unsold}));
    }
};

}  // namespace

// Each case opens a screen whose button is still grey, lets the town change below it and expects
// the button to be ready without the screen being opened again. The changes are not undone, so
// later cases start in the town that earlier ones left behind.
TEST_F(KeepUpTest, ListsThatWereOpenedEmptyFillAndGreyButtonsGetReady) {
    constexpr int sword = 111101, warriors = 2, menu = 5;
    // Set before the screens open, so that "Hold" starts out grey; its own case puts the value
    // back to 0.
    UserData::SetIntValue("tv3", 3);
    const struct {
        const char* layout;
        int told;
        const char* button;
        std::function<void()> happens;
    } cases[] = {
        {"UIPlazaList.ccbi", 0, "Tracking", [&] { AddHero(1, Location::Square).teamId = 1; }},
        {"UIChurchList.ccbi", 0, "Revive", [&] { AddHero(2, Location::Church).churchTime = 30; }},
        {"UIHotelList.ccbi", 0, "Speed up", [&] { AddHero(3, Location::InnRoom).waitTime = 30; }},
        {"UIChangeClassList.ccbi", warriors, "Agree",
         [&] {
             town.changeClassInfoMap[1] = {1, warriors, 0};
         }},
        {"UITownEventList.ccbi", 0, "Hold", [] { UserData::SetIntValue("tv3", 0); }},
        {"UIMaterialBag.ccbi", 0, "Open", [&] { town.bag[Helper::kChests[0]] = 1; }},
        {"UIHouseBag.ccbi", 0, "Select All", [&] { Keep(sword); }},
        {"UITownUpdate.ccbi", 0, "Study",
         [&] {
             town.coin = 100000;
             for (const materialConfig& material : materialConfigMgr::Instance()) town.bag[material.id] = 999;
         }},
        {"UIHeroMerge.ccbi", 0, "Confirm",
         [&] {
             // Among the heroes raised here are those whom the first three cases have added, so
             // this case can't be moved before them.
             for (Hero* hero : heroes.Heroes()) hero->level = 60;
         }},
        {"UITownClass.ccbi", 0, "Upgrade",
         [&] {
             town.worldLevel = 10;
             town.duplicate[100] = 1;
             // Twenty heroes, ids 10 to 29, which don't collide with the three from above.
             for (int id = 10; id < 30; ++id) AddHero(id).level = 10;
         }},
    };
    for (const auto& [layout, told, button, happens] : cases) {
        auto made = ReadLayout(layout);
        made->SetData(told);
        Node* screen = Root()->Add(std::move(made), 0, menu);
        Frame();
        EXPECT_FALSE(CanPress(button)) << layout;
        happens();
        // A little more than a second in one frame, so that a refresh which comes once a second is
        // certainly due.
        Frame(1.1f);
        EXPECT_TRUE(CanPress(button)) << layout;
        // Buttons are looked up by their caption, so a screen left open could answer for the next
        // one.
        screen->Remove();
    }
}

TEST_F(KeepUpTest, WhatCanNoLongerBeHadStaysInTheListThatIsRead) {
    constexpr int friedRice = 8104011, potato = 8104021, menu = 5;
    const struct {
        const char* layout;
        int told;
        const char* choice;  // the button that leaves out the rest
    } cases[] = {{"UIBuilding.ccbi", 0, "Possible"},
                 {"UICraft.ccbi", 0, "Possible"},
                 {"UIManufactureSp.ccbi", 0, "Possible"},
                 {"UIPropSell.ccbi", Building::Inn, nullptr}};
    town.build[Building::TownHall].level = town.build[Building::WeaponShop].level = 3;
    for (const auto& [layout, told, choice] : cases) {
        // Must be done in each round, since the round before has ended with an empty purse and an
        // empty bag.
        town.coin = 1000000;
        for (const materialConfig& material : materialConfigMgr::Instance()) {
            town.Discover(material.id);
            town.bag[material.id] = 999;
        }
        town.bag[friedRice] = town.bag[potato] = 5;
        auto made = ReadLayout(layout);
        made->SetData(told);
        Node* screen = Root()->Add(std::move(made), 0, menu);
        if (choice) Press(choice);
        Frame();
        // Counts the visible buttons in the first grid of the screen, which is how many entries
        // the player has before him.
        const auto entries = [screen] {
            return std::ranges::count_if(All<Button>(All<CellGrid>(screen).front()), &Node::VisibleInTree);
        };
        const auto before = entries();
        // Keeps the comparison below honest: an empty list would stay the same whatever happens.
        EXPECT_GT(before, 1) << layout;
        // From here nothing can be paid any more. A list that applied its choice again would
        // shrink under the reader, so the number of entries has to stay.
        town.coin = 0;
        town.bag.clear();
        Frame(1.1f);
        EXPECT_EQ(entries(), before) << layout;
        screen->Remove();
    }
}

TEST_F(KeepUpTest, ATownIsMarkedAsTiredAndSadOnlyWhileItIs) {
    // Looks at the red labels below the root, so this one screen must be the only source of them.
    const auto marked = [this] { return std::ranges::count(All<Label>(Root()), Color::Red, &Label::Tint); };
    Hero& hero = AddHero(1);
    hero.fatigue = hero.moodPoint = 10;
    Root()->Add(ReadLayout("UITownInfo3.ccbi"));
    Frame();
    // Both values are low, one red label for each. At 200 both must lose their colour while the
    // screen stays open.
    EXPECT_EQ(marked(), 2);
    hero.fatigue = hero.moodPoint = 200;
    Frame(1.1f);
    EXPECT_EQ(marked(), 0);
}

// In each case the player aims at a button, the town changes, and the same spot now stands for
// something else that costs. A tap right after the change must spend nothing; the same tap a
// little later must pay.
TEST_F(KeepUpTest, WhatTheTownPutsBelowAFingerCostsNothingUntilItCanHaveBeenRead) {
    constexpr int menu = 5, secondCourse = 5;
    // Two heroes in the same list: when the first leaves it, the second moves up into his place
    // and under the finger.
    Hero& waiting = AddHero(1);
    Hero& next = AddHero(2);
    const auto getMaterials = [&] {
        for (const materialConfig& material : materialConfigMgr::Instance()) town.bag[material.id] = 999;
    };
    const struct {
        const char* layout;
        int tag;
        const char* button;  // the player is about to press it
        std::function<void()> before, meanwhile;
    } cases[] = {
        {"UIBuilding.ccbi", menu, "Complete",
         [&] {
             town.build[Building::TownHall] = {3};
             // The inn is being built and has 100 seconds left. Meanwhile it is finished, and as
             // visitors and materials for the next level are there, the spot of "Complete" offers
             // a new building job.
             town.build[Building::Inn] = {1, 1, Clock::Seconds() + 100};
             town.buildTradeInfoMap[Building::Inn].upgradeVisitors = 1000;
             getMaterials();
         },
         [&] { town.build[Building::Inn] = {1}; }},
        {"UIHeroRecruitSp.ccbi", menu, "Cancel",
         [&] {
             Helper::RecruitOrder().gender = 1;
             Helper::StartSearch();
         },
         [&] { Helper::RecruitOrder().classId = 0; }},
        {"UIChurchList.ccbi", menu, "Revive",
         [&] {
             waiting.location = next.location = Location::Church;
             waiting.churchTime = 30;
             // 3000 seconds against 30: a press meant for the first hero would pay for the
             // treatment of the other.
             next.churchTime = 3000;
         },
         [&] { waiting.location = Location::CityGate; }},
        {"UITrainList.ccbi", menu, "Complete",
         [&] {
             waiting.location = next.location = Location::WarriorsHall;
             waiting.trainId = secondCourse;
             waiting.trainTime = 30;
         },
         [&] {
             // The first has finished his course and the other has just begun the same one, so his
             // much longer time comes under the finger.
             waiting.trainId = 0;
             next.trainId = secondCourse;
             next.trainTime = 3000;
         }},
        {"UICraft.ccbi", 1, "MAX", [&] { town.craft[Building::WeaponShop].resize(2); }, getMaterials},
    };
    for (const auto& [layout, tag, button, before, meanwhile] : cases) {
        // More than enough of both, so that a tap which costs nothing was held back and didn't
        // just fail for want of money.
        town.coin = town.diamond = 1000000;
        town.bag.clear();
        before();
        auto made = ReadLayout(layout);
        made->SetData(Building::WarriorsHall);
        Node* screen = Root()->Add(std::move(made), 0, tag);
        Frame();
        Vec2 finger;
        for (const Button* there : All<Button>(screen))
            if (there->VisibleInTree() && there->Title() == button) {
                // The middle of the button in screen coordinates, kept as a mere point: the finger
                // stays there even when the button moves or becomes another.
                finger = there->NodeToWorld({there->ContentSize().width / 2, there->ContentSize().height / 2});
                break;
            }
        // The point is still zero if no visible button has that caption, and then the taps would
        // prove nothing.
        ASSERT_NE(finger, Vec2{}) << layout;
        meanwhile();
        Frame(1.1f);
        // Copies both balances at this moment, while the purse itself is read at each call. The
        // sum catches a price in either currency: 300 coins and 2 diamonds give 302.
        const auto spent = [&, coins = town.coin, diamonds = town.diamond] {
            return coins - town.coin + diamonds - town.diamond;
        };
        Tap(finger);
        EXPECT_EQ(spent(), 0) << layout;
        Pause(), Pause();
        Tap(finger);
        // This proves that the finger was on something that costs. Without it the zero above would
        // also pass for a tap into the void.
        EXPECT_GT(spent(), 0) << layout;
        screen->Remove();
    }
}

// Each case names a text in the first entry, then lets something happen that puts another entry
// first. The open list must keep its order; the one opened afterwards must show the new one.
TEST_F(KeepUpTest, WhatIsReadStaysWhereItWasUntilTheListIsOpenedAnew) {
    constexpr int sword = 111101, better = 111202, best = 111302, cloth = 102, menu = 5;
    Hero &holder = AddHero(1), &other = AddHero(2);
    // The first hero leads both by coins and by tickets, and his five tickets are the "x5" by
    // which he is recognised.
    holder.coin = 5000;
    holder.bag[kTicket] = 5;
    other.bag[kTicket] = 3;
    town.bag[cloth] = 7;
    Keep(sword);
    const struct {
        const char *layout, *first;
        std::function<void()> happens;
    } cases[] = {
        {"UIBank01.ccbi", "x5", [&] { holder.coin = 10, other.coin = 9000; }},
        {"UIBank02.ccbi", "x5", [&] { other.bag[kTicket] = 9; }},
        {"UIMaterialBag.ccbi", "7", [&] { town.bag[cloth - 1] = 2; }},
        {"UIHouseBag.ccbi", "Lv.10", [&] { Keep(better); }},
        {"UIWorldTrade.ccbi", "Lv.20", [&] { Keep(best); }},
        {"UIDailyTask.ccbi", "0/1", [&] { town.daily[5] = 9; }},
        {"UIAchievement.ccbi", "First person",
         [] { AchievementHelper::Instance()->UpdateAchievement(Quest::PaidRolls, -1, 1, true); }},
    };
    for (const auto& [layout, first, happens] : cases) {
        const auto isFirst = [&, first = first] {
            // Asks the cell in the first place of the first grid, and compares whole texts, so "7"
            // doesn't match "17".
            const std::vector<Label*> labels = All<Label>(All<CellGrid>(Root()).front()->CellAt(0));
            return std::ranges::count(labels, first, &Label::Text) > 0;
        };
        // First round: the entry leads on opening and still does after the change. Second round:
        // the list is built from the changed town, so the entry has lost its place from the first
        // frame on.
        for (const bool anew : {false, true}) {
            Node* screen = Root()->Add(ReadLayout(layout), 0, menu);
            Frame();
            EXPECT_EQ(isFirst(), !anew) << layout;
            // Only once, in the first round; the second needs the result to be still there.
            if (!anew) happens();
            Frame(1.1f);
            EXPECT_EQ(isFirst(), !anew) << layout;
            screen->Remove();
        }
    }
}

TEST_F(KeepUpTest, PricesAndFiguresFollowTheTownInBothDirections) {
    constexpr int purses = 2291, weapons = 1;
    Hero& hero = AddHero(1);
    town.marketInfoMap = {{101, {101, 0, 5}}};
    for (const char* layout : {"UIHeroMerge.ccbi", "UIShopSJ.ccbi", "UIBlackMarket.ccbi"})
        Root()->Add(ReadLayout(layout), 0, weapons);
    // Collected once. The price is then followed through the same label, so the screens have to
    // update it in place and not replace it.
    const std::vector<Label*> labels = All<Label>(Root());
    const auto price = std::ranges::find(labels, Format("%d", Helper::kRefreshPrice), &Label::Text);
    ASSERT_NE(price, labels.end());
    // The first round goes up and the second down. With 400 diamonds the price has its usual
    // colour, with 100 it is red, so the test needs a refresh price above 100 and no higher than
    // 400.
    for (const int much : {40, 10}) {
        hero.level = much;
        hero.coin = much;
        town.diamond = much * 10;
        Frame(1.1f);
        EXPECT_TRUE(Shows(Helper::LevelAndName(much, hero.GetName(false))));
        EXPECT_TRUE(Shows(Helper::TextFromCode(purses, much)));
        EXPECT_EQ((*price)->Tint() == Color::Red, much == 10);
    }
}
