/*
 * Stages a fight in a new game and saves pictures of it. Show recruits the heroes, finds a battle
 * against the wanted army and moves battle and window on together, frame by frame. Sheet
 * photographs the window at chosen moments and lays the pictures out in a grid. LookAtFight joins
 * the two, either at given seconds or from a given blow on. Time only runs forward within a fight,
 * and each call of Open begins another with the same heroes.
 */
#include "LookAtFight.h"

#include <SDL.h>

#include <algorithm>
#include <iostream>

#include "Audio.h"
#include "Battle.h"
#include "BattleManager.h"
#include "BattleStage.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "Life.h"
#include "NewGame.h"
#include "Random.h"
#include "Recruits.h"
#include "Store.h"
#include "Window.h"
#include "armyConfig.h"
#include "itemConfig.h"

namespace {
// Takes a drawn candidate, changes only the class and equips the hero with whatever he can use.
// The manager owns him afterwards, and the reference leads to its copy of the pointer.
Hero& Recruit(int classId, int level) {
    EntityManager& heroes = *EntityManager::Instance();
    std::vector<peopleInfo> people;
    DataHelper::AdventurersAppearQualityRate(0, people, true);
    people.front().classId = classId;
    auto hero = heroes.MakeHero(classId);
    hero->UpdateBaseInfo(people.front());
    hero->MoveIn(level);
    // Parts count from 1 but the places for gear from 0, so part 6 goes to place 5.
    for (const itemConfig& item : itemConfigMgr::Instance())
        if (item.part >= 1 && item.part <= 6 && hero->IsCanUse(itemConfig::KeyOf(item.id, 3)))
            hero->UpdateEquipment(item.part - 1, itemConfig::KeyOf(item.id, 3));
    constexpr int potion = 8200022;
    hero->bag[potion] = 2;
    hero->MakeAttr();
    // Must be read before the move below hands the hero over.
    const int id = hero->id;
    heroes.RegisterEntity(std::move(hero), false);
    return *heroes.GetEntityFromID(id);
}

// Packs area and floor into one number: floor 3 of area 2 is 203. The first floor in the table
// that has the army, as boss or not, wins; without one it is floor 1 of area 1.
int LayerOf(int army) {
    for (const forceConfig& floor : forceConfigMgr::Instance())
        if (floor.bossArmyId == army || std::ranges::count(floor.armyIds, army)) return floor.id * 100 + floor.floor;
    return 101;
}

// Compares in order and with repeats, after leaving out the empty slots. The cast relies on the
// monsters' side holding nothing but Monster objects.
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
    // Counting the seeds up from 1 makes the same request lead to the same fight each time. Army 0
    // takes the very first battle; after 499 misses there is none.
    for (unsigned seed = 1; seed < 500; ++seed) {
        Random::Seed(seed);
        battles.Clear(false);
        battles.RegisterBattle(leader.id, LayerOf(army));
        Battle* battle = battles.GetBattleFromID(leader.id);
        if (army == 0 || IsArmy(*battle, army)) return battle;
    }
    return nullptr;
}

// Counts the blows that it shows.
struct Watched : BattleStage {
    void Strikes(const Blow& blow) override {
        // The choice yields the counter itself, so the increment reaches the member.
        ++(blow.heroes ? heroes : monsters);
        BattleStage::Strikes(blow);
    }
    int heroes = 0, monsters = 0;
};

class Show {
public:
    Show(Window& window, const FightToShow& fight) : mWindow(window) {
        Store::Open("");
        Random::Seed(1);
        OpenSlot(0);
        DataManager::Instance()->calendar.phaseIndex = fight.phase;
        Hero::s_hero_update_dt = Life::Tick;
        // The first class becomes the leader, who belongs to his own team but isn't among his
        // memberIds. There must be at least one class, since his id is read after the loop.
        for (const int classId : fight.classes) {
            Hero& hero = Recruit(classId, fight.level);
            if (mLeader)
                mLeader->memberIds.push_back(hero.id);
            else
                mLeader = &hero;
            hero.teamId = mLeader->id;
            hero.location = Location::Wild;
            hero.food = 100;
        }
        EntityManager::Instance()->tracingHeroId = mLeader->id;
    }

    // Up to the moment when both sides have met; all heroes know this skill alone, if there is one.
    bool Open(int army, int skill) {
        Director::Instance().Run(std::make_unique<Scene>());
        mWindow.Run(1);
        mBattle = Begin(*mLeader, army);
        if (!mBattle) return false;
        mSkill = skill;
        mStage = Director::Instance().RunningScene()->Add(std::make_unique<Watched>());
        mBattle->Show(*mStage);
        while (mBattle->Monsters().stateMachine.IsIn(ReadyBattle)) Pass();
        // The approach doesn't count: moments are measured from here.
        mPassed = 0;
        return true;
    }
    // Moves on by one frame. The battle advances only in whole ticks, and the remainder waits in
    // mAhead: if a tick lasted 2.5 frames, the third and the fifth call would update it. The skill
    // is set anew each time, so that no change to the list lasts beyond a frame.
    void Pass() {
        if (mSkill)
            for (Hero& hero : mBattle->Heroes().HeroGroup()) hero.battleSkills = {{mSkill, 0}};
        mPassed += Window::FrameTime;
        for (mAhead += Window::FrameTime; mAhead >= Life::Tick; mAhead -= Life::Tick)
            BattleManager::Instance()->Update(Life::Tick);
        mWindow.Run(1);
    }
    float Passed() const { return mPassed; }
    // Below 0: of the monsters.
    void GoToBlow(int number) {
        while (mPassed < 60 && (number < 0 ? mStage->monsters < -number : mStage->heroes < number)) Pass();
    }

private:
    Window& mWindow;
    Hero* mLeader = nullptr;
    Battle* mBattle = nullptr;
    Watched* mStage = nullptr;
    int mSkill = 0;
    float mPassed = 0, mAhead = 0;
};

