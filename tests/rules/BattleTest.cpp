/*
 * Fights battles with small parties and compares what comes out: whether a follower changes
 * anything, how blows wear down the rows, and which place each hero takes. The fixture builds the
 * party first and then begins the battle, which reads the heroes' places. Two tests then work on
 * the teams directly, and one lets the battle run to its end and reads its story.
 */
#include "BattleTest.h"

#include "BattleText.h"

namespace {

// What a battle has changed, to the last coin, and what chance brings next.
std::string Outcome(DataManager& town, EntityManager& heroes) {
    // The number drawn here depends on all draws before it. Had a follower used up even one, the
    // two outcomes would differ. Drawing also moves the generator on, so this belongs at the end
    // of a fight.
    std::string text = Format("%d %d %d;", town.coin, town.worldExp, Random::Int(0, 1000000000));
    const auto add = [&](const std::map<int, int>& items) {
        for (const auto& [key, count] : items) text += Format(" %d:%d", key, count);
    };
    add(town.bag);
    for (const Hero* hero : heroes.Heroes()) {
        text += Format("\n%d %d %d %d %d", hero->coin, hero->exp, hero->reputation, hero->food, hero->battleResult);
        add(hero->bag);
    }
    for (const std::string& line : town.buildingLogs[1]) text += "\n" + line;
    return text;
}

}  // namespace

TEST_F(BattleTest, CanBeReadAndEndsAlikeWhetherAnybodyReadsOrNot) {
    const auto fight = [&](bool watched) {
        OpenSlot(0);
        Random::Seed(39);
        AddParty({2, 3, 4, 5, 1}, 8);
        BattleText reader;
        Begin(101);
        if (watched) {
            battles.DoTracing(1);
            battles.Followed()->Show(reader);
        }
        Finish();
        return std::pair(Outcome(town, heroes), reader.text);
    };
    // The moments below are English, so only the fight that is read needs the language. The other
    // has no follower, and its text must stay empty.
    SetTextLanguage(static_cast<int>(Language::English));
    const auto [outcome, story] = fight(true);
    SetTextLanguage(0);
    EXPECT_EQ(fight(false), std::pair(outcome, std::string()));

    std::size_t at = 0;
    for (const char* moment :
         {"== Tranquil Forest, Layer 1", "heroes: Warrior Adventurer / Mage Thief / Pastor; 728/728", "they march",
          "monsters appear", "Warrior runs up with Sweep attack", "it falls", "[Boss]: ", "a meal", "the last group",
          "loot: 3:", "next floor", "== Exit of the Tranquil Forest", "Fox King uses Roar of the Fox", "(buff 1)",
          "Pastor uses All cured; heroes' row 0 170", "the area is cleared"}) {
        // Each search starts where the last moment was found, so they must come in this order,
        // with anything between them.
        at = story.find(moment, at);
        ASSERT_NE(at, std::string::npos) << moment << " is missing in\n" << story;
    }
}

