// What happens between the fights: groups and floors, meals, loot, and what a battle brings in the end.
#include "BattleTest.h"
#include "Format.h"
#include "Monsters.h"
#include "News.h"
#include "Turns.h"
#include "buildingConfig.h"

struct MarchTest : BattleTest {
    // Ends the battle at once.
    void EndWith(Battle& battle, Team::team_color fallen) {
        // Only the health goes; the battle notices it in an Update, so callers have to run some
        // before they look at the result.
        Team& side = fallen == Team::Heroes ? battle.Heroes() : battle.Monsters();
        for (BattleView::Pool& row : side.rows) row.left = 0;
    }
    Hero& hero(int id) { return *heroes.GetEntityFromID(id); }
    static std::vector<int> MonstersOf(int army) {
        // Unused places keep the -1 and are dropped, so the list can be compared with the monsters
        // of a battle.
        std::vector<int> monsters(Team::Places, -1);
        Helper::MonsterFromCsv(monsters, army);
        std::erase(monsters, -1);
        return monsters;
    }
    static std::vector<int> MonstersOf(Battle& battle) {
        std::vector<int> monsters;
        for (const Fighter& fighter : battle.Monsters().Members())
            monsters.push_back(static_cast<const Monster&>(fighter).config.id);
        return monsters;
    }
};

TEST_F(MarchTest, APartyGoesFromGroupToGroupAndFloorToFloor) {
    AddParty({2, 3}, 60);
    Battle& battle = Begin(101);
    std::vector<int> layers;
    for (int step = 0; step < 20000 && !battle.finished; ++step) {
        if (layers.empty() || layers.back() != battle.layer) layers.push_back(battle.layer);
        battles.Update(0.1f);
    }
    EXPECT_EQ(layers, (std::vector{101, 102, 103}));
    EXPECT_EQ(hero(2).battleResult, 1);
    EXPECT_TRUE(hero(2).team) << "his battle lasts until the register lets go of it";
    // The finished battle stayed registered until now; this Update lets it go and tells so once.
    Heard heard(News::FightsChanged);
    battles.Update(0.1f);
    EXPECT_EQ(heard.numbers.size(), 1u);
    EXPECT_FALSE(hero(2).team);
}

TEST_F(MarchTest, EndsEvenWhenNobodyHasAWholePointOfHealthLeft) {
    AddParty({2, 2}, 30);
    Battle& battle = Begin(199);
    battle.groupsLeft = 1;
    for (Team* side : {&battle.Heroes(), &battle.Monsters()}) {
        // One point of 1000 gives a fighter 1 * 400 / 1000 = 0.4 of his 400, so nobody has a whole
        // point, yet the fight has to come to an end.
        side->rows[0] = {1, 1000};
        for (Fighter& fighter : side->Members()) fighter.attr.hpMax = 400;
    }
    Finish();
}

