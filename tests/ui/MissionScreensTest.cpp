// From the map of the world to a team that walks out of the town.
#include "Audio.h"
#include "BattleStage.h"
#include "Clock.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Explorations.h"
#include "Fill.h"
#include "HeroWatch.h"
#include "Messages.h"
#include "MissionPanels.h"
#include "MissionResults.h"
#include "MissonBoard.h"
#include "News.h"
#include "Places.h"
#include "ScreenTest.h"
#include "Teams.h"
#include "UIConfirmDlg.h"
#include "UIMaterialnfo.h"
#include "UIMisson.h"
#include "UIMonthEventDlg.h"
#include "UINewOffline.h"
#include "UINewOfflineStep1.h"
#include "UINewOfflineStep2.h"
#include "UINewTeam.h"
#include "UINewTeamTimeFastDlg.h"
#include "UISetPrice.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "missonConfig.h"

namespace {

// Gives the tests a town hall and an inn of level 3, coins, and five heroes who live in the town.
// In the lists of teams and missions -1 stands for a free place. The heroes belong to
// EntityManager once they are registered, so the tests fetch them from there again.
struct MissionScreensTest : ScreenTest {
    static constexpr int Forest = 1;

    MissionScreensTest() {
        town.build[Building::TownHall] = town.build[Building::Inn] = {3};
        town.teamIds.assign(DataManager::teamCount * DataManager::teamSize, -1);
        town.missonIds.assign(DataManager::missonCount * 2, -1);
        town.coin = 100000;
        for (const int job : {2, 2, 3, 4, 5}) {
            auto hero = EntityManager::Instance()->MakeHero(job);
            hero->MoveIn(1);
            EntityManager::Instance()->RegisterEntity(std::move(hero), false);
        }
    }
};

}  // namespace

TEST_F(MissionScreensTest, NobodySetsOutForAMissionThatOthersHaveReplaced) {
    // Takes the first mission that is no dungeon, because this kind can be started just while the
    // town's list offers it. The table has to contain one, since the result is used without a
    // check.
    const auto mission = std::ranges::find_if(missonConfigMgr::Instance(), [](const missonConfig& row) {
                             return !DataManager::IsFuBenMap(row.id);
                         })->id;
    const std::vector<Hero*> heroes = EntityManager::Instance()->Heroes();
    for (int i = 0; i < 3; ++i) Helper::PlaceHero(0, i, heroes[i]->id);
    EXPECT_EQ(Helper::SendTeam(0, mission), Helper::kNoLongerOffered);
    EXPECT_EQ(town.coin, 100000);
    // The award panel is opened while the mission is still offered, and the offer is withdrawn
    // behind its back. So the list has to be looked at again when the button is pressed. The panel
    // then closes without leading to a team.
    town.missonIds[0] = mission;
    Root()->Add(UIMissonAward::createNode("UIMissonAward.ccbi"), 0, mission);
    town.missonIds[0] = -1;
    Press("Dispatch");
    EXPECT_FALSE(UINewTeam::Self() || UIMissonAward::Self());
    town.missonIds[0] = mission;
    // The same team and mission succeed as soon as the offer is back, so 0 here shows that the
    // refusal above was due to the list alone.
    EXPECT_EQ(Helper::SendTeam(0, mission), 0);
}

TEST_F(MissionScreensTest, NobodyIsWokenForATeamThatCannotGo) {
    Root()->Add(UINewTeam::createNode("UINewTeam.ccbi"), 0, Forest);
    const std::vector<Hero*> heroes = EntityManager::Instance()->Heroes();
    // The first hero sleeps in the inn for another 600 seconds. That is what the question about
    // diamonds is for, and it must come last, after the size of the team and the fee have been
    // checked.
    heroes[0]->location = Location::InnRoom;
    heroes[0]->waitTime = 600;
    const auto asksForDiamonds = [this] {
        Press("Dispatch");
        return UINewTeamTimeFastDlg::Self() != nullptr;
    };
    for (int i = 0; i < 3; ++i) {
        // Checked before each hero is placed, so the button is tried with none, one and two in the
        // team.
        EXPECT_FALSE(asksForDiamonds()) << "there are too few";
        Helper::PlaceHero(0, i, heroes[i]->id);
    }
    const int coins = std::exchange(town.coin, 0);
    EXPECT_FALSE(asksForDiamonds()) << "there is nothing to pay them with";
    town.coin = coins;
    EXPECT_TRUE(asksForDiamonds());
}

