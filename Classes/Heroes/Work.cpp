// Odd jobs in the shops, for who can't afford the gear that he needs. A hero keeps his place until the mayor has paid
// him.
#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Places.h"
#include "Random.h"
#include "itemConfig.h"

namespace {

using WorkPlace = DataManager::workerInfo;

// His first place at work, or null.
WorkPlace* PlaceOf(int heroId) {
    // A heroId of 0 marks a free place, so this is only useful with the id of a real hero.
    for (auto& [building, places] : DataManager::Instance()->workerInfoMap)
        for (WorkPlace& place : places)
            if (place.heroId == heroId) return &place;
    return nullptr;
}

// One grade for ten levels: 47 gives 4, and everything from 50 on gives 5, the last entry of the
// table in Needed.
int Grade(int level) {
    return std::clamp(level / 10, 0, 5);
}

// What it takes to fill his empty slots, and to replace what he has grown out of.
int Needed(const Hero& hero) {
    constexpr int empty[] = {500, 1000, 2000, 3000, 5000, 9000};
    int needed = 0;
    for (const auto& [slot, itemKey] : hero.equipment) {
        if (itemKey < 1) {
            needed += empty[Grade(hero.level)];
        } else if (const itemConfig& item = itemConfig::Of(itemKey); item.level < hero.level / 10 * 10) {
            // The hero's level is rounded down to tens, so at 47 he has outgrown what is below 40.
            // Such a piece counts with a quarter on top of its price: 800 adds 1000.
            needed = Cut(static_cast<float>(needed) + 1.25f * static_cast<float>(item.price));
        }
    }
    return needed;
}

}  // namespace

// If he needs 4000, he surely takes ten minutes of work with less than 1000 coins. With less than
// 2000 he takes five minutes about every second time, and otherwise about one time in ten.
void Hero::Ai_CheckWorkEvent(int buildingId) {
    if (IsVisitor() || IsWorkState()) return;
    const auto needed = static_cast<float>(Needed(*this)), owned = static_cast<float>(coin);
    if (needed * 0.25f > owned)
        DoWorkEvent(buildingId, 10);
    else if (Random::Int(0, 100) <= (needed * 0.5f > owned ? 49 : 9))
        DoWorkEvent(buildingId, 5);
}

// Without a free place nothing happens, and he is not told.
void Hero::DoWorkEvent(int buildingId, int minutes) {
    auto& places = DataManager::Instance()->workerInfoMap[buildingId];
    const auto place = std::ranges::find(places, 0, &WorkPlace::heroId);
    if (place == places.end()) return;
    const int shop = std::clamp(DataManager::Instance()->BuildingLevel(buildingId), 1, 6);
    // A hero of level 35 in a shop of level 3 has 0.3 + 2 = 2.3. Ten minutes then bring about 4140
    // coins before research and talent raise them.
    const float rate = static_cast<float>(Grade(level)) * 0.1f + (1 + 0.5f * static_cast<float>(shop - 1));
    const int seconds = minutes * 60;
    int pay = Cut(static_cast<float>(seconds * 3) * rate);
    pay = Cut(Raise(static_cast<float>(pay), NpcBufferHelper::NewNpcBuffer(Research::WorkPay)));
    pay = Cut(Raise(static_cast<float>(pay), Talent(giftConfig::Kind::Wages)));
    *place = {id, Lower(static_cast<float>(seconds), NpcBufferHelper::NewNpcBuffer(Research::WorkTime)),
              pay < 0 ? 1 : pay};
}

// Stays true after the time has run out, because only PayWorker clears the place.
bool Hero::IsWorkState() const {
    return PlaceOf(id);
}

// Answers 0 both for a hero without work and for one who waits for his pay.
float Hero::GetWorkTime() const {
    const WorkPlace* place = PlaceOf(id);
    return place ? place->seconds : 0;
}

// Ends only the time. The place and the pay remain until TakePay.
bool Hero::FinishWork() {
    WorkPlace* place = PlaceOf(id);
    if (!place || !DataManager::Instance()->FinishNow(place->seconds)) return false;
    place->seconds = 0;
    return true;
}

void Hero::TakePay() {
    if (WorkPlace* place = PlaceOf(id); place && place->seconds <= 0) DataManager::Instance()->PayWorker(*place);
}

// Frees the place even when the hero no longer exists; then nobody is paid. The log goes to the
// building where he stands now, and only if that place has a line for wages.
void DataManager::PayWorker(workerInfo& place) {
    if (Hero* hero = EntityManager::Instance()->GetEntityFromID(place.heroId)) {
        hero->AddCoin(place.pay);
        if (const Place& at = PlaceAt(hero->location); !at.wageLine.code.empty())
            WriteLog(at.building, at.wageLine(*hero, place.pay));
    }
    place = {};
}
