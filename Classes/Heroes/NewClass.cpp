// How a hero gets another class: in its hall he asks for it, the mayor agrees or not, and only then he pays.
#include "NewClass.h"

#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Study.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "heroConfig.h"
#include "logConfig.h"
#include "spheroConfig.h"

namespace {

constexpr int kSurplus = 3;  // of a class above the rarest one, and nobody else may join it

int Count(int classId) {
    return EntityManager::Instance()->TargetIdCount(classId);
}

// An advanced class is measured against the rarer of the two that share its base. With 6 and 2
// heroes the first is crowded, as 6 > 2 + 3; with 5 it would not be.
bool IsCrowded(int classId) {
    const auto advanced = [](int base, int which) { return Count(heroConfig::AdvancedOf(base, which)); };
    if (heroConfig::IsAdvanced(classId)) {
        const int base = heroConfig::BaseOf(classId);
        return Count(classId) > std::min(advanced(base, 1), advanced(base, 2)) + kSurplus;
    }
    // A base class is measured against the smallest family, which is a base with both its advanced
    // classes. With families of 4, 7, 9 and 5 it is crowded from 8 heroes on.
    const auto family = [&](int base) { return Count(base) + advanced(base, 1) + advanced(base, 2); };
    return Count(classId) > std::min({family(2), family(3), family(4), family(5)}) + kSurplus;
}

// The first thing that keeps him from that class. What he can do least about comes first.
NewClass HurdleTo(const Hero& hero, int fromClass, int toClass) {
    // The tests follow the order of the NewClass values. HurdleToNewClass compares those values,
    // so a change of order has to be made in both places.
    const DataManager& town = *DataManager::Instance();
    const heroConfig& from = heroConfigMgr::Instance()[fromClass];
    const auto closed = town.classTreeInfoMap.find(toClass);
    const auto target = std::ranges::find(from.targets, toClass, &heroConfig::Target::classId);
    if (hero.level < from.changeMinLevel) return NewClass::NotYet;
    if (target != from.targets.end() && town.BuildingLevel(target->hall) < target->hallLevel) return NewClass::Hall;
    // A class without an entry in the tree is open.
    if (closed != town.classTreeInfoMap.end() && closed->second.closed) return NewClass::Closed;
    if (hero.quality < from.changeMinQuality) return NewClass::Grade;
    if (!hero.IsSpecial() && IsCrowded(toClass)) return NewClass::Crowded;
    return hero.coin < from.changeCost ? NewClass::Coins : NewClass::Ready;
}

}  // namespace

// Only notes the request and its day; no coins move. A request that still waits is not replaced by
// a later one.
void Hero::Transfer(int fromClass, int toClass) {
    DataManager& town = *DataManager::Instance();
    if (!town.changeClassInfoMap.contains(id) && HurdleTo(*this, fromClass, toClass) == NewClass::Ready)
        town.changeClassInfoMap[id] = {id, toClass, town.calendar.day};
}

void Hero::Transfer2(int fromClass, int toClass) {
    // A special hero can ask for just the one class that his spheroConfig row names.
    if (!IsSpecial() || toClass == spheroConfigMgr::Instance()[spId].classId) Transfer(fromClass, toClass);
}

NewClass Helper::HurdleToNewClass(const Hero& hero) {
    if (hero.level < hero.MaxLevel()) return NewClass::NotYet;
    if (HallThatHeAsks(hero) != 0) return NewClass::Asked;
    NewClass least = NewClass::NotYet;
    // The target he is closest to counts: if one class is closed and for the other he lacks coins,
    // the answer is Coins. Targets without a class are skipped, and with none left it stays
    // NotYet.
    for (const heroConfig::Target& target : heroConfigMgr::Instance()[hero.classId].targets)
        if (target.classId > 0) least = std::max(least, HurdleTo(hero, hero.classId, target.classId));
    return least;
}

int Helper::PriceOfNewClass(const Hero& hero) {
    // Coins, Ready and Asked all pass, since they are the last values of the enum.
    return HurdleToNewClass(hero) >= NewClass::Coins ? heroConfigMgr::Instance()[hero.classId].changeCost : 0;
}

int Helper::HallThatHeAsks(const Hero& hero) {
    const auto& requests = DataManager::Instance()->changeClassInfoMap;
    const auto request = requests.find(hero.id);
    // Without a request the search goes on with class 0, which has to lead to hall 0:
    // HurdleToNewClass takes any other hall for a waiting request.
    const int target = request == requests.end() ? 0 : request->second.targetClass;
    return Building::HallOf(heroConfig::BaseOf(target));
}

void Hero::ChangeClass(int fromClass, int toClass) {
    // Made while classId is still the old one; the log line gets the new class separately.
    const HeroCode before = *this;
    // He may have spent coins since he asked, so the purse stops at 0 instead of going negative.
    coin = std::max<std::int64_t>(coin - heroConfigMgr::Instance()[fromClass].changeCost, 0);
    classId = toClass;
    ResetBattleSkills();
    MakeAttr();
    TownView::Current().PlayEffect("change_job.mp3");
    const int base = heroConfig::BaseOf(toClass), hall = Building::HallOf(base);  // wherever he is by now
    // The lines begin with base class 2, so base 5 takes index 3.
    if (hall) DataManager::Instance()->WriteLog(hall, kLog.NewClass[base - 2](before, ClassCode(classId)));
}