TEST_F(BattleTest, ARowTakesABlowTogether) {
    using Kind = skillConfig::Kind;
    using Scope = skillConfig::Scope;
    AddParty({2, 2, 2, 3, 5}, 10);
    // Places 0 to 2 are the front row, 3 to 5 the middle and 6 to 8 the last. So three heroes
    // stand in front and one in each row behind.
    const std::array places{0, 1, 2, 3, 6};
    for (int id = 1; id <= 5; ++id) heroes.GetEntityFromID(id)->teamIndex = places[id - 1];
    Battle& battle = Begin(101);
    // In front, 200 becomes 200 * 2.3 = 460. Armour of 17 counts for each of the three, 51 in all,
    // so 409 get through and 491 of 900 are left. Armour of 200 would take 600, more than the
    // blow, so a tenth, 46, remains. Where 300 hits a row with 100 left, the row stops at 0 and
    // the rest isn't passed on.
    const struct {
        std::array<int, 3> before;           // the rows' health
        int armour;                          // of each hero
        std::array<int, 3> physical, magic;  // aimed at one, two and three rows
        std::array<int, 3> after;
    } cases[] = {
        {{900, 900, 900}, 0, {200, 0, 0}, {}, {440, 900, 900}},    // three who are hit suffer 2.3 times as much
        {{900, 900, 900}, 17, {200, 0, 0}, {}, {491, 900, 900}},   // armour takes its part off
        {{900, 900, 900}, 200, {200, 0, 0}, {}, {854, 900, 900}},  // and always lets a tenth through
        {{900, 900, 900}, 200, {}, {100, 0, 0}, {670, 900, 900}},  // it keeps off no magic
        {{900, 900, 900}, 0, {0, 100, 0}, {}, {670, 800, 900}},
        {{0, 0, 900}, 40, {0, 0, 100}, {}, {0, 0, 640}},  // the last row takes all three blows, in armour for one
        {{900, 100, 900}, 0, {}, {0, 0, 300}, {210, 0, 600}},
        {{0, 900, 900}, 0, {-50, 0, 0}, {}, {0, 900, 900}},
    };
    for (const auto& [before, armour, physical, magic, after] : cases) {
        Team& side = battle.Heroes();
        for (int row = 0; row < 3; ++row) side.rows[row] = {before[row], 900};
        for (Hero& hero : side.HeroGroup()) hero.battleDef = armour;
        for (int scope = 0; scope < 3; ++scope) {
            battle.Monsters().Aim(Kind::Physical, Scope{scope}, physical[scope]);
            battle.Monsters().Aim(Kind::Magic, Scope{scope}, magic[scope]);
        }
        // Settles all that was aimed before, so health, armour and blows have to be set by now.
        side.Defensing();
        EXPECT_EQ((std::array{side.rows[0].left, side.rows[1].left, side.rows[2].left}), after)
            << "case " << &before - &cases[0].before;
    }
}

TEST_F(BattleTest, HeroesKeepTheirPlaceOrTakeOneThatSuitsThem) {
    constexpr int warrior = 2, mage = 3, pastor = 4, thief = 5;
    const struct {
        std::vector<std::pair<int, int>> party;  // class and remembered place
        std::vector<int> places;                 // that they remember from now on
        std::vector<int> rows;                   // where they stand
    } cases[] = {
        {{{mage, -1}}, {3}, {0}},  // he wants the middle, but nobody stands before him
        {{{warrior, -1}, {mage, -1}, {pastor, -1}, {thief, -1}}, {0, 3, 6, 4}, {0, 1, 2, 1}},
        {{{warrior, 8}, {warrior, 8}, {pastor, 1}}, {8, 0, 1}, {1, 0, 0}},
        {{{mage, 3}, {mage, 4}, {mage, 5}, {mage, -1}, {mage, 9}, {mage, -1}}, {3, 4, 5, 6, 7, -1}, {0, 0, 0, 1, 1, 3}},
    };
    // A remembered place is kept if it exists and is free. Of two warriors with place 8 the second
    // gets 0, and place 9 doesn't exist. Empty rows are closed up: with places 8, 0 and 1 the hero
    // in the last row stands in row 1. The sixth mage gets no place, -1, and row 3 says that he
    // doesn't stand at all.
    for (const auto& [party, places, rows] : cases) {
        OpenSlot(0);
        std::vector<int> remembered, standing;
        for (const auto& [classId, place] : party) {
            Hero& hero = AddHero(heroes.GetCount() + 1, classId, 5);
            hero.teamIndex = place;
            hero.teamId = 1;
        }
        // Places are given out when the battle begins, so the whole party must be there before,
        // and teamIndex is read only afterwards.
        const Team& side = Begin(199).Heroes();
        for (const Hero* hero : heroes.Heroes()) {
            remembered.push_back(hero->teamIndex);
            standing.push_back(side.RowOf(*hero));
        }
        EXPECT_EQ(remembered, places);
        EXPECT_EQ(standing, rows);
    }
}
