// Heroes as the player sees them: figures that act, and that follow what the rules let their heroes do.
#include "HeroStage.h"

#include "Dawnhall.h"
#include "EntityManager.h"
#include "HeroWatch.h"
#include "ScreenTest.h"

namespace {

// The stage is built with hero 7 in the pub but joins the tree only with Open, so a test can first
// put the hero into the state that the stage shall find. Open hands over the ownership and can be
// called once; the plain pointer stays good as long as the tree keeps the stage.
struct HeroStageTest : ScreenTest {
    HeroStageTest() {
        auto made = std::make_unique<HeroStage>();
        made->SetUp(HeroStage::Kind::Room, [](const Hero& hero) { return hero.location == Location::Pub; });
        hero = &AddHero(7, Location::Pub);
        stage = made.get();
        mMade = std::move(made);
    }
    void Open() { Root()->Add(std::move(mMade)); }
    // Needs a figure to exist: after a hero has left, ask the stage itself, which answers with
    // null.
    MyArmature& Figure() { return *stage->Figure(7); }
    void Pass(float seconds) {
        // One frame for each thirtieth of a second. Adding up fractions may cost or save a frame,
        // which is why positions in mid-walk are compared with some tolerance.
        for (float passed = 0; passed < seconds; passed += 1 / 30.0f) Frame();
    }

    HeroWatch watch;
    Hero* hero;
    HeroStage* stage;
    std::unique_ptr<HeroStage> mMade;
};

}  // namespace

TEST_F(HeroStageTest, AFigureJoinsAWalkHalfWay) {
    hero->MovingTo({900, 100}, {100, 100}, -1, -1, 80, 0);  // ten seconds
    // 800 points at 80 a second take ten seconds. After five of them 400 are done, and 900 - 400 =
    // 500.
    hero->moveElapsed = 5;
    Open();
    EXPECT_EQ(Figure().Position(), Vec2(500, 100));
    Pass(2.5f);
    // Another 2.5 seconds at 80 make 200 points: 500 - 200 = 300. The tolerance of 8 is three
    // frames of walking.
    EXPECT_NEAR(Figure().Position().x, 300, 8);
    EXPECT_EQ(Figure().ScaleX(), -1);
    EXPECT_EQ(Figure().Child(MyArmature::Name)->ScaleX(), -1);  // which makes it readable again
    EXPECT_TRUE(Figure().Current(6));
    // Half a second more than the way still takes, so the figure must stop exactly at its goal and
    // not run beyond it.
    Pass(3);
    EXPECT_EQ(Figure().Position(), Vec2(100, 100));
    EXPECT_FALSE(Figure().Current(6));
}

TEST_F(HeroStageTest, ASpecialHeroIsSeenWithHisOwnWeapon) {
    hero->spId = 7;
    hero->look = 1;
    const auto figure = MyArmature::create(hero->GetAniFileName(), 1);
    // Measured before the figure is dressed, so a part that Dress takes away from the outline
    // shows as another size.
    const Rect withWeapon = figure->BoundingBox();
    figure->Dress(*hero);
    EXPECT_EQ(figure->BoundingBox().size, withWeapon.size);
}

TEST_F(HeroStageTest, WhoComesAndGoesIsSeenDoingSo) {
    hero->location = Location::Street;
    Open();
    EXPECT_FALSE(stage->Figure(7));
    hero->location = Location::Pub;
    watch.Arrives(*hero, Location::Pub);
    hero->MovingTo({1430, 50}, {640, 50}, -1, -1, 80, 0);
    // The same walk is announced twice, and still there may be only one figure for the hero.
    hero->MovingTo({1430, 50}, {640, 50}, -1, -1, 80, 0);
    EXPECT_EQ(stage->ChildCount(), 1);
    hero->location = Location::Bank;  // without a word
    // No walk precedes this arrival. The new place no longer meets the stage's condition, so the
    // figure has to go at once.
    watch.Arrives(*hero, Location::Bank);
    EXPECT_FALSE(stage->Figure(7));
}

