// A followed fight as the player sees it.
#include "BattleStage.h"

#include "Battle.h"
#include "BattleManager.h"
#include "DataHelper.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "HeroWatch.h"
#include "NewGame.h"
#include "Random.h"
#include "ScreenTest.h"
#include "UIMisson.h"
#include "UITown.h"

namespace {

// The constructor only makes the party. Each test calls Open and Begin itself, because stage and
// battle are needed in different orders, and a stage has figures only once a battle was shown to
// it.
struct BattleStageTest : ScreenTest {
    BattleStageTest() {
        Hero::s_hero_update_dt = 0.1f;
        AddParty();
    }
    // Opens slot 0 and seeds with 7 on each call, so a second call within one test starts from the
    // same party and the same random numbers. The comparison of a watched with an unwatched fight
    // rests on that.
    void AddParty() {
        OpenSlot(0);
        Random::Seed(7);
        for (int id = 1; id <= 4; ++id) {
            heroes.RegisterEntity(std::make_unique<Hero>(id, id == 4 ? 3 : 2, -1), false);
            Hero& hero = *heroes.GetEntityFromID(id);
            hero.nameId = 1;
            hero.exp = DataHelper::HeroTotalExpByLev(10);
            hero.CalHeroLevel(hero.exp);
            hero.teamId = 1;
            hero.location = Location::Wild;
            hero.food = 100;
            // Ids 1 to 3 get the places 0 to 2 and id 4 gets 6, so 3 to 5 stay empty: the gap that
            // RowsStandFaceToFace wants closed.
            hero.teamIndex = id == 4 ? 6 : id - 1;  // three in front, a mage behind
            // Hero 1 has to be registered first, since the others enter themselves in his list.
            if (id > 1) heroes.GetEntityFromID(1)->memberIds.push_back(id);
        }
    }
    // The manager is one instance for all tests, so a battle left in it would still be there for
    // the next test.
    ~BattleStageTest() override { battles.Clear(false); }
    Battle& Begin() {
        battles.RegisterBattle(1, 101);
        return *battles.GetBattleFromID(1);
    }
    BattleStage& Open() { return *Root()->Add(std::make_unique<BattleStage>()); }
    // Counts each frame as a thirtieth of a second, so Pass(0.4f) makes about 12 of them.
    void Pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 1 / 30.0f) Frame();
    }
    static const std::vector<UIBattleSence::Stand>& Stands() { return UIBattleSence::Self()->All(); }
    static bool AllAreHome() {
        // This is true for an empty stage as well, so it tells something only after a battle was
        // shown.
        return std::ranges::all_of(Stands(), [](const auto& stand) { return stand.figure->Position() == stand.home; });
    }

    // Three warriors run up to the first row of monsters.
    static BattleView::Blow Blow(const Battle& battle, BattleView& view, bool deadly) {
        // The battle is shown first, so that the figures which the deeds name are on stage before
        // anyone strikes.
        battle.Show(view);
        const auto blow = std::make_unique<BattleView::Blow>();
        blow->heroes = true;
        for (const int hero : {1, 2, 3}) blow->deeds.push_back({BattleView::Deed::RunsAndStrikes, hero, 901});
        blow->hits = {{0, 137, 0, deadly}};
        blow->heroPools = {{{90, 90}, {30, 30}, {}}};
        // The first monster has 187, and the hit of 137 leaves 50. A deadly blow gives 0 instead,
        // whatever the hit was.
        blow->monsterPools = {{{deadly ? 0 : 50, 187}, {}, {}}};
        return *blow;
    }

    BattleManager& battles = *BattleManager::Instance();
};

}  // namespace

TEST_F(BattleStageTest, RowsStandFaceToFace) {
    const struct {
        bool heroes;
        int rows, row, members, member;
        Vec2 at;
        float scale;
    } cases[] = {
        {true, 2, 0, 1, 0, {415, 220}, 0.98f},   {true, 2, 1, 3, 2, {183, 320}, 0.94f},
        {true, 3, 0, 2, 1, {509, 270}, 0.95f},   {false, 1, 0, 1, 0, {935, 220}, 0.98f},
        {false, 2, 1, 1, 0, {1025, 220}, 0.98f}, {false, 3, 2, 3, 0, {1103, 120}, 1},
    };
    // Later rows stand further from the middle, heroes to the left and monsters to the right.
    // Whoever is alone in his row stands at height 220 on both sides.
    for (const auto& [heroes, rows, row, members, member, at, scale] : cases) {
        const auto place = UIBattleSence::PlaceOf(heroes, rows, row, members, member);
        EXPECT_EQ(place.at, at);
        EXPECT_EQ(place.scale, scale);
    }
    Begin().Show(Open());
    // Hero 4 stands in the second of two rows, 200 behind the 415 of the front row, although his
    // index 6 belongs to a third.
    EXPECT_EQ(UIBattleSence::Self()->Find(4)->home, Vec2(215, 220));  // the empty row between them has closed up
}

