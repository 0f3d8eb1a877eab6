// The heroes' screens: the roster, and what the mayor does there for one of them.
#include "BattleManager.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Merge.h"
#include "Messages.h"
#include "Random.h"
#include "Recruits.h"
#include "ScreenTest.h"
#include "Storekeeping.h"
#include "Study.h"
#include "Touches.h"
#include "UIConfirmDlg.h"
#include "UIHero.h"
#include "UIHeroAddExpDlg.h"
#include "UIHeroAttr.h"
#include "UIHeroMerge.h"
#include "UIHeroRecruit.h"
#include "UIHeroRecruitSelect.h"
#include "UIHeroRecruitSp.h"
#include "UIHeroSkillUpdate.h"
#include "UIHeroView.h"
#include "UINewTeamTimeFastDlg.h"
#include "UIOccupationSkill.h"
#include "UITrade.h"
#include "UITriumph.h"
#include "buildingConfig.h"

namespace {

// Fills the town with heroes of known class, level and quality, and gives the tests short ways to
// send them out or open the roster. Screens are opened after the heroes have been set up, unless a
// test is about a change under an open screen.
struct RosterTest : ScreenTest {
    // Starts from the experience that belongs to the level and derives the level from it, so both
    // agree. The hero then passes to the manager, which owns him from there on, and the reference
    // is fetched back by his id. It ends with his removal.
    Hero& AddHero(int id, int classId, int level, int quality = 1) {
        auto hero = std::make_unique<Hero>(id, classId, -1);
        hero->nameId = 1;
        hero->name = "Hero " + std::to_string(id);
        hero->quality = quality;
        hero->exp = DataHelper::HeroTotalExpByLev(level);
        hero->CalHeroLevel(hero->exp);
        heroes.RegisterEntity(std::move(hero), false);
        return *heroes.GetEntityFromID(id);
    }
    // Makes the hero the leader of his own team. A mission of 0 means he is at home again, though
    // he keeps his team number.
    void Send(Hero& hero, int misson) {
        hero.teamId = hero.id;
        hero.expedition = misson;
    }
    UIHero& Open() { return *Root()->Add(UIHero::createNode("UIHero.ccbi")); }
    // Gives the hero goods and the town coins before the screens are built, then walks through his
    // backpack to the trade. The dialog is open when this returns, so a test that changes the bag
    // afterwards changes it under an open offer.
    Hero& TradeWithHero() {
        Hero& hero = AddHero(2, 2, 12);
        hero.bag = {{101, 16}, {102, 3}};
        town.coin = 1000000;
        Open();
        Press("Backpack");
        Press("Transaction");
        return hero;
    }
};

}  // namespace

// By level, hero 4 with level 40 comes first: hero 5 has 70 but is a visitor and doesn't count. By
// quality, hero 3 leads with 4. With the warriors filtered, hero 2 is left, and a class without
// heroes leaves nobody chosen.
TEST_F(RosterTest, TheStripIsSortedAndFiltered) {
    AddHero(2, 2, 12, 2);
    AddHero(3, 3, 12, 4);
    AddHero(4, 21, 40);
    AddHero(5, 2, 70).stationMark = Hero::Visitor;
    UIHero& roster = Open();
    EXPECT_EQ(roster.Chosen()->id, 4);
    // The button carries the name of the present order and unfolds the menu; the second press
    // picks the new order from it.
    Press("Level");
    Press("Quality");
    EXPECT_EQ(roster.Chosen()->id, 3);
    Press("All");
    Press("Warrior");
    EXPECT_EQ(roster.Chosen()->id, 2);
    EXPECT_TRUE(Shows("Qu:1") && !Shows("Qu:4"));
    roster.DoSelect(heroes.GetEntityFromID(3), UIHero::Attributes);  // whom the filter hides
    EXPECT_EQ(roster.Chosen()->id, 3);
    EXPECT_TRUE(Shows("Qu:4"));
    Press("All");
    Press("Thief");
    EXPECT_FALSE(roster.Chosen());
    EXPECT_TRUE(Shows("Nobody of this class here."));
}

