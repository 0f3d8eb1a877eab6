// A party in the wild, and the battles that it fights there.
#pragma once
#include "Battle.h"
#include "BattleManager.h"
#include "TownTest.h"

struct BattleTest : TownTest {
    // Heroes 1, 2, ... of these classes, led by the first, in a middling mood.
    Hero& AddParty(std::initializer_list<int> classes, int level) {
        int id = 0;
        for (const int classId : classes) {
            Hero& hero = AddHero(++id, classId, level);
            hero.teamId = 1;
            hero.location = Location::Wild;
            hero.food = 100;
            hero.moodPoint = 120;
            hero.birthMonth = 12;
            if (id > 1) heroes.GetEntityFromID(1)->memberIds.push_back(id);
        }
        return *heroes.GetEntityFromID(1);
    }
    Battle& Begin(int layer) {
        battles.RegisterBattle(1, layer);
        return *battles.GetBattleFromID(1);
    }
    // Until the register has let go of the heroes.
    void Finish() {
        for (int step = 0; step < 100000 && battles.GetBattleFromID(1); ++step) battles.Update(0.1f);
        ASSERT_FALSE(battles.GetBattleFromID(1)) << "it never ends";
    }

    BattleManager& battles = *BattleManager::Instance();
};
