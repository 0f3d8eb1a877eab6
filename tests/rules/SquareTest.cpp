/*
 * Checks how heroes gather into teams on the square, wait, pay and set off, and what small events
 * befall them there. Enter puts a hero into the InPlaza state, which makes him join a team or
 * found one under his own id; Live or heroes.Update then lets time pass until the team leaves or
 * breaks up. The results are read from the heroes, the town's purse and the square's log.
 */
#include "Battle.h"
#include "BattleManager.h"
#include "Format.h"
#include "Places.h"
#include "Teams.h"
#include "TownTest.h"
#include "buildingConfig.h"

// Heroes who come to the square one after the other, with a tour behind them.
struct SquareTest : TownTest {
    SquareTest() {
        town.build[Building::Square] = {1};
        town.duplicate = {{100, 1}, {200, 1}, {300, 1}};
    }
    Hero& Enter(int id, int classId = 1, int level = 10) {
        Hero& hero = AddHero(id, classId, level);
        hero.coin = 1000;
        // Class, level and coins must be set before this, as the change of state already finds him
        // a team.
        hero.stateMachine.ChangeState(InPlaza);
        return hero;
    }
    void Live(int seconds) {
        // Two steps of half a second make one second.
        for (int i = 0; i < seconds * 2; ++i) heroes.Update(0.5f);
    }
    std::vector<std::string> Log() { return town.buildingLogs[Building::Square]; }
};

// Level 23 and level 17 join the leader of level 20, three apart, but 24 founds a team of his own.
// Once four are together, hero 6 of class 4 is turned away, and hero 7 of class 22 gets the fifth
// place. The leader is not among his own memberIds.
TEST_F(SquareTest, ATeamGathersAndKeepsItsLastPlaceForAWarrior) {
    const Hero& leader = Enter(1, 3, 20);
    EXPECT_EQ(leader.teamId, 1);
    for (const auto& [id, classId, level, team] :
         {std::tuple{2, 4, 24, 2}, {3, 4, 23, 1}, {4, 5, 17, 1}, {5, 4, 20, 1}, {6, 4, 20, 6}, {7, 22, 20, 1}})
        EXPECT_EQ(Enter(id, classId, level).teamId, team) << id;
    EXPECT_EQ(leader.memberIds, (std::vector{3, 4, 5, 7}));
    EXPECT_EQ(leader.squareTime, 15);
    const auto log = Log();
    EXPECT_TRUE(log[0].starts_with("31|c3&h10|p")) << log[0];
    EXPECT_TRUE(log[2].starts_with("30|c4&h10|c3&h10|p")) << log[2];
}

TEST_F(SquareTest, AFullTeamPaysAndLeavesInAFile) {
    town.coin = 0;
    town.mainQuestInfoMap[1] = {1, 0, 0, 200};
    for (int id = 1; id <= 4; ++id) Enter(id);
    heroes.GetEntityFromID(4)->coin = 30;
    // Shortens the wait to one second.
    heroes.GetEntityFromID(1)->squareTime = 1;
    while (heroes.GetEntityFromID(1)->location == Location::Square) heroes.Update(0.5f);
    // The fare is 100 for each of the four. Hero 4 gives his last 30, and the town still books the
    // full 400.
    EXPECT_EQ(town.coin, 400) << "the poor are paid for";
    EXPECT_EQ(heroes.GetEntityFromID(4)->coin, 0);
    EXPECT_EQ(heroes.GetEntityFromID(1)->coin, 900);
    EXPECT_EQ(Log().back(), "29|c1&h10|p1");
    // Starting below zero lets the first follower have no delay at all; the later ones must start
    // strictly after him and one another.
    float delay = -1;
    for (int id = 2; id <= 4; ++id) {
        const Hero& hero = *heroes.GetEntityFromID(id);
        EXPECT_EQ(hero.targetLocation, Location::LeavingGate);
        EXPECT_EQ(hero.logCounters[Tally::Departures], 1);
        EXPECT_GT(hero.moveDelay, delay);
        delay = hero.moveDelay;
    }
}