// The comrade's talent raises the attack as long as the battle lasts, and EndTrip must take that
// away again. The expected number therefore holds the plain value times 1.25 and nothing for the
// talent, and it must stand both in the strip and on the sheet.
TEST_F(RosterTest, AHeroHasTheSameNumbersInTheStripAndOnHisSheet) {
    constexpr int allStrikeHarder = 152;
    Hero& hero = AddHero(2, 2, 40);
    hero.birthMonth = town.calendar.Month();
    AddHero(3, 2, 20).talents = {{allStrikeHarder, 3}};
    hero.memberIds = {3};
    for (const int id : {2, 3}) heroes.GetEntityFromID(id)->teamId = 2;
    BattleManager::Instance()->RegisterBattle(2, 101);
    EXPECT_GT(hero.Talent(giftConfig::Kind::Attack), 0);
    hero.EndTrip();
    Open();
    Press("Level");
    Press("Atk");
    // The cast drops the fraction, as the shown numbers must do, too; rounding would differ by one
    // for some values.
    const auto attack = static_cast<int>(static_cast<float>(Hero::AttrOf(2, -1, 40, 1).att) * 1.25f);
    EXPECT_TRUE(Shows("At:" + std::to_string(attack)));
    EXPECT_TRUE(Shows(std::to_string(attack)));
    // The battle manager is shared by the tests, so the registered battle must not stay behind.
    BattleManager::Instance()->Clear(false);
}

// The dismiss button lies at door, under the unfolded menu. The first tap there must end at the
// menu. The tap beside it folds the menu, and only then does the same spot reach the button and
// ask the question.
TEST_F(RosterTest, AnOpenMenuCoversTheButtonsBelowAndFoldsWithATapBesideIt) {
    const auto tap = [](Vec2 at) {
        Touches::Instance().Began(0, at);
        Touches::Instance().Ended(0, at);
    };
    constexpr Vec2 door{482, 208}, beside{900, 300};
    AddHero(2, 2, 20);
    Open();
    Press("Level");
    tap(door);
    EXPECT_FALSE(Shows("Do you really want to dismiss Hero 2? All gear goes, too."));
    EXPECT_TRUE(Shows("Quality"));
    tap(beside);
    EXPECT_FALSE(Shows("Quality"));
    tap(door);
    EXPECT_TRUE(Shows("Do you really want to dismiss Hero 2? All gear goes, too."));
}

// A hero on a mission can't be dismissed, and not even the question appears. At home it does, but
// both heroes are still there until Confirm; afterwards the choice passes to hero 3 and the pub's
// log has one entry.
TEST_F(RosterTest, WhoIsDismissedLeavesTheStripAndTheTownTalksAboutIt) {
    Hero& leader = AddHero(2, 2, 20);
    AddHero(3, 2, 10);
    UIHero& roster = Open();
    Send(leader, 1011);
    UIHeroAttr::Self()->OnDel(&roster, Released);
    EXPECT_TRUE(Shows("Hero 2 is out on a mission. Wait until the team is home!"));
    EXPECT_FALSE(UIConfirmDlg::Self());
    Send(leader, 0);
    UIHeroAttr::Self()->OnDel(&roster, Released);
    EXPECT_TRUE(Shows("Do you really want to dismiss Hero 2? All gear goes, too."));
    EXPECT_EQ(heroes.GetCount(), 2);
    Press("Confirm");
    EXPECT_EQ(heroes.GetCount(), 1);
    EXPECT_EQ(roster.Chosen()->id, 3);
    EXPECT_EQ(town.buildingLogs[Building::Pub], std::vector<std::string>{"37|c2&h10"});
}

TEST_F(RosterTest, WhoeverDismissesTheLastAndTapsTheSameAgainLosesTheNextToLast) {
    // Levels fall as ids rise: 40, 30, 20 and 10 for heroes 2 to 5, so hero 5 stands last in the
    // strip.
    for (int id = 2; id <= 5; ++id) AddHero(id, 2, 60 - 10 * id);
    UIHero& roster = Open();
    roster.ShowAttrInfo(5);
    for (const int next : {4, 3}) {
        // With the last one gone there is no next, so the choice has to move back to the one
        // before: 4, then 3.
        UIHeroAttr::Self()->OnDel(&roster, Released);
        Press("Confirm");
        ASSERT_EQ(roster.Chosen()->id, next);
    }
}

