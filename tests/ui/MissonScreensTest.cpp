// From the map of the world to a team that walks out of the town.
#include "BattleManager.h"
#include "Clock.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Expeditions.h"
#include "Life.h"
#include "Places.h"
#include "ScreenTest.h"
#include "Teams.h"
#include "UIMisson.h"
#include "UINewTeam.h"
#include "buildingConfig.h"

namespace {

// The town and the heroes are singletons that outlive a test, so they are cleared before the
// fixture fills them and again in the destructor. The reference town is declared last but is bound
// before the constructor's body runs, so it can be used there. Clearing has to come first, since
// it would also wipe the levels, lists and coins set here.
struct MissonScreensTest : ScreenTest {
    static constexpr int Forest = 1;

    MissonScreensTest() {
        EntityManager::Instance()->Clear(false);
        town.Clear(false);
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
    ~MissonScreensTest() override {
        EntityManager::Instance()->Clear(false);
        town.Clear(false);
    }
    DataManager& town = *DataManager::Instance();
};

}  // namespace

TEST_F(MissonScreensTest, ATeamIsMannedPaidAndWalksOut) {
    const std::vector<Hero*> heroes = EntityManager::Instance()->Heroes();
    // SendTeam returns 0 for success and otherwise the number of the reason: 2381 for an empty
    // team, 2097 further down for a town without coins.
    EXPECT_EQ(Helper::SendTeam(0, Forest), 2381) << "nobody is in it";
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(Helper::PlaceHero(0, i, heroes[i]->id));
    // He already stands at place 0, so placing him again moves him and frees the old place, which
    // becomes -1. Nobody can stand in a team twice.
    EXPECT_TRUE(Helper::PlaceHero(0, 4, heroes[0]->id)) << "to a free place";
    EXPECT_EQ(town.Team(0)[0], -1);
    // Place 4 is taken by the first hero, so the two change places: the second goes to 4 and the
    // first to 1, where the second came from. Between teams there is no such move, and the call
    // fails.
    EXPECT_TRUE(Helper::PlaceHero(0, 4, heroes[1]->id)) << "in exchange";
    EXPECT_EQ(town.Team(0)[1], heroes[0]->id);
    EXPECT_FALSE(Helper::PlaceHero(1, 0, heroes[0]->id)) << "he stands in another team";

    town.coin = 0;
    EXPECT_EQ(Helper::SendTeam(0, Forest), 2097);
    town.coin = 100000;
    // Setting out is paid from the town's coins and the heroes receive money, so both purses are
    // compared.
    const std::int64_t purse = heroes[0]->coin;
    EXPECT_EQ(Helper::SendTeam(0, Forest), 0);
    EXPECT_LT(town.coin, 100000);
    EXPECT_GT(heroes[0]->coin, purse);
    // The first hero leads, as place 0 is empty and he is at place 1. The two others are his
    // members; he is not in his own list.
    const Hero* leader = heroes[0];
    EXPECT_EQ(leader->expedition, Forest);
    EXPECT_EQ(leader->memberIds.size(), 2u);
    EXPECT_EQ(town.GetMissonState(Forest), 0);
    EXPECT_FALSE(Helper::IsEmptyTeam(0));
    // Team 0 is on its way, so the next one that is free is team 1.
    EXPECT_EQ(Helper::IdleTeam(), 1);
    // Lets up to 1200 steps of half a second pass, ten minutes of town life, and stops as soon as
    // the leader's battle exists. The limit keeps the test from hanging if they do not arrive.
    for (int i = 0; i < 20 * 60 && !BattleManager::Instance()->GetBattleFromID(leader->id); ++i) Life::Live(0.5f);
    EXPECT_TRUE(BattleManager::Instance()->GetBattleFromID(leader->id)) << "they never arrived";
}

TEST_F(MissonScreensTest, TheMapLeadsToTheTeam) {
    Root()->Add(UIMisson::createNode("UIMisson2.ccbi"));
    Root()->Add(UIMissonAward::createNode("UIMissonAward.ccbi"), 0, Forest);
    Press("Dispatch");
    ASSERT_TRUE(UINewTeam::Self());
    Press("Automatic");
    // The places start empty, so the power can come from nobody but those whom "Automatic" has put
    // there; "Release All" brings it back to 0.
    EXPECT_GE(Helper::TeamPower(0), 1);
    Press("Release All");
    EXPECT_EQ(Helper::TeamPower(0), 0);
}

TEST_F(MissonScreensTest, TheBalloonTakesATeamAwayAndBringsFinds) {
    const std::vector<Hero*> heroes = EntityManager::Instance()->Heroes();
    for (int i = 0; i < 3; ++i) Helper::PlaceHero(0, i, heroes[i]->id);
    constexpr int forestShortly = -11;
    EXPECT_EQ(Helper::SendTeam(0, forestShortly), 0);
    EXPECT_EQ(heroes[1]->location, Location::Wild);
    // The trip is not over yet, so there is no report, and the entry has to stay in offlineMap.
    EXPECT_FALSE(Helper::SettleExpedition());
    ASSERT_EQ(town.offlineMap.size(), 1u);
    Life::Live(0.5f);
    // A whole day is far more than the trip takes. Settling now returns the report, and the
    // leader's expedition is back at 0, so he is free again.
    Clock::Advance(86400);
    const auto report = Helper::SettleExpedition();
    ASSERT_TRUE(report);
    EXPECT_TRUE(report->together);
    EXPECT_FALSE(report->finds.empty());
    EXPECT_EQ(heroes[0]->expedition, 0);
}
