// The mayor's desk over the town: the clock, the day's tasks, the tax and the next star.
#include <set>
#include <thread>

#include "Advisor.h"
#include "BuildingScene.h"
#include "Clock.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Format.h"
#include "Http.h"
#include "HttpHelper.h"
#include "MainTown.h"
#include "News.h"
#include "ScreenTest.h"
#include "TownCover.h"
#include "TownMenus.h"
#include "TownNews.h"
#include "UIAssistant.h"
#include "UIChangeClassList.h"
#include "UICraft.h"
#include "UIDailyTask.h"
#include "UIDaytAccelerate.h"
#include "UIFriend.h"
#include "UIHero.h"
#include "UIHouseBag.h"
#include "UISeason.h"
#include "UIShopSell.h"
#include "UITextTip.h"
#include "UITown.h"
#include "UITownClass.h"
#include "UITownInfo.h"
#include "UIZengSong.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "dailyConfig.h"
#include "itemConfig.h"

namespace {

struct DeskTest : ScreenTest {
    // One entry more than there are tasks, because tasks are looked up by their number and the
    // numbers start at 1.
    DeskTest() { town.daily.assign(dailyConfigMgr::Instance().size() + 1, 0); }
};

}  // namespace

TEST_F(DeskTest, TheWorkingDayCanBeHurriedOn) {
    Root()->Add(UITown::createNode("UITown.ccbi"));
    ASSERT_TRUE(town.calendar.running);
    town.calendar.phaseIndex = 1;
    // The phase was changed behind the desk's back, so the event has to tell it. After that the
    // button for hurrying is there to be used.
    Events::Instance().Send(News::DayPhase, 1);
    UIDaytAccelerate::Self()->OnSpeed(nullptr, Released);
    EXPECT_FALSE(town.calendar.running);
    // The calendar stands still while the day is hurried and has to run again by itself, with
    // nothing left of phase 1.
    for (int frame = 0; frame < 150; ++frame) Frame();
    EXPECT_TRUE(town.calendar.running);
    EXPECT_NEAR(town.calendar.phaseLeft[1], 0, 0.1);
}

TEST_F(DeskTest, AFinishedTaskPaysOnce) {
    town.daily[3] = 9;
    // Starting from 0, the balance afterwards is exactly the reward. The second claim has to
    // return 0.
    town.diamond = 0;
    auto* list = Root()->Add(UIDailyTask::createNode("UIDailyTask.ccbi"));
    Press("Receive");
    EXPECT_EQ(town.diamond, dailyConfigMgr::Instance()[3].rewardDiamonds);
    EXPECT_EQ(town.ClaimDaily(3), 0);
    EXPECT_TRUE(list->OnScreen());
}

TEST_F(DeskTest, TheFountainTellsHowLongItsCardsLast) {
    Clock::Set(1700000000);
    // The first card has 100 seconds left, shown as 00:01:40. After 200 seconds it has run out and
    // only the second remains, which lasts forever although its stored time has passed too.
    // Storing -1 takes that one away as well.
    UserData::SetIntValue("VIP1", Clock::Seconds() + 100);
    UserData::SetIntValue("VIP2", Clock::Seconds());
    Root()->Add(UITownInfo::createNode("UITownInfo.ccbi"));
    EXPECT_TRUE(Shows("125%") && Shows("00:01:40"));
    Clock::Advance(200);
    Frame(1);
    EXPECT_TRUE(Shows("50%") && Shows("Forever"));
    UserData::SetIntValue("VIP2", -1);
    Frame(1);
    EXPECT_FALSE(Shows("50%") || Shows("Forever")) << "both are on offer";
}

TEST_F(DeskTest, TheSliderSetsTheTax) {
    town.taxRate = 35;
    auto* people = Root()->Add(UITownInfo2::createNode("UITownInfo3.ccbi"));
    // Opening the page sets the slider to the current tax. That must not write another value back.
    EXPECT_EQ(town.taxRate, 35);
    All<Slider>(people).front()->SetValue(80);
    EXPECT_EQ(town.taxRate, 80);
    EXPECT_TRUE(Shows("Tax rate: 80%"));
}