// The sheet has to change with the choice, and its buttons must act on the hero it shows. Then
// that hero is removed under the open sheet, and updates, frames and a press on tracing have to
// get along without him.
TEST_F(RosterTest, TheSheetFollowsTheChosenHeroAndWhoHasGoneHarmsNothing) {
    AddHero(2, 2, 20);
    Hero& other = AddHero(3, 2, 10);
    other.customName = "Rosie";
    UIHero& roster = Open();
    EXPECT_FALSE(Shows("Rosie"));
    roster.ShowAttrInfo(3);
    EXPECT_TRUE(Shows("Rosie"));
    UIHeroAttr::Self()->OnGuanZhuYes(nullptr, Released);
    EXPECT_EQ(other.attention, 1);
    // The reference other ends here, so nothing below may use it.
    heroes.RemoveEntity(3);
    roster.UpdateHero();
    for (int i = 0; i < 4; ++i) Frame(1);
    UIHeroAttr::Self()->OnTrace(nullptr, Released);
    EXPECT_FALSE(UIHero::Self());
}

// The roster is open before anybody is hired, so it has to take up the newcomer and choose him by
// itself. On the board one of the two cards remains.
TEST_F(RosterTest, AHiredCandidateLeavesTheBoardAndStandsInTheRoster) {
    town.build[Building::TownHall] = {1};
    town.rRecord = {{"Iris", 1, 1, 1, 3, 4, {}, 0, 3006}, {"Otto", 2, 0, 1, 1, 4, {}, 0, 2007}};
    UIHero& roster = Open();
    auto* board = Root()->Add(UIHeroRecruit::createNode("UIHeroRecruit.ccbi"));
    UIHeroRecruitSelect::Open(&DataManager::rRecord, 0);
    EXPECT_TRUE(Shows("Lv.1 Iris"));
    // To the left of the first candidate comes the last, which with two of them is Otto.
    UIHeroRecruitSelect::Self()->OnLeft(nullptr, Released);
    EXPECT_TRUE(Shows("Lv.1 Otto"));
    UIHeroRecruitSelect::Self()->OnSelect(nullptr, Released);
    EXPECT_FALSE(UIHeroRecruitSelect::Self());
    EXPECT_EQ(roster.Chosen()->name, "Otto");
    const auto cards = All<UIHeroRecruitItem>(board);
    EXPECT_EQ(std::ranges::count_if(cards, &Node::Visible), 1);
}

// The clock is set by hand, so the countdown is exact: two hours after the refresh, one second
// less a second later. After 7,200 seconds the refresh is free again, but it asks first because it
// would replace those who wait.
TEST_F(RosterTest, TheBoardCountsDownToTheNextFreeRefresh) {
    Clock::Set(1700000000);
    town.ResetRecruitTime(false);
    Root()->Add(UIHeroRecruit::createNode("UIHeroRecruit.ccbi"));
    Press("Normal refresh");
    EXPECT_TRUE(Shows("02:00:00"));
    Clock::Set(1700000001);
    Frame(1);
    EXPECT_TRUE(Shows("01:59:59"));
    Clock::Set(1700007200);
    Press("Normal refresh");
    EXPECT_TRUE(UIConfirmDlg::Self()) << "somebody still waits on the board";
}

// Both ways of finding heroes warn about the full town before they take coins or diamonds, and
// Cancel leaves both amounts at 10,000.
TEST_F(RosterTest, AFullTownSaysSoBeforeAnythingIsPaidForNewHeroes) {
    town.build[Building::TownHall] = {1};
    town.coin = town.diamond = 10000;
    while (heroes.GetCount() < DataHelper::MaxPeople()) AddHero(heroes.GetMaxId() + 1, 2, 10);
    Root()->Add(UIHeroRecruit::createNode("UIHeroRecruit.ccbi"));
    const std::string full = Helper::TextFromCode(Helper::kFullTown) + "\nLook for new heroes all the same?";
    for (const char* way : {"Advanced refresh", "Special"}) {
        Press(way);
        // The special search first opens a dialog of its own, where a choice has to be made before
        // Start; the other way asks right after the press.
        if (UIHeroRecruitSp::Self()) {
            Press("Female");
            Press("Start");
        }
        EXPECT_TRUE(Shows(full)) << way;
        EXPECT_EQ(std::pair(town.coin, town.diamond), std::pair(10000, 10000));
        Press("Cancel");
    }
}