TEST_F(BattleStageTest, ABlowIsOneMomentAndOverBeforeTheNext) {
    BattleStage& stage = Open();
    const BattleView::Blow blow = Blow(Begin(), stage, false);
    stage.Meets(false);
    Pass(1);
    ASSERT_TRUE(AllAreHome());
    stage.Strikes(blow);
    // Stops a tenth of a second before the contact: the runner is already far from home, but the
    // number mustn't be seen yet.
    Pass(BattleStage::Contact - 0.1f);
    EXPECT_FALSE(Shows("137"));
    EXPECT_GT(UIBattleSence::Self()->Find(1)->figure->Position().x, 600);
    Pass(0.2f);
    EXPECT_TRUE(Shows("137"));
    // The three waits add up to one round: (Contact - 0.1) + 0.2 + (RoundTime - Contact - 0.1) =
    // RoundTime. By then everybody has to be back and the number gone.
    Pass(Battle::RoundTime - BattleStage::Contact - 0.1f);
    EXPECT_TRUE(AllAreHome());
    EXPECT_FALSE(Shows("137"));
}

TEST_F(BattleStageTest, LetsGoOfWhatAFasterClockHasOvertaken) {
    BattleStage& stage = Open();
    const BattleView::Blow blow = Blow(Begin(), stage, true);
    stage.Meets(false);
    stage.Strikes(blow);
    Pass(0.4f);
    stage.Finds({{RewardKind::Coins, 0, 5}});
    // The march comes while the blow is still being played. It must put the heroes home at once
    // and hide the monsters, without waiting for any movement to end.
    stage.Marches({{6, 8}});
    EXPECT_TRUE(AllAreHome());
    for (const auto& stand : Stands()) EXPECT_EQ(stand.figure->Visible(), stand.hero);
    Pass(1);
    // A hit of the abandoned blow mustn't turn up later, when the party is already marching.
    EXPECT_FALSE(Shows("137"));

    stage.Meets(false);
    Pass(1);
    stage.Strikes(blow);
    Pass(0.3f);  // they run
    // This blow has no deeds and no hits, so nothing in it moves a hero. If one is away from home
    // or still running, that is left over from the blow before.
    stage.Strikes({.heroes = false, .heroPools = blow.heroPools, .monsterPools = blow.monsterPools});
    EXPECT_TRUE(AllAreHome());
    for (const int hero : {1, 2, 3})
        EXPECT_TRUE(UIBattleSence::Self()->Find(hero)->figure->Plays("standwithweapon")) << hero;
}

TEST_F(BattleStageTest, WhoIsCalledAwayInTheMiddleOfABlowGoes) {
    heroes.tracingHeroId = 1;
    BattleStage& stage = Open();
    const BattleView::Blow blow = Blow(Begin(), stage, false);
    stage.Meets(false);
    stage.Strikes(blow);
    Pass(0.3f);
    heroes.GetEntityFromID(2)->LeaveSide();
    // His stand goes at once, in the middle of his run, and the rest of the blow has to get along
    // without him.
    EXPECT_FALSE(UIBattleSence::Self()->Find(2));
    Pass(1.7f);
    EXPECT_TRUE(AllAreHome());
    heroes.tracingHeroId = -1;
}

TEST_F(BattleStageTest, AWatchedFightEndsLikeAnyOther) {
    // Plays the whole fight from the same start and returns the next random number as a
    // fingerprint: if watching drew even one number more or less, the two results would almost
    // surely differ.
    const auto fight = [&](bool watched) {
        AddParty();
        heroes.tracingHeroId = watched ? 2 : -1;
        Node* stage = watched ? &Open() : nullptr;
        Begin();
        // 3000 steps of 0.1 are 300 seconds, a limit that keeps a fight without end from hanging
        // the test.
        for (int step = 0; step < 3000 && battles.GetBattleFromID(1); ++step) {
            battles.Update(0.1f);
            Frame(0.1f);
        }
        EXPECT_FALSE(battles.GetBattleFromID(1));
        EXPECT_EQ(UIBattleSence::Self() != nullptr, watched);
        // The stage has to go before the next run, since an unwatched fight expects none.
        if (stage) stage->Remove();
        return Random::Int(0, 1000000000);
    };
    EXPECT_EQ(fight(true), fight(false));
}