TEST_F(MissionScreensTest, TheMapIsDraggedUpToItsEdges) {
    const auto* map = Root()->Add(UIMisson::createNode("UIMisson2.ccbi"));
    const Node* land = All<Sprite>(Root()).front();  // the piece at the left
    ASSERT_TRUE(map);
    Drag({900, 300}, {860, 330});
    // The place is noted after a first drag, so that just the second is measured: from (900, 300)
    // to (860, 320) is (-40, 20), and the land has to follow it exactly.
    const Vec2 before = land->NodeToWorld({});
    Drag({900, 300}, {860, 320});
    EXPECT_EQ(land->NodeToWorld({}), before + (Vec2{-40, 20}));
    struct {
        Vec2 from, to, edge;
    } drags[] = {{{400, 100}, {9000, 9000}, {0, 0}}, {{1200, 600}, {-9000, -9000}, {1280 - 2694, 720 - 1024}}};
    // Both drags go far beyond what the map allows. Its lower left corner stops at (0, 0), and on
    // the other side it stops at 1280 - 2694 = -1414 and 720 - 1024 = -304, where its far edges
    // meet those of the window.
    for (const auto& [from, to, edge] : drags) {
        Drag(from, to);
        EXPECT_EQ(land->NodeToWorld({}), edge);
    }
}

TEST_F(MissionScreensTest, OtherMissionsCostTheirDiamonds) {
    // The purse holds exactly the price, so it has to be accepted and leave 0. The first place of
    // the list was -1 before and now has a mission.
    town.diamond = MissionRefreshPrice();
    Root()->Add(UIMisson::createNode("UIMisson2.ccbi"))->OnFlushClick(nullptr, Released);
    EXPECT_NE(town.missonIds[0], -1);
    EXPECT_EQ(town.diamond, 0);
}

TEST_F(MissionScreensTest, AFightOverTheMapGivesItsMusicBack) {
    std::string music;
    Audio::Instance().onPlay = [&](std::string_view file) { music = file; };
    Root()->Add(UIMisson::createNode("UIMisson2.ccbi"));
    // Forgets what the map played when it opened, so that the name seen after the fight can come
    // from nothing but music started since.
    music.clear();
    Root()->Add(std::make_unique<BattleStage>())->Remove();
    EXPECT_EQ(music, "bgm_map1.mp3");
    UIMisson::Self()->Remove();
    EXPECT_TRUE(music.starts_with("bgm_town"));
    // The hook writes into a local variable and has to be taken off before that is gone.
    Audio::Instance().onPlay = nullptr;
}

TEST_F(MissionScreensTest, TheMayorSetsTheFeeOfAnOpenDungeon) {
    auto* panel = Root()->Add(UIMainMissonInfo::createNode("UIMainMissonInfo.ccbi"), 0, Forest + 1);
    // The fee of the next dungeon cannot be set yet, so the press must not open a dialog. The
    // panel is then removed and one for the forest takes its place.
    panel->OnPrice(nullptr, Released);
    EXPECT_FALSE(UISetPrice::Self()) << "nobody from the town has been there";
    panel->Remove();
    panel = Root()->Add(UIMainMissonInfo::createNode("UIMainMissonInfo.ccbi"), 0, Forest);
    EXPECT_TRUE(Shows("Own trips: 50"));
    panel->OnPrice(nullptr, Released);
    ASSERT_TRUE(UISetPrice::Self());
    UISetPrice::Self()->SetPrice(50, 120, true);
    UISetPrice::Self()->OnOk(nullptr, Released);
    // The panel has stayed open below the dialog, so its text has to be renewed in place.
    EXPECT_TRUE(Shows("Own trips: 120"));
}

