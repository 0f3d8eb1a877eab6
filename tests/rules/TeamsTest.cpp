/*
 * Checks the teams that the player mans in the town hall: who is chosen, what it costs to send
 * them, and who must lose his place. A town team is a row of nine places holding hero ids, with -1
 * for a free one, while a hero's teamId belongs to the teams that heroes form themselves. SendTeam
 * and Explore return 0 when the team is off and another number for what stands in the way. Once
 * out, the team is known by the expedition and memberIds of its leader.
 */
#include "Teams.h"

#include "BattleManager.h"
#include "Dispatch.h"
#include "HeroView.h"
#include "Life.h"
#include "Places.h"
#include "Roster.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct TeamsTest : TownTest {
    // Copies the places into a vector, which can be compared with the expected row as a whole.
    std::vector<int> Places(int team) {
        const auto places = town.Team(team);
        return {places.begin(), places.end()};
    }
};

TEST_F(TeamsTest, TheAutomaticChoiceTakesTheStrongestAndPutsEveryoneInHisRow) {
    // Six heroes are free for five places. Hero 6 is left out in spite of his level of 60, so the
    // choice does not go by level alone.
    for (const auto& [id, classId, level] : {std::tuple{1, 2, 10},
                                             {2, 21, 20},
                                             {3, 2, 30},
                                             {4, 4, 40},
                                             {5, 3, 50},
                                             {6, 1, 60},
                                             {7, 1, 70},
                                             {8, 3, 45},
                                             {9, 2, 55}})
        AddHero(id, classId, level);
    heroes.GetEntityFromID(3)->teamId = 3;
    town.workerInfoMap[5] = {{1, 60, 40}, {2, 30, 40}};
    // Nobody asks the third warrior, who is in a team, nor those at work, as others are free.
    EXPECT_EQ(town.AutoTeamMember(2), 5);
    EXPECT_EQ(Places(2), (std::vector{9, 7, -1, 4, 5, 8, -1, -1, -1})) << "the second adventurer is the weakest";
    EXPECT_EQ(town.GetTeamIndex(7), 2);
    EXPECT_EQ(town.GetFirstHero(2), 9);
    // Hero 3 carries teamId 3, but that puts nobody into the places of town team 3.
    EXPECT_EQ(town.GetFirstHero(3), -1);

    // Now heroes 6 and 7 are the only free ones, so a warrior is called from work: hero 2 with 30
    // left goes before hero 1 with 60. The new choice replaces the old row.
    for (int id : {4, 5, 8, 9}) heroes.GetEntityFromID(id)->teamId = 3;
    EXPECT_EQ(town.AutoTeamMember(2), 3);
    EXPECT_EQ(Places(2), (std::vector{2, 7, 6, -1, -1, -1, -1, -1, -1})) << "the second warrior's work is over first";
}

TEST_F(TeamsTest, SendingATeamPaysItsMembers) {
    town.build[1] = {3};
    for (int id : {1, 2}) {
        Hero& hero = AddHero(id);
        hero.level = 10;
        hero.quality = 3;
        hero.teamId = 1;
        // Heroes 1 and 2 stand at places 3 and 6.
        town.Team(4)[3 * id] = id;
    }
    town.Team(4)[8] = 99;  // has left the town
    std::map<Hero*, int> fees;
    // The total is 2076: two fees of 288 and 1500 for the journey itself, which is in nobody's
    // fee. The id 99 belongs to no hero and adds nothing.
    EXPECT_EQ(Helper::CalTeamNeedCoin(4, fees), 288 + 288 + 1500);
    EXPECT_EQ(fees, (std::map<Hero*, int>{{heroes.GetEntityFromID(1), 288}, {heroes.GetEntityFromID(2), 288}}));
    // With one argument the places are not what counts: nobody was put into town team 1, and it
    // still gives the fee of one hero.
    EXPECT_EQ(Helper::CalTeamNeedCoin(1), 288);
    EXPECT_EQ(Helper::CalTeamNeedCoin(7), 0);
}

TEST_F(TeamsTest, ATeamIsOutAsLongAsItsOrdersLast) {
    Hero& leader = AddHero(1);
    leader.memberIds = {2, 3};
    town.Team(2)[4] = leader.id;
    // Negative orders mean that the team is out just as positive ones do; 0 alone means that it is
    // at home. Empty is therefore said of a team that has a leader in its places.
    for (const auto& [orders, out] : {std::pair{1011, true}, {-11, true}, {0, false}}) {
        leader.expedition = orders;
        EXPECT_EQ(Helper::IsEmptyTeam(2), !out) << "he may lead friends of his own";
    }
}

