#include "Chapters.h"

#include "DataManager.h"
#include "EntityManager.h"
#include "Store.h"
#include "UserData.h"
#include "buildingConfig.h"

namespace {

constexpr int kMostHeroes = 15, kHighLevel = 10;  // a town beyond one of these needs no help

std::string Key(int chapter) {
    return "YD" + std::to_string(chapter);
}

bool IsOpen(int chapter) {
    return UserData::GetIntValue(Key(chapter).c_str(), -1) == -1;
}

}  // namespace

int NextChapter() {
    DataManager& town = *DataManager::Instance();
    if (EntityManager::Instance()->GetCount() > kMostHeroes || town.worldLevel >= kHighLevel) {
        const Store::Batch batch(Store::Batch::Remember);
        for (int chapter = 0; chapter <= 6; ++chapter) FinishChapter(chapter);
        return -1;
    }
    for (const int chapter : {0, 1, 3, 4})
        if (IsOpen(chapter)) return chapter;
    const int weaponShop = town.BuildingLevel(Building::WeaponShop);
    if (IsOpen(5) && weaponShop < 1) return 5;
    if (IsOpen(6) && weaponShop == 1) return 6;
    if (IsOpen(7) && !town.IsHasTask(-1)) return 7;
    return -1;
}

void FinishChapter(int chapter) {
    UserData::SetIntValue(Key(chapter).c_str(), 1);
}
