/*
 * Checks crafting from payment to goods: starting, cancelling, collecting, hurrying and extending
 * a building's queue, then dishes, food prices and workshop orders. The tests set the shared town
 * directly, call Helper or a method of the town, and read the coins, bag, queues and counters it
 * leaves behind. Since the calls build on one another's state, the order of steps within a test
 * matters. Two tests also save and reopen the town to see what survives loading.
 */
#include "Craft.h"

#include "CraftList.h"
#include "Recipes.h"
#include "TownTest.h"
#include "npcbufferConfig.h"

struct CraftTest : TownTest {
    static constexpr int WeaponShop = 5, Farm = 20;
    static constexpr int Sword = 111101, FineSword = 111102, FriedRice = 8104011, Bread = 8117061;
    using Gains = std::vector<std::pair<int, int>>;

    // One sword costs 500 coins and two each of 201 and 301, so this stock pays for one sword,
    // while three of 301 are one too few for a second.
    CraftTest() {
        town.coin = 1000;
        town.bag = {{201, 4}, {301, 3}};
    }
    // Lists the recipes in queue order. An empty place shows up as 0, so the result also tells how
    // many places the queue has.
    std::vector<int> Queue(int building) {
        std::vector<int> recipes;
        for (const auto& slot : town.craft[building]) recipes.push_back(slot.formulaId);
        return recipes;
    }
};

TEST_F(CraftTest, AJobIsPaidWhenItStartsAndGivenBackWhenItIsCancelled) {
    // The base values are 500 coins and 30 seconds: 500 less a twentieth is 475, which leaves 525
    // of 1000, and 30 less a tenth is 27.
    town.townup = {{Research::WeaponTime, 0}, {Research::WeaponPrice, 0}};  // a tenth faster, a twentieth cheaper
    EXPECT_TRUE(Helper::StartCraft(WeaponShop, 0, Sword));
    EXPECT_EQ(town.coin, 525);
    EXPECT_EQ(town.bag, (std::map<int, int>{{201, 2}, {301, 1}}));
    EXPECT_EQ(town.craft[WeaponShop][0].seconds, 27);

    EXPECT_FALSE(Helper::StartCraft(WeaponShop, 1, Sword)) << "crystals are short";
    EXPECT_EQ(Helper::IsEnoughResEx(Sword), -2);
    town.bag[301] = 2;
    // One coin below the price of 475, with materials now sufficient, so coins alone can be the
    // reason for refusal.
    town.coin = 474;
    EXPECT_FALSE(Helper::StartCraft(WeaponShop, 1, Sword)) << "coins are short";
    EXPECT_EQ(Queue(WeaponShop), (std::vector{Sword, 0, 0}));

    // The recipe must match the one in that place, otherwise nothing is cancelled.
    EXPECT_FALSE(Helper::CancelCraft(WeaponShop, 0, FineSword));
    EXPECT_TRUE(Helper::CancelCraft(WeaponShop, 0, Sword));
    // 474 coins plus the 475 paid. The bag gets its two and two back on top of the present 2 and
    // 2.
    EXPECT_EQ(town.coin, 949);
    EXPECT_EQ(town.bag, (std::map<int, int>{{201, 4}, {301, 4}}));
    EXPECT_EQ(Queue(WeaponShop), (std::vector{0, 0, 0}));
}

// The refund comes from what was recorded at the start, not from today's price: 500 + 500 gives
// 1000, where a refund at the cheaper price would give 975. Reopening in between shows that the
// record is saved with the job.
TEST_F(CraftTest, ACancelledJobGivesBackWhatWasPaidEvenIfItWouldBeCheaperNow) {
    ASSERT_TRUE(Helper::StartCraft(WeaponShop, 0, Sword));
    town.townup = {{Research::WeaponPrice, 0}};
    EXPECT_LT(Helper::CraftCoins(Sword), 500);
    town.Save(true);
    ASSERT_TRUE(Reopen());
    EXPECT_TRUE(Helper::CancelCraft(WeaponShop, 0, Sword));
    EXPECT_EQ(town.coin, 1000);
}