TEST_F(DeskTest, TheNextStarAsksForMoreThanCoins) {
    town.coin = 900000;
    auto* stars = Root()->Add(UITownClass::createNode("UITownClass.ccbi"));
    stars->OnStepUp(nullptr, Released);
    EXPECT_EQ(town.townClassLevel, 0);
    // A refusal has to leave the coins alone, too, and not take them before it finds the other
    // conditions unmet.
    EXPECT_EQ(town.coin, 900000);
}

TEST_F(DeskTest, ADailyTaskLeadsToWhereItIsDone) {
    constexpr int meals = 7;
    Root()->Add(MainTown::createNode("MainTown.ccbi"));
    Root()->Add(UIDailyTask::createNode("UIDailyTask.ccbi"));
    // The row is added to the root and not to the list. It therefore survives when the second
    // press closes the list, and its button stays valid.
    auto row = UIDailyTaskItem::createNode("UIDailyTaskItem.ccbi");
    row->LoadItem(meals);
    Button* go = All<Button>(Root()->Add(std::move(row))).front();
    go->Press();
    // An ASSERT, because the next line uses the pointer.
    ASSERT_TRUE(UITextTip::Self()) << "there is no farm";
    EXPECT_EQ(UITextTip::Self()->Parent(), Root()) << "over the list";
    town.build[Building::Farm].level = 3;
    go->Press();
    ASSERT_NE(UICraft::Self(), nullptr);
    EXPECT_EQ(UICraft::Self()->Building(), Building::Farm);
    EXPECT_EQ(UIDailyTask::Self(), nullptr);
}

TEST_F(DeskTest, WhatHeroesSaidStandsInLinesOfItsOwn) {
    auto* messages = Root()->Add(UITownMessage::createNode("UITownMessage.ccbi"));
    messages->OnMessage(nullptr, Released);
    // A set keeps equal heights only once, so two lines on top of each other would make it smaller
    // than 10. Only labels with a tag are counted.
    std::set<float> heights;
    for (const Label* line : All<Label>(messages))
        if (line->Tag() != Node::NoTag) heights.insert(line->NodeToWorld({}).y);
    EXPECT_EQ(heights.size(), 10u);
}

TEST_F(DeskTest, ALetterAboutAShopLeadsToWhereItHelps) {
    constexpr int clothes = 3, coat = 212101, seller = 5;
    constexpr std::int64_t days = 5 * 86400;
    town.build[Building::ArmourShop] = {1};
    Root()->Add(MainTown::createNode("MainTown.ccbi"));
    // Puts the same coat up for both owners, five days ago. The player's own is unsold, which
    // gives the letter about the shelf; the other's is still on sale, which gives the one about a
    // bargain.
    for (const int owner : {kPlayer, seller})
        town.shop[owner] = {std::make_shared<shopItemInfo>(shopItemInfo{
            owner, coat, Clock::Seconds() - days, 100, owner == kPlayer ? SaleFlag::Unsold : SaleFlag::OnSale})};
    const auto follow = [this](int subject) {
        Advisor::CheckCondition(subject, clothes);
        Root()->Add(UIAssistant::createNode("UIAssistant.ccbi"));
        // The first tap opens the letter and the second follows it. The item is looked up anew
        // each time, and the frames afterwards let the change of screen happen.
        for (int tap = 0; tap < 2; ++tap) All<UIAssistantItem>(Root()).front()->OnClick(nullptr, Released);
        for (int i = 0; i < 3; ++i) Frame();
    };
    // The last digit of the piece is not part of the item's number: 212101 / 10 gives row 21210.
    const std::string_view name = itemConfigMgr::Instance()[coat / 10].name;
    follow(assistantConfig::EmptyShelf);
    EXPECT_TRUE(UIHouseBag::Self()) << "where one can put it up";
    EXPECT_TRUE(Shows(std::string(name)));
    // Leaves the building that the first letter has led to, so that the second starts from the
    // town again.
    BuildingScene::Current()->Remove();
    follow(assistantConfig::Bargain);
    EXPECT_TRUE(UIShopSell::Self()) << "there is no trading centre";
    EXPECT_TRUE(Shows(std::string(name)));
}

