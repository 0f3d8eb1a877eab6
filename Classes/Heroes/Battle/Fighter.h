// What heroes and monsters have in common in a fight: their strength, the turns that their skills have to rest, the
// buffs on them, and the side that they are on.
#pragma once
#include <array>
#include <map>
#include <vector>

#include "Attributes.h"
#include "buffConfig.h"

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

    std::vector<buffer_> buffers;  // one without turns left has no effect
    void AddBuffer(int strength, int buffId);
    void CalBuffer();  // adds up those that work
    int Buff(buffConfig::Kind kind) const { return buffValues[static_cast<int>(kind)]; }
    std::array<int, 11> buffValues{};
    std::array<int, 3> battleCounters{};  // turns spent burning, freezing and poisoned

    int battleDef = 0;  // what his armour keeps off the next hit on his row; then he has to strike before it does again

    Team* team = nullptr;  // his side while he fights
    void LeaveSide();      // for whoever is called away: the others fight on without him
    int teamIndex = -1;    // his place in the formation, 0 to 8; also remembered between fights
};
