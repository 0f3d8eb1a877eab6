#include "HeroView.h"
#include "Life.h"
#include "Places.h"
#include "TownTest.h"
#include "buildingConfig.h"

struct LifeTest : TownTest {
    LifeTest() {
        for (const buildingConfig& row : buildingConfigMgr::Instance()) town.build[row.type].level = 3;
        town.calendar.Start();
        town.coin = 1000000;
    }
    void Live(int steps, float step) {
        while (steps-- > 0) {
            Clock::Advance(step);
            Life::Live(step);
            town.Update(step);
        }
    }
};

TEST_F(LifeTest, AHeroSeesEveryHouseAndEndsOnTheSquare) {
    InitHero(1, 1, 5, false);
    const Hero& hero = *heroes.Heroes().front();
    std::vector<int> seen;
    float still = 0;
    Vec2 at;
    while (seen.empty() || seen.back() != Location::Square) {
        Live(1, 0.1f);
        const int building = PlaceAt(hero.location).building;
        if (building != -1 && (seen.empty() || PlaceAt(seen.back()).building != building))
            seen.push_back(hero.location);
        still = at == hero.GetPostion() ? still + 0.1f : 0;
        at = hero.GetPostion();
        ASSERT_LT(still, 10) << "in " << hero.stateMachine.CurrentState()->name;
    }
    EXPECT_EQ(seen.front(), Location::Guild);
    std::erase(seen, Location::Guild);  // he also leaves the church by its door
    std::ranges::sort(seen);
    using namespace Location;
    EXPECT_EQ(seen, (std::vector<int>{Church, Square, InnHall, WeaponShop, ArmourShop, JewelleryShop, Pub, AlchemyShop,
                                      Laboratory, Farm, TradingCentre, Bank}));
}

// In the steps in which an absence is made up for.
TEST_F(LifeTest, ATownLivesForYearsAndNobodyIsStuck) {
    struct : HeroView {
        void Arrives(const Hero& hero, int location) override {
            ++guests[location];
            seen[hero.id] = Clock::Now();
        }
        std::map<int, int> guests;
        std::map<int, double> seen;
    } view;
    InitHero(200, 100, 12, true);
    constexpr int days = 480, day = 900;
    for (int today = 0; today < days; ++today) {
        Live(day / Life::Pass, Life::Pass);
        std::erase_if(view.seen, [&](const auto& each) { return !heroes.GetEntityFromID(each.first); });
        for (const Hero* hero : heroes.Heroes())
            ASSERT_LT(Clock::Now() - view.seen.try_emplace(hero->id, Clock::Now()).first->second, 2 * day)
                << "in " << hero->stateMachine.CurrentState()->name << " on day " << today;
    }
    for (int place : kTour) EXPECT_GT(view.guests[place == Location::Inn ? Location::InnHall : place], 1000) << place;
    EXPECT_GT(heroes.GetCount(), 199);
}