TEST_F(SquareTest, ATeamGoesWhereItSaid) {
    for (int area = 4; area <= 7; ++area) town.duplicate[area * 100] = 1;
    town.build[Building::Square].level = 0;            // nothing else happens there
    for (int id = 1; id <= 4; ++id) Enter(id, 3, 75);  // they know every land
    heroes.GetEntityFromID(1)->squareTime = 1;
    const Battle* battle = nullptr;
    for (int i = 0; i < 600 && !battle; ++i) {
        Live(1);
        battle = BattleManager::Instance()->GetBattleFromID(1);
    }
    ASSERT_TRUE(battle);
    // The hundreds of the layer are the land, which the log writes after p. Four arrivals and one
    // departure make five lines, and they must agree on it.
    const std::string land = Format("|p%d", battle->layer / 100);
    EXPECT_EQ(Log().size(), 5u);
    for (const std::string& line : Log()) EXPECT_TRUE(line.ends_with(land)) << line << land;
}

TEST_F(SquareTest, TooSmallATeamBreaksUp) {
    town.coin = 0;
    Enter(1);
    Enter(2);
    // Longer than the 600 seconds which the last test here takes for a whole wait.
    Live(640);
    EXPECT_EQ(town.coin, 0);
    for (int id : {1, 2}) {
        const Hero& hero = *heroes.GetEntityFromID(id);
        EXPECT_EQ(hero.teamId, -1);
        EXPECT_NE(hero.location, Location::Square);
    }
}

TEST_F(SquareTest, WhoIsHomeFromAMissionTravelsOnHisOwnAgain) {
    Hero& hero = AddHero(1);
    hero.stationMark = Hero::Sent;  // as older towns have left him
    hero.stateMachine.ChangeState(InPlaza);
    EXPECT_EQ(hero.teamId, 1);
}

// The first draw picks the event, the second the amount. A loss stops at what the purse holds: of
// 40 coins a hero with 9 loses 9, and one with none has no event logged. Draw 21 leaves a line at
// square level 1 and nothing at level 0.
TEST_F(SquareTest, SmallThingsHappen) {
    Hero& hero = AddHero(1);
    const struct {
        int squareLevel;
        std::vector<double> draws;
        int coins, exp;
        std::vector<std::string> log;
        int purse = 100;
    } cases[] = {{1, {20, 7}, 107, 0, {"101|c1&h10|7"}},
                 {3, {130, 50}, 99, 50, {"103|c1&h10|50"}},
                 {2, {145, 40}, 60, 0, {"104|c1&h10|40"}},
                 {2, {145, 40}, 0, 0, {"104|c1&h10|9"}, 9},
                 {2, {145, 40}, 0, 0, {}, 0},
                 {1, {21}, 100, 0, {"102|c1&h10"}},
                 {0, {21}, 100, 0, {}}};
    for (const auto& [level, draws, coins, exp, log, purse] : cases) {
        town.buildingLogs.clear();
        hero.coin = purse;
        hero.exp = 0;
        Random::Script(draws);
        hero.DoPalzaEnvet(level);
        // Draws that an event has not used must not reach the next case.
        Random::Script({});
        EXPECT_EQ(hero.coin, coins);
        EXPECT_EQ(hero.exp, exp);
        EXPECT_EQ(Log(), log);
    }
}

TEST_F(SquareTest, AWaitingTeamSetsOffSoonerForDiamonds) {
    Hero& away = AddHero(9, 2, 40);
    // He has a team but has not entered the square, and still counts among the leaders.
    away.teamId = 9;
    Hero& leader = Enter(1, 2, 20);
    Enter(2, 3, 20);
    EXPECT_EQ(Helper::TeamLeaders(), (std::vector{&leader, &away}));
    town.diamond = 100;
    EXPECT_FALSE(Helper::HurryTeam(leader)) << "two would not go anyway";
    Enter(3, 4, 20);
    town.diamond = 1;
    EXPECT_FALSE(Helper::HurryTeam(leader)) << "too dear";
    town.diamond = 100;
    EXPECT_TRUE(Helper::HurryTeam(leader));
    // No time has passed since the leader came, so the price is that of the whole wait.
    EXPECT_EQ(town.diamond, 100 - DataHelper::FastBuilding(600));
    // HurryTeam only shortens the wait; the team sets off as time goes on. After that there is
    // nothing left to hurry.
    Live(30);
    EXPECT_NE(leader.location, Location::Square);
    EXPECT_FALSE(Helper::HurryTeam(leader));
}
