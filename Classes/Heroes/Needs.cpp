// Food and rest, and the inn that gives both.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Payment.h"
#include "Roster.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

constexpr int kRestingPotion = 8200111;

// Without an inn the values of level 1 hold, so a hero's food limit exists before the inn does.
int AtInn(const char* series) {
    return Cut(Helper::Series(series, std::max(DataManager::Instance()->BuildingLevel(Building::Inn), 1)));
}

}  // namespace

int Hero::GetMaxFood() const {
    const int base = AtInn("Hotel.FoodLvE");
    return Cut(Raise(static_cast<float>(base), Talent(giftConfig::Kind::MaximumFood)));
}

// Gives back his room, if he has one, and fills him up. MoveIn uses it too, for a newcomer who
// never slept here.
void Hero::ChangeValueOutHotel(bool alsoFatigue) {
    std::erase(DataManager::Instance()->hotelIds, id);
    food = static_cast<float>(GetMaxFood());
    if (alsoFatigue) fatigue = DataHelper::FatigueMax(classId);
}

// With a limit of 80 and a fraction of 0.5 he needs food below 40, but not at 40 itself.
bool Hero::IsNeedFood(float fraction) const {
    return food < static_cast<float>(GetMaxFood()) * fraction;
}

bool Hero::IsNeedFatigue(float fraction) const {
    return static_cast<float>(fatigue) < static_cast<float>(DataHelper::FatigueMax(classId)) * fraction;
}

// A room, or the stables for who can't pay it or comes too late. Answers how long he sleeps.
float Hero::AddFatigueEvent(int occupiedRooms) {
    DataManager& town = *DataManager::Instance();
    const int fee =
        Cut(Raise(static_cast<float>(AtInn("Hotel.GoldCostLvE")), NpcBufferHelper::NewNpcBuffer(Research::RoomPrice)));
    // The caller counts the occupied rooms. A free room that he can't pay and a full house both
    // lead to the stables, but each has its own line in the log.
    const bool isFree = occupiedRooms < Helper::MaxRestCount(), hasRoom = isFree && coin >= fee;
    if (hasRoom) {
        Pay({.building = Building::Inn,
             .price = fee,
             .lesson = {NpcBufferHelper::CalExp7, fee},
             .line = kLog.Room(*this, fee)});
        // His id stays listed until ChangeValueOutHotel takes it out; the count keeps it from
        // being entered twice.
        if (std::ranges::count(town.hotelIds, id) == 0) town.hotelIds.push_back(id);
    } else {
        town.WriteLog(Building::Inn, (isFree ? kLog.TooPoorForRoom : kLog.RoomsTaken)(*this));
    }
    float seconds = Helper::Constant(hasRoom ? "Hote.RestTime" : "Hotel.OutRestTime");
    seconds = Raise(seconds, Talent(giftConfig::Kind::RestTime));
    // The question also uses up the potion, so it may be asked only once a night. The potion
    // halves the time in the stables as well.
    if (UsePotion(kRestingPotion, Building::Inn)) seconds /= 2;
    return Lower(seconds, NpcBufferHelper::NewNpcBuffer(Research::SleepTime));
}

// True when he is up, either because no time was left or because FinishNow agreed to end it. On
// false nothing has changed and he sleeps on.
bool Hero::Rest() {
    DataManager& town = *DataManager::Instance();
    if (waitTime <= 0) return true;
    if (!town.FinishNow(waitTime)) return false;
    waitTime = 0;
    town.achievements.UpdateAchievement(Quest::Rests, -1, 1, true);
    ChangeValueOutHotel(true);
    return true;
}

bool Hero::UsePotion(int itemKey, int building) {
    const auto potion = bag.find(itemKey);
    // A used-up potion keeps its entry with a count of 0, so finding the entry is not enough.
    if (potion == bag.end() || potion->second < 1) return false;
    --potion->second;
    DataManager::Instance()->WriteLog(building, kLog.UsedPotion(*this, ItemCode(itemConfig::IdOf(itemKey))));
    return true;
}