TEST_F(TeamsTest, WhoSetsOutToExploreIsInTheStreetNoMore) {
    // Declaring the view is enough for it to be told of arrivals, so it must exist before the hero
    // changes state.
    struct : HeroView {
        void Arrives(const Hero&, int location) override { place = location; }
        int place = -1;
    } view;
    Hero& hero = AddHero(1, 2, 20);
    hero.location = Location::Guild;
    hero.stateMachine.ChangeState(PersonWalk);
    EXPECT_EQ(view.place, Location::Street);
    town.coin = 10000;
    town.Team(0)[0] = hero.id;
    EXPECT_EQ(Helper::Explore(0, -11), 0);
    EXPECT_EQ(view.place, Location::Wild);
}

TEST_F(TeamsTest, WhoHasDoneHisWorkGoesWithHisPay) {
    town.coin = 10000;
    for (const int id : {1, 2, 3}) {
        AddHero(id, 2, 10);
        town.Team(0)[id] = id;
    }
    // Hero 2 has one second of work left and 7000 coins to come.
    auto& place = town.workerInfoMap[Building::WeaponShop].emplace_back(2, 1.0f, 7000);
    EXPECT_EQ(Helper::SendTeam(0, 1), 3007) << "he still works";
    town.Update(1);
    EXPECT_EQ(Helper::SendTeam(0, 1), 0);
    // At least, because SendTeam pays him a fee on top of his wages.
    EXPECT_GE(heroes.GetEntityFromID(2)->coin, 7000);
    // The place is emptied but stays in the list, which is why the reference still holds.
    EXPECT_EQ(place.heroId, 0) << "somebody else may work there";
    EXPECT_EQ(heroes.GetEntityFromID(2)->logCounters[Tally::Departures], 1);
}

TEST_F(TeamsTest, ATeamIsPaidInTheOrderOfItsPlaces) {
    constexpr int hope = 9103;  // a fifth more, so that chance decides about the last coin
    town.coin = 10000;
    for (int id = 1; id <= 6; ++id) {
        Hero& hero = AddHero(id, 2, 10);
        hero.talents[hope] = 0;
        hero.UpdateEffects();
    }
    // The second team stands in falling order of ids, so paying by id instead of by place would
    // give the odd coin to the wrong hero.
    const std::vector<int> teams[] = {{1, 2, 3}, {6, 5, 4}};
    for (int team = 0; team < 2; ++team) {
        std::ranges::copy(teams[team], town.Team(team).begin());
        // The fee lies between 121 and 122. The draw of 0 rounds it up for the first place, and
        // the draws of 1 round it down for the others.
        Random::Script({0, 1, 1});
        EXPECT_EQ(Helper::SendTeam(team, 1), 0);
        std::vector<std::int64_t> purses;
        for (const int id : teams[team]) purses.push_back(heroes.GetEntityFromID(id)->coin);
        EXPECT_EQ(purses, (std::vector<std::int64_t>{122, 121, 121}));
    }
}

TEST_F(TeamsTest, TeamsThatTheTownHallDoesNotAllowGoHome) {
    town.build[1] = {1};
    // Teams count from 0, so open - 1 is the last one allowed and open the first too many. Their
    // leaders have the ids open and open + 1.
    const int open = DataHelper::GetOpenTeamCount();
    for (int team : {open - 1, open}) {
        Hero& leader = AddHero(1 + team);
        leader.memberIds = {leader.id};
        leader.expedition = 1011;
        town.Team(team)[0] = leader.id;
    }
    town.Save(true);
    town.Clear(false);
    ASSERT_TRUE(town.Load());
    // Clear has removed the old heroes, so they are looked up anew instead of through references
    // from before.
    EXPECT_EQ(town.GetFirstHero(open - 1), open);
    EXPECT_EQ(town.GetFirstHero(open), -1);
    EXPECT_EQ(heroes.GetEntityFromID(open)->expedition, 1011);
    EXPECT_EQ(heroes.GetEntityFromID(open + 1)->expedition, 0);
}

TEST_F(TeamsTest, WhoLeavesTheTownLosesHisPlaces) {
    Hero& hero = AddHero(5);
    town.Team(0)[2] = town.Team(9)[8] = 5;
    town.Team(9)[7] = 6;
    town.changeClassInfoMap = {{5, {5, 21, 3}}, {6, {6, 21, 3}}};
    EXPECT_EQ(Helper::UpdateJobNum(0, false), std::vector{&hero});
    Helper::RemoveHero(hero);
    // Of ninety places the one of hero 6 remains taken: both places of hero 5 have been freed, one
    // in each team.
    EXPECT_EQ(std::ranges::count(town.teamIds, -1), 89);
    EXPECT_EQ(town.changeClassInfoMap.size(), 1);
    EXPECT_TRUE(Helper::UpdateJobNum(-1, false).empty());
    EXPECT_EQ(heroes.GetEntityFromID(5), &hero) << "he still walks to the gate";
}

