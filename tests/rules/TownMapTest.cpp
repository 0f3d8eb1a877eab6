/*
 * Checks how people find their way in town: DoPathing gives the points of a walk between two
 * places, and NextActionPos picks the next place for a hero or visitor. The choice depends on
 * where he stands, his team, his fatigue, the houses in town.build and what he has seen already.
 */
#include "Places.h"
#include "TownMap.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "nameConfig.h"

struct TownMapTest : TownTest {};

// The points run backwards, from the goal to the start. Guild is point 5: it comes first on the
// way from CityGate and last on the way to WeaponShop.
TEST_F(TownMapTest, TheWayFromDoorToDoor) {
    using namespace Location;
    const struct {
        int from, to;
        std::vector<int> points;
    } ways[] = {{CityGate, Guild, {5, 27, 28, 41, 42}},
                {Guild, WeaponShop, {18, 17, 16, 19, 44, 28, 27, 5}},
                {Guild, ArmourShop, {12, 13, 43, 19, 44, 28, 27, 5}},
                {Square, LeavingGate, {42, 41, 28, 27, 6}},
                {LeavingInn, Guild, {5, 27, 28, 41, 14, 8}},
                {Bank, Church, {0, 34, 35}},
                {Guild, Guild, {5, 5}}};
    for (const auto& [from, to, points] : ways) EXPECT_EQ(TownMap::DoPathing(from, to), points) << from << " " << to;
}

TEST_F(TownMapTest, TheTourGoesOnUntilAllIsSeen) {
    Hero& hero = AddHero(1);
    hero.fatigue = 100;
    for (const auto& [from, to] : {std::pair{Location::CityGate, Location::Guild},
                                   {Location::Church, Location::Guild},
                                   {Location::Guild, Location::Church},
                                   {Location::Square, Location::Guild}}) {
        hero.location = from;
        EXPECT_EQ(TownMap::NextActionPos(hero, false), to) << from;
    }
    hero.teamId = 1;
    EXPECT_EQ(TownMap::NextActionPos(hero, false), Location::LeavingGate);
    hero.teamId = -1;

    town.build = {{Building::Inn, {1}}, {Building::Pub, {1}}, {Building::WarriorsHall, {1}}};
    hero.ResetVisitMap();
    hero.location = Location::Guild;
    hero.fatigue = 29;
    EXPECT_EQ(TownMap::NextActionPos(hero, false), Location::Inn) << "he is tired";
    std::vector<int> seen;
    // Asking with false only looks ahead; asking with true also marks the place as seen, without
    // which this loop would not end. He is put back in the guild each round, because the choice
    // depends on where he stands.
    while (TownMap::NextActionPos(hero, false) != Location::Square) {
        seen.push_back(TownMap::NextActionPos(hero, true));
        hero.location = Location::Guild;
    }
    // The test fixes what the tour covers, not its order.
    std::ranges::sort(seen);
    EXPECT_EQ(seen, (std::vector<int>{Location::Church, Location::Inn, Location::Pub})) << "no hall before level 10";
    hero.nameId = nameConfig::Visitor;
    EXPECT_EQ(TownMap::NextActionPos(hero, false), Location::Guild);
}

TEST_F(TownMapTest, VisitorsGoOnlyWhereAHouseStands) {
    for (const auto& [house, place] : {std::pair{Building::WeaponShop, Location::WeaponShop},
                                       {Building::AlchemyShop, Location::AlchemyShop},
                                       {Building::Pub, Location::Guild}}) {
        // Each round needs one visitor and one house. A pub is no goal for a visitor, so he is
        // sent to the guild.
        SendVisitorsAway();
        town.build = {{house, {1}}};
        town.AddVisitor();
        Hero& visitor = *heroes.Heroes().back();
        visitor.location = Location::CityGate;
        EXPECT_EQ(TownMap::NextActionPos(visitor, false), place);
    }
}