TEST_F(MarchTest, FoodHealsAndRaisesRowsAtItsPrice) {
    AddParty({2, 2, 2, 3}, 10);
    for (int id = 1; id <= 3; ++id) hero(id).teamIndex = id - 1;
    hero(4).teamIndex = 3;
    Battle& battle = Begin(101);
    Team& side = battle.Heroes();
    // Row one has three heroes, row two has one. Raising the first costs 3 * 60 = 180, so 200
    // leaves 20, and 90 raises it by half. With 12 each of the three has 4 units, worth 4 * 5 = 20
    // percent: 50 becomes 70. In winter on layer 501 the last tenth costs 3 * 2 * 1.4 = 8.4, so 8
    // are used up and still fill it. Raising costs 180 * 1.4 = 252 there, which leaves 148 of 400.
    const struct {
        int day, layer;
        std::array<int, 2> percent;  // of the rows' health
        float food, left;
        std::array<int, 2> after;
    } cases[] = {
        {12, 101, {0, 100}, 200, 20, {100, 100}},  // 60 for each of the three
        {12, 101, {50, 100}, 12, 0, {70, 100}},    // a twentieth for each unit that one of them has
        {12, 101, {0, 100}, 90, 0, {50, 100}},     // half of what standing up costs
        {12, 101, {0, 50}, 0, 0, {0, 50}},
        {36, 501, {90, 100}, 8, 0, {100, 100}},     // enough to heal more than there is to heal, but not for its price
        {36, 501, {0, 100}, 400, 148, {100, 100}},  // in winter and in that town 40 percent more
        {36, 199, {0, 100}, 400, 220, {100, 100}},  // but not on a road
        {12, 101, {100, 50}, 100, 90, {100, 100}},
    };
    for (const auto& [day, layer, percent, food, left, after] : cases) {
        town.calendar.day = day;
        battle.layer = layer;
        for (int row = 0; row < 2; ++row) side.rows[row] = {percent[row] * 10, 1000};
        side.food = food;
        side.UpdateFood();
        SCOPED_TRACE(Format("%d%%, %d%%, food %d", percent[0], percent[1], int(food)));
        EXPECT_NEAR(side.food, left, 0.01f);
        // What is left is shared out evenly: 20 make 5 for each of the four.
        EXPECT_NEAR(hero(4).food, left / 4, 0.01f);
        for (int row = 0; row < 2; ++row) EXPECT_NEAR(side.rows[row].left, after[row] * 10, 1);
    }
}

TEST_F(MarchTest, BadLuckTakesItsShareOfEachChanceAndGoodLuckAddsToIt) {
    constexpr int lucky = 9009, unlucky = 9011, fights = 30000;  // 5 points more, 20 % less
    Hero& hunter = AddParty({2, 2}, 60);
    // Loots one group in each pass without fighting for it. The battle is called off and released
    // by Update, so that the next Begin makes a new one.
    const auto found = [&](std::initializer_list<int> talents) {
        hunter.talents.clear();
        for (const int talent : talents) hunter.talents[talent] = 0;
        hunter.bag.clear();
        for (int fight = 0; fight < fights; ++fight) {
            Begin(199).Monsters().ArmyDrop();
            battles.CallOff(hunter);
            battles.Update(0.1f);
        }
        double cloth = 0;
        for (const auto& [id, count] : hunter.bag) cloth += id < 600 ? count : 0;
        return cloth;
    };
    constexpr double few = 1.5, many = 4;  // pieces, as a rule, in 15 and in 3 of 100 groups
    // The usual find is 15 * 1.5 + 3 * 4 = 34.5, so dividing by this scale makes the later results
    // read as pieces in 100 groups.
    const double usual = found({}) / (15 * few + 3 * many);
    EXPECT_NEAR(found({unlucky}) / usual, 0.8 * (15 * few + 3 * many), 1.5);
    // Bad luck acts first: 15 becomes 12 and then 17, 3 becomes 2.4 and then 7.4, which makes 25.5
    // + 29.6 = 55.1. The other way round, 16 and 6.4 would give 49.6, far outside the tolerance.
    EXPECT_NEAR(found({unlucky, lucky}) / usual, (12 + 5) * few + (2.4 + 5) * many, 1.5);
}

TEST_F(MarchTest, ABeatenGroupPaysEverybodyHisPart) {
    Hero& hunter = AddParty({2}, 3);
    town.worldLevel = 10;
    town.SetMainQusetStar(1, 0);
    town.AddMainQuestStatePoint(1, 95);  // so active that all loot is doubled
    Battle& battle = Begin(199);
    hunter.attr.luk = 260;  // a quarter more
    const int purse = hunter.coin, exp = hunter.exp, coins = town.coin, known = town.worldExp;
    // ArmyDrop draws these in exactly this order, so one draw more or less in it shifts the
    // meaning of all that follow.
    Random::Script({
        15, 1, 1, 2, 4,                     // one treasure box of two, with two pieces of cloth
        1, 0,                               // a wild find comes with them
        14, 1,                              // coins, and no part of one more for the town
        100, 100, 100, 100, 100, 100, 1, 1  // nothing wears off, and no part of a find counts
    });
    battle.Monsters().ArmyDrop();
    EXPECT_EQ(Random::Scripted(), 0);
    // Two pieces of cloth are doubled to 4, and a quarter more for luck makes 5.
    EXPECT_EQ(hunter.bag, (std::map<int, int>{{101, 5}, {701, 1}}));
    EXPECT_EQ(hunter.coin - purse, 12);
    EXPECT_EQ(town.coin - coins, 2) << "a fifth of it";
    EXPECT_EQ(hunter.exp - exp, 4) << "he is two levels above them";
    EXPECT_EQ(town.worldExp - known, 2);
    EXPECT_EQ(hunter.logCounters[Tally::MonstersBeaten], 1);
    battle.Monsters().ArmyDrop();
    EXPECT_EQ(hunter.logCounters[Tally::MonstersBeaten], 1) << "only once";
}