TEST_F(TeamsTest, NobodyIsAskedToPayForWhoIsLeaving) {
    Hero &dead = AddHero(1), &sleeper = AddHero(2), &trainee = AddHero(3), &leader = AddHero(4), &worker = AddHero(5);
    dead.location = Location::Church;
    sleeper.location = Location::InnRoom;
    trainee.location = Location::WarriorsHall;
    dead.churchTime = sleeper.waitTime = trainee.trainTime = 600;
    leader.teamId = 4;
    town.workerInfoMap[Building::WeaponShop] = {{5, 600, 100}};
    // Six questions, one for each kind of payment. The casts give them one type, which std::array
    // needs to deduce its own.
    const auto priced = [&] {
        return std::array{Helper::FilterByRevive().size(),
                          Helper::FilterByRest().size(),
                          Helper::FilterTrainHerosByBuild(Building::WarriorsHall).size(),
                          Helper::TeamLeaders().size(),
                          std::size_t{worker.IsWorkState()},
                          std::size_t{Helper::CalTeamNeedCoin(4) > 0}};
    };
    EXPECT_EQ(priced(), (std::array<std::size_t, 6>{1, 1, 1, 1, 1, 1}));
    // The times of 600 are not reset by the test, so it is the leaving that must take these heroes
    // off the lists.
    for (Hero* hero : {&dead, &sleeper, &trainee, &leader, &worker}) Helper::RemoveHero(*hero);
    EXPECT_EQ(priced(), (std::array<std::size_t, 6>{}));
}

TEST_F(TeamsTest, TheChurchHasBedsForTheDead) {
    // The time must be more than 5 seconds, as 5.0 no longer counts, and the third hero is in
    // another place.
    for (const auto& [id, location, seconds] : {std::tuple{1, 6, 5.1f}, {2, 6, 5.0f}, {3, 5, 60.0f}}) {
        AddHero(id).location = location;
        heroes.GetEntityFromID(id)->churchTime = seconds;
    }
    EXPECT_EQ(Helper::FilterByRevive(), std::vector{heroes.GetEntityFromID(1)});
    // Level 0 has as many beds as level 1.
    for (const auto& [level, beds] : {std::pair{0, 15}, {1, 15}, {3, 25}}) {
        town.build[0] = {level};
        EXPECT_EQ(Helper::MaxReviveCount(), beds);
    }
}

TEST_F(TeamsTest, ATeamIsMannedPaidAndWalksOut) {
    constexpr int forest = 1, nobodyInIt = 2381, noCoins = 2097;
    town.build[Building::TownHall] = {3};
    for (const int id : {1, 2, 3}) AddHero(id, 2);
    EXPECT_EQ(Helper::SendTeam(0, forest), nobodyInIt);
    for (const int id : {1, 2, 3}) EXPECT_TRUE(Helper::PlaceHero(0, id, id));
    // Hero 1 goes from place 1 to 4, then hero 2 from 2 to 4, which sends hero 1 to place 2. In
    // the end places 2, 3 and 4 hold heroes 1, 3 and 2, and the leader's memberIds follow that
    // order.
    EXPECT_TRUE(Helper::PlaceHero(0, 4, 1)) << "to a free place";
    EXPECT_EQ(town.Team(0)[1], -1);
    EXPECT_TRUE(Helper::PlaceHero(0, 4, 2)) << "in exchange";
    EXPECT_EQ(town.Team(0)[2], 1);
    EXPECT_FALSE(Helper::PlaceHero(1, 0, 1)) << "he stands in another team";

    EXPECT_EQ(Helper::SendTeam(0, forest), noCoins);
    town.coin = 100000;
    EXPECT_EQ(Helper::SendTeam(0, forest), 0);
    const Hero& leader = *heroes.GetEntityFromID(1);
    EXPECT_GT(leader.coin, 0);
    // The town spends more than the three fees, as the journey costs something, too.
    EXPECT_LT(town.coin, 100000 - 3 * leader.coin);
    EXPECT_EQ(leader.expedition, forest);
    EXPECT_EQ(leader.memberIds, (std::vector{3, 2})) << "by their places";
    EXPECT_FALSE(Helper::IsEmptyTeam(0));
    EXPECT_EQ(Helper::IdleTeam(), 1);
    // 1200 steps of half a second give them 600 seconds to arrive.
    for (int i = 0; i < 20 * 60 && !BattleManager::Instance()->GetBattleFromID(1); ++i) Life::Live(0.5f);
    EXPECT_TRUE(BattleManager::Instance()->GetBattleFromID(1)) << "they never arrived";
}