TEST_F(RosterTest, PagesFollowTheChosenHero) {
    AddHero(2, 21, 40).bag = {{101, 12}, {999, 5}};
    AddHero(3, 1, 5).reputation = 500;
    UIHero& roster = Open();
    // Goes through the pages in turn and ends at the backpack, so this page is open for the checks
    // below.
    for (const char* page : {"Info", "Skill", "Trait", "Log", "Relations", "Backpack"}) Press(page);
    EXPECT_TRUE(Shows("12") && Shows("???"));
    roster.Chosen()->moodPoint = 255;
    roster.ShowAttrInfo(3);
    EXPECT_TRUE(!Shows("12") && Shows("???"));
    roster.ShowAttrInfo(2);
    EXPECT_FALSE(Shows("???"));
}

// One book of the first kind and one of the third bring 550 points together, and just these two
// leave the bag. A kind that is used up stays in the bag with a count of 0.
TEST_F(RosterTest, BooksAreChosenAndGiven) {
    Hero& hero = AddHero(2, 2, 1);
    town.worldLevel = 10;
    town.bag = {{974, 1}, {976, 2}};
    Open();
    Press("Exp");
    // The buttons with tag 1 add a book. They are collected in the order of the rows, so index 0
    // belongs to book 974 and index 2 to book 976.
    std::vector<Button*> more;
    for (Button* button : All<Button>(UIHeroAddExpDlg::Self()))
        if (button->Tag() == 1) more.push_back(button);
    // Holding the button repeats the step, here for a whole second. The number must stop at what
    // the town owns, which is one.
    more[0]->Press(TouchDown);
    for (int i = 0; i < 10; ++i) Frame(0.1f);  // held, though there is only one
    more[0]->Press();
    EXPECT_TRUE(Shows("1"));
    more[2]->Press();
    const std::int64_t before = hero.exp;
    Press("Upgrade");
    EXPECT_EQ(hero.exp, before + 550);
    EXPECT_EQ(town.bag, (std::map<int, int>{{974, 0}, {976, 1}}));
}

// Level 16 gives 3 points. Automatic study spends them one after the other, and four seconds are
// enough for it to finish and close its dialog. Reset costs 100 diamonds, clears what was learnt
// and returns all 3 points.
TEST_F(RosterTest, AHeroStudiesByHimselfUntilHisPointsAreSpent) {
    Hero& hero = AddHero(2, 2, 16);
    town.diamond = 200;
    Open();
    Press("Trait");
    Press("Study");
    Press("Automatic");
    for (int i = 0; i < 8; ++i) Frame(0.5f);
    EXPECT_EQ(hero.GetStudyPoint(), 0);
    EXPECT_FALSE(UIHeroSkillUpdate::Self());
    Press("Reset");
    Press("Confirm");
    EXPECT_EQ(hero.GetStudyPoint(), 3);
    EXPECT_TRUE(hero.skills.empty() && hero.skillValues.empty());
    EXPECT_EQ(town.diamond, 100);
}

// The sleeper is listed first, with his 61 seconds as 01:01. Agreeing in the dialog must wake him
// and also take the time off his open row.
TEST_F(RosterTest, TheOverviewShowsHowLongTheBusyTakeAndOffersToEndIt) {
    Hero& sleeper = AddHero(2, 2, 20);
    sleeper.location = Location::InnRoom;
    sleeper.waitTime = 61;
    town.diamond = 100;
    AddHero(3, 2, 20);
    Root()->Add(UIHeroView::createNode("UIHeroView.ccbi"));
    EXPECT_TRUE(Shows("01:01"));
    All<UIHeroViewItem>(Root()).front()->OnStateTime(nullptr, Released);
    UINewTeamTimeFastDlg::Self()->OnOk(nullptr, Released);
    EXPECT_FALSE(Shows("01:01"));
    EXPECT_EQ(sleeper.waitTime, 0);
}