TEST_F(MarchTest, ATownLearnsLessFromWhoIsAboveHisMission) {
    constexpr int misson = 1041, lastFloor = 709;
    for (const auto& [level, learned] : {std::pair{30, 30}, {35, 18}, {60, 0}}) {
        // A fresh town each time, because its experience is compared as a whole. At level 35 only
        // 18 of the 30 are left, at 60 nothing.
        OpenSlot(0);
        AddParty({21}, level).expedition = misson;
        Begin(lastFloor).Monsters().ArmyDrop();
        EXPECT_EQ(town.worldExp, learned) << level;
    }
}

TEST_F(MarchTest, MissionsAreWonOnTheWayHomeAndLostAnywhere) {
    constexpr int misson = 1011, dungeon = 2, lastDungeon = 7;
    const int open = DataManager::missonOpen, won = DataManager::missonWon;
    // A mission is won only by beating the last group on the way back; winning inside leaves its
    // state at 0, and a defeat in either place opens it again. A dungeon is reported as soon as
    // its last floor is won.
    const struct {
        int task, layer, location;
        Team::team_color fallen;
        int state;   // -100: not on the board, as dungeons are
        int reward;  // coins for the town
        std::string log;
    } cases[] = {
        {misson, 199, Location::Wild, Team::Monsters, 0, 0, ""},
        {misson, 10101, Location::Dungeon, Team::Heroes, open, 0, "34|c2&h10|p101|1"},
        {misson, 10101, Location::Dungeon, Team::Monsters, 0, 0, ""},
        {misson, 199, Location::WayBack, Team::Monsters, won, 5000, "130|c2&h10|p101|5000|76"},
        {misson, 199, Location::WayBack, Team::Heroes, open, 0, ""},
        {dungeon, 207, Location::Dungeon, Team::Monsters, -100, 0, "131|c2&h10|p2|7|p3"},
        {lastDungeon, 709, Location::Dungeon, Team::Monsters, -100, 0, "35|c2&h10|p7|7"},
        {dungeon, 299, Location::WayBack, Team::Monsters, -100, 0, ""},
    };
    for (const auto& [task, layer, location, fallen, state, reward, log] : cases) {
        OpenSlot(0);
        AddParty({2, 3, 4}, 25);
        town.worldLevel = 30;
        town.teamIds[0] = 1;
        if (task == misson) town.SetMissonState(task, 0);
        town.SetMainQusetStar(dungeon, 2);
        town.buildingLogs.clear();
        hero(1).expedition = task;
        hero(1).location = location;
        hero(1).worldExpGiven = 7;
        Battle& battle = Begin(layer);
        battle.groupsLeft = 1;
        const int coins = town.coin, purse = hero(3).coin, exp = hero(3).exp, mood = hero(3).moodPoint;
        town.AddMainQuestStatePoint(dungeon, 50);
        EndWith(battle, fallen);
        for (int step = 0; step < 100 && !battle.finished; ++step) battles.Update(0.1f);

        SCOPED_TRACE(Format("task %d on layer %d", task, layer));
        EXPECT_TRUE(battle.finished);
        EXPECT_EQ(town.GetMissonState(task), state);
        EXPECT_EQ(town.coin - coins, reward);
        const bool home = location == Location::WayBack, lost = fallen == Team::Heroes;
        // The task ends at home or with a defeat. After a victory inside it goes on, since the way
        // back is still ahead.
        EXPECT_EQ(hero(1).expedition, home || lost ? 0 : task);
        EXPECT_EQ(hero(2).battleResult, fallen == Team::Monsters);
        EXPECT_EQ(hero(3).coin - purse, task == dungeon && home ? 2000 : 0) << "the bounty";
        // The bounty costs 5 of the 50 state points; a mission leaves them alone.
        EXPECT_EQ(town.mainQuestInfoMap[dungeon].statePoints, task == dungeon && home ? 45 : 50);
        EXPECT_EQ(hero(3).moodPoint - mood, lost ? -10 : 3);
        EXPECT_EQ(hero(3).exp - exp, reward > 0 ? 230 : 0) << "what the mission teaches";
        // Keeps just the lines whose number starts with 3 or 13, as the expected ones do, and
        // drops reports of other kinds.
        std::erase_if(town.buildingLogs[1],
                      [](const std::string& line) { return !line.starts_with('3') && !line.starts_with("13"); });
        EXPECT_EQ(town.buildingLogs[1], log.empty() ? std::vector<std::string>() : std::vector{log});
    }
}