TEST_F(HeroStageTest, WhoStandsThereChangesWithHisHero) {
    constexpr int mage = 3;
    Open();
    // A copy of the box, as the figure changes under the same hero below.
    const Rect warrior = Figure().BoundingBox();
    hero->level = 34;
    hero->ChangeClass(hero->classId, mage);
    // Following a hero puts the marker on his figure; following -1, which is nobody, takes it off
    // again.
    heroes.Follow(7);
    EXPECT_NE(Figure().BoundingBox(), warrior) << "a hat instead of a helmet";
    EXPECT_TRUE(Figure().Child(MyArmature::Marker));
    EXPECT_TRUE(Figure().Child<Label>(MyArmature::Name)->Text().starts_with("Lv.34"));
    heroes.Follow(-1);
    EXPECT_FALSE(Figure().Child(MyArmature::Marker));
}

TEST_F(HeroStageTest, ATeamComesOutOneAfterTheOther) {
    // Sets the stage up a second time, for the map and with another condition. This comes before
    // Open, while no figure has been asked for.
    stage->SetUp(HeroStage::Kind::Map, [](const Hero& hero) { return hero.location == Location::Street; });
    hero->location = Location::Street;
    Open();
    hero->MovingTo({100, 100}, {400, 100}, -1, -1, 60, 0);
    // One second of delay: at 0.8 he is hidden at his starting point. At 1.8 he has walked for 0.8
    // seconds at 60, about 48 points, and stands near 148.
    hero->SetOffLater(1);
    Pass(0.8f);
    EXPECT_FALSE(Figure().Visible());
    EXPECT_EQ(Figure().Position(), Vec2(100, 100));
    Pass(1);
    EXPECT_TRUE(Figure().Visible());
    EXPECT_GT(Figure().Position().x, 120);
}

TEST_F(HeroStageTest, AfterAnAbsenceTheStageIsAsTheTownIs) {
    Open();
    // While the lock is on, the stage doesn't keep up: hero 7 has left for the bank and is still
    // seen. The first frame after the lock must make up for all of it, both the one who went and
    // the one who came.
    Dawnhall::bUpdateLock = true;
    Frame();
    hero->location = Location::Bank;
    watch.Arrives(*hero, Location::Bank);
    heroes.RegisterEntity(std::make_unique<Hero>(8, 2, -1), false);
    heroes.GetEntityFromID(8)->location = Location::Pub;
    EXPECT_TRUE(stage->Figure(7));
    Dawnhall::bUpdateLock = false;
    Frame();
    EXPECT_TRUE(stage->Figure(8) && !stage->Figure(7));
}

TEST_F(HeroStageTest, NamesOfACrowdStayReadable) {
    for (int id = 8; id <= 12; ++id) {
        heroes.RegisterEntity(std::make_unique<Hero>(id, 2, -1), false);
        heroes.GetEntityFromID(id)->location = Location::Pub;
    }
    Open();
    // Places 7 to 10 only 20 points apart, too close for their names. The lower a figure stands,
    // the further in front it is, so 9 at a height of 50 comes before its neighbours at 60.
    for (int id = 7; id <= 12; ++id) stage->Figure(id)->SetPosition(static_cast<float>(20 * id), id == 9 ? 50 : 60);
    stage->Figure(12)->SetPosition(1200, 60);
    // 11 stands 70 points above 12 at the same x, so a name over the head of 12 would lie on the
    // figure behind; it has to move below his feet.
    stage->Figure(11)->SetPosition(1200, 130);
    Pass(1);
    const auto readable = [&](int id) { return stage->Figure(id)->Child(MyArmature::Name)->Opacity() == 255; };
    EXPECT_TRUE(readable(9)) << "stands in front";
    EXPECT_TRUE(readable(12)) << "has room";
    EXPECT_LT(stage->Figure(12)->Child(MyArmature::Name)->Position().y, 0) << "off the face behind him";
    // Both must have faded: one readable name of the two would make the whole expression true.
    EXPECT_FALSE(readable(8) || readable(10)) << "would cover the name in front";
}

TEST_F(HeroStageTest, WhoHasStruckStandsAgainAndTheFallenFade) {
    Open();
    Figure().play("attack", 0, false);
    EXPECT_TRUE(Figure().Current(0));
    Pass(1);
    EXPECT_TRUE(Figure().Current(5));
    // The last argument holds the fall back for half a second, so right after the call he still
    // stands.
    Figure().play("death", 0, false, 0.5f);
    EXPECT_TRUE(Figure().Current(5));
    // Long enough for the delay, the fall and the fading after it.
    Pass(3);
    EXPECT_EQ(Figure().Opacity(), 0);
}