TEST_F(CraftTest, FinishedWeaponsGoOnSaleAndTeachTheWorkshop) {
    // Zero and below both count as finished. The job with 9 seconds left stays, moves to the
    // front, and the freed places become empty ones behind it.
    town.craft[WeaponShop] = {{FineSword, -0.5f}, {Sword, 0}, {Sword, 9}};
    Gains gains;
    Random::Script({1, 31, 100, 0, 1, 10, 0});  // ordinary points, then advanced ones
    EXPECT_TRUE(Helper::CollectCraft(WeaponShop, gains));
    // The two weapons must use up exactly the seven scripted draws; a change in the number or
    // order of draws shows here.
    EXPECT_EQ(Random::Scripted(), 0);
    // Each pair is a kind of point, counted from 1, and its amount; the same amounts land in
    // studyPoints, counted from 0.
    EXPECT_EQ(gains, (Gains{{1, 3}, {2, 2}}));
    EXPECT_EQ(town.studyPoints, (std::array{3, 2, 0}));
    EXPECT_EQ(Queue(WeaponShop), (std::vector{Sword, 0, 0}));
    ASSERT_EQ(town.shop[0].size(), 2);
    EXPECT_EQ(town.shop[0][0]->itemKey, FineSword);
    EXPECT_EQ(town.shop[0][0]->price, 2250);
    // The sword still in the queue is not counted, nor is the fine one.
    EXPECT_EQ(Helper::GetEquNum(Sword), 1);
    EXPECT_EQ(town.achievements.GetAchievementValue(16), 2);
    EXPECT_EQ(town.daily[2], 2);
    EXPECT_FALSE(Helper::CollectCraft(WeaponShop, gains));
}

TEST_F(CraftTest, TheFarmCooksThreePortions) {
    Gains gains;
    town.craft[Farm] = {{FriedRice, 0}, {Bread, 0}};
    EXPECT_TRUE(Helper::CollectCraft(Farm, gains));
    EXPECT_TRUE(gains.empty());
    EXPECT_EQ(town.bag[FriedRice], 3);
    EXPECT_EQ(town.bag[Bread], 3);
    for (const auto& [quest, task] : {std::pair{Quest::MealsMade, 7}, {Quest::DrinksMade, 6}}) {
        const int first = achievementConfigMgr::Instance().Group(quest)[0].id;
        // Achievement values are stored one below the configured id. Each reads 1 although three
        // portions went into the bag.
        EXPECT_EQ(town.achievements.GetAchievementValue(first - 1), 1);
        EXPECT_EQ(town.daily[task], 9) << "three are a day's task";
    }
}

TEST_F(CraftTest, DiamondsBuyTimePlacesAndMaterials) {
    // The second job waits while the first still has time left; once the first is hurried to its
    // end, the second no longer counts as waiting.
    town.craft[WeaponShop] = {{Sword, 61}, {Sword, 30}, {}};
    EXPECT_TRUE(Helper::IsCraftWaiting(WeaponShop, 1, Sword));
    // Hurrying 61 seconds costs 4 diamonds, so 3 must fail and 4 must leave nothing.
    town.diamond = 3;
    EXPECT_FALSE(Helper::DoBoostCraft(WeaponShop, 0, Sword));
    town.diamond = 4;
    EXPECT_TRUE(Helper::DoBoostCraft(WeaponShop, 0, Sword));
    EXPECT_EQ(town.diamond, 0);
    EXPECT_FALSE(Helper::DoBoostCraft(WeaponShop, 0, Sword)) << "it is finished";
    EXPECT_FALSE(Helper::IsCraftWaiting(WeaponShop, 1, Sword));

    // The queue has three places here, and the price rises from 100 to 150 with the first one
    // bought. Two purchases make five, the limit for this shop.
    for (const int price : {100, 150}) {
        EXPECT_EQ(Helper::CraftPositionPrice(WeaponShop), price);
        town.diamond = price - 1;
        EXPECT_FALSE(Helper::AddCraftPosition(WeaponShop));
        town.diamond = price;
        EXPECT_TRUE(Helper::AddCraftPosition(WeaponShop));
        EXPECT_EQ(town.diamond, 0);
    }
    town.diamond = 1000;
    EXPECT_FALSE(Helper::AddCraftPosition(WeaponShop)) << "five is all that a small shop has room for";

    // Only the two missing pieces of 301 are charged, 4 diamonds together. They go into the bag
    // and no job is started.
    town.bag = {{201, 2}};
    town.diamond = 3;
    EXPECT_FALSE(Helper::BuyCraftRes(Sword));
    town.diamond = 4;
    EXPECT_TRUE(Helper::BuyCraftRes(Sword));
    EXPECT_EQ(town.bag, (std::map<int, int>{{201, 2}, {301, 2}}));
    EXPECT_TRUE(Helper::IsEnoughRes(Sword));
}

