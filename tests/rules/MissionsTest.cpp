/*
 * Checks how missions and expeditions pass from one state to the next, and how heroes and teams
 * are tied to them. The board is a flat list of 25 pairs, an id and its state, where an id of -1
 * marks an empty place and a positive state names the team under way. Expeditions are kept apart
 * from it, under the id of their leader, and end by the clock. Where chance matters, scripted
 * draws fix the outcome.
 */
#include "Dispatch.h"
#include "Expeditions.h"
#include "MissonBoard.h"
#include "Places.h"
#include "TownTest.h"
#include "npcbufferConfig.h"

struct MissionsTest : TownTest {
    static constexpr int Open = DataManager::missonOpen, Won = DataManager::missonWon;
    // Missions depend on the level of building 1: at level 0 a draw leaves the board empty.
    MissionsTest() { town.build[1] = {1}; }

    // The first two places; all others must be empty.
    std::vector<int> Board() {
        EXPECT_EQ(town.missonIds.size(), 50);
        // Two places take four of the 50 entries, so 46 are left, and a mission that strays into a
        // later place is noticed here.
        EXPECT_EQ(std::ranges::count(town.missonIds.begin() + 4, town.missonIds.end(), -1), 46);
        return {town.missonIds.begin(), town.missonIds.begin() + 4};
    }
};

TEST_F(MissionsTest, EachMissionOpensTheNextAndIsWonOnce) {
    EXPECT_TRUE(town.IsCanAccecpt(1011));
    EXPECT_FALSE(town.IsCanAccecpt(1012));
    EXPECT_FALSE(town.IsCanAccecpt(5));
    town.SetMissonState(1011, Won);
    // Winning a second time must change nothing: the record still has one entry for 1011.
    town.SetMissonState(1011, Won);
    EXPECT_FALSE(town.IsCanAccecpt(1011));
    EXPECT_TRUE(town.IsCanAccecpt(1012));
    EXPECT_EQ(town.missonRecord, (std::map<int, int>{{1011, 0}}));
}

TEST_F(MissionsTest, OnlyTheFirstPlacesAreClearedWhenAMissionEnds) {
    // An area that isn't on the board yet takes a free place. After 25 of them the board is full,
    // and the 26th is refused with 0.
    for (int area = 1; area <= 25; ++area) EXPECT_EQ(town.SetMissonState(area, 0), 1);
    EXPECT_EQ(town.SetMissonState(26, 0), 0);
    // Areas 2 and 4 are won and leave the board, so asking for them gives -100. Area 2 had entries
    // 2 and 3, the first gap, and that is where 26 moves in.
    for (int area : {1, 2, 4, 5}) town.SetMissonState(area, area % 2 == 0 ? Won : Open);
    EXPECT_EQ(town.GetMissonState(1), Open);
    EXPECT_EQ(town.GetMissonState(2), -100);
    EXPECT_EQ(town.GetMissonState(4), -100);
    EXPECT_EQ(town.GetMissonState(5), Open);
    EXPECT_EQ(town.SetMissonState(26, 3), 1);
    EXPECT_EQ(town.missonIds[2], 26);
}

TEST_F(MissionsTest, ANewDrawKeepsWhatIsUnderWay) {
    // After the 4 come pairs of a pick and a chance: pick 0 with 41 fails, pick 0 with 40
    // succeeds, so 40 is still within the chance. Only 1011 can be had, so the draw ends with one
    // mission instead of four.
    Random::Script({4, 0, 41, 0, 40});  // four are wanted; the only one is missed, then taken
    RefreshMisson(town.missonIds);
    EXPECT_EQ(Random::Scripted(), 0);
    EXPECT_EQ(Board(), (std::vector{1011, Open, -1, -1}));
    EXPECT_EQ(town.missonRefreshTime, 1800);
    EXPECT_FALSE(CanRefreshMission()) << "it would be the same again";

    // State 3 means that the third team is on its way, so this mission outlives the new draw. The
    // dungeon's entry does not, although it has a team too.
    town.SetMissonState(1011, 3);
    town.SetMissonState(2, 4);  // a dungeon
    RefreshMisson(town.missonIds);
    EXPECT_EQ(Board(), (std::vector{1011, 3, -1, -1}));

    town.SetMissonState(1011, Won);
    EXPECT_TRUE(CanRefreshMission());
    RefreshMisson(town.missonIds);
    EXPECT_EQ(Board(), (std::vector{1012, Open, -1, -1}));

    town.build[1].level = 0;
    RefreshMisson(town.missonIds);
    EXPECT_EQ(Board(), (std::vector{-1, -1, -1, -1}));
}

