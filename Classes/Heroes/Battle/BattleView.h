// What a battle tells whoever follows it. Each call is one moment: what belongs together arrives together, and when and
// where it shows is the view's own business. Calls carry values and ids alone, as a text may still float when its
// battle is over. A view that opens in the middle asks for the battle as it stands (Battle::Show).
#pragma once
#include <array>
#include <string>
#include <vector>

#include "Provided.h"
#include "Reward.h"

class BattleView : public Provided<BattleView> {
public:
    struct Pool {                // the health that a row shares
        int left = 0, full = 0;  // full is 0 where nobody stands
    };
    using Pools = std::array<Pool, 3>;  // the front row first

    struct Figure {
        int id = 0;       // of the hero; monsters have negative ones of their own
        int monster = 0;  // its row in the monster table, 0 for a hero
        int row = 0;      // in which those stand side by side who follow each other in the list
    };
    struct Side {
        std::vector<Figure> figures;
        Pools pools;  // who stands in a row that has nothing left has fallen
        int power = 0;
    };

    // --- The way
    virtual void EntersLayer(int /*layer*/, float /*speed*/) {}  // how much faster than others, -0.6 to 0.6
    virtual void HeroesStand(const Side& /*heroes*/, int /*food*/) {}
    virtual void MonstersStand(const Side& /*monsters*/, const std::string& /*name*/) {}  // and show when they meet
    struct Way {                     // through this layer, from group to group
        std::vector<float> marches;  // how long each takes
        int behind = 0;              // of them
        float passed = 0;            // of the one that the party is on
    };
    virtual void Marches(const Way& /*way*/) {}  // until they meet
    virtual void Meets(bool /*lastGroup*/) {}

    // --- The fight. A row strikes, and in the same moment the other side is hit.
    struct Deed {
        enum Kind { Strikes, RunsAndStrikes, Drinks, IsStunned, Falls } kind = Strikes;
        int fighter = 0;
        int code = 0;  // the skill (id + level) or the potion (item key)
        int hits = 1;  // with that skill, one right after the other
    };
    struct Hit {
        int row = 0;
        int physical = 0, magic = 0;
        bool falls = false;  // everybody in the row; else they are hurt
    };
    struct Change {  // of a row's health, by healing skills, potions and buffs; below 0 by fire, frost and poison
        bool heroes = false;
        int row = 0;
        int amount = 0;
    };
    struct Blow {
        bool heroes = false;  // who strikes
        int row = 0;
        std::vector<Deed> deeds;
        std::vector<int> buffs;  // now on those who struck
        std::vector<Change> changes;
        std::vector<Hit> hits;          // on the other side
        Pools heroPools, monsterPools;  // afterwards
    };
    virtual void Strikes(const Blow& /*blow*/) {}

    // --- What comes of it
    virtual void Eats(int /*food*/, const Pools& /*heroes*/) {}    // between two groups; fallen rows may stand again
    virtual void Leaves(int /*hero*/, const Pools& /*heroes*/) {}  // he is called away, and the others fight on
    virtual void Finds(const std::vector<Reward>& /*loot*/) {}
    enum class Goal { RoadsEnd, NextFloor, Cleared };
    virtual void Wins(Goal /*goal*/) {}  // the last group of a layer
    virtual void Falls() {}              // all heroes, who wake up in the church
};
