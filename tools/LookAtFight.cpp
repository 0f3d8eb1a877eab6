#include "LookAtFight.h"

#include <SDL.h>

#include <iostream>

#include "Audio.h"
#include "Battle.h"
#include "BattleManager.h"
#include "BattleStage.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "Random.h"
#include "Recruits.h"
#include "Store.h"
#include "UITown.h"
#include "Window.h"
#include "armyConfig.h"
#include "itemConfig.h"

namespace {
constexpr float kFrame = Window::FrameTime;

Hero& Recruit(int classId, int level) {
    EntityManager& heroes = *EntityManager::Instance();
    std::vector<peopleInfo> people;
    DataHelper::AdventurersAppearQualityRate(0, people, true);
    people.front().classId = classId;
    auto hero = heroes.MakeHero(classId);
    hero->UpdateBaseInfo(people.front());
    hero->MoveIn(level);
    for (const itemConfig& item : itemConfigMgr::Instance())
        if (item.part >= 1 && item.part <= 6 && hero->IsCanUse(item.id * 10 + 3))
            hero->UpdateEquipment(item.part - 1, item.id * 10 + 3);
    hero->MakeAttr();
    const int id = hero->id;
    heroes.RegisterEntity(std::move(hero), false);
    return *heroes.GetEntityFromID(id);
}

int LayerOf(int army) {
    for (const forceConfig& floor : forceConfigMgr::Instance())
        if (floor.bossArmyId == army || std::ranges::count(floor.armyIds, army)) return floor.id * 100 + floor.floor;
    return 101;
}

bool IsArmy(Battle& battle, int army) {
    std::vector<int> wanted, there;
    for (const int monster : armyConfigMgr::Instance()[army].slots)
        if (monster) wanted.push_back(monster);
    for (const Fighter& fighter : battle.Monsters().Members())
        there.push_back(static_cast<const Monster&>(fighter).config.id);
    return wanted == there;
}

// Chance draws the groups that a party meets, so it is asked until it draws the wanted one.
Battle* Begin(const Hero& leader, int army) {
    BattleManager& battles = *BattleManager::Instance();
    for (unsigned seed = 1; seed < 500; ++seed) {
        Random::Seed(seed);
        battles.Clear(false);
        battles.RegisterBattle(leader.id, LayerOf(army));
        Battle* battle = battles.GetBattleFromID(leader.id);
        if (army == 0 || IsArmy(*battle, army)) return battle;
    }
    return nullptr;
}

// The view's own moments and the battle's steps, as in the game.
struct Time {
    Window& window;
    float passed = 0, ahead = 0;
    void Pass() {
        passed += kFrame;
        for (ahead += kFrame; ahead >= 0.1f; ahead -= 0.1f) BattleManager::Instance()->Update(0.1f);
        window.Run(1);
    }
};

// Counts blows without being the view itself.
struct Counter {
    int pools = 0;
    int blows = 0;
    void Look(Battle& battle) {
        int now = 0;
        for (Team* side : {&battle.Heroes(), &battle.Monsters()})
            for (const auto& row : side->rows) now = now * 31 + row.left;
        blows += now != pools;
        pools = now;
    }
};
}  // namespace

bool LookAtFight(Window& window, const FightToShow& fight, const std::string& target) {
    Store::Open("");
    Random::Seed(1);
    OpenSlot(0);
    Hero::s_hero_update_dt = 0.1f;
    Hero* leader = nullptr;
    for (const int classId : fight.classes) {
        Hero& hero = Recruit(classId, fight.level);
        if (!leader)
            leader = &hero;
        else
            leader->memberIds.push_back(hero.id);
        hero.teamId = leader->id;
        hero.location = Location::Wild;
        hero.food = 100;
    }
    if (!leader) return false;
    EntityManager::Instance()->tracingHeroId = leader->id;

    Director::Instance().Run(std::make_unique<Scene>());
    window.Run(1);
    Director::Instance().RunningScene()->Add(std::make_unique<UITown>());
    Battle* battle = Begin(*leader, fight.army);
    if (!battle) {
        std::cerr << "no floor begins with army " << fight.army << '\n';
        return false;
    }
    const auto learn = [&] {
        if (fight.skill)
            for (Hero& hero : battle->Heroes().HeroGroup()) hero.battleSkills = {{fight.skill, 0}};
    };
    BattleStage::Follow();
    Time time{window};
    while (battle->Monsters().stateMachine.IsIn(ReadyBattle)) time.Pass();
    learn();
    time.passed = 0;
    Audio::Instance().onPlay = [&](std::string_view file) {
        std::cout << static_cast<int>(time.passed * 100) / 100.0 << "  " << file << std::endl;
    };
    if (!fight.strikes) {
        while (time.passed < fight.after) time.Pass();
        return window.SavePng(target);
    }

    Counter counter;
    counter.Look(*battle);
    for (counter.blows = 0; counter.blows < fight.strikes && time.passed < 60; counter.Look(*battle)) {
        learn();
        time.Pass();
    }
    constexpr int across = 4, down = 4, width = 640, height = 360;
    const Image sheet = NewImage(across * width, down * height);
    for (int i = 0; i < across * down; ++i) {
        window.SavePng(target);
        const Image moment = Scaled(*ReadImage(target), width - 4, height - 4);
        SDL_Rect place{i % across * width, i / across * height, width - 4, height - 4};
        SDL_SetSurfaceBlendMode(moment.get(), SDL_BLENDMODE_NONE);
        SDL_BlitSurface(moment.get(), nullptr, sheet.get(), &place);
        for (int frame = 0; frame < 3; ++frame) time.Pass();
    }
    return SavePng(*sheet, target);
}