TEST_F(DeskTest, WhoeverWaitsUnderFriendsHasABadge) {
    auto* menu = Root()->Add(UITownMenu::createNode("UITownMenu.ccbi"));
    // Counts visible sprites instead of naming the badge. Only the comparison with the count
    // before the first answer has a meaning.
    const auto badges = [menu] { return std::ranges::count_if(All<Sprite>(menu), &Sprite::Visible); };
    const auto none = badges();
    for (const auto& [guests, waits] : {std::pair{R"({"visitID": "7"})", true}, {"", false}}) {
        Events::Instance().Send(Answers::Friends, Format(R"({"reCode": 200, "data": {"visits": [%s]}})", guests));
        EXPECT_EQ(badges() > none, waits);
        // An event without content stands for a request that failed. It must neither set the badge
        // nor clear it.
        Events::Instance().Send(Answers::Friends);
        EXPECT_EQ(badges() > none, waits) << "no answer is no news";
    }

    // Answers still on their way from earlier tests would set the flag below without a request
    // from this menu, so they are delivered first.
    Http::Deliver();  // what other tests have asked
    bool answered = false;
    // The listener writes to a local variable, so it has to be removed before the test ends.
    const auto heard = Events::Instance().Listen(Answers::Friends, [&answered](const Event&) { answered = true; });
    HttpHelper::Instance()->userID = 1;
    Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
    for (int minute = 0; minute < 2; ++minute) {
        answered = false;
        // 61 frames of one second reach past a full minute, after which the menu has to ask again.
        // The second round shows that it goes on asking.
        for (int second = 0; second < 61; ++second) Frame(1);
        // The answer comes in real time and not in game time. The loop waits for it up to 500
        // times 10 ms, or 5 seconds.
        for (int tries = 0; !answered && tries < 500; ++tries) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            Http::Deliver();
        }
        EXPECT_TRUE(answered) << "somebody may have come, also while the list is open";
    }
    HttpHelper::Instance()->userID = -1;
    Events::Instance().Remove(heard);
}

TEST_F(DeskTest, EachSeasonCanBeChosen) {
    auto* picker = Root()->Add(UISeason::createNode("UISeason.ccbi"));
    std::set<float> places;
    for (Button* choice : All<Button>(picker)) {
        // Buttons lying over each other would share a place, so five different ones show that each
        // can be reached.
        places.insert(choice->NodeToWorld({}).x);
        choice->Press();
        EXPECT_EQ(town.calendar.seasonOverride, choice->Tag() + 1);
    }
    EXPECT_EQ(places.size(), 5u);
}

TEST_F(DeskTest, OnlyAnAchievementThatOneCanSeeIsNews) {
    Root()->Add(UITown::createNode("UITown.ccbi"));
    // The hidden one goes first: the news of the visible one would still be on the screen and
    // spoil the check. The table needs at least one row of each kind.
    for (const bool hidden : {true, false}) {
        const auto& all = achievementConfigMgr::Instance();
        const auto row = std::ranges::find(all, hidden, &achievementConfig::hidden);
        town.achievements.UpdateAchievement((*row).questType, -1, (*row).target, false);
        EXPECT_EQ(Shows("New achievement completed!"), !hidden);
    }
}

TEST_F(DeskTest, APageHidesTheNewsAndGivesBackWhatThereWas) {
    town.eventIds = {101};
    auto* desk = Root()->Add(UITown::createNode("UITown.ccbi"));
    EXPECT_TRUE(Shows("New material found!"));
    desk->ShowTopUi(false);
    EXPECT_FALSE(Shows("New material found!"));
    desk->ShowTopUi(true);
    EXPECT_TRUE(Shows("New material found!"));
    // Bringing the desk back must not show a part that had nothing to show before it was hidden.
    EXPECT_FALSE(UITownTip::Self()->VisibleInTree()) << "the log is empty";
}

