// How a hero gets another class: in its hall he asks for it, the mayor agrees or not, and only then he pays.
#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Format.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "heroConfig.h"
#include "spheroConfig.h"

namespace {

constexpr int kSurplus = 3;  // of a class above the rarest one, and nobody else may join it

bool IsAllowed(const Hero& hero, int fromClass, int toClass) {
    const DataManager& town = *DataManager::Instance();
    const heroConfig& from = heroConfigMgr::Instance()[fromClass];
    const auto closed = town.classTreeInfoMap.find(toClass);
    const auto target = std::ranges::find(from.targets, toClass, &heroConfig::Target::classId);
    return !(closed != town.classTreeInfoMap.end() && closed->second.closed) &&
           !town.changeClassInfoMap.contains(hero.id) &&
           (target == from.targets.end() || town.BuildingLevel(target->hall) >= target->hallLevel) &&
           hero.coin >= from.changeCost && hero.level >= from.changeMinLevel && hero.quality >= from.changeMinQuality;
}

int Count(int classId) {
    return EntityManager::Instance()->TargetIdCount(classId);
}

void Ask(const Hero& hero, int toClass) {
    DataManager& town = *DataManager::Instance();
    town.changeClassInfoMap[hero.id] = {hero.id, toClass, town.calendar.day};
}

}  // namespace

void Hero::Transfer(int fromClass, int toClass) {
    if (!IsAllowed(*this, fromClass, toClass)) return;
    const auto family = [](int base) { return Count(base) + Count(base * 10 + 1) + Count(base * 10 + 2); };
    if (IsSpecial() || Count(toClass) <= std::min({family(2), family(3), family(4), family(5)}) + kSurplus)
        Ask(*this, toClass);
}

void Hero::Transfer2(int fromClass, int toClass) {
    if (IsSpecial() && toClass != spheroConfigMgr::Instance()[spId].classId) return;
    if (!IsAllowed(*this, fromClass, toClass)) return;
    const int family = toClass / 10 * 10;
    if (IsSpecial() || Count(toClass) <= std::min(Count(family + 1), Count(family + 2)) + kSurplus) Ask(*this, toClass);
}

void Hero::ChangeClass(int fromClass, int toClass) {
    const std::string before = GetClassName(true, true);
    coin = std::max<std::int64_t>(coin - heroConfigMgr::Instance()[fromClass].changeCost, 0);
    classId = toClass;
    ResetBattleSkills();
    MakeAttr();
    TownView::Current().PlayEffect("change_job.mp3");
    const int hall = location - Location::WarriorsHall;
    if (hall < 0 || location > Location::ThievesHall) return;
    DataManager::Instance()->WriteLog(Building::WarriorsHall + 2 * hall,
                                      Format("%d|%s|%s", 16 + 2 * hall, before, GetClassName(false, true)));
}
