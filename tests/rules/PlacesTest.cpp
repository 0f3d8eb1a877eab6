// What heroes do in the houses of the town, seen from outside: they go in, and when they are back in the street their
// purses, their bags and the logs have changed.
#include "Places.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "nameConfig.h"
#include "skillConfig.h"
#include "wordConfig.h"

// The hero is of class 2 and level 25, and each configured building has level 1. The member hero
// is initialised before the constructor body runs, although it is declared last, so the body may
// fill his purse.
struct PlacesTest : TownTest {
    PlacesTest() {
        for (const buildingConfig& row : buildingConfigMgr::Instance()) town.build[row.type].level = 1;
        town.coin = 100000;
        hero.coin = 100000;
        hero.fatigue = 50;
    }
    // Sends him into the house and lets seconds pass until his state is PersonWalk. A failed
    // ASSERT leaves Visit alone, not the test that called it, so the checks after the call still
    // run.
    void Visit(const State<Hero>& house) {
        hero.stateMachine.ChangeState(house);
        for (int seconds = 0; !hero.stateMachine.IsIn(PersonWalk); ++seconds) {
            ASSERT_LT(seconds, 2000);
            hero.Update(1);
        }
    }
    // Returns a copy, so a test may erase lines from it without touching the town's log.
    std::vector<std::string> Log(int building) { return town.buildingLogs[building]; }
    Hero& hero = AddHero(1, 2, 25);
};

TEST_F(PlacesTest, WhatHeCarriesForTheTownComesToTheGuild) {
    hero.tradeBag = {{999, 5}, {101, 3}};
    const int diamonds = town.diamond;
    Visit(InAssociationl);
    EXPECT_EQ(town.diamond, diamonds + 5);
    EXPECT_EQ(town.bag, (std::map<int, int>{{101, 3}}));
    EXPECT_TRUE(hero.tradeBag.empty());
}

TEST_F(PlacesTest, VisitorsShopAndAreGone) {
    town.AddVisitor();
    std::set<int> seen;
    const auto isVisitor = [](const Hero* hero) { return hero->nameId == nameConfig::Visitor; };
    for (int seconds = 0; std::ranges::any_of(heroes.Heroes(), isVisitor); ++seconds) {
        ASSERT_LT(seconds, 1000);
        heroes.Update(1);
        // The list is read again after each second, since guests vanish from it; -1 stands for a
        // place that is no building.
        for (const Hero* guest : heroes.Heroes())
            if (isVisitor(guest)) seen.insert(PlaceAt(guest->location).building);
    }
    EXPECT_EQ(seen, (std::set<int>{-1, Building::Guild, Building::WeaponShop, Building::ArmourShop,
                                   Building::JewelleryShop, Building::AlchemyShop, Building::TradingCentre}));
    EXPECT_EQ(heroes.Heroes().size(), 1);
}

TEST_F(PlacesTest, TheFarmGrowsWhatIsAskedForByMonth) {
    constexpr int flour = 803;  // best in the months 8 and 9
    // Flour stops at a stock of 100, so 98 leaves room for 2. In the last case 100 coins would pay
    // for one at 90, yet nothing is grown.
    const struct {
        int day, stock, coins, grown;
        float talent;
    } cases[] = {{0, 0, 100000, 4}, {30, 0, 100000, 5}, {0, 98, 100000, 2}, {0, 100, 100000, 0}, {0, 0, 100, 0}};
    for (const auto& [day, stock, coins, grown, talent] : cases) {
        town.calendar.day = day;
        town.bag = {{flour, stock}};
        town.task = {{flour, {4, 4}}, {101, {50, 50}}};
        town.coin = coins;
        town.buildingLogs.clear();
        hero.coin = 0;
        hero.fatigue = 50;
        hero.location = Location::Farm;
        hero.stateMachine.SetCurrentState(&InBuild20);
        hero.FinishMove();
        Random::Script({4, 4});
        hero.Update(1);
        Random::Script({});
        EXPECT_EQ(town.bag[flour], stock + grown);
        EXPECT_EQ(town.task[flour].remaining, std::max(4 - grown, 0));
        EXPECT_EQ(hero.coin, 90 * grown);
        EXPECT_EQ(town.coin, coins - 90 * grown);
        EXPECT_EQ(hero.fatigue, 50 - grown / 2) << "a warrior hardly tires";
        EXPECT_EQ(Log(Building::Farm).size(), grown > 0);
    }
}