TEST_F(MarchTest, WithoutFoodThePartyGoesNoFurtherButKeepsItsVictory) {
    constexpr int dungeon = 2, outOfFood = 52;
    // Floor 7 is the last, so its victory counts even without food. On floor 6 the party would
    // have to go on, so it stops there and the advisor speaks once.
    for (const auto& [layer, cleared, log] :
         {std::tuple(207, true, "131|c2&h10|p2|7|p3"), {206, false, "135|c2&h10|p2|6"}}) {
        OpenSlot(0);
        AddParty({2, 3, 4}, 25);
        town.teamIds[0] = 1;
        hero(1).expedition = dungeon;
        hero(1).location = Location::Dungeon;
        hero(1).worldExpGiven = 7;
        Battle& battle = Begin(layer);
        battle.groupsLeft = 1;
        battle.Heroes().food = 0;
        EndWith(battle, Team::Monsters);
        for (int step = 0; step < 100 && !battle.finished; ++step) battles.Update(0.1f);
        EXPECT_EQ(town.IsMapOpened(dungeon), cleared);
        EXPECT_EQ(town.buildingLogs[Building::TownHall].back(), log);
        EXPECT_EQ(std::ranges::count(town.assistantMsgs, outOfFood, &DataManager::AssistantMsgInfo::id), !cleared);
    }
}

TEST_F(MarchTest, TheTownDoesNotHearOfADefeatWhenATeamIsCalledHome) {
    Hero& leader = AddParty({2, 3, 4}, 30);
    Begin(101);
    battles.CallOff(leader);
    EXPECT_TRUE(town.buildingLogs[Building::TownHall].empty());
}

TEST_F(MarchTest, WhoeverIsCalledAwayFightsNoLonger) {
    AddParty({2, 3, 4}, 30);
    Battle& battle = Begin(101);
    const int health = battle.Heroes().rows[0].full;
    hero(1).SetDefault();
    // His share leaves the row at once, without waiting for an Update.
    EXPECT_LT(battle.Heroes().rows[0].full, health);
    for (int step = 0; step < 300; ++step) battles.Update(0.1f);
    EXPECT_EQ(hero(1).location, Location::CityGate);
    EXPECT_FALSE(hero(1).stateMachine.IsIn(HeroBattling::Attack));

    // With hero 1 away this takes the last two, one by removal and one by call, and leaves their
    // side empty.
    heroes.RemoveEntity(2);
    hero(3).SetDefault();
    const int mood = hero(3).moodPoint;
    // Twice, because a battle that has ended is dropped only by the Update after.
    battles.Update(0.1f);
    battles.Update(0.1f);
    EXPECT_FALSE(battles.GetBattleFromID(1));
    EXPECT_EQ(hero(3).moodPoint, mood) << "nobody has won and nobody has lost";
}

