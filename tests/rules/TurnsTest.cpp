/*
 * Plays single turns of a hero and checks what they cost, heal and use up. A test adds a party,
 * keeps the begun battle in the fixture, prepares health, buffers, mood or bag, and calls Strike,
 * which runs the turn and returns the damage done. A result of 0 means that he did something else
 * or nothing at all. Health is also pooled by row, so the tests watch both the man and his row.
 */
#include "Turns.h"

#include "BattleTest.h"

struct TurnsTest : BattleTest {
    static constexpr int Burn = 1, Freeze = 2, Stun = 50, Recover = 9;
    static constexpr int SmallPotion = 8200011, MediumPotion = 8200022, LargePotion = 8200033, Purifying = 8200093;

    // What the hero's turn costs the enemy's first row.
    int Strike(Hero& hero) {
        Team& enemies = battle->Monsters();
        // The row is refilled and its defence removed, so that a blow does not depend on the blows
        // before it.
        enemies.rows[0] = {100000, 100000};
        for (Fighter& monster : enemies.Members()) monster.battleDef = 0;
        hero.stateMachine.ChangeState(HeroBattling::Attack);
        enemies.Defensing();
        return 100000 - enemies.rows[0].left;
    }
    Battle* battle = nullptr;
};

TEST_F(TurnsTest, BuffsWorkBeforeHeActs) {
    Hero& hero = AddParty({2, 2}, 30);
    battle = &Begin(101);
    BattleView::Pool& row = battle->Heroes().rows[0];
    const int health = hero.attr.hpMax, blow = Strike(hero);
    ASSERT_GT(blow, 0);
    // A burn of 1000 costs 80 and a freeze of 1000 costs 100, but a buffer with no turns left does
    // nothing: 80 + 100 = 180. A recovery of 100 gives back 50, so 80 - 50 = 30. He starts 100
    // short of full health, which is also the most that he and his row can regain.
    const struct {
        std::vector<buffer_> buffers;
        int lost;  // of his health
        bool acts;
    } cases[] = {
        {{{1000, Burn, 3}}, 80, true},
        {{{1000, Burn, 3}, {1000, Freeze, 1}, {1000, Freeze, 0}}, 180, true},
        {{{1000, Burn, 3}, {100, Recover, 3}}, 30, true},
        {{{5000, Recover, 3}}, -100, true},  // no more than he had
        {{{1, Stun, 1}, {1000, Burn, 1}}, 80, false},
    };
    for (const auto& [buffers, lost, acts] : cases) {
        hero.attr.hp = health - 100;
        row.left = row.full - 500;
        hero.buffers = buffers;
        EXPECT_EQ(Strike(hero) > 0, acts);
        EXPECT_EQ(hero.attr.hp, health - 100 - lost);
        EXPECT_EQ(row.left, row.full - 500 - lost) << "the row shares it";
        EXPECT_EQ(hero.buffers[0].turnsLeft, buffers[0].turnsLeft - 1);
    }
    // This burn exceeds his health. The row is still 580 short from the last case, 500 + 80, and
    // his death takes nothing more from it.
    hero.buffers = {{health * 20, Burn, 3}};
    EXPECT_EQ(Strike(hero), 0);
    EXPECT_TRUE(hero.stateMachine.IsIn(HeroBattling::Dead));
    EXPECT_EQ(row.left, row.full - 580) << "the row stands, and he will strike again with it";
}

TEST_F(TurnsTest, AMonsterThatHasBurntDownStrikesAgain) {
    AddParty({2, 2}, 30);
    battle = &Begin(101);
    battle->Heroes().rows[0].left = 1;  // too little for two to strike with
    for (Fighter& monster : battle->Monsters().Members()) monster.buffers = {{1000000, Burn, 3}};
    Finish();
}

