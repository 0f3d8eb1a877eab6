/*
 * Checks what a hero's needs cost him: a bed at the inn, meals, drinks and potions, and his return
 * from death. The tests set his purse and the state of the town, let him act, and then compare
 * both purses with the building's last log line, since what he pays has to arrive in the town.
 * Scripted draws replace chance in the order in which the rules use them, so one draw more or less
 * shifts all that follow.
 */
#include "TownTest.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

struct NeedsTest : TownTest {
    // He moves in anew for each test and takes id 1, so further heroes start from 2.
    Hero& hero = AddHero(1, 2, 10);
    std::string LastLine(int building) {
        const auto& log = town.buildingLogs[building];
        // A building without any entry gives an empty string, since back() must not be called on
        // an empty log.
        return log.empty() ? "" : log.back();
    }
};

TEST_F(NeedsTest, TheInnHasRoomsForWhoCanPayAndComesInTime) {
    // The rows stand on both sides of each limit: 99 coins don't pay for a room but 100 do, 15
    // guests fill the inn at level 1 but not at level 2, and 20 fill that as well. A room means
    // 300 seconds of sleep, going without one 600.
    const struct {
        int occupied, coins, level;
        float seconds;
        const char* line;
    } cases[] = {{14, 100, 0, 300, "07|c2&h10|100"},
                 {14, 99, 1, 600, "08|c2&h10"},
                 {15, 100, 1, 600, "09|c2&h10"},
                 {15, 150, 2, 300, "07|c2&h10|150"},
                 {20, 900, 2, 600, "09|c2&h10"}};
    for (const auto& [occupied, coins, level, seconds, line] : cases) {
        town.build[Building::Inn] = {level};
        town.hotelIds.clear();
        town.coin = 0;
        hero.coin = coins;
        EXPECT_EQ(hero.AddFatigueEvent(occupied), seconds);
        EXPECT_EQ(LastLine(Building::Inn), line);
        EXPECT_EQ(town.coin + hero.coin, coins);
        // Only a hero who got a room is entered in the list, so its size is 1 or 0.
        EXPECT_EQ(town.hotelIds.size(), seconds == 300);
    }
    hero.talents[9026] = 0;
    // The talent was written straight into the map and has no effect until this has run.
    hero.UpdateEffects();
    hero.bag[8200111] = 1;
    hero.coin = 0;
    // Without coins he would sleep for 600 seconds; talent and potion together leave 35 percent of
    // that. The log names the potion without its last digit.
    EXPECT_EQ(hero.AddFatigueEvent(0), 210) << "deep sleep and a potion";
    EXPECT_EQ(hero.bag[8200111], 0);
    EXPECT_EQ(LastLine(Building::Inn), "73|c2&h10|i820011");
}

TEST_F(NeedsTest, DiamondsEndEveryWait) {
    town.diamond = 5;
    town.hotelIds = {1, 2};
    town.workerInfoMap[5] = {{0, 0, 0}, {1, 61, 40}};
    hero.waitTime = hero.churchTime = hero.trainTime = 61;
    bool (Hero::*const ways[])() = {&Hero::Rest, &Hero::Revive, &Hero::FinishTrain, &Hero::FinishWork};
    for (const auto way : ways) {
        // Ending a wait of 61 seconds costs 4 diamonds, whichever wait it is. With 3 the call
        // fails and must not take them.
        town.diamond = 3;
        EXPECT_FALSE(std::invoke(way, hero));
        EXPECT_EQ(town.diamond, 3);
        town.diamond = 4;
        EXPECT_TRUE(std::invoke(way, hero));
        EXPECT_EQ(town.diamond, 0);
    }
    EXPECT_EQ(hero.waitTime + hero.churchTime + hero.trainTime + hero.GetWorkTime(), 0);
    // Leaving early also frees his bed; the other guest keeps his.
    EXPECT_EQ(town.hotelIds, std::vector{2});
    EXPECT_EQ(hero.fatigue, 120);
    EXPECT_TRUE(hero.IsWorkState()) << "his pay still waits for him";
}