TEST_F(MissionsTest, AnAbsenceDrawsOnceAndCountsTowardsTheNextDraw) {
    struct : TownView {
        void MissionsChanged() override { ++draws; }
        int draws = 0;
    } map;
    // What goes beyond the end counts towards the next 1,800 seconds. With 1,000 left and 4,000
    // gone, 3,000 are over; one whole period drops out, 1,200 remain, and 1,800 - 1,200 = 600.
    for (const auto& [left, elapsed, after] :
         {std::tuple{100, 99, 1}, {100, 100, 1800}, {100, 500, 1400}, {1000, 4000, 600}}) {
        town.missonRefreshTime = left;
        town.UpdateMissonRefreshTime(elapsed);
        EXPECT_EQ(town.missonRefreshTime, after) << elapsed;
    }
    // Three of the four rows reach zero. The last passes through two periods and still draws once.
    EXPECT_EQ(map.draws, 3) << "an open map shows the new missions";
    // The longer waits fit a price of one for 20 seconds: 100 / 20 = 5 and 1,800 / 20 = 90. A wait
    // of 30 seconds costs 3, more than that rate would give.
    for (const auto& [left, price] : {std::pair{30, 3}, {100, 5}, {1800, 90}}) {
        town.missonRefreshTime = left;
        EXPECT_EQ(MissionRefreshPrice(), price);
    }
}

TEST_F(MissionsTest, AMissionWithoutItsTeamIsOpenAgain) {
    for (int id : {1, 2, 3}) {
        AddHero(id).teamId = id;
        heroes.GetEntityFromID(id)->expedition = 1010 + id;
        town.Team(id)[4] = id;
    }
    AddHero(4);  // was left behind by the third team
    town.Team(3)[5] = 4;
    // A positive state must name a team whose members are all on that mission. Team 1 is out on
    // 1011, so 1012 can't have it too; team 3 has a member who stayed behind; team 5 is empty, and
    // there is no team 77. A won mission is left as it is.
    town.missonIds = {1011, 1, 1012, 1, 1013, 3, 1014, 5, 1015, 77, 1016, Won};
    town.missonIds.resize(50, -1);
    town.CheckMissonIds();
    for (const auto& [id, state] :
         {std::pair{1011, 1}, {1012, Open}, {1013, Open}, {1014, Open}, {1015, Open}, {1016, Won}})
        EXPECT_EQ(town.GetMissonState(id), state) << id;
}

TEST_F(MissionsTest, AFreshStartCallsEveryTeamBack) {
    for (const bool emptyBoard : {false, true}) {
        Hero& hero = AddHero(7 + emptyBoard);
        hero.teamId = hero.id;
        hero.stationMark = 999999;
        town.Team(3)[8] = hero.id;
        town.offlineMap[9] = {-11, Now};
        town.missonRefreshTime = 5;
        for (int id : {1011, 2}) town.SetMissonState(id, 3);
        town.ClearMisson(emptyBoard);
        // The id alone tells that a place is empty: its state reads Open in both rounds. Dungeon 2
        // is gone either way.
        EXPECT_EQ(Board(), (std::vector{emptyBoard ? -1 : 1011, Open, -1, -1}));
        EXPECT_EQ(town.GetTeamIndex(hero.id), -1);
        EXPECT_EQ(hero.teamId, -1);
        EXPECT_EQ(hero.stationMark, 0);
        EXPECT_TRUE(town.offlineMap.empty());
        EXPECT_EQ(town.missonRefreshTime, 1800);
    }
}