// Leads through both steps: first the hero who is to rise, then the one who leaves for him. Each
// reason for a refusal is brought about by changing a single value of hero 4.
TEST_F(RosterTest, TwoHeroesAreMergedStepByStep) {
    AddHero(2, 2, 9);
    Hero& main = AddHero(3, 2, 12);
    Hero& material = AddHero(4, 3, 15, 2);
    Root()->Add(UIHeroMerge::createNode("UIHeroMerge.ccbi"));
    EXPECT_TRUE(Shows("Level 20 is needed!"));  // the strongest comes first
    material.quality = Helper::kBestGrade;
    // Choosing the same hero again makes the screen read the value just changed.
    HeroStrip::Self()->Choose(4);
    EXPECT_TRUE(Shows(Helper::TextFromCode(3442))) << "nobody trains for nothing";
    material.quality = 2;
    // With level 20 the demand for his quality is met, so the next obstacle shows: he has quality
    // 2 and the other two have 1.
    material.level = 20;
    HeroStrip::Self()->Choose(4);
    EXPECT_TRUE(Shows(Helper::TextFromCode(3030))) << "nobody is as good as he";
    for (const Button* button : All<Button>(Root())) EXPECT_TRUE(button->Title() != "Confirm" || !button->Enabled());
    const std::string nextStep = "Confirm, then choose another hero, who will leave for it.";
    EXPECT_FALSE(Shows(nextStep));
    material.level = 15;
    HeroStrip::Self()->Choose(3);
    EXPECT_TRUE(Shows(nextStep));
    Press("Confirm");
    // The strip now offers those who can leave for hero 3. Hero 2 with level 9 isn't among them.
    EXPECT_TRUE(Shows("Lv.15 Hero 4") && !Shows("Lv.9 Hero 2"));
    Send(material, 1011);
    Press("Confirm");
    EXPECT_FALSE(UIHeroMergeDlg::Self()) << "he leads a team";
    Send(material, 0);
    Press("Confirm");
    // The dialog compares the two, but nobody has left before Yes.
    EXPECT_EQ(heroes.GetCount(), 3);
    EXPECT_TRUE(Shows(Helper::TextFromCode(3444, "Hero 4", "Newcomer", material.BattleScore(), "Hero 3", "Rookie",
                                           main.BattleScore())))
        << "who goes for whom";
    UIHeroMergeDlg::Self()->OnYes(nullptr, Released);
    EXPECT_EQ(heroes.GetCount(), 2);
    EXPECT_EQ(main.quality, 2);
    EXPECT_EQ(HeroStrip::Self()->Chosen(), &main);
}

// Asking can be switched off for a plain merge, but not for giving away a better hero. The choice
// of who leaves must fall on the least, hero 3, whatever order the strip has.
TEST_F(RosterTest, TheLeastIsChosenToLeaveAndGivingABetterOneIsAlwaysAsked) {
    AddHero(2, 2, 30, 4);
    AddHero(3, 2, 20);
    AddHero(4, 2, 25, 2);
    Hero& main = AddHero(5, 2, 20);
    main.trainParams.fill(1000);
    main.age = 12;
    Root()->Add(UIHeroMerge::createNode("UIHeroMerge.ccbi"));
    HeroStrip::Self()->Choose(5);
    Press("Confirm");
    EXPECT_EQ(HeroStrip::Self()->Chosen()->id, 3);
    Press("Level");
    Press("Quality");
    EXPECT_EQ(HeroStrip::Self()->Chosen()->id, 3) << "in whatever order they stand";
    Press("Confirm");
    EXPECT_TRUE(Shows("Hero 3 leaves for good with all gear. Go on?")) << "nobody is younger than 12";
    // The tick holds although the question is then answered with No. Hero 2 with quality 4 is
    // asked about all the same, and without the box to tick, while hero 3 goes without a question
    // afterwards.
    UIHeroMergeDlg::Self()->OnCheckDlg(nullptr, Released);
    UIHeroMergeDlg::Self()->OnNo(nullptr, Released);
    HeroStrip::Self()->Choose(2);
    Press("Confirm");
    ASSERT_TRUE(UIHeroMergeDlg::Self());
    EXPECT_FALSE(Shows("Don't show this again"));
    UIHeroMergeDlg::Self()->OnNo(nullptr, Released);
    HeroStrip::Self()->Choose(3);
    Press("Confirm");
    EXPECT_FALSE(UIHeroMergeDlg::Self());
    EXPECT_EQ(main.quality, 2);
    EXPECT_EQ(heroes.GetCount(), 3);
}

