// The tutorial as a newcomer plays it: he taps what is lit, or anywhere when nothing is.
#include "AbsenceReport.h"
#include "Chapters.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "Messages.h"
#include "MissonBoard.h"
#include "NewGame.h"
#include "News.h"
#include "OpenScreen.h"
#include "Random.h"
#include "Recruits.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "Sprite.h"
#include "UIGuide.h"
#include "UIMisson.h"
#include "UserData.h"
#include "buildingConfig.h"

namespace {

// The clock and the random numbers start from fixed values, so that each run plays the same way.
struct TutorialTest : ScreenTest {
    TutorialTest() {
        Clock::Set(1'700'000'000);
        Random::Seed(5);
        FoundTown(0, "Here");
    }
    ~TutorialTest() override { SelectSlot(0); }
    // Loads the town from its slot and opens the hall as at the start of the game. Called in the
    // middle of a chapter, it stands for closing the game and coming back.
    void Open() {
        OpenSlot(0);
        InitGame();
        Dawnhall::Open();
        Frame();
    }
    // Time runs in frames of a tenth of a second, and the clock of the game moves on by one second
    // with every tenth frame, so animations and game time stay together.
    void Wait(int seconds) {
        for (int tenth = 0; tenth < 10 * seconds; ++tenth) {
            if (tenth % 10 == 0) Clock::Advance(1);
            Frame(0.1f);
        }
    }
    // A chapter counts as told only if its stored value is 1; one that was never stored reads as
    // -1.
    static bool IsTold(int chapter) { return UserData::GetIntValue(("YD" + std::to_string(chapter)).c_str(), -1) == 1; }
    static void ExpectThatAllOfTheHandIsSeen() {
        const TexturePtr picture = FindPicture("hand.png")->texture;
        for (const Sprite* sprite : All<Sprite>(UIGuide::Self())) {
            if (!sprite->VisibleInTree() || sprite->CurrentFrame()->texture != picture) continue;
            const Rect hand = sprite->ToWorld() * Rect{{}, sprite->ContentSize()};
            // The hand must lie within the left, right and lower edges of the screen; the upper
            // edge isn't checked.
            EXPECT_TRUE(hand.MinX() >= 0 && hand.MaxX() <= 1280 && hand.MinY() >= 0)
                << hand.MinX() << " to " << hand.MaxX() << ", from " << hand.MinY();
        }
    }
    // Until so many taps have gone into the chapter, or it is done.
    void Play(int chapter, int taps = 99) {
        // The limit of 200 rounds makes a chapter that is stuck fail the test instead of hanging
        // it. Taps into other chapters are made as well, but only those into the chapter asked for
        // are counted.
        for (int second = 0; second < 200 && taps > 0 && !IsTold(chapter); ++second) {
            Wait(1);
            if (!UIGuide::Self()) continue;
            if (UIGuide::Self()->Tag() == chapter) --taps;
            ExpectThatAllOfTheHandIsSeen();
            const Rect lit = UIGuide::Self()->Lit();
            Tap(lit.origin + Vec2{lit.size.width, lit.size.height} * 0.5f);
        }
    }
    void ExpectAGoodStart() {
        EXPECT_EQ(EntityManager::Instance()->GetCount(), 15);
        EXPECT_GT(town.coin, 50000);
        EXPECT_EQ(town.BuildingLevel(Building::WeaponShop), 1);
        const auto& shelf = town.shop[0];
        EXPECT_TRUE(std::ranges::any_of(shelf, [](const auto& piece) { return piece->itemKey == kNoviceDagger; }));
        EXPECT_TRUE(town.IsHasTask(-1)) << "materials are asked for";
    }
};

// The chapters in the order in which they are played; there is no number 2.
constexpr int kChapters[] = {0, 1, 3, 4, 5, 6, 7};

}  // namespace

TEST_F(TutorialTest, IsPlayedToItsEndByTapsOnWhatIsLit) {
    Open();
    for (const int chapter : kChapters) {
        Play(chapter);
        ASSERT_TRUE(IsTold(chapter)) << chapter;
    }
    Wait(3);
    EXPECT_EQ(UIGuide::Self(), nullptr);
    // GoBack returns false when there is nothing left to close, so no dialog of the tutorial has
    // stayed behind.
    EXPECT_FALSE(Root()->GoBack()) << "the town lies open again";
    ExpectAGoodStart();
}

TEST_F(TutorialTest, GoesOnAfterTheGameWasClosedInAnyChapter) {
    Open();
    for (const int chapter : kChapters) {
        // Each chapter is broken off twice, after two taps and after up to five more, and is then
        // played to its end. Play returns early if the chapter is done before that.
        for (const int taps : {2, 5}) {
            Play(chapter, taps);
            Open();
        }
        Play(chapter);
        ASSERT_TRUE(IsTold(chapter)) << chapter;
    }
    ExpectAGoodStart();
}

TEST_F(TutorialTest, EverybodyWhoComesForFreeIsHiredBeforeOthersArePaidFor) {
    FinishChapter(0);
    Open();
    while (town.rRecord.empty()) Play(1, 1);
    // The list is replaced by exactly two people. The tutorial goes on until diamonds are spent
    // for the first time, and by then both must have been hired.
    town.rRecord = {NewPerson(), NewPerson()};
    const int diamonds = town.diamond;
    while (town.diamond == diamonds) Play(1, 1);
    EXPECT_EQ(EntityManager::Instance()->GetCount(), 2);
}

TEST_F(TutorialTest, TheRecipeThatItNamesIsMadeHoweverManyTheShopKnows) {
    for (const int chapter : {0, 1, 3, 4, 5, 7}) FinishChapter(chapter);
    Open();
    // At level 7 the shop knows more recipes than at the start, so the one that the tutorial names
    // has to be found among others.
    town.build[Building::WeaponShop].level = 7;
    Dawnhall::Open();
    Play(6);
    ASSERT_EQ(town.shop[0].size(), 1);
    EXPECT_EQ(town.shop[0].front()->itemKey, kNoviceDagger);
}

TEST_F(TutorialTest, NewcomersMayBeSentAway) {
    for (const int chapter : {0, 1}) FinishChapter(chapter);
    Open();
    Play(3);
    Play(4, 1);
    Wait(3);
    Press("Reject");
    Wait(3);
    // Sending the newcomer away doesn't finish the chapter by itself; it takes one more tap, here
    // in the middle of the screen.
    EXPECT_FALSE(IsTold(4));
    Tap({640, 360});
    EXPECT_TRUE(IsTold(4));
    EXPECT_EQ(EntityManager::Instance()->GetCount(), 10);
}

TEST_F(TutorialTest, TheFirstTeamSetsOutAlsoAfterAPauseThatHasMadeEverybodySleepy) {
    for (const int chapter : {0, 1}) FinishChapter(chapter);
    Open();
    for (const int taps : {3, 1, 1}) {
        Play(3, taps);
        // After each break in the taps everybody is put to bed in the inn with a long wait, and
        // still the mission must get its team.
        for (Hero* hero : heroes.Townsmen()) {
            hero->location = Location::InnRoom;
            hero->waitTime = 1000;
        }
    }
    EXPECT_EQ(town.GetMissonState(kFirstMission), 0);
}

TEST_F(TutorialTest, LeavesWhatItDoesNotKnowToThePlayer) {
    for (const int chapter : {0, 1}) FinishChapter(chapter);
    Open();
    Play(3, 2);
    // The tutorial has no step for this screen. The guide stays but stops leading, even after a
    // minute, and takes up its text again when the screen is closed.
    OpenScreen("UINewTeamTip.ccbi");
    Wait(60);
    ASSERT_TRUE(UIGuide::Self());
    EXPECT_FALSE(UIGuide::Leads());
    Root()->GoBack();
    Wait(1);
    EXPECT_TRUE(UIGuide::Leads());
    EXPECT_TRUE(Shows(Helper::TextFromCode2(117)));
}

TEST_F(TutorialTest, TellsAChapterAgainThatWasBrokenOffAndTheNextOneAfterSomeTimes) {
    for (const int chapter : {0, 1}) FinishChapter(chapter);
    Open();
    for (int time = 0; time < 3; ++time) {
        Play(3, 1);
        // Taking the board away breaks the chapter off. After the third time chapter 3 isn't told
        // again and the guide goes on with chapter 4.
        UIMisson::Self()->Remove();
        Wait(4);
    }
    ASSERT_TRUE(UIGuide::Self());
    EXPECT_EQ(UIGuide::Self()->Tag(), 4);
}

TEST_F(TutorialTest, ADoubleTapSkipsNoText) {
    Open();
    Play(0, 1);
    // Play ends with a tap, and this one follows without a wait, as in a double tap. The text that
    // came with the first must still be there.
    Tap({640, 360});
    Wait(1);
    EXPECT_TRUE(Shows(Helper::TextFromCode2(103)));
}

TEST_F(TutorialTest, WaitsWhileThePlayerReadsWhatHappenedWithoutHim) {
    Open();
    Events::Instance().Send(News::Returned, 600);
    Wait(10);
    ASSERT_TRUE(UIGuide::Self());
    // The guide exists already and is merely hidden until the pages of the report are closed.
    EXPECT_FALSE(UIGuide::Self()->Visible());
    for (int page = 0; page < 4; ++page) Root()->GoBack();
    Wait(1);
    EXPECT_TRUE(UIGuide::Self()->Visible());
}

TEST_F(TutorialTest, BeginsAfterTheReportOfAnAbsence) {
    for (const int chapter : {0, 1, 3, 4}) FinishChapter(chapter);
    clock.launchTime += 36000;
    Dawnhall::Open();
    Wait(5);
    EXPECT_TRUE(UIProfit0::Self());
    // Unlike in the test above, the report comes before the chapter has begun, so there must be no
    // guide at all until it is closed.
    EXPECT_FALSE(UIGuide::Self());
    for (int page = 0; page < 3; ++page) Root()->GoBack();
    Wait(2);
    EXPECT_TRUE(UIGuide::Self());
}
