#include "Chapters.h"

#include <algorithm>

#include "BuildingSites.h"
#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "MissonBoard.h"
#include "NewGame.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"
#include "buildingConfig.h"

namespace {

enum Chapter { Welcome, Recruiting, Mission = 3, Gate, WeaponShop, Crafting, Requests };

constexpr int kMostHeroes = 15, kHighLevel = 10;  // a town beyond one of these needs no help
constexpr int kFirstSword = 999101;

bool IsOpen(int chapter) {
    return UserData::GetIntValue(SlotKey::Chapter(chapter).c_str(), -1) == -1;
}

// The first recruiting starts from nothing, as often as it is broken off. That may cost the player no more than what he
// was given, and the two heroes of the last try with what they have paid at the inn.
bool MayStartAnew() {
    constexpr int recruited = 2, takings = 2000;
    DataManager& town = *DataManager::Instance();
    return IsOpen(Gate) && EntityManager::Instance()->GetCount() <= recruited && town.worldLevel <= 1 &&
           town.coin <= Helper::Whole("World.GoldBase") + takings && town.diamond <= Helper::Whole("World.TokenBase");
}

void StartAnew(DataManager& town) {
    town.rRecord.clear();
    town.ResetRecruitTime(false);
    town.AddCoin(Helper::Whole("World.GoldBase") - town.coin, true);
    town.AddDiamond(Helper::Whole("World.TokenBase") - town.diamond, Flow::Gain);
    for (const Hero* hero : std::vector(EntityManager::Instance()->Heroes()))
        EntityManager::Instance()->RemoveEntity(hero->id);
    EntityManager::Instance()->Clear(true);
    TownView::Current().HeroesChanged();
}

void OfferMission(DataManager& town) {
    constexpr int provisions = 1000, enough = 10;
    town.ClearMisson(false);
    town.missonIds[0] = kFirstMission;
    town.missonIds[1] = DataManager::missonOpen;
    EntityManager::Instance()->RecallAll();
    if (town.IsEnoughCoin(provisions)) town.AddCoin(provisions, true);
    InitHero(std::max(enough - EntityManager::Instance()->GetCount(), 0), 3, 5, true);
}

}  // namespace

int NextChapter(bool underWay) {
    DataManager& town = *DataManager::Instance();
    const int heroes = EntityManager::Instance()->GetCount();
    if (!underWay && (heroes > kMostHeroes || town.worldLevel >= kHighLevel)) FinishChapters();
    if (IsOpen(Recruiting) && !MayStartAnew()) FinishChapter(Recruiting);
    if (IsOpen(Gate) && HasSettled()) FinishChapter(Gate);
    for (const int chapter : {Welcome, Recruiting, Mission, Gate})
        if (IsOpen(chapter)) return chapter;
    const int weaponShop = town.BuildingLevel(Building::WeaponShop);
    if (IsOpen(WeaponShop) && weaponShop < 1) return WeaponShop;
    if (IsOpen(Crafting) && weaponShop == 1) return Crafting;
    if (IsOpen(Requests) && !town.IsHasTask(-1)) return Requests;
    return -1;
}

bool BeginChapter(int chapter) {
    DataManager& town = *DataManager::Instance();
    if (chapter >= WeaponShop && town.BuildingSite() != -1) return false;
    if (chapter == WeaponShop) return Helper::CheckBuildState(Building::WeaponShop) > 0;
    if (chapter == Crafting) return Helper::IsEnoughResAndCoin(kFirstSword);
    if (chapter == Recruiting) town.SaveWith([&] { StartAnew(town); });
    if (chapter == Mission) town.SaveWith([&] { OfferMission(town); });
    return true;
}

void FinishChapter(int chapter) {
    UserData::SetIntValue(SlotKey::Chapter(chapter).c_str(), 1);
}

bool IsTutorialOver() {
    return !IsOpen(Requests);
}

bool HasSettled() {
    return !IsOpen(Gate) || EntityManager::Instance()->GetCount() >= Helper::Whole("Base.AdventurersNum");
}

void FinishChapters() {
    const Store::Batch batch(Store::Batch::Remember);
    for (int chapter = Welcome; chapter <= Requests; ++chapter) FinishChapter(chapter);
}
