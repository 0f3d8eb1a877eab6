// What heroes and monsters have in common in a fight: their strength, the turns that their skills have to rest, the
// buffs on them, and the strike that they have just made.
#pragma once
#include <array>
#include <map>
#include <vector>

#include "Attributes.h"

class Team;

// The nine attributes in the order of Attribute, then the battle score, and what is left of health and mana.
struct HeroAttr {
    int att = 0, attM = 0, def = 0, defM = 0, hpMax = 0, restor = 0, mpMax = 0, agi = 0, luk = 0;
    int score = 0, hp = 0, mp = 0;

    int& operator[](int attribute) { return this->*Nine[attribute]; }
    int operator[](int attribute) const { return this->*Nine[attribute]; }
    bool operator==(const HeroAttr&) const = default;

private:
    static constexpr std::array<int HeroAttr::*, Attribute::Count> Nine = {
        &HeroAttr::att,    &HeroAttr::attM,  &HeroAttr::def, &HeroAttr::defM, &HeroAttr::hpMax,
        &HeroAttr::restor, &HeroAttr::mpMax, &HeroAttr::agi, &HeroAttr::luk};
};

struct buffer_ {
    int strength = 0, buffId = 0, turnsLeft = 0;
};

struct Fighter {
    int id = 0;
    HeroAttr attr;
    std::map<int, int> battleSkills;  // skill id + level: turns until it can be used again
    std::vector<buffer_> buffers;     // one without turns left has no effect
    std::map<int, int> buffValues;    // by kind of buff: what the active ones add up to
    void CalBuffer();                 // buffValues, from the buffs that have turns left

    // One effect of the strike that the other side has yet to take.
    struct Strike {
        int amount = 0, kind = -1, side = -1, scope = -1;
        bool operator==(const Strike&) const = default;
    };
    Strike tmpAtt1, tmpAtt2;
    struct Defence {
        int physical = 0, magic = 0;
    } battleDef;
    std::array<int, 3> battleCounters{};  // burn, frostbite, poison

    Team* team = nullptr;  // his side while he fights
    int teamIndex = -1;    // his place in the formation, 0 to 8; also remembered between fights
};