// The dialog compares two heroes who may change while it is open. After a change of quality, Yes
// merges nobody but shows the comparison with the new values.
TEST_F(RosterTest, WhoeverOutgrowsTheOtherIsComparedAnewOrStays) {
    Hero& main = AddHero(2, 2, 12);
    Hero& material = AddHero(3, 2, 12);
    Root()->Add(UIHeroMerge::createNode("UIHeroMerge.ccbi"));
    HeroStrip::Self()->Choose(2);
    Press("Confirm");
    // The first Confirm settles who stays, the second takes the other hero, already chosen, and
    // opens the dialog.
    Press("Confirm");
    material.quality = 2;
    UIHeroMergeDlg::Self()->OnYes(nullptr, Released);
    EXPECT_EQ(heroes.GetCount(), 2);
    EXPECT_TRUE(Shows(Helper::TextFromCode(3444, "Hero 3", "Newcomer", material.BattleScore(), "Hero 2", "Rookie",
                                           main.BattleScore())));
    // This time nobody presses Yes: the open dialog finds the change by itself, closes and says
    // so.
    main.level = 13;
    Frame(1.1f);
    EXPECT_FALSE(UIHeroMergeDlg::Self());
    EXPECT_TRUE(Shows(Helper::TextFromCode(Helper::kHasChanged)));
}

// The heroes differ in one talent, and the second roll decides the outcome: 49 is a triumph, 50
// isn't. The merge itself takes place both times, so one hero remains either way.
TEST_F(RosterTest, AMergeThatBringsNothingIsNoTriumph) {
    constexpr int bad = 9003, good = 9001;
    for (const auto& [roll, triumph] : {std::pair{50, false}, {49, true}}) {
        AddHero(2, 2, 50, 5).talents = {{bad, 3}};
        AddHero(3, 2, 60, 5).talents = {{good, 3}};
        auto* screen = Root()->Add(UIHeroMerge::createNode("UIHeroMerge.ccbi"));
        HeroStrip::Self()->Choose(2);
        screen->OnSave(nullptr, Released);
        Random::Script({0, static_cast<double>(roll)});
        screen->OnSave(nullptr, Released);
        // Takes the fixed rolls back, so they don't reach beyond this merge.
        Random::Script({});
        EXPECT_EQ(UITriumph::Self() != nullptr, triumph);
        EXPECT_EQ(heroes.GetCount(), 1);
        // The screen goes before the heroes it shows. The heroes must go, too, as the next round
        // registers the same ids.
        screen->Remove();
        heroes.Clear(false);
    }
}

// Of two equal swords only the one taken off sale can be given. Once it has gone, the list has
// nothing left to give and tells the player to take something down.
TEST_F(RosterTest, AGiftLeavesTheListAndTheHeroWearsIt) {
    constexpr int sword = 111101;
    Hero& hero = AddHero(2, 2, 12);
    town.shop[0] = {std::make_shared<shopItemInfo>(0, sword, 5, 100, SaleFlag::TakenOff),
                    std::make_shared<shopItemInfo>(0, sword, 5, 100, SaleFlag::OnSale)};
    Open();
    Press("Equipment");
    EXPECT_TRUE(Shows("Iron sword"));
    Press("Present");
    EXPECT_EQ(hero.GetEqu(0), sword);
    EXPECT_TRUE(Shows(Helper::TextFromCode(Helper::kTakeSomeDown))) << "what is on sale stays there";
    Press("Lock");
    EXPECT_EQ(hero.equState[0], 1);
    Press("Unlock");
    EXPECT_EQ(hero.equState[0], 0);

    // Kept by the test as well, so it can still be asked about after it has left the shop. It is a
    // sword like the one he wears, so the gift needs a confirmation: Cancel keeps the piece,
    // Confirm gives it.
    const auto useless = std::make_shared<shopItemInfo>(0, sword, 5, 100, SaleFlag::TakenOff);
    town.shop[0].push_back(useless);
    Frame(1.1f);
    Press("Present");
    EXPECT_TRUE(Shows("Hero 2 has no use for this piece. Present it all the same?"));
    Press("Cancel");
    EXPECT_FALSE(Helper::HasGone(*useless));
    Press("Present");
    Press("Confirm");
    EXPECT_TRUE(Helper::HasGone(*useless));
}

