#include "Signs.h"

#include "TownTest.h"
#include "buildingConfig.h"

struct SignsTest : TownTest {
    SignsTest() {
        for (int id = Building::Church; id <= Building::Harbour; ++id) town.build[id].level = 1;
    }
    static constexpr Helper::Sign None = Helper::Sign::None, Short = Helper::Sign::Short, Ready = Helper::Sign::Ready;
};

TEST_F(SignsTest, AShopTellsOfProductsShelvesAndWorkers) {
    constexpr int sword = 111101, helmet = 231101;
    town.shop[0] = {std::make_shared<shopItemInfo>(shopItemInfo{0, helmet, 1, 500})};
    EXPECT_EQ(Helper::CheckState(Building::WeaponShop), (Helper::Signs{None, Short, None}));
    EXPECT_EQ(Helper::CheckState(Building::ArmourShop), (Helper::Signs{None, None, None}));
    town.craft[Building::WeaponShop] = {{}, {sword, 0}};
    town.workerInfoMap[Building::WeaponShop] = {{7, 4.9f}};
    EXPECT_EQ(Helper::CheckState(Building::WeaponShop), (Helper::Signs{Ready, Short, Ready}));
    EXPECT_EQ(Helper::Strongest(Helper::CheckState(Building::WeaponShop)), Ready);
    town.build[Building::WeaponShop].level = 0;
    EXPECT_EQ(Helper::CheckState(Building::WeaponShop), (Helper::Signs{None, None, None}));
}

TEST_F(SignsTest, TheGuildWaitsForTheFirstRequest) {
    constexpr int cloth = 101, ore = 201;
    town.task = {{cloth, {}}, {ore, {}}};
    EXPECT_EQ(Helper::CheckState(Building::Guild)[0], Short);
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
    town.changeClassInfoMap[7].targetClass = -31;  // refused
    EXPECT_EQ(Helper::CheckState(Building::MagesHall)[0], None);
}

TEST_F(SignsTest, TheWorkshopCallsWhenItsFurnaceCanBeFilledForBetterGear) {
    constexpr int novice = 999101, level20 = 111201;
    town.build[Building::Workshop].level = 2;
    town.formula = {novice};
    town.studyPoints = {19, 20, 0};
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], None);
    town.studyPoints[2] = 1;
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], Ready);
    town.formula.push_back(level20);
    EXPECT_EQ(Helper::CheckState(Building::Workshop)[0], None);
}