TEST_F(MarchTest, GoesOnWhereItWasSaved) {
    // The first two numbers of a record are the layer and the groups left. 9 groups are cut to 3.
    // A negative count, a road, a layer such as 1305, a record that is too short or unreadable,
    // and one under another id are all ignored, and the battle begins anew on 301.
    const struct {
        std::string record;
        int layer, groups;  // of a battle that begins on 301 with two or three groups
        int army = 0;       // that stands there
    } cases[] = {
        {R"({"1":[312,1,80,0]})", 312, 1, 3005},  // the boss
        {R"({"1":[307,9,80,0]})", 307, 3},
        {R"({"1":[307,-1,80,0]})", 301, 3, 3001},
        {R"({"1":[399,1,80,0]})", 301, 3, 3001},
        {R"({"1":[1305,1,80,0]})", 301, 3, 3001},
        {R"({"1":[305]})", 301, 3, 3001},
        {R"({"1":null,"2":[305,1,80,0]})", 301, 3, 3001},
        {"broken", 301, 3, 3001},
        {R"({"1":["x"]})", 301, 3, 3001},
        {"", 301, 3, 3001},
    };
    AddParty({2, 3, 4}, 30);
    for (const auto& [record, layer, groups, army] : cases) {
        battles.Clear(false);
        UserData::SetStringValue("battle", record, false);
        battles.Load();
        Battle& battle = Begin(301);
        EXPECT_EQ(std::pair(battle.layer, battle.groupsLeft), std::pair(layer, groups)) << record;
        EXPECT_TRUE(army == 0 || MonstersOf(battle) == MonstersOf(army)) << record;
    }
    battles.Save();
    EXPECT_EQ(UserData::GetStringValue("battle", "", true), R"({"1":[301,3,300,0]})");
}

TEST_F(MarchTest, WhoeverIsBeatenStaysBeaten) {
    // One fallen group of 3 leaves 2; the last one on 307 leads to 308 with 3 new groups; on 312
    // or on the road it wins the whole battle, result 1. Fallen heroes lose, result 0, and keep
    // layer and groups. A result of -1 means undecided.
    const struct {
        Team::team_color fallen;  // those who lie there when the game ends
        int layer, groups;
        int after, left;  // soon after the next start
        int result;
    } cases[] = {{Team::Monsters, 307, 3, 307, 2, -1}, {Team::Monsters, 307, 1, 308, 3, -1},
                 {Team::Monsters, 312, 1, 312, 0, 1},  {Team::Monsters, 399, 1, 399, 0, 1},
                 {Team::Heroes, 307, 3, 307, 3, 0},    {Team::Heroes, 399, 1, 399, 1, 0}};
    AddParty({2, 3, 4}, 30);
    for (const auto& [fallen, layer, groups, after, left, result] : cases) {
        SCOPED_TRACE(Format("%d: %d, %d", fallen == Team::Heroes, layer, groups));
        battles.Clear(false);
        hero(1).battleResult = -1;
        for (const int id : {1, 2, 3}) hero(id).food = 0.6f;
        Battle& before = Begin(layer);
        before.groupsLeft = groups;
        EndWith(before, fallen);
        // Saved before any Update, so the battle has not yet dealt with the fall when the game
        // ends.
        battles.Save();
        battles.Clear(false);
        for (const int id : {1, 2, 3}) hero(id).food = 0;  // as their records keep it
        battles.Load();
        // Begin names only where a new battle would start; the record moves it on. A road has to
        // start as one, since a road's record is ignored inside a dungeon.
        Battle& battle = Begin(MapLayer::IsRoad(layer) ? 399 : 301);
        for (int step = 0; step < 3 && !battle.finished; ++step) battles.Update(0.1f);
        EXPECT_EQ(std::tuple(battle.layer, battle.groupsLeft, hero(1).battleResult), std::tuple(after, left, result));
    }
}
