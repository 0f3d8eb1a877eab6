// What heroes live through outside the town, left to themselves.
#include "BattleTest.h"
#include "Equipment.h"
#include "Life.h"
#include "Places.h"
#include "buildingConfig.h"
#include "itemConfig.h"

// Gives the town buildings of level 3 and a running calendar, so that heroes can look after
// themselves with no player about.
struct AdventureTest : BattleTest {
    AdventureTest() {
        for (const buildingConfig& row : buildingConfigMgr::Instance()) town.build[row.type].level = 3;
        town.calendar.Start();
    }
    // The best that he can use, as from a well-kept shop.
    static void Dress(Hero& hero) {
        constexpr int quality = 5;
        // One pair of score and key for each body part. Pairs compare by score first, so std::max
        // keeps the better piece, and a key of 0 means that nothing fitting was found. Parts count
        // from 1, slots from 0.
        std::array<std::pair<float, int>, 6> best{};
        for (const itemConfig& item : itemConfigMgr::Instance())
            if (const int key = itemConfig::KeyOf(item.id, quality);
                item.part >= 1 && item.part <= 6 && hero.IsCanUse(key))
                best[item.part - 1] = std::max(best[item.part - 1], {Helper::EquSocre(hero, key), key});
        for (int slot = 0; slot < 6; ++slot)
            if (best[slot].second) hero.UpdateEquipment(slot, best[slot].second);
    }
};

TEST_F(AdventureTest, ATripGoesOnWhereItWasSaved) {
    AddParty({2, 3, 4, 5, 2}, 20);
    for (Hero* hero : heroes.Heroes()) {
        Dress(*hero);
        hero->stateMachine.ChangeState(InBattle);
    }
    // Battle and hero are looked up afresh on each call, because a pointer kept from before Reopen
    // could be stale. Without a battle, layer and groups read as 0.
    const auto state = [&] {
        const Battle* battle = battles.GetBattleFromID(1);
        const Hero& hero = *heroes.GetEntityFromID(1);
        return battle ? std::array{hero.location, battle->layer, battle->groupsLeft} : std::array{hero.location, 0, 0};
    };
    // Lives on tick by tick until the party is at the place with its last group of monsters ahead,
    // or merely at the place if floor is -1. The floor is the last two digits of the layer. The
    // limit on ticks turns a party that is stuck into a failure instead of an endless loop.
    const auto liveUntil = [&](int location, int floor) {
        for (int tick = 0; tick < 50000; ++tick) {
            const auto [at, layer, groups] = state();
            if (at == location && (floor == -1 || (layer % 100 == floor && groups == 1))) return true;
            Life::Live(Life::Tick);
        }
        return false;
    };
    for (const auto& [location, floor] :
         {std::pair{Location::Wild, 99}, {Location::Dungeon, 2}, {Location::WayBack, 99}}) {
        ASSERT_TRUE(liveUntil(location, floor)) << location;
        // The trip is saved just before the last group falls, where a lost or repeated group would
        // show. One tick after loading, place, layer and groups have to be what they were.
        const auto before = state();
        town.Save(true);
        ASSERT_TRUE(Reopen());
        Life::Live(Life::Tick);
        EXPECT_EQ(state(), before);
    }
    EXPECT_TRUE(liveUntil(Location::Guild, -1)) << "they are at home again";
    EXPECT_EQ(std::ranges::count(town.buildingLogs[Building::TownHall], "26|c2&h10|p1"), 1) << "they arrived only once";
}

TEST_F(AdventureTest, PartiesWinAndLoseInEveryAreaAndComeHome) {
    // A day is given in seconds and a year in days. The other three are the codes with which the
    // lines of the town hall's log begin.
    constexpr int day = 900, year = 48, reached = 26, fallen = 34, cleared = 35;
    for (int area = 1; area <= 7; ++area) town.duplicate[area * 100] = 1;
    town.worldLevel = 70;
    std::int64_t levels = 0, purses = 0;
    for (int id = 1; id <= 200; ++id) {
        constexpr int classes[] = {2, 3, 4, 5, 2, 22, 31, 41, 52, 21};
        const int level = 1 + id % 70;
        // Heroes up to level 30 take one of the first five classes, those above it one of the last
        // five. Hero 31 has level 32 and index 31 % 5 + 5 = 6, which is class 31.
        Hero& hero = AddHero(id, classes[id % 5 + (level > 30 ? 5 : 0)], level);
        hero.quality = 1 + id % 5;
        hero.MoveIn(level);
        hero.StartAnywhere();
        levels += hero.level;
        purses += hero.coin;
    }
    std::map<std::pair<int, int>, int> log;  // by code and area
    std::map<int, int> daysOut;
    for (int today = 0; today < 2 * year; ++today) {
        // On every fourth day heroes of quality 3 and more get new gear. The rest have to manage
        // with what they get themselves, so that both kinds of party go out.
        if (today % 4 == 0)
            for (Hero* hero : heroes.Heroes())
                if (hero->quality >= 3) Dress(*hero);
        for (int passed = 0; passed < day; passed += Life::Pass) {
            Life::Live(Life::Pass);
            town.Update(Life::Pass);
        }
        // Taking the lines out leaves the log empty, so that none is counted on two days. In
        // "26|c2&h10|p1" stoi stops at the first bar and gives code 26, and the digits after "|p"
        // give area 1.
        for (const std::string& line : std::exchange(town.buildingLogs[Building::TownHall], {}))
            if (const auto area = line.find("|p"); area != std::string::npos)
                ++log[{std::stoi(line), std::stoi(line.substr(area + 2))}];
        for (const Hero* hero : heroes.Heroes()) {
            int& days = daysOut[hero->id];
            // Counts days in a row with a team, and one evening without a team starts it again
            // from 0. Whoever is out for 24 days is taken to be stuck.
            days = hero->teamId == -1 ? 0 : days + 1;
            ASSERT_LT(days, year / 2) << "at " << hero->location;
        }
    }
    for (int area = 1; area <= 7; ++area) {
        EXPECT_GT((log[{reached, area}]), 20) << area;
        EXPECT_TRUE(area == 1 || log.contains({fallen, area})) << area << " is no walk in the woods";
        EXPECT_TRUE(area > 5 || log.contains({cleared, area})) << area << " is for everybody who is well prepared";
    }
    EXPECT_GT(town.monsterIds.size(), 30u);
    const std::int64_t atFirst = purses;
    int emptyHanded = 0;
    for (const Hero* hero : heroes.Heroes()) {
        // Both sums held the values at the start, so they now become start minus end, and a gain
        // is negative. Below -1000 means more than five levels gained per hero on average.
        levels -= hero->level;
        purses -= hero->coin;
        emptyHanded += hero->bag.empty();
    }
    EXPECT_LT(emptyHanded, 5);
    EXPECT_LT(levels, -1000);
    // The loss must be less than half of the first sum, so the heroes together still own more than
    // half of it.
    EXPECT_LT(purses, atFirst / 2) << "they live by what they find";
}
