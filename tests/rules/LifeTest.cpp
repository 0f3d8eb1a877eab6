// Towns that live by themselves, seen from outside.
#include "Craft.h"
#include "HeroView.h"
#include "Life.h"
#include "Places.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "itemConfig.h"
#include "skillConfig.h"

// A town with every building at level 3 and plenty of coins. Tests call Live over and over to let
// time pass, and the long one calls Govern once a day to keep goods, requests and work places from
// running out.
struct LifeTest : TownTest {
    LifeTest() {
        town.Clear(false);  // it is in no slot, so no day ends with saving it
        Found();
    }
    void Found() {
        for (const buildingConfig& row : buildingConfigMgr::Instance()) town.build[row.type].level = 3;
        town.calendar.Start();
        town.coin = 1000000;
        town.UpdateBankTicket();
        for (int area = 1; area <= 7; ++area) town.duplicate[area * 100] = 1;
    }
    void Live(float seconds) {
        // The clock goes first, so that heroes and town act at the new time.
        Clock::Advance(seconds);
        Life::Live(seconds);
        town.Update(seconds);
    }
    // What a good mayor does every day.
    void Govern() {
        // Whoever has left in the meantime is passed over; the list is emptied afterwards, so that
        // no wish is granted twice.
        for (const auto& [id, wish] : town.changeClassInfoMap)
            if (Hero* hero = heroes.GetEntityFromID(id)) hero->ChangeClass(hero->classId, wish.targetClass);
        town.changeClassInfoMap.clear();
        for (const itemConfig& item : itemConfigMgr::Instance())
            if (const int key = itemConfig::KeyOf(item.id, 2);
                item.part >= 1 && item.part <= 6 && Helper::GetEquNum(key) < 2)
                Helper::EquAutoSale(key, 1);
        for (const formulaConfig& recipe : formulaConfigMgr::Instance())
            if (recipe.type >= formulaConfig::Potion) town.bag[recipe.id] = 100;
        for (const materialConfig& material : materialConfigMgr::Instance())
            if (material.tradeClass == 1) town.task[material.id] = {50, 50}, town.bag[material.id] = 0;
        for (const skillConfig& skill : skillConfigMgr::Instance())
            if (skill.hallBuildingId > 0) town.skill[skill.id] = {6, 0, 0, skill.id};
        // Resizing keeps whoever already works in the first five places, where assigning a new
        // list would dismiss them.
        for (int shop : {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop, Building::AlchemyShop})
            town.workerInfoMap[shop].resize(5);
    }
};

TEST_F(LifeTest, AHeroSeesEveryHouseAndEndsOnTheSquare) {
    InitHero(1, 1, 5, false);
    const Hero& hero = *heroes.Heroes().front();
    std::vector<int> seen;
    float still = 0;
    Vec2 at;
    while (seen.empty() || seen.back() != Location::Square) {
        Live(Life::Tick);
        // A house counts once when he enters it, although it may have several locations, such as
        // the hall and the rooms of the inn; -1 is no house at all.
        const int building = PlaceAt(hero.location).building;
        if (building != -1 && (seen.empty() || PlaceAt(seen.back()).building != building))
            seen.push_back(hero.location);
        // Seconds without moving; a change of position starts the count again. The 900 allowed are
        // one whole day.
        still = at == hero.GetPostion() ? still + Life::Tick : 0;
        at = hero.GetPostion();
        ASSERT_LT(still, 900) << "in " << hero.stateMachine.CurrentState()->name;
    }
    EXPECT_EQ(seen.front(), Location::Guild);
    std::erase(seen, Location::Guild);  // he also leaves the church by its door
    // The order of his tour does not matter, so the list below is in ascending order of locations.
    std::ranges::sort(seen);
    using namespace Location;
    EXPECT_EQ(seen, (std::vector<int>{Church, Square, InnHall, WeaponShop, ArmourShop, JewelleryShop, Pub, AlchemyShop,
                                      Laboratory, Farm, TradingCentre, Bank}));
}