TEST_F(MissionScreensTest, TheMapLeadsToTheTeam) {
    Root()->Add(UIMisson::createNode("UIMisson2.ccbi"))->OpenFuBen(Forest);
    Press("Dispatch");
    ASSERT_TRUE(UINewTeam::Self());
    // Reads as "if it is tab 3, it is disabled", so the other buttons pass whatever their state.
    for (const Button* tab : All<Button>(UINewTeam::Self()))
        EXPECT_TRUE(tab->Title() != "3" || !tab->Enabled()) << "the town hall is too small for a third team";
    Press("Automatic");
    EXPECT_GE(Helper::TeamPower(0), 1);
    Press("Release All");
    EXPECT_EQ(Helper::TeamPower(0), 0);
}

TEST_F(MissionScreensTest, NobodyIsSentIntoAHopelessFightUnasked) {
    constexpr int furthest = 7;
    Root()->Add(UINewTeam::createNode("UINewTeam.ccbi"), 0, furthest);
    Press("Automatic");
    // The member is put to sleep after the team was filled, so two questions would now be due. The
    // warning about the hopeless fight has to come first, without the one about diamonds.
    Hero& member = *EntityManager::Instance()->Heroes().front();
    const int place = std::exchange(member.location, Location::InnRoom);
    member.waitTime = 600;
    Press("Dispatch");
    EXPECT_FALSE(UINewTeamTimeFastDlg::Self()) << "nor is anybody woken for it";
    ASSERT_TRUE(UIConfirmDlg::Self());
    // The places are manned, but IsEmptyTeam is true until the team has set out. So this says that
    // nobody has left before the answer.
    EXPECT_TRUE(Helper::IsEmptyTeam(0));
    // He is awake again before the answer is given, so that the yes sends the team off without a
    // further question.
    member.location = place;
    member.waitTime = 0;
    UIConfirmDlg::Self()->OnYes(nullptr, Released);
    EXPECT_FALSE(Helper::IsEmptyTeam(0));
}

TEST_F(MissionScreensTest, OnlyWhoeverWillFightSeesMonsters) {
    constexpr int forestByBalloon = -11;
    // The same land is visited on foot with fights and by balloon without. The number looked for
    // on the screen is the forest's in both passes, so the balloon's panel is shown not to display
    // it either.
    for (const int target : {Forest, forestByBalloon}) {
        auto* team = Root()->Add(UINewTeam::createNode("UINewTeam.ccbi"), 0, target);
        const bool fights = target == Forest;
        EXPECT_EQ(Shows("There are no fights on this trip, so anybody can go."), !fights);
        EXPECT_EQ(Shows(Grouped(Helper::EnemyPower(Forest))), fights);
        EXPECT_EQ(Helper::EnemyPower(target) > 0, fights);
        team->Remove();
    }
}