TEST_F(NeedsTest, HeEatsWhatIsServedAndCarriesPotionsAway) {
    constexpr int dish = 8104011, potion = 8200101, medicine = 8200161;
    hero.coin = 100000;
    hero.fatigue = 119;
    town.coin = 0;
    // Each script holds the draws of one purchase and is set anew before the next.
    Random::Script({0});  // he gives no party
    EXPECT_FALSE(hero.Ai_BuyFood(Building::Inn)) << "there is nothing to eat";
    for (int key : {dish, potion, medicine}) {
        town.bag[key] = 2;
        town.foodInfoMap[key] = {key, true, 100};
    }
    town.townup[Research::MealIncome] = 0;
    Random::Script({0, 0, 3, 0});
    EXPECT_TRUE(hero.Ai_BuyFood(Building::Inn));
    EXPECT_EQ(town.bag[dish], 1) << "of two portions three can't be had, so he takes one";
    // From 119 the meal takes him only to 120, where fatigue is full.
    EXPECT_EQ(hero.fatigue, 120);
    EXPECT_EQ(hero.waitTime, 3);
    EXPECT_EQ(hero.coin + town.coin, 100000);
    // The dish is marked at 100, but the finished research makes it bring more, and the hero pays
    // the difference.
    EXPECT_GT(town.coin, 100);
    EXPECT_EQ(hero.logCounters[Tally::InnVisits], 1);
    EXPECT_EQ(hero.logCounters[Tally::CoinsSpent], town.coin);

    Random::Script({0, 2, 0});
    EXPECT_TRUE(hero.Ai_BuyFood(Building::AlchemyShop));
    EXPECT_EQ(hero.bag, (std::map<int, int>{{potion, 2}}));
    EXPECT_EQ(LastLine(Building::AlchemyShop), "40|c2&h10|2|i820010|200");
    // The potions are sold out by now, so the same draws lead him to the medicine.
    Random::Script({0, 2, 0});
    EXPECT_TRUE(hero.Ai_BuyFood(Building::AlchemyShop));
    EXPECT_EQ(town.bag[medicine], 1) << "a medicine is taken at once, and singly";
    EXPECT_EQ(hero.bag.size(), 1);
    EXPECT_EQ(LastLine(Building::AlchemyShop), "75|c2&h10|i820016|100");
    // One portion is still in the bag; what isn't on sale can't be bought.
    town.foodInfoMap[medicine].onSale = false;
    EXPECT_FALSE(hero.Ai_BuyFood(Building::AlchemyShop));
}

TEST_F(NeedsTest, TheRichTreatTheirFriends) {
    town.build[Building::Pub] = {2};
    town.coin = 0;
    // The limit is sharp: with 20,000 coins he treats nobody and pays nothing, with one more he
    // spends 18,000.
    for (const auto& [coins, paid] : {std::pair{20000, 0}, {20001, 18000}}) {
        hero.coin = coins;
        Random::Script({95, 9, 2});
        EXPECT_EQ(hero.Ai_BuyFood(Building::Pub), paid > 0);
        EXPECT_EQ(town.coin, paid);
    }
    EXPECT_EQ(LastLine(Building::Pub), "54|c2&h10|18000");
}

TEST_F(NeedsTest, DeathCostsCoinsAFeeAndTime) {
    hero.location = Location::Church;
    hero.coin = 2000;
    hero.bag[8200101] = 1;
    town.coin = 0;
    Random::Script({10});
    hero.EnterChurch();
    // He first loses a tenth of his coins, 200 of 2,000, and then pays the fee out of the rest.
    EXPECT_EQ(hero.coin, 2000 - 200 - 1200);
    EXPECT_EQ(hero.reviveFee, 1200);
    EXPECT_EQ(town.coin, 1200);
    EXPECT_EQ(hero.churchTime, 46) << "a potion halves it";
    EXPECT_EQ(LastLine(Building::Church), "3|c2&h10|200|46");
    EXPECT_EQ(hero.HeroState(), 3);
    // Even 47 seconds, more than the 46 he has to wait, only bring the time to its end; the next
    // update wakes him.
    EXPECT_FALSE(hero.UpdateChurchTime(47));
    EXPECT_TRUE(hero.UpdateChurchTime(1)) << "he comes round one update later";

    for (int id = 2; id <= 16; ++id) {
        AddHero(id).location = Location::Church;
        heroes.GetEntityFromID(id)->churchTime = 60;
    }
    Random::Script({10});
    hero.EnterChurch();
    // Of his 600 coins 60 are lost, and the fee takes the remaining 540, though it would be
    // higher.
    EXPECT_EQ(hero.reviveFee, 540) << "all that he has left";
    EXPECT_EQ(hero.coin, 0);
    // This is four times the 46 from before: no potion halves the time now, and the lack of a bed
    // doubles it.
    EXPECT_EQ(hero.churchTime, 184) << "there are more dead than beds";
}

TEST_F(NeedsTest, TheUnluckiestLoseAPieceOfTheirGear) {
    constexpr int sword = 111101;
    const struct {
        std::vector<double> draws;
        int coins;
        bool lost;
    } cases[] = {{{2, 0}, 0, true}, {{3}, 0, false}, {{3}, 5000, true}, {{6, 1}, 5000, false}, {{10}, 5000, false}};
    int count = 0;
    for (const auto& [draws, coins, lost] : cases) {
        hero.UpdateEquipment(0, sword);
        hero.coin = coins;
        // A row with a single draw uses it twice, so {3} is scripted as 3, 3.
        Random::Script({draws[0], draws.back()});
        hero.EnterChurch();
        EXPECT_EQ(hero.GetEqu(0), lost ? -1 : sword);
        // The town counts lost pieces over all rows, so the expected number grows along: 1, 1, 2,
        // 2, 2.
        EXPECT_EQ(town.dropEqu[sword], count += lost);
        EXPECT_EQ(LastLine(Building::Church).find("i11110") != std::string::npos, lost);
    }
    EXPECT_EQ(town.buildingLogs[Building::TownHall].size(), 2u) << "it is in the news";
    hero.equState[0] = 1;
    // These draws cost him the sword in the first row.
    Random::Script({2, 0});
    hero.EnterChurch();
    EXPECT_EQ(hero.GetEqu(0), sword) << "the player has locked it";
}