// What the player gets back depends on the hero's purse, which changes under the open page. A
// press counts only for a number that has stood there long enough to be read.
TEST_F(RosterTest, WhoeverGivesKnowsWhatComesBack) {
    constexpr int sword = 111101;
    Hero& hero = AddHero(2, 2, 12);
    hero.coin = 442;
    town.shop[0] = {std::make_shared<shopItemInfo>(0, sword, 5, 100, SaleFlag::TakenOff)};
    Open();
    Press("Equipment");
    // Kept in a variable because the search below returns an iterator into it.
    const std::vector<Button*> buttons = All<Button>(Root());
    const Button* present =
        *std::ranges::find_if(buttons, [](const Button* button) { return button->Title() == "Present"; });
    hero.coin = 20;
    Frame(1.1f);
    // The page has just taken up the 20 coins, so a tap in that moment must not give the sword.
    Tap(present->NodeToWorld({20, 20}));
    EXPECT_NE(hero.GetEqu(0), sword) << "nobody can have read that yet";
    hero.coin = 0;
    // The purse is empty now, but the page still shows the old number. The first press therefore
    // brings the message and the new number, and the second press gives the sword.
    Press("Present");
    EXPECT_NE(hero.GetEqu(0), sword);
    EXPECT_TRUE(Shows(Helper::TextFromCode(Helper::kHasChanged)));
    Press("Present");
    EXPECT_EQ(hero.GetEqu(0), sword);
}

TEST_F(RosterTest, ADoubleTapStudiesAndPaysOnce) {
    // Notes the spot before the first tap, since the dialog may look different afterwards, and
    // taps the same place again without a pause by a drag of no distance.
    const auto doubleTap = [this](std::string_view title) {
        for (Button* button : All<Button>(UIHeroSkillUpdate::Self())) {
            if (button->Title() != title) continue;
            const Vec2 at = button->NodeToWorld({20, 20});
            Tap(at);
            Drag(at, at);
        }
    };
    Hero& hero = AddHero(2, 2, 40);
    town.diamond = 1000;
    Open();
    Press("Trait");
    Press("Study");
    const int points = hero.GetStudyPoint();
    doubleTap("Study");
    // One point less, not two, and below the price of one refresh, not of two.
    EXPECT_EQ(hero.GetStudyPoint(), points - 1);
    doubleTap("Refresh");
    EXPECT_EQ(town.diamond, 1000 - Helper::OfferPrice());
}

TEST_F(RosterTest, WhoIsOfferedTheWholeWorthSells) {
    Hero& hero = TradeWithHero();
    ASSERT_TRUE(UITrade::Self());
    // Far beyond the end of the bar, so the value is cut to the maximum, the whole worth of the
    // bag.
    All<Slider>(UITrade::Self()).front()->SetValue(1e6f);
    EXPECT_TRUE(Shows("100.00%"));
    UITrade::Self()->OnYes(nullptr, Released);
    EXPECT_FALSE(UITrade::Self());
    EXPECT_EQ(town.bag, (std::map<int, int>{{101, 16}, {102, 3}}));
    // Both sides must agree: what the town has lost of its 1,000,000 coins is exactly what the
    // hero has gained.
    EXPECT_EQ(hero.coin, 1000000 - town.coin);
}