TEST_F(DeskTest, TheAdvisorWritesInTheLanguageOfHisReader) {
    Advisor::CheckCondition(assistantConfig::NewArea, 1, {"p2"});
    // Here the letter carries the material's name in Chinese next to its number. The English text
    // expected below shows that the stored name is not simply printed.
    Advisor::CheckCondition(assistantConfig::Materials, 2, {"白色棉布", 101});  // as older ones have it
    Root()->Add(UIAssistant::createNode("UIAssistant.ccbi"));
    for (auto* letter : All<UIAssistantItem>(Root())) letter->OnClick(nullptr, Released);
    EXPECT_TRUE(Shows("A new area has appeared: Mine Mountain!"));
    EXPECT_TRUE(Shows("The request for White cotton cloth is complete!"));
}

TEST_F(DeskTest, TheAdvisorsLetterLeadsToWhatItIsAbout) {
    constexpr int noWeapon = 13, dagger = 999101;
    auto made = EntityManager::Instance()->MakeHero(2);
    made->MoveIn(12);
    // Ownership goes to the EntityManager on the next line, but the hero stays where he is in
    // memory. The reference therefore still serves for the comparison with Chosen.
    const Hero& hero = *made;
    EntityManager::Instance()->RegisterEntity(std::move(made), false);
    // Replaces what the player has with a single piece that is not on sale, so the letter's
    // destination depends on this piece alone.
    const auto keep = [this](int piece) {
        town.shop[kPlayer] = {std::make_shared<shopItemInfo>(shopItemInfo{kPlayer, piece, 1, 100, SaleFlag::TakenOff})};
    };
    keep(dagger);
    Advisor::CheckCondition(assistantConfig::Unequipped, 1, {hero.GetClassName(true, true), hero.id});
    ASSERT_EQ(town.assistantMsgs.front().id, noWeapon);
    Root()->Add(UIAssistant::createNode("UIAssistant.ccbi"));
    EXPECT_TRUE(Shows(Format("A Letter about %s", hero.GetName(false))));
    const auto tap = [this] { All<UIAssistantItem>(Root()).front()->OnClick(nullptr, Released); };
    tap();
    // The first tap only opens the letter. It is removed by the second, which also leads to the
    // hero.
    EXPECT_FALSE(town.assistantMsgs.empty());
    tap();
    EXPECT_TRUE(town.assistantMsgs.empty());
    ASSERT_NE(UIHero::Self(), nullptr);
    EXPECT_EQ(UIHero::Self()->Chosen(), &hero);
    EXPECT_TRUE(UIZengSong::Self()) << "where he can be given one";

    constexpr int wand = 121101;
    keep(wand);
    // The hero cannot use the wand, so a weapon has to be made, and that takes a weapon shop to go
    // to.
    town.build[Building::WeaponShop] = {1};
    Root()->Add(MainTown::createNode("MainTown.ccbi"));
    Advisor::CheckCondition(assistantConfig::Unequipped, 1, {hero.GetClassName(true, true), hero.id});
    Root()->Add(UIAssistant::createNode("UIAssistant.ccbi"));
    tap();
    tap();
    EXPECT_TRUE(UICraft::Self()) << "he has no use for what there is";
}

TEST_F(DeskTest, TheLetterAboutAHeroWhoAsksForANewClassLeadsToThatGuild) {
    constexpr int weakest = 41, mage = 31;
    // A second hero to be compared with; being the weakest means nothing for one alone.
    AddHero(1);
    auto made = EntityManager::Instance()->MakeHero(3);
    made->MoveIn(12);
    made->level = 30;  // so old, and no stronger than the other
    // Noted before the move, after which made no longer holds the hero.
    const int hero = made->id;
    EntityManager::Instance()->RegisterEntity(std::move(made), false);
    town.build[Building::MagesHall] = {3};
    // Because of this open request the letter must lead to the guild of the wanted class and not
    // to the hero's own page, where the other letter led.
    town.changeClassInfoMap[hero] = {hero, mage, 5};
    Root()->Add(MainTown::createNode("MainTown.ccbi"));
    Advisor::Post(assistantConfigMgr::Instance()[weakest], {"", hero});
    Root()->Add(UIAssistant::createNode("UIAssistant.ccbi"));
    for (int tap = 0; tap < 2; ++tap) All<UIAssistantItem>(Root()).front()->OnClick(nullptr, Released);
    EXPECT_FALSE(UIHero::Self());
    ASSERT_TRUE(UIChangeClassList::Self());
    EXPECT_EQ(Helper::g_build, Building::MagesHall);
}