TEST_F(MissionsTest, ExpeditionsEndByTheClock) {
    Heard begun(News::ExplorationStarted), ended(News::ExplorationEnded);
    // An entry of 0 stands for a finished research. The 4,860 seconds below are nine tenths of
    // 5,400.
    town.townup[Research::ExplorationTime] = 0;  // a tenth faster
    town.UpdateOfflineMap(7, -13);
    town.UpdateOfflineMap(9, 21);
    // Neither 14 nor 99991 starts anything, so leader 8 doesn't turn up among those who are due.
    // For 21 the news carries the number with its sign turned.
    town.UpdateOfflineMap(8, 14);
    town.UpdateOfflineMap(8, 99991);
    EXPECT_EQ(begun.numbers, (std::vector{-13, -21}));
    EXPECT_EQ(town.ExpeditionSecondsLeft(7), 4860);
    Clock::Advance(4860);
    EXPECT_EQ(town.LeadersWhoAreDue(), (std::vector{7, 9}));
    town.EndExpedition(7);
    EXPECT_EQ(ended.numbers, std::vector{-13});
    EXPECT_EQ(town.LeadersWhoAreDue(), std::vector{9});

    // Hero 10 is listed by his leader and shares in what is learned; hero 11 belongs to no team
    // and must get nothing.
    for (const int id : {9, 10, 11}) AddHero(id).teamId = id < 11 ? 9 : -1;
    heroes.GetEntityFromID(9)->memberIds = {10};
    Helper::SettleExpedition();
    // Experience is a running total, so the start of level 1 is taken off to leave what this
    // journey taught.
    for (const auto& [id, learned] : {std::pair{9, 150}, {10, 150}, {11, 0}})
        EXPECT_EQ(heroes.GetEntityFromID(id)->exp - DataHelper::HeroTotalExpByLev(1), learned) << id;
}

TEST_F(MissionsTest, AreasOpenOneAfterAnother) {
    // Counting stops at the first gap: with 100 and 800 won, only one area is open. One is open
    // even when nothing has been won.
    for (const auto& [areas, opened] :
         {std::pair{std::map<int, int>{{100, 1}, {200, 1}, {300, 0}}, 2}, {{{100, 1}, {800, 1}}, 1}, {{}, 1}}) {
        town.duplicate = areas;
        EXPECT_EQ(town.MapOpendCount(), opened);
        EXPECT_TRUE(town.IsMapOpened(opened));
        EXPECT_FALSE(town.IsMapOpened(opened + 1));
    }
}

TEST_F(MissionsTest, TheBalloonTakesATeamAwayAndBringsFinds) {
    constexpr int forestShortly = -11;
    town.coin = 100000;
    for (const int id : {1, 2, 3}) {
        AddHero(id, 2);
        Helper::PlaceHero(0, id, id);
    }
    EXPECT_EQ(Helper::SendTeam(0, forestShortly), 0);
    EXPECT_EQ(heroes.GetEntityFromID(2)->location, Location::Wild);
    EXPECT_FALSE(Helper::SettleExpedition());
    Clock::Advance(86400);
    // This has to be a copy, since settling the expedition fills the bag that it is compared with.
    const std::map<int, int> before = town.bag;
    const auto report = Helper::SettleExpedition();
    ASSERT_TRUE(report);
    EXPECT_EQ(heroes.GetEntityFromID(1)->expedition, 0);
    EXPECT_FALSE(heroes.GetEntityFromID(1)->IsHired()) << "his time is his own again";
    // Reloading before the comparison shows that the finds were stored together with the end of
    // the expedition, and not merely kept in memory.
    ASSERT_TRUE(Reopen());  // who closes the game now loses nothing
    EXPECT_TRUE(report->together);
    int materials = 0;
    for (const auto& [kind, id, count] : report->finds) {
        if (kind != RewardKind::Material) continue;
        ++materials;
        EXPECT_EQ(DataHelper::CountOf(town.bag, id) - DataHelper::CountOf(before, id), count) << id;
    }
    EXPECT_GT(materials, 0);
    const auto coins = std::ranges::find(report->finds, RewardKind::Coins, &Reward::kind);
    ASSERT_NE(coins, report->finds.end());
    EXPECT_GE(coins->count, 6000) << "from three chests of each sort";
}