// When the goods shrink between offer and Yes, the sale waits and the offer stays at 70, so the
// player can look again. A full offer is different: with 10 pieces instead of 11 he pays less for
// the same goods, and the sale goes through.
TEST_F(RosterTest, AnOfferStaysWhateverHappensToHisBag) {
    Hero& hero = TradeWithHero();
    auto* bar = All<Slider>(UITrade::Self()).front();
    bar->SetValue(70);
    for (const int left : {2, 1}) {
        hero.bag[102] = left;
        UITrade::Self()->OnYes(nullptr, Released);
        EXPECT_EQ(bar->Value(), 70);
    }
    bar->SetValue(0.9f * bar->Maximum());
    // The same 90% of the earlier worth would now be a larger share of a smaller bag, so nothing
    // may be paid yet.
    hero.bag[101] = 11;
    UITrade::Self()->OnYes(nullptr, Released);
    EXPECT_EQ(town.coin, 1000000) << "he had read of more, or of a better share";
    bar->SetValue(1e6f);
    hero.bag[101] = 10;
    UITrade::Self()->OnYes(nullptr, Released);
    EXPECT_EQ(town.bag[101], 10) << "less of the same for less";
}

// Trade and refresh are locked while the town has neither coins nor diamonds and open again once
// it has both, without the dialog being opened anew.
TEST_F(RosterTest, AnOfferThatTheTownCantPayAnyMoreWaitsUntilItCan) {
    TradeWithHero().bag = {{101, 16}, {102, 3}, {103, 1}, {104, 1}, {105, 1}};
    for (const int coins : {0, 1000000}) {
        town.coin = coins;
        town.diamond = coins;
        Frame(1.1f);
        int ready = 0;
        // Adds 1 for each of the two buttons that can be pressed, so 2 means both and 0 neither.
        for (const Button* button : All<Button>(UITrade::Self()))
            ready += button->Enabled() && (button->Title() == "Transaction" || button->Title() == "Refresh");
        EXPECT_EQ(ready, coins ? 2 : 0);
    }
}

// The clock stands still, so the course begins with its full 6 minutes. Speeding it up ends it at
// once, and the open screen has to show that.
TEST_F(RosterTest, TheSchoolShowsWhatRunsAndWhatComesNext) {
    Clock::Set(1700000000);
    town.build[Building::WarriorsHall] = {1};
    town.coin = 10000;
    town.diamond = 100;
    Root()->Add(UIOccupationSkill::createNode("UIOccupationSkill.ccbi"));
    EXPECT_TRUE(Shows("Sweep attack"));
    Press("Study");
    EXPECT_TRUE(Shows("00:06:00"));
    Press("Speed up");
    EXPECT_FALSE(Shows("00:06:00"));
    EXPECT_TRUE(Shows("Completed"));
}

// An order costs 3,000 coins when it is placed, and the finds come with a later day. A new order
// would replace them, so it warns first; hiring one of the three leaves two on the board.
TEST_F(RosterTest, AnOrderIsPlacedAndWhoIsFoundWaitsOnTheBoard) {
    Clock::Set(1700000000);
    town.build[Building::TownHall] = {1};
    town.coin = 10000;
    auto* board = Root()->Add(UIHeroRecruit::createNode("UIHeroRecruit.ccbi"));
    Press("Special");
    Press("Female");
    Press("Start");
    EXPECT_EQ(town.coin, 7000);
    EXPECT_FALSE(UIHeroRecruitSp::Self());
    // Brings the finds by hand instead of letting a day pass.
    town.SpRecruitNewDay(50);
    const auto finds = All<UIHeroRecruitSpDlgItem>(board);
    EXPECT_TRUE(std::ranges::all_of(finds, &Node::Visible));
    Press("Special");
    Press("Start");
    EXPECT_TRUE(Shows("3 found by the last search can still be hired and will leave. Go on?"));
    Press("Cancel");
    // Cancel closed just the question, so the search dialog is still open and has to go before a
    // find can be hired.
    UIHeroRecruitSp::Self()->Remove();
    finds.front()->OnInfo(nullptr, Released);
    UIHeroRecruitSelect::Self()->OnSelect(nullptr, Released);
    EXPECT_EQ(heroes.GetCount(), 1);
    EXPECT_EQ(std::ranges::count_if(finds, &Node::Visible), 2);
}
