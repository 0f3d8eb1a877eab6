/*
 * Follows a team from the city gate through its battles and home again, and checks what else can
 * end or change a trip: defeat, a missing member or a recall. Pass moves the heroes on by short
 * updates, EndLeg gives a battle its result and removes it, and ExpectAll compares the state of
 * every hero. They react to a result in their next updates, so a Pass follows each EndLeg.
 */
#include "BattleManager.h"
#include "HeroView.h"
#include "Places.h"
#include "TownTest.h"
#include "buildingConfig.h"

// A team of three at the gate.
struct TripTest : TownTest {
    // The leader is a member with an initializer, so he is registered before this body runs and
    // the order is 2, 1, 3. The team goes by his id, which is also how its battle is found.
    TripTest() {
        for (int id : {1, 3}) AddHero(id, 2, 20);
        leader.memberIds = {1, 3};
        for (Hero* hero : heroes.Heroes()) {
            hero->teamId = 2;
            hero->food = 100;
            hero->stateMachine.ChangeState(InCityGate);
        }
    }
    // The battle of this leg is over.
    void EndLeg(int result) {
        for (Hero* hero : heroes.Heroes()) hero->battleResult = result;
        BattleManager::Instance()->Clear(false);
    }
    void ExpectAll(const State<Hero>& state) {
        for (const Hero* hero : heroes.Heroes()) EXPECT_STREQ(hero->stateMachine.CurrentState()->name, state.name);
    }
    void Pass(int updates) {
        while (updates-- > 0) heroes.Update(0.1f);
    }
    Hero& leader = AddHero(2, 2, 20);
};

TEST_F(TripTest, ThreeBattlesAndTheWayHome) {
    leader.prayId = 1;
    for (const State<Hero>* leg : {&InBattle, &InDuplicate, &BackInBattle}) {
        Pass(4);
        ExpectAll(*leg);
        EXPECT_TRUE(BattleManager::Instance()->GetBattleFromID(2));
        EndLeg(1);
    }
    Pass(2);
    ExpectAll(BackOutCityGate);
    // The delays grow by 0.45 in team order: 0 for the leader, 0.45 for the first member, 0.9 for
    // the second. The tolerance is a little more than one update of 0.1.
    for (const auto& [id, delay] : {std::pair{1, 0.45f}, {2, 0.0f}, {3, 0.9f}}) {
        const Hero& hero = *heroes.GetEntityFromID(id);
        EXPECT_NEAR(hero.tmpWaitingTime, delay, 0.11f);
        EXPECT_EQ(std::tie(hero.teamId, hero.prayId), std::tuple(-1, -1));
    }
    const std::vector<std::string> log = town.buildingLogs[Building::TownHall];
    EXPECT_EQ(log, (std::vector<std::string>{"26|c2&h10|p1", "15|c2&h10"}));
}

TEST_F(TripTest, WhoLosesWakesUpInTheChurch) {
    Pass(4);
    EndLeg(0);
    Pass(2);
    ExpectAll(InChurch);
    EXPECT_TRUE(leader.memberIds.empty());
}

TEST_F(TripTest, NobodyWaitsForEver) {
    heroes.GetEntityFromID(3)->stateMachine.ChangeState(InHotel);
    heroes.GetEntityFromID(1)->LeaveTeam();
    Pass(2);
    EXPECT_EQ(leader.location, Location::LeavingGate);
    EXPECT_NE(heroes.GetEntityFromID(1)->location, Location::LeavingGate) << "without a team he turns back";

    leader.stateMachine.ChangeState(InBattle);
    // 899 updates make 89.9 and the five after them 90.4, so his patience must end in between. The
    // gap leaves room for the rounding of the added floats.
    Pass(899);
    EXPECT_EQ(leader.location, Location::Wild) << "he still waits for the third";
    Pass(5);
    EXPECT_NE(leader.location, Location::Wild);
    EXPECT_EQ(heroes.GetEntityFromID(3)->teamId, -1);
}

TEST_F(TripTest, ARecallIsPaidWhenItBringsThemHome) {
    struct : HeroView {
        void AsksForRecall(const Hero&) override { ++asked; }
        int asked = 0;
    } view;
    town.coin = 100000;
    EXPECT_FALSE(leader.Recall(true, false)) << "they are still in the town";
    EXPECT_EQ(town.coin, 100000);
    Pass(4);
    // The sign of the order does not matter: either way the player is asked first and nobody
    // moves. Passing true as the first argument of Recall stands for his yes.
    for (const int orders : {1011, -11}) {
        leader.expedition = orders;
        EXPECT_FALSE(heroes.GetEntityFromID(3)->Recall(false, false));
    }
    EXPECT_EQ(view.asked, 2) << "they have been sent out";
    EXPECT_TRUE(heroes.GetEntityFromID(3)->Recall(true, false));
    EXPECT_LT(town.coin, 100000);
    EXPECT_EQ(leader.expedition, 0);
    ExpectAll(BackInCityGate);
}

TEST_F(TripTest, WhereATeamGoes) {
    // Dungeons 5 and 6 both have three stars, and the higher one comes first. A draw of 80 keeps
    // it; 81 passes on to dungeon 5 and takes a second draw. Layer 601 is the first of dungeon 6.
    const struct {
        const char* why;
        int level, opened;
        std::map<int, int> stars;
        std::vector<double> draws;
        int memberClass, layer;
    } cases[] = {{"by his level", 35, 7, {}, {}, 2, 401},
                 {"without a warrior closer to home", 35, 7, {}, {}, 3, 301},
                 {"as far as the town knows the way", 35, 2, {}, {}, 2, 201},
                 {"the most starred dungeon", 65, 7, {{3, 1}, {5, 3}, {6, 3}}, {80}, 3, 601},
                 {"or the one after it", 65, 7, {{3, 1}, {5, 3}, {6, 3}}, {81, 0}, 3, 501},
                 {"nothing is opened", 70, 0, {}, {}, 3, 101}};
    for (const auto& [why, level, opened, stars, draws, memberClass, layer] : cases) {
        town.duplicate.clear();
        for (int area = 1; area <= opened; ++area) town.duplicate[area * 100] = 1;
        town.mainQuestInfoMap.clear();
        for (const auto& [area, star] : stars) town.mainQuestInfoMap[area] = {area, star};
        leader.level = level;
        for (int id : leader.memberIds) heroes.GetEntityFromID(id)->classId = memberClass;
        Random::Script(draws);
        leader.ChooseLand();
        EXPECT_EQ(leader.MapIndex(true), layer) << why;
        // An empty script shows that ChooseLand took as many draws as the case expects.
        EXPECT_EQ(Random::Scripted(), 0);
    }
    leader.stationMark = 1;
    leader.mapLayer = 512;
    EXPECT_EQ(leader.MapIndex(false), 599) << "the player has sent him there";
}