TEST_F(MissionScreensTest, OneWhoKnowsEnoughExploresOnFootAndCanBeCalledHome) {
    constexpr int forestForLong = -13, unlocks = 1012;
    Hero& hero = *EntityManager::Instance()->Heroes().front();
    Root()->Add(UIMisson::createNode("UIMisson2.ccbi"));
    EXPECT_FALSE(UIOfflineDot::Self()->VisibleInTree()) << "its missions come first";
    // The record of this mission is what makes the dot appear; before that it is in the tree but
    // hidden. The long trip is opened directly here, not through the map.
    town.missonRecord[unlocks] = 0;
    auto* step = Root()->Add(UIOfflineStep1::createNode("UIOfflineStep1.ccbi"), 0, forestForLong);
    Press("Edit");
    ASSERT_TRUE(UINewTeam::Self());
    EXPECT_TRUE(Helper::PlaceHero(0, 0, hero.id));
    // Closing the team screen is no cancelling: the hero has to keep his place for the departure
    // that follows.
    UINewTeam::Self()->Remove();
    EXPECT_EQ(town.Team(0)[0], hero.id) << "who is placed stays there";
    Press("Departure");
    EXPECT_TRUE(town.offlineMap.empty()) << "he is a beginner";
    // The same button was refused for a beginner and works at level 5. The trip then has one entry
    // in offlineMap and lasts 5400 seconds, an hour and a half.
    hero.level = 5;
    Press("Departure");
    ASSERT_EQ(town.offlineMap.size(), 1u);
    EXPECT_FALSE(step->OnScreen());
    EXPECT_FALSE(Helper::IsEmptyTeam(0));
    EXPECT_EQ(Helper::ExploredUntil(Forest) - Clock::Seconds(), 5400);

    HeroWatch watch;
    const std::int64_t coins = town.coin;
    // Recall returns false because it does not call him back at once; it opens a dialog that names
    // the price first.
    EXPECT_FALSE(hero.Recall(false, false));
    ASSERT_TRUE(UIOfflineStep3::Self());
    EXPECT_TRUE(Shows(Helper::TextFromCode(3460, Helper::CalTeamNeedCoin(hero.id)))) << "what it costs";
    // The higher level raises the price while the dialog is open. The first yes was an answer to
    // the old price and must take no coins; the dialog stays, and the second yes pays.
    hero.level = 30;
    UIOfflineStep3::Self()->OnYes(nullptr, Released);
    EXPECT_EQ(town.coin, coins) << "it has become dearer than the question said";
    UIOfflineStep3::Self()->OnYes(nullptr, Released);
    EXPECT_LT(town.coin, coins);
    EXPECT_TRUE(town.offlineMap.empty());
    EXPECT_EQ(hero.expedition, 0);

    // He is placed and sent off again by hand for the second case: the time runs out while the
    // question is open. The yes then counts as a normal return, so a report appears and the town
    // gains coins instead of paying.
    town.Team(0)[0] = hero.id;
    EXPECT_EQ(Helper::Explore(0, forestForLong), 0);
    hero.Recall(false, false);
    Clock::Advance(5400);
    const std::int64_t before = town.coin;
    UIOfflineStep3::Self()->OnYes(nullptr, Released);
    EXPECT_FALSE(UIOfflineStep3::Self());
    EXPECT_TRUE(UINewOfflineStep2::Self()) << "their time has run out since, so they bring their finds";
    EXPECT_GT(town.coin, before);
}

TEST_F(MissionScreensTest, WhoWaitsOnTheSquareWithFriendsIsMarkedAndStaysThere) {
    Hero& hero = *EntityManager::Instance()->Heroes().front();
    Helper::PlaceHero(0, 0, hero.id);
    hero.location = Location::Square;
    hero.teamId = hero.id;
    Root()->Add(UIOfflineStep1::createNode("UIOfflineStep1.ccbi"), 0, -13);
    for (Button* button : All<Button>(Root())) {
        EXPECT_FALSE(button->Title() == "Departure" && button->Enabled());
        // The mark on a member has no title to look for, so it is found by its width of 36. Hidden
        // buttons are skipped, as a player could not press them.
        if (button->VisibleInTree() && button->ContentSize().width == 36) button->Press();
    }
    EXPECT_TRUE(Shows(Helper::TextFromCode(3461))) << "nobody can call him back before he has left";
}

