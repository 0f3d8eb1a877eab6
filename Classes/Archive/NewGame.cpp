/*
 * Changes the open town and gives a new one its start. SelectSlot empties the three managers and
 * points the store at a slot, OpenSlot then loads what is there, and InitGame founds the town if
 * the slot bears no mark of that yet. Newcomers draws up people, whom InitHero turns into heroes
 * and hands to the EntityManager.
 */
#include "NewGame.h"

#include <algorithm>

#include "BattleManager.h"
#include "Damage.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Recruits.h"
#include "Roster.h"
#include "UserData.h"
#include "buildingConfig.h"

namespace {

constexpr int kFirstGoods[] = {101, 201, 301, 401, 701};

// Must run inside SaveWith, as InitGame does it. The checks on study points, town hall and market
// leave alone what a town already has, which matters when a repaired town has lost its Founded
// mark.
void FoundTown(DataManager& town) {
    town.ResetRecruitTime(false);
    town.AddCoin(Helper::Whole("World.GoldBase"), true);
    town.AddDiamond(Helper::Whole("World.TokenBase"), Flow::Gain);
    for (int id : kFirstGoods) {
        town.UpdateBagItemNum(id, 50);
        town.Discover(id);
    }
    for (int sort : {0, 1})
        if (town.studyPoints[sort] < 1) town.studyPoints[sort] = 50;
    if (town.BuildingLevel(Building::TownHall) < 1)
        town.achievements.UpdateAchievement(Quest::TownHallLevel, -1, 1, false);
    town.RaiseFirstBuildings();
    if (town.marketInfoMap.empty()) town.UpdateMarketInfoMap();
    UserData::SetIntValue(SlotKey::Founded, 1);
}

}  // namespace

void SelectSlot(int slot) {
    BattleManager::Instance()->Clear(false);
    EntityManager::Instance()->Clear(false);
    DataManager::Instance()->Clear(false);
    UserData::LoadArchive(slot, "");
}

// Lost values are looked for before anything is loaded, so a damaged slot leaves the managers
// empty.
bool OpenSlot(int slot) {
    SelectSlot(slot);
    if (HasLostValues(slot)) return false;
    BattleManager::Instance()->Load();
    return DataManager::Instance()->Load();
}

void InitGame() {
    DataManager& town = *DataManager::Instance();
    if (UserData::GetIntValue(SlotKey::Founded, -1) == -1) town.SaveWith([&] { FoundTown(town); });
}

// With -1 the count can turn negative: a base of 10 and 12 inhabitants give -2. Then the loop
// doesn't run, and max keeps resize from taking -2 as a huge size. Resize also cuts off people
// drawn beyond the count.
std::vector<peopleInfo> Newcomers(int count) {
    if (count == -1) count = Helper::Whole("Base.AdventurersNum") - EntityManager::Instance()->GetCount();
    std::vector<peopleInfo> people;
    while (static_cast<int>(people.size()) < count) DataHelper::AdventurersAppearQualityRate(0, people, true);
    people.resize(std::max(count, 0));
    return people;
}

bool InitHero(int count, int levelledCount, int level, bool randomStart) {
    return InitHero(Newcomers(count), levelledCount, level, randomStart);
}

bool InitHero(const std::vector<peopleInfo>& people, int levelledCount, int level, bool randomStart) {
    for (int i = 0; i < static_cast<int>(people.size()); ++i) {
        std::unique_ptr<Hero> hero = EntityManager::Instance()->MakeHero(1);
        hero->UpdateBaseInfo(people[i]);
        // With levelledCount 2, the people at 0 and 1 get the level and the rest move in at 0.
        hero->MoveIn(i < levelledCount ? level : 0);
        hero->SetTmpWaitingTime(Helper::ArrivalDelay(i));
        if (randomStart) hero->StartAnywhere();
        // Ownership passes to the EntityManager here and the pointer is empty afterwards, so
        // everything has to be set on the hero before.
        EntityManager::Instance()->RegisterEntity(std::move(hero), true);
    }
    return !people.empty();
}
