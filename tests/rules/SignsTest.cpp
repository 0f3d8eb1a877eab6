/*
 * Checks which signs a building shows to call the mayor. CheckState works them out from the state
 * of the town and returns three for a building, and Strongest reduces them to one. The tests
 * change one condition after another in the same town, so that later checks build on what earlier
 * ones have set.
 */
#include "Signs.h"

#include "Recruits.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct SignsTest : TownTest {
    SignsTest() {
        // A building of level 0 shows no sign, so the tests need them built.
        for (int id = Building::Church; id <= Building::Harbour; ++id) town.build[id].level = 1;
    }
    static constexpr Helper::Sign None = Helper::Sign::None, Short = Helper::Sign::Short, Ready = Helper::Sign::Ready;
};

TEST_F(SignsTest, AShopTellsOfProductsShelvesAndWorkers) {
    constexpr int sword = 111101, helmet = 231101;
    // Shelf 0 is shared by the shops, but a shop counts its own kind of goods: the helmet
    // satisfies the armour shop and leaves the weapon shop short.
    town.shop[0] = {std::make_shared<shopItemInfo>(shopItemInfo{0, helmet, 1, 500})};
    EXPECT_EQ(Helper::CheckState(Building::WeaponShop), (Helper::Signs{None, Short, None}));
    EXPECT_EQ(Helper::CheckState(Building::ArmourShop), (Helper::Signs{None, None, None}));
    town.craft[Building::WeaponShop] = {{}, {sword, 0}};
    // 4.9 left to work is little enough to count as ready.
    town.workerInfoMap[Building::WeaponShop] = {{7, 4.9f}};
    EXPECT_EQ(Helper::CheckState(Building::WeaponShop), (Helper::Signs{Ready, Short, Ready}));
    EXPECT_EQ(Helper::Strongest(Helper::CheckState(Building::WeaponShop)), Ready);
    // The product, the shelf and the worker are still as before, so the level alone silences the
    // signs.
    town.build[Building::WeaponShop].level = 0;
    EXPECT_EQ(Helper::CheckState(Building::WeaponShop), (Helper::Signs{None, None, None}));
}

TEST_F(SignsTest, TheGuildWaitsForTheFirstRequest) {
    constexpr int cloth = 101, ore = 201;
    town.task = {{cloth, {}}, {ore, {}}};
    EXPECT_EQ(Helper::CheckState(Building::Guild)[0], Short);
    // One request is enough to end the shortage. Without it, full stores of both goods do the
    // same.
    town.task[ore] = {5, 5};
    EXPECT_EQ(Helper::CheckState(Building::Guild)[0], None);
    town.task[ore] = {};
    town.bag = {{cloth, 9999}, {ore, 9999}};
    EXPECT_EQ(Helper::CheckState(Building::Guild)[0], None);
}

TEST_F(SignsTest, AHallTellsWhoWantsToBelongToIt) {
    town.changeClassInfoMap[7] = {7, 31, 0};
    EXPECT_EQ(Helper::CheckState(Building::MagesHall)[0], Ready);
    EXPECT_EQ(Helper::CheckState(Building::PriestsHall)[0], None);
    // A refused wish stays in the map with its class negated, so an entry alone must not raise the
    // sign.
    town.changeClassInfoMap[7].targetClass = -31;  // refused
    EXPECT_EQ(Helper::CheckState(Building::MagesHall)[0], None);
}

TEST_F(SignsTest, OnlyWhatTheMayorCanDoNowCallsHim) {
    const auto lesson = [] { return Helper::CheckState(Building::WarriorsHall)[2]; };
    Hero& hero = AddHero(1, 2, 12);
    town.coin = 100000;
    EXPECT_EQ(lesson(), None) << "he is too young for whatever comes next";
    hero.level = 30;
    EXPECT_EQ(lesson(), Ready);
    town.coin = 0;
    EXPECT_EQ(lesson(), None);
    town.coin = 100000;
    // Level and coins are right again, so the running research is what keeps the hall silent.
    town.skill[200] = {2, 600, Now, 200};
    EXPECT_EQ(lesson(), None) << "the hall is busy";
    // This overwrites the research of skill 200 as well, so the hall is free and the silence has a
    // new reason.
    for (const int skill : {200, 210, 220}) town.skill[skill] = {6};
    EXPECT_EQ(lesson(), None) << "all that he is old enough for is known";

    hero.location = Location::WarriorsHall;
    hero.trainTime = 60;
    // Strongest looks at all three signs, so this holds only while the lesson above is None.
    EXPECT_EQ(Helper::Strongest(Helper::CheckState(Building::WarriorsHall)), None) << "he learns without help";
    hero.location = Location::InnRoom;
    hero.waitTime = 60;
    EXPECT_EQ(Helper::CheckState(Building::Inn)[0], None) << "he sleeps without help";

    EXPECT_EQ(Helper::CheckState(Building::Pub)[0], None);
    Helper::RecruitOrder();
    town.rsp.push_back(NewPerson());
    EXPECT_EQ(Helper::CheckState(Building::Pub)[0], Ready) << "the search has found him";
    while (!DataHelper::FullTown()) Helper::Settle(NewPerson(), 1);
    // The person found is still waiting; the full town alone takes the sign away.
    EXPECT_EQ(Helper::CheckState(Building::Pub)[0], None) << "nobody else can move in";
}

// Points and coins must both be there. With 19, 20 and 1 points the coins alone are missing; with
// both, a known formula of level 20 leaves nothing better to find at workshop level 2.
TEST_F(SignsTest, TheWorkshopCallsWhenItsFurnaceCanBeFilledForBetterGear) {
    constexpr int novice = 999101, level20 = 111201;
    town.build[Building::Workshop].level = 2;
    town.formula = {novice};
    town.studyPoints = {19, 20, 0};
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], None);
    town.studyPoints[2] = 1;
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], None) << "it costs coins, too";
    town.coin = 100000;
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], Ready);
    town.formula.push_back(level20);
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], None);
}