TEST_F(CraftTest, DishesNeedAFarmAndKnownIngredients) {
    const formulaConfig& rice = formulaConfigMgr::Instance()[FriedRice];
    // The farm must be built and task 807 must be present; 802 alone is not enough, as the last
    // check shows.
    town.task = {{807, {}}, {802, {}}};
    EXPECT_FALSE(Helper::IsFoodCanMake(rice, Farm));
    town.build[Farm] = {1};
    EXPECT_TRUE(Helper::IsFoodCanMake(rice, Farm));
    town.task.erase(807);
    EXPECT_FALSE(Helper::IsFoodCanMake(rice, Farm));
}

TEST_F(CraftTest, ARaisedFarmCooksAllItsDishesAtOnce) {
    const auto dishes = [] { return Helper::CraftList(Farm, 0, false).size(); };
    for (const auto& [level, dishesThen] : {std::pair(0, 5u), {1, 12u}}) {
        // The building is set up as under construction and due now, so CompleteBuildings raises it
        // one level and the dishes of the new level become known in the same call.
        town.build[Farm] = {level, 1, Now};
        town.CompleteBuildings();
        EXPECT_EQ(dishes(), dishesThen);
    }
    town.task.clear();  // older games got to know the crops later
    town.Save(true);
    ASSERT_TRUE(Reopen());
    EXPECT_EQ(dishes(), 12);
}

TEST_F(CraftTest, EveryDishAndPotionHasAPrice) {
    constexpr int lifePotion = 8200011;
    EXPECT_EQ(town.foodInfoMap[FriedRice].price, 400);
    EXPECT_EQ(town.foodInfoMap[lifePotion].price, 900) << "the alchemist asks half as much again";
    // Leaves one dish with a price and no potion, so that InitFoodInfoMap has one entry to keep
    // and others to fill in.
    town.foodInfoMap = {{FriedRice, {FriedRice, false, 5}}};
    town.shopSettingInfoMap[18].pricePercent = 80;
    town.InitFoodInfoMap();
    EXPECT_EQ(town.foodInfoMap[FriedRice].price, 5) << "as the player has set it";
    // The potion's base price is 600: 150 percent of it gave 900 before, and 80 percent gives 480.
    EXPECT_EQ(town.foodInfoMap[lifePotion].price, 480);
}

TEST_F(CraftTest, AnOrderOfTheWorkshopRemembersWhatItTook) {
    town.manufactureMap[Sword] = {Now, 60};
    // Negative keys hold the order's figures: -888 the coins, -881 the chance and -882 the
    // quality. Positive keys are things used up, which ManufactureMapItem splits into materials
    // and items.
    town.manufactureItemMap[Sword] = {{-888, 900}, {-881, 3}, {-882, 4}, {301, 12}, {FineSword, 1}};
    const auto order = town.ManufactureMapItem(Sword);
    EXPECT_EQ(std::tie(order.coins, order.chance, order.quality), std::tuple(900, 3, 4));
    EXPECT_EQ(order.materials, std::vector{301});
    EXPECT_EQ(order.items, std::vector{FineSword});
    EXPECT_EQ(town.ManufactureItemNum(Sword), 6);
    // Finishing only sets the remaining time to 0. The order stays until DelManufactureMap removes
    // it, and the count then falls from 6 to 1.
    town.FinishManufacture(Sword);
    EXPECT_EQ(town.manufactureMap[Sword].second, 0);
    town.DelManufactureMap(Sword);
    EXPECT_FALSE(town.IsManufacture(Sword));
    EXPECT_EQ(town.ManufactureItemNum(Sword), 1);
}