// Moments side by side, without the edges of the screen, where nothing happens.
class Sheet {
public:
    Sheet(Window& window, const std::string& file, int across) : mWindow(window), mFile(file), mAcross(across) {}
    // The target file serves as a scratch file here; Save overwrites it with the sheet.
    void Take() {
        constexpr int width = 640;
        mWindow.SavePng(mFile);
        const Image all = ReadImage(mFile);
        // Cuts 1/32 off each side, 1/48 off the top and the rest of 1/16 off the bottom. Of 1920 x
        // 1080 this leaves 1800 x 1012, starting at 60, 22.
        SDL_Rect part{all->w / 32, all->h / 48, all->w * 15 / 16, all->h * 15 / 16};
        const Image middle = NewImage(part.w, part.h);
        // Copies the pixels as they are, alpha included, instead of blending them into the new
        // image.
        SDL_SetSurfaceBlendMode(all.get(), SDL_BLENDMODE_NONE);
        SDL_BlitSurface(all.get(), &part, middle.get(), nullptr);
        mMoments.push_back(Scaled(*middle, width, width * part.h / part.w));
    }
    bool Save() const {
        if (mMoments.empty()) return false;
        constexpr int gap = 4;
        const int width = mMoments[0]->w + gap, height = mMoments[0]->h + gap;
        const int count = static_cast<int>(mMoments.size());
        // Rounds the rows up: six moments, four across, need (6 + 3) / 4 = 2 rows. All cells take
        // the size of the first moment.
        const Image sheet = NewImage(mAcross * width, (count + mAcross - 1) / mAcross * height);
        for (int i = 0; i < count; ++i) {
            SDL_Rect place{i % mAcross * width, i / mAcross * height, width, height};
            SDL_SetSurfaceBlendMode(mMoments[i].get(), SDL_BLENDMODE_NONE);
            SDL_BlitSurface(mMoments[i].get(), nullptr, sheet.get(), &place);
        }
        return SavePng(*sheet, mFile);
    }

private:
    Window& mWindow;
    const std::string mFile;
    const int mAcross;
    std::vector<Image> mMoments;
};
}  // namespace

bool LookAtFight(Window& window, const FightToShow& fight, const std::string& target) {
    Show show(window, fight);
    Audio::Instance().onPlay = [&](std::string_view file) { std::printf("%6.2f  %s\n", show.Passed(), file.data()); };
    const auto open = [&](int army, int skill) {
        if (show.Open(army, skill)) return true;
        std::cerr << "no floor begins with army " << army << '\n';
        return false;
    };
    // Zero stands for no wish: any army will do, and the heroes keep their own skills.
    const std::vector<int> armies = fight.armies.empty() ? std::vector{0} : fight.armies;
    const std::vector<int> skills = fight.skills.empty() ? std::vector{0} : fight.skills;
    const std::vector<float> moments = fight.moments.empty() ? std::vector{0.f} : fight.moments;
    if (!fight.strike) {
        Sheet sheet(window, target, 4);
        for (const int army : armies) {
            if (!open(army, skills[0])) continue;
            // Moments should ascend. After 2 seconds, a moment of 1 can't be reached any more and
            // shows the fight as it stands.
            for (const float moment : moments) {
                while (show.Passed() < moment) show.Pass();
                sheet.Take();
            }
        }
        // A single moment is saved as the whole window, uncut and unscaled, in place of the
        // scratch picture.
        return armies.size() * moments.size() == 1 ? window.SavePng(target) : sheet.Save();
    }

    // One blow fills the sheet; of several skills each has a row.
    const bool one = skills.size() == 1;
    Sheet sheet(window, target, one ? 4 : 6);
    // Opens a new fight, goes to the blow and skips the first frames, then takes a picture every
    // few frames. GoToBlow gives up after 60 seconds of fighting, and the pictures then start
    // there.
    const auto strike = [&](int skill, int moments, int first, int apart) {
        if (!open(armies[0], skill)) return false;
        show.GoToBlow(fight.strike);
        for (int frame = 0; frame < first; ++frame) show.Pass();
        for (int i = 0; i < moments; ++i) {
            sheet.Take();
            for (int frame = 0; frame < apart; ++frame) show.Pass();
        }
        return true;
    };
    if (one) return strike(skills[0], 16, 0, 3) && sheet.Save();
    // With six across, each skill's six moments fill one row, 9 to 39 frames after the blow. The
    // first skill whose fight can't be opened ends it all, and no sheet is saved.
    return std::ranges::all_of(skills, [&](int skill) { return strike(skill, 6, 9, 6); }) && sheet.Save();
}