TEST_F(LifeTest, ATownLivesForTenYears) {
    // Notes how often each place is reached and when each hero last arrived somewhere. It exists
    // before InitHero, so that the first arrivals count too.
    struct : HeroView {
        void Arrives(const Hero& hero, int location) override {
            ++guests[location];
            seen[hero.id] = Clock::Now();
        }
        std::map<int, int> guests;
        std::map<int, double> seen;
    } view;
    std::set<int> lines;
    InitHero(200, 100, 12, true);
    // Half a year is 24 * 900 = 21600 seconds. A whole one has 48 days, so the 480 days below are
    // ten years.
    constexpr int day = 900, halfAYear = 24 * day;  // the longest dungeons take a season
    for (int today = 0; today < 480; ++today) {
        Govern();
        for (int passed = 0; passed < day; passed += Life::Pass) Live(Life::Pass);
        // Otherwise an id that is given out again would start with the old arrival time.
        std::erase_if(view.seen, [&](const auto& each) { return !heroes.GetEntityFromID(each.first); });
        // A hero who has not arrived anywhere yet is entered with the present time, so his waiting
        // starts now; the others keep their last arrival.
        for (const Hero* hero : heroes.Heroes())
            ASSERT_LT(Clock::Now() - view.seen.try_emplace(hero->id, Clock::Now()).first->second, halfAYear)
                << "in " << hero->stateMachine.CurrentState()->name << " on day " << today;
        // Each line begins with the number of its kind, and stoi stops at the bar: "04|c2" gives
        // 4.
        for (const auto& [building, log] : town.buildingLogs)
            for (const std::string& line : log) lines.insert(std::stoi(line));
        town.buildingLogs.clear();
    }
    for (int place : kTour) EXPECT_GT(view.guests[place == Location::Inn ? Location::InnHall : place], 1000) << place;
    for (int line : {2,  3,  4,  5,  7,  8,  10, 11, 14, 15, 16, 17, 18, 19,  20,  21,  22,  23,  24,  26,  29,  30,
                     31, 32, 33, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49, 50,  51,  52,  53,  58,  59,  60,  61,  62,
                     63, 64, 65, 66, 67, 68, 69, 70, 73, 74, 75, 76, 77, 101, 102, 103, 104, 105, 106, 107, 108, 109})
        EXPECT_TRUE(lines.contains(line)) << "nobody has ever written line " << line;
    for (const int deed : std::initializer_list<int>{
             Quest::WeaponsSold, Quest::ArmourSold, Quest::JewellerySold, Quest::MealsSold, Quest::DrinksSold,
             Quest::PotionsSold, Quest::Vegetables, Quest::Meat, Quest::WorldLevel, Quest::HeroQuality + 1})
        EXPECT_EQ(town.achievements.GetAchievementState(&achievementConfigMgr::Instance().Group(deed).front()),
                  AchievementHelper::Reached)
            << "nothing has counted for achievement " << deed;

    // The sums have 64 bits: 430 heroes with nearly 5000000 coins each would already come to the
    // limit of 32 bits.
    std::int64_t coins = 0, goods = 0, levels = 0;
    for (const Hero* hero : heroes.Townsmen()) {
        coins += hero->coin;
        levels += hero->level;
        for (const auto& [key, count] : hero->bag) goods += count;
        EXPECT_LT(hero->coin, 5000000);
    }
    for (const auto& [owner, offers] : town.shop) goods += std::ssize(offers);
    const int people = heroes.GetCount();
    EXPECT_GE(people, 200);
    EXPECT_GT(levels / people, 20);
    EXPECT_GT(coins / people, 1000);
    EXPECT_LT(goods / people, 500);
}

TEST_F(LifeTest, ItGoesOnWhereItWasSaved) {
    // The constructor's town is in no slot, but this test needs saving. It is reopened for that,
    // and Found has to run again on what comes out.
    ASSERT_TRUE(Reopen());
    Found();
    InitHero(60, 60, 12, true);
    std::set<int> places;
    for (int visit = 0; visit < 100; ++visit) {
        for (int passed = 0; passed < 60; passed += Life::Pass) Live(Life::Pass);
        // Copies, not pointers, because reopening loads the heroes anew; the id links the two.
        std::map<int, HeroRecord> before;
        for (const Hero* hero : heroes.Townsmen()) before.emplace(hero->id, *hero);
        town.Save(true);
        ASSERT_TRUE(Reopen());
        ASSERT_EQ(heroes.Townsmen().size(), before.size());
        for (const Hero* hero : heroes.Townsmen()) {
            const HeroRecord& was = before.at(hero->id);
            EXPECT_EQ(std::tie(hero->teamId, hero->memberIds, hero->coin, hero->exp, hero->path, hero->visitMap),
                      std::tie(was.teamId, was.memberIds, was.coin, was.exp, was.path, was.visitMap));
            // A member may stand elsewhere after loading, so the place is compared only for heroes
            // without a team.
            const bool caughtUp = hero->teamId != -1;  // with his leader
            EXPECT_TRUE(caughtUp || hero->location == was.location);
            places.insert(hero->location);
        }
    }
    EXPECT_GT(places.size(), 20);
    EXPECT_TRUE(places.contains(Location::WayBack)) << "whole trips have been made";
}
