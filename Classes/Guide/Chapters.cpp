/*
 * Decides which tutorial chapter a town goes on with, and prepares the town for it. NextChapter
 * first closes the chapters whose goal is reached already, then picks the first open one that can
 * begin. BeginChapter tests that again, sets the town up and marks the chapter as begun;
 * FinishChapter marks it as told. These states are kept per slot in the user data.
 */
#include "Chapters.h"

#include <algorithm>

#include "BuildingSites.h"
#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "MissonBoard.h"
#include "NewGame.h"
#include "Recruits.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"
#include "buildingConfig.h"

namespace {

// Unneeded is told only together with all others.
enum Chapter { Welcome, Recruiting, Unneeded, Mission, Gate, WeaponShop, Crafting, Requests };
// The order matters: IsOpen takes everything below Told as open, and a chapter without a stored
// value reads as Unheard.
enum State { Unheard = -1, Begun, Told };

constexpr int kMostHeroes = 15, kHighLevel = 10;  // a town beyond one of these was never led, and needs no help
constexpr int kRecruits = 2;                      // of the first recruiting

int StateOf(int chapter) {
    return UserData::GetIntValue(SlotKey::Chapter(chapter).c_str(), Unheard);
}

void SetState(int chapter, State state) {
    UserData::SetIntValue(SlotKey::Chapter(chapter).c_str(), state);
}

bool IsOpen(int chapter) {
    return StateOf(chapter) < Told;
}

// Size counts only while the welcome is unheard, so a town that is being led may pass 15 heroes or
// reach level 10 and still hear the rest.
bool HasGrownByItself() {
    const bool grown =
        EntityManager::Instance()->GetCount() > kMostHeroes || DataManager::Instance()->worldLevel >= kHighLevel;
    return !IsOpen(Unneeded) || (grown && StateOf(Welcome) == Unheard);
}

// The first recruiting starts from nothing, also when it was broken off. That may cost the player no more than the two
// heroes of the last try.
bool MayStartAnew() {
    return IsOpen(Gate) && EntityManager::Instance()->GetCount() <= kRecruits &&
           DataManager::Instance()->worldLevel <= 1;
}

// Towns of older games don't know that it had begun, but have its heroes.
bool HasRecruited() {
    return EntityManager::Instance()->GetCount() > kRecruits || (StateOf(Recruiting) == Begun && !MayStartAnew());
}

void StartAnew(DataManager& town) {
    town.rRecord.clear();
    town.ResetRecruitTime(false);
    // Only fills up to the base amount: 300 of 1000 asks for 700 more, while 1200 stays as it is.
    town.AddCoin(std::max(Helper::Whole("World.GoldBase") - town.coin, 0), true);
    town.AddDiamond(std::max(Helper::Whole("World.TokenBase") - town.diamond, 0), Flow::Gain);
    // Walks over a copy, so that removing heroes doesn't disturb the loop.
    for (const Hero* hero : std::vector(EntityManager::Instance()->Heroes()))
        if (!hero->IsSpecial()) EntityManager::Instance()->RemoveEntity(hero->id);
    TownView::Current().HeroesChanged();
}

void OfferMission(DataManager& town) {
    constexpr int provisions = 1000, enough = 10;
    town.ClearMisson(false);
    town.missonIds[0] = kFirstMission;
    town.missonIds[1] = DataManager::missonOpen;
    EntityManager::Instance()->RecallAll();
    if (town.IsEnoughCoin(provisions)) town.AddCoin(provisions, true);
    // Fills the town up to ten heroes: with 4 there it asks for 6, with 10 or more for none.
    InitHero(std::max(enough - EntityManager::Instance()->GetCount(), 0), 3, 5, true);
}

bool HasSentFirstTeam(const DataManager& town) {
    return town.missonRecord.contains(kFirstMission) || town.GetMissonState(kFirstMission) >= 0;
}

// Chapters before WeaponShop can begin at once. The later ones wait until no building site is
// open; after that Requests needs nothing more, while Crafting needs the shop and the means for
// the dagger.
bool CanBegin(int chapter) {
    if (chapter < WeaponShop) return true;
    if (DataManager::Instance()->BuildingSite() != -1) return false;
    if (chapter == WeaponShop) return Helper::CheckBuildState(Building::WeaponShop) > 0;
    const bool hasShop = DataManager::Instance()->BuildingLevel(Building::WeaponShop) > 0;
    return chapter == Requests || (hasShop && Helper::IsEnoughResAndCoin(kNoviceDagger));
}

}  // namespace

int NextChapter() {
    DataManager& town = *DataManager::Instance();
    if (IsOpen(Requests) && HasGrownByItself()) FinishChapters();
    if (IsOpen(Recruiting) && HasRecruited()) FinishChapter(Recruiting);
    if (IsOpen(Mission) && HasSentFirstTeam(town)) FinishChapter(Mission);
    if (IsOpen(Gate) && DataHelper::FullTown()) FinishChapter(Gate);
    if (IsOpen(WeaponShop) && town.BuildingLevel(Building::WeaponShop) > 0) FinishChapter(WeaponShop);
    int waiting = -1;  // keeps no other from being told
    for (const int chapter : {Welcome, Recruiting, Mission, Gate, WeaponShop, Crafting, Requests}) {
        if (!IsOpen(chapter)) continue;
        if (CanBegin(chapter)) return chapter;
        // If the shop can't be built yet, Requests may be told before it. With the builders busy
        // none of the three can begin, and the answer is the first open one, which BeginChapter
        // will refuse for now.
        if (waiting == -1) waiting = chapter;
    }
    return waiting;
}

bool BeginChapter(int chapter) {
    if (!CanBegin(chapter)) return false;
    DataManager& town = *DataManager::Instance();
    town.SaveWith([&] {
        if (chapter == Recruiting) MayStartAnew() ? StartAnew(town) : town.ResetRecruitTime(false);
        // Reads the state before it is set below, so a mission that was broken off isn't offered
        // twice.
        if (chapter == Mission && StateOf(Mission) == Unheard) OfferMission(town);
        SetState(chapter, Begun);
    });
    return true;
}

void FinishChapter(int chapter) {
    SetState(chapter, Told);
}

bool IsTutorialOver() {
    return !IsOpen(Requests);
}

bool HasSettled() {
    return !IsOpen(Gate) || EntityManager::Instance()->GetCount() >= Helper::Whole("Base.AdventurersNum");
}

void FinishChapters() {
    // Lives until the function ends, so all the states are written within one batch.
    const Store::Batch batch(Store::Batch::Remember);
    for (int chapter = Welcome; chapter <= Requests; ++chapter) FinishChapter(chapter);
}