TEST_F(BattleStageTest, GivesBackTheMapFromWhichItWasOpened) {
    HeroWatch watch;
    Root()->Add(std::make_unique<Layer>())->Add(std::make_unique<UITown>());
    ASSERT_TRUE(UIMisson::Open());
    Begin();
    heroes.Follow(1);
    Frame();
    ASSERT_TRUE(UIBattle::Self());
    // The map is only hidden and stays in the tree, so the same one can be shown again on the way
    // back.
    EXPECT_FALSE(UIMisson::Self()->Visible());
    UIBattle::Self()->OnBack(UIBattle::Self(), Released);
    Frame();
    EXPECT_TRUE(UIMisson::Self()->Visible());
    EXPECT_EQ(heroes.tracingHeroId, -1);
}

TEST_F(BattleStageTest, OpensWithAFollowedHeroAndClosesWhenHeIsHome) {
    HeroWatch watch;
    Root()->Add(std::make_unique<UITown>());
    heroes.Follow(2);
    EXPECT_FALSE(UIBattle::Self());
    Begin();
    // The locked pass comes first: it must open nothing. The second one opens the screen and
    // leaves the lock off for the rest of the test.
    for (const bool absent : {true, false}) {
        Dawnhall::bUpdateLock = absent;
        watch.BattleBegins();
        ASSERT_EQ(UIBattle::Self() != nullptr, !absent);
    }
    EXPECT_EQ(Stands().size(), 4 + static_cast<size_t>(std::ranges::distance(Begin().Monsters().Members())));
    UIBattle::Self()->OnBack(nullptr, 0);
    EXPECT_FALSE(UIBattle::Self());
    heroes.Follow(3);  // of the same party, in the middle of its march
    EXPECT_TRUE(UIBattle::Self());
    watch.Arrives(*heroes.GetEntityFromID(3), Location::Church);
    EXPECT_FALSE(UIBattle::Self());
    heroes.Follow(-1);
}

TEST_F(BattleStageTest, HealthFillsTheGroovesOfItsBars) {
    UIBattle* bars = Root()->Add(UIBattle::createNode("UIBattle.ccbi"));
    // Finds a bar by the picture that fills it. A hidden bar counts as 0, and -1 means that there
    // is none, which no expected length equals.
    const auto length = [&](std::string_view fill) {
        for (const NineSlice* bar : All<NineSlice>(bars))
            if (bar->CurrentFrame()->texture == FindPicture(fill)->texture)
                return bar->Visible() ? bar->PreferredSize().width : 0;
        return -1.0f;
    };
    // Full bars are 110 and 300 wide, and half of that is 55 and 150. A hundredth would be 1.1 and
    // 3 but is drawn 8 wide, so that a little health remains visible; only zero hides the bar.
    for (const auto& [share, hero, monster] : {std::tuple{1.0f, 110, 300}, {0.5f, 55, 150}, {0.01f, 8, 8}, {0, 0, 0}}) {
        bars->UpdateHeroHpBar(0, share, false);
        bars->UpdateBossHpBar(share, true);
        Pass(0.4f);
        EXPECT_EQ(length("hp_heroes.png"), hero) << share;
        EXPECT_EQ(length("hp_monsters.png"), monster) << share;
    }
}

TEST_F(BattleStageTest, BarsFoodAndBuffsSayHowItStands) {
    UIBattle* bars = Root()->Add(UIBattle::createNode("UIBattle.ccbi"));
    const auto visible = [&](std::string_view picture) {
        return std::ranges::count_if(All<Sprite>(bars), [&](const Sprite* sprite) {
            return sprite->VisibleInTree() && sprite->CurrentFrame()->texture == FindPicture(picture)->texture;
        });
    };
    // The warning begins at 20 inclusive, so 21 is the last amount without it.
    bars->UpdateFood(21);
    EXPECT_FALSE(Shows("Insufficient"));
    bars->UpdateFood(20);
    EXPECT_TRUE(Shows("Insufficient"));
    bars->SetSurcharge(0.15f + 0.25f);
    EXPECT_TRUE(Shows("Use +40%"));
    bars->SetSurcharge(0);
    EXPECT_TRUE(Shows("Normal use"));

    bars->ShowHp(true);
    EXPECT_FALSE(Shows("Normal use"));
    bars->ShowBuffer(0, std::vector(9, 1));
    std::vector<int> pages;
    for (int page = 0; page < 4; ++page) {
        Pass(0.2f);
        pages.push_back(static_cast<int>(visible("bf_6_0.png")));
        Pass(1.4f);
    }
    // Nine buffs fill pages of 4, 4 and 1, then the first page returns. The looks are 1.6 seconds
    // apart, at 0.2, 1.8, 3.4 and 5.0, so each falls on another page.
    EXPECT_EQ(pages, (std::vector{4, 4, 1, 4}));
}