TEST_F(PlacesTest, HallsTeachWhatTheTownHasResearched) {
    hero.battleSkills = {{201, 0}};
    // Skill 200 is researched to level 3, while 210 is on its way to level 2 with 60 seconds to
    // go. The level is added to the id, so 203 is the third level of 200.
    town.skill[200] = {3, 0, 0, 200};
    town.skill[210] = {2, 60, Now, 210};  // still runs
    // An extra price for 202, which log[0] must show on top of the study fee.
    town.skillPrice[202] = 50;
    town.coin = 0;
    Visit(InBuild09);
    EXPECT_TRUE(hero.battleSkills.contains(203));
    EXPECT_FALSE(hero.battleSkills.contains(201) || hero.battleSkills.contains(202));
    EXPECT_TRUE(hero.battleSkills.contains(211)) << "the level before is taught meanwhile";
    EXPECT_FALSE(hero.battleSkills.contains(212));
    auto log = Log(Building::WarriorsHall);
    // Lessons in other skills than 200 are dropped, which leaves the steps to 202 and 203 and the
    // course.
    std::erase_if(log,
                  [](const std::string& line) { return line.starts_with("17|") && line.find("s200") == line.npos; });
    ASSERT_EQ(log.size(), 3) << "two lessons and a course";
    EXPECT_EQ(log[0], "17|c2&h10|2|s200|" + std::to_string(skillConfigMgr::Instance().At(200, 2).studyFee + 50));
    // Whatever he pays reaches the town, which began at 0.
    EXPECT_EQ(hero.coin + town.coin, 100000);
    EXPECT_EQ(std::ranges::count(hero.trainParams, 1), 1);

    Clock::Advance(60);
    Visit(InBuild09);
    EXPECT_TRUE(hero.battleSkills.contains(212)) << "though nobody has looked at the finished research";
}

TEST_F(PlacesTest, GodsAnswerThoseOfTheirClass) {
    // Level 1 of the church answers class 2 but not class 3, which needs level 2. A first draw of
    // 49 lets him pray and 50 does not; a third draw of 200 makes an offering of 2000.
    const struct {
        int church, classId;
        std::vector<double> draws;  // prays, devoted, the offering
        int god;
        std::vector<std::string> log;
    } cases[] = {{1, 2, {49, 49, 200}, 1, {"76|c2&h10|2000", "63|c2&h10"}},
                 {1, 3, {49, 49, 200}, -1, {}},
                 {2, 3, {49, 49, 200}, 2, {"76|c3&h10|2000", "64|c3&h10"}},
                 {2, 2, {50}, -1, {}}};
    for (const auto& [church, classId, draws, god, log] : cases) {
        town.build[Building::Church].level = church;
        town.buildingLogs.clear();
        hero.classId = classId;
        hero.prayId = -1;
        hero.stateMachine.ChangeState(InBuild0);
        hero.FinishMove();
        // Set after the change of state, so that these draws are there for the Update that
        // follows.
        Random::Script(draws);
        hero.Update(1);
        EXPECT_EQ(hero.prayId, god);
        EXPECT_EQ(Log(Building::Church), log);
    }
    Visit(OutBuild0);
    EXPECT_EQ(hero.prevLocation, Location::Guild) << "he goes on from there";
}

TEST_F(PlacesTest, TheRevivedLeaveSomething) {
    // With no fee due, a draw of 59 leaves a gift and 60 does not. The giving case stands last
    // because town.bag is not emptied between the cases.
    const struct {
        int fee;
        std::vector<double> draws;
        const char* line;
        int left;
    } cases[] = {{5, {}, "24|c2&h10|5", 0}, {0, {60}, "25|c2&h10", 0}, {0, {59, 0.5}, "56|c2&h10|m120|4", 4}};
    for (const auto& [fee, draws, line, left] : cases) {
        hero.bag = {{120, 10}, {150, 10}, {111101, 20}};
        hero.reviveFee = fee;
        Random::Script(draws);
        hero.stateMachine.ChangeState(OutChurch);
        EXPECT_EQ(Log(Building::Church).back(), line);
        EXPECT_EQ(hero.bag[120], 10 - left);
        EXPECT_EQ(town.bag[120], left);
        EXPECT_EQ(hero.reviveFee, 0);
    }
    // From a single piece the same draws take nothing, so no line is added.
    hero.bag = {{120, 1}};
    Random::Script({59, 0.5});
    hero.stateMachine.ChangeState(OutChurch);
    EXPECT_EQ(Log(Building::Church).size(), std::size(cases)) << "whoever leaves nothing is not written about";
}

TEST_F(PlacesTest, WhoStartsOrIsRecalledSteppedOutOfAHouseAndNotOfHisGrave) {
    hero.bag = {{120, 1000}};
    std::set<int> started, recalled;
    // A hundred rounds let chance reach all six places of each set. Being put at the church must
    // not have the effects of entering OutChurch, hence the full bag and the empty log at the end.
    for (int times = 0; times < 100; ++times) {
        hero.SetDefault();
        hero.StartAnywhere();
        started.insert(hero.location);
        heroes.RecallAll();
        recalled.insert(hero.location);
    }
    using namespace Location;
    EXPECT_EQ(started, (std::set<int>{CityGate, Guild, LeavingInn, WeaponShop, AlchemyShop, Church}));
    EXPECT_EQ(recalled, (std::set<int>{CityGate, Guild, LeavingInn, WeaponShop, ArmourShop, JewelleryShop}));
    EXPECT_EQ(hero.bag[120], 1000);
    EXPECT_TRUE(Log(Building::Church).empty());
}