TEST_F(TurnsTest, MoodChangesABlow) {
    Hero& hero = AddParty({1}, 30);  // knows one way to strike
    battle = &Begin(101);
    const int attack = hero.attr.att;
    const std::pair<int, float> moods[] = {{0, -0.5f}, {99, -0.1f}, {100, 0.05f}, {150, 0.15f}, {255, 0.25f}};
    for (const auto& [points, factor] : moods) {
        hero.moodPoint = points;
        // The sum keeps this form because it is cut to a whole number, and another order of the
        // float steps could round differently. An attack of 200 at mood 150 gives 230.
        EXPECT_EQ(Strike(hero), int(attack * factor + attack)) << points;
    }
}

TEST_F(TurnsTest, DrinksWhatHisRowNeeds) {
    Hero& hero = AddParty({2, 2}, 30);
    battle = &Begin(101);
    BattleView::Pool& row = battle->Heroes().rows[0];
    const int health = hero.attr.hpMax;
    const struct {
        std::map<int, int> bag;
        int left;  // in percent of the row
        int drunk;
    } cases[] = {
        {{{SmallPotion, 1}, {MediumPotion, 1}, {LargePotion, 1}}, 50, 0},
        {{{SmallPotion, 1}, {MediumPotion, 1}, {LargePotion, 1}}, 45, LargePotion},  // none is enough
        {{{SmallPotion, 1}, {MediumPotion, 1}}, 45, MediumPotion},
        {{{SmallPotion, 0}}, 45, 0},
    };
    // At 50 percent he strikes, at 45 he drinks. The large potion gives back as much as his hpMax,
    // the medium one 0.8 of it; one with a count of 0 is passed over.
    for (const auto& [bag, left, drunk] : cases) {
        hero.bag = bag;
        row.left = row.full * left / 100;
        const int before = row.left;
        EXPECT_EQ(Strike(hero) == 0, drunk != 0) << "a potion takes his turn";
        for (const auto& [potion, count] : bag) EXPECT_EQ(hero.bag[potion], count - (potion == drunk));
        EXPECT_EQ(row.left, before + (drunk == LargePotion ? health : drunk == MediumPotion ? int(health * 0.8f) : 0));
    }
    hero.bag = {{Purifying, 1}};
    hero.buffers.assign(12, {100, Burn, 3});  // so many that he is sure to do something about it
    row.left = row.full;
    EXPECT_EQ(Strike(hero), 0);
    EXPECT_EQ(hero.bag[Purifying], 0);
    // Cured buffers stay in the list with their turns below 0.
    EXPECT_TRUE(std::ranges::all_of(hero.buffers, [](const buffer_& buffer) { return buffer.turnsLeft < 0; }));
}

TEST_F(TurnsTest, APastorHealsWhoeverNeedsIt) {
    Hero& hero = AddParty({4, 2}, 30);
    battle = &Begin(101);
    BattleView::Pool& row = battle->Heroes().rows[0];
    for (const auto& [percent, heals, strikes] : {std::tuple{95, false, true}, {80, true, true}, {60, true, false}}) {
        bool healed = false, struck = false;
        for (int turn = 0; turn < 50; ++turn) {
            // Set back before each turn, so that healing does not move the row out of the range
            // under test. At 80 percent he may do either, and 50 turns give both time to appear.
            row.left = row.full * percent / 100;
            struck |= Strike(hero) > 0;
            healed |= row.left > row.full * percent / 100;
        }
        EXPECT_EQ(std::pair(healed, struck), std::pair(heals, strikes)) << percent;
    }
}

TEST_F(TurnsTest, SkillsRestAndAreDrawnByWeight) {
    EXPECT_EQ(HeroBattling::RandSkill({}).id, 900);
    EXPECT_EQ(HeroBattling::RandSkill({4111}).id, 4110);
    const std::vector ready{201, 4121};  // 100 and 50
    // The weights lie end to end: 0 to 100 falls to skill 201, whose id is 200, and 101 to 150 to
    // 4121. A draw equal to the bound still belongs to the first.
    for (const auto& [draw, id] : {std::pair{0, 200}, {100, 200}, {101, 4120}, {150, 4120}}) {
        Random::Script({double(draw)});
        EXPECT_EQ(HeroBattling::RandSkill(ready).id, id) << draw;
    }
}