TEST_F(MissionScreensTest, WhoTrainsIsMarkedInHisTeamAndTellsForHowLong) {
    Hero& hero = *EntityManager::Instance()->Heroes().front();
    Helper::PlaceHero(0, 0, hero.id);
    hero.trainId = 1;
    // 61 seconds make both the minutes and the seconds of 00:01:01 differ from zero.
    hero.trainTime = 61;
    Root()->Add(UIOfflineStep1::createNode("UIOfflineStep1.ccbi"), 0, -13);
    for (Button* button : All<Button>(Root()))
        if (button->VisibleInTree() && button->ContentSize().width == 36) button->Press();
    EXPECT_TRUE(Shows("In training...") && Shows("00:01:01"));
}

TEST_F(MissionScreensTest, TheBalloonKeepsTheSecretOfTheLastLand) {
    constexpr int last = 7;
    // The last land has been reached and is preselected as the latest one visited. Its finds may
    // be looked at, but the name of the rarest must not appear.
    town.duplicate[last * 100] = 1;
    UserData::SetIntValue("lastOfflineId", last);
    Root()->Add(UINewOfflineStep1::createNode("UINewOfflineStep1.ccbi"));
    EXPECT_TRUE(Shows("Crystal exploration"));
    All<Button>(All<UINewOfflineStep1Item>(Root()).front()).front()->Press();  // what is rarest
    EXPECT_TRUE(UIMaterialnfo::Self());
    EXPECT_FALSE(Shows("Red Dragon Rock"));
}

TEST_F(MissionScreensTest, TheBalloonWaitsForTheFirstWhoAreDue) {
    auto* balloon = Root()->Add(UINewOffline::createNode("UINewOffline.ccbi"));
    balloon->OnClick(nullptr, Released);
    ASSERT_TRUE(UINewOfflineStep1::Self());
    UINewOfflineStep1::Self()->OnStart(nullptr, Released);
    ASSERT_TRUE(UINewTeam::Self());
    UINewTeam::Self()->Remove();
    EXPECT_TRUE(UINewOfflineStep1::Self()) << "another land can be chosen";
    // The second trip starts later but ends sooner, after 90 seconds instead of 500. The balloon
    // has to show the earlier end, not that of the newest or the first entry.
    for (const auto& [leader, seconds] : {std::pair{1, 500}, {2, 90}}) {
        town.offlineMap[leader] = {-11, Clock::Seconds() + seconds};
        Events::Instance().Send(News::ExplorationStarted, -11);
        Frame(5);
    }
    Frame(1);
    // Either text will do, since the clock may turn to the next second on the way.
    EXPECT_TRUE(Shows("00:01:30") || Shows("00:01:29"));
    balloon->OnClick(nullptr, Released);
    EXPECT_FALSE(UINewOfflineStep1::Self()) << "it is away";
}

TEST_F(MissionScreensTest, WhatAMissionHasBroughtStaysUntilItCanBeRead) {
    const auto cover = [this] { Root()->Add(UIBattleLoading::createNode("Wild", "UIBattleLoading.ccbi")); };
    cover();
    Root()->Add(UIMissonWin::createNode("UIMissonWin.ccbi"), 0, kFirstMission);
    for (const char* reward : {"x76", "x230", "x7", "x5,000"}) EXPECT_TRUE(Shows(reward)) << reward;
    // For 200 * 0.1 = 20 seconds a loading cover is laid over the report again and again. This
    // time must not count towards the report's closing by itself, or the player would never see
    // it.
    for (int i = 0; i < 200; ++i) {
        Frame(0.1f);
        cover();
    }
    EXPECT_TRUE(UIMissonWin::Self());
    Root()->Add(UIMonthEventDlg::createNode("UIMonthEventDlg.ccbi"));
    // Twelve seconds are enough for a report that lies open to close. The upper one goes first,
    // and the lower one needs another twelve of its own, so its time does not run while it is
    // covered.
    for (int i = 0; i < 120; ++i) Frame(0.1f);
    EXPECT_FALSE(UIMonthEventDlg::Self());
    EXPECT_TRUE(UIMissonWin::Self()) << "the other report lay over it";
    for (int i = 0; i < 120; ++i) Frame(0.1f);
    EXPECT_FALSE(UIMissonWin::Self());
}