TEST_F(PlacesTest, WhoIsRecalledFromHisRoomAtTheInnIsRestedAndLeavesItToOthers) {
    // With this draw he is put into no house, so his rest and the freed room must come from the
    // recall itself.
    constexpr double noHouse = 6;
    hero.location = Location::InnRoom;
    hero.fatigue = 0;
    town.hotelIds = {hero.id};
    Random::Script({noHouse});
    heroes.RecallAll();
    EXPECT_FALSE(hero.IsNeedFatigue(1));
    EXPECT_TRUE(town.hotelIds.empty());
}

TEST_F(PlacesTest, HeTakesAFairOfferAndCheatsOnABadOne) {
    using Deal = Hero::Deal;
    // The members hero and town hold the change of each purse. A first draw of 0.4 accepts the
    // offer and 0.99 does not; then 30 cheats, 50 refuses and 51 costs the town its coins without
    // paying him.
    const struct {
        int offer;
        std::vector<double> draws;
        Deal deal;
        int hero, town, sold;
    } cases[] = {{100001, {}, Deal::TooPoor, 0, 0, 0},
                 {500, {0.4}, Deal::Done, 500, -500, 8},
                 {500, {0.99, 30}, Deal::Cheated, 500, -500, 0},
                 {500, {0.99, 50}, Deal::Refused, 0, 0, 0},
                 {500, {0.99, 51}, Deal::Lost, 0, -500, 0}};
    for (const auto& [offer, draws, deal, earned, spent, sold] : cases) {
        hero.bag = {{101, 8}, {990, 50}};
        // The list names 16 and is priced as such, but a deal hands over no more than the 8 in the
        // bag.
        hero.tradeMap = {{101, 16}};  // from richer days
        hero.FreshTradeMap(true);
        EXPECT_EQ(hero.tradeTotal, 16 * 2 * DataHelper::FindMaterial(101)->unitPrice);
        hero.coin = 0;
        town.coin = 100000;
        town.bag.clear();
        Random::Script(draws);
        EXPECT_EQ(hero.DoTrade(offer), deal);
        EXPECT_EQ(hero.coin, earned);
        EXPECT_EQ(town.coin, 100000 + spent);
        EXPECT_EQ(town.bag[101], sold);
        EXPECT_EQ(hero.bag[101], 8 - sold);
    }
}

TEST_F(PlacesTest, HeOffersOnlyWhatHeStillHas) {
    hero.bag = {{101, 50}, {102, 3}};
    hero.tradeMap = {{101, 50}, {102, 3}};
    hero.bag = {{101, 7}};
    // Cuts 101 from 50 to 7, drops 102, which is gone, and prices the list anew.
    hero.ReadyForTrade();
    EXPECT_EQ(hero.tradeMap, (std::map<int, int>{{101, 7}}));
    EXPECT_EQ(hero.tradeTotal, 7 * 2 * DataHelper::FindMaterial(101)->unitPrice);
}

TEST_F(PlacesTest, OtherGoodsAreOthersIndeed) {
    const std::map<int, int> four{{101, 1}, {102, 1}, {103, 1}, {104, 1}};
    hero.bag = hero.tradeMap = four;
    EXPECT_FALSE(hero.HasOtherGoods()) << "he offers all that he has";
    hero.bag[105] = 1;
    ASSERT_TRUE(hero.HasOtherGoods());
    // A free choice would repeat the old list sooner or later; twenty rounds make it likely that
    // such a repeat would show.
    for (int i = 0; i < 20; ++i) {
        const std::map<int, int> before = hero.tradeMap;
        hero.FreshTradeMap(false);
        EXPECT_NE(hero.tradeMap, before);
    }
}

TEST_F(PlacesTest, TicketsAreSavings) {
    auto& bank = town.BankTicket();
    // Ten tickets are left, so the 12 asked for become 10 at 1000 coins. Selling pays 1050 each, 2
    // * 1050 = 2100.
    const int others = bank.soldCount = bank.issuedCount - 10;
    hero.coin = 15000;
    hero.BuyTicket(12);
    EXPECT_EQ(hero.Tickets(), 10) << "there are no more";
    EXPECT_EQ(hero.coin, 5000);
    EXPECT_EQ(town.coin, 110000);
    hero.SellTicket(2);
    EXPECT_EQ(hero.coin, 7100);
    EXPECT_EQ(bank.soldCount, others + 8);
    EXPECT_EQ(Log(Building::Bank), (std::vector<std::string>{"53|c2&h10|10|m990|10000", "52|c2&h10|2|m990|2100"}));
    bank.canBuy = bank.canSell = 0;
    for (int visit = 0; visit < 20; ++visit) Visit(InBuild24);
    EXPECT_EQ(hero.Tickets(), 8);
}

TEST_F(PlacesTest, TheTownHearsEachLineOnce) {
    // 2000 calls let chance reach each line; repeated ones must not be logged again, and the
    // unknown ids below add nothing.
    for (int i = 0; i < 2000; ++i) hero.Say(5, 1);
    const auto said = town.logTown;
    EXPECT_EQ(said.size(), wordConfigMgr::Instance().At(5, 1).lineList.size());
    hero.Say(-1, 1);
    hero.Say(777, 1);
    EXPECT_EQ(town.logTown.size(), said.size());
}
