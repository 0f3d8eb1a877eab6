// The fountain's diamonds and the houses' rent.
#include <algorithm>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "tokenshopConfig.h"

namespace {

constexpr int kTimedCard = 30001, kLastingCard = 32002;
constexpr float kMostDiamonds = 600;
constexpr int kFirstBuildings[] = {Building::Church, Building::TownHall, Building::Guild,  Building::Square,
                                   Building::Inn,    Building::Pub,      Building::Balloon};

int RewardLevel(const DataManager& town, int building) {
    const int highest = Helper::Whole("World.TownLvMax");
    return std::min(std::max(town.BuildingLevel(building), 1), highest);
}

}  // namespace

// The slot holds the last second of the card. Without an entry the -1 lies before any present
// time, so there is no card.
bool DataManager::HasTimedCard() {
    return UserData::GetLongValue(SlotKey::TimedCard, -1) >= Clock::Seconds();
}

float DataManager::CardFactor() {
    const auto& shop = tokenshopConfigMgr::Instance();
    float factor = 1;
    if (HasTimedCard()) factor = shop[kTimedCard].lastingValue;
    const std::int64_t since = UserData::GetLongValue(SlotKey::LastingCard, -1);
    // The -1 needs its own test, since it would otherwise pass as a start long ago. The lasting
    // card multiplies what the timed one has set: 1.5 and 2 make 3.
    if (since != -1 && since <= Clock::Seconds()) factor *= shop[kLastingCard].lastingValue;
    return factor;
}

int BuildingState::BuildingLevel(int id) const {
    const auto found = build.find(id);
    return found == build.end() ? 0 : found->second.level;
}

void DataManager::RaiseFirstBuildings() {
    for (const int id : kFirstBuildings) {
        // Creates the entry if there is none. Higher levels stay, so a second call changes
        // nothing.
        int& level = build[id].level;
        level = std::max(level, 1);
    }
}

int DataManager::GetPlazaReward() {
    const std::string award = "World.FountainLv" + std::to_string(RewardLevel(*this, Building::Square)) + "Award";
    // The limit holds for the base alone; research and cards may lift the result above it.
    const float base = std::min(static_cast<float>(Helper::Whole(award)), kMostDiamonds);
    if (base <= 0) return 0;
    // The fraction goes before the card counts: 11.5 becomes 11, and a factor of 2 makes 22, not
    // 23.
    const int raised = Cut(Raise(base, NpcBufferHelper::NewNpcBuffer(Research::FountainYield)));
    const int diamonds = Cut(CardFactor() * static_cast<float>(raised));
    AddDiamond(diamonds, Flow::Gain);
    achievements.UpdateAchievement(Quest::Fountain, -1, diamonds, true);
    return diamonds;
}

// Neither cards nor research count here. The time of collection isn't touched; ResetTownRewardData
// sets it.
int DataManager::GetTownReward() {
    const int coins = Cut(Helper::Series("World.HousesLvGold", RewardLevel(*this, Building::TownHall)));
    if (coins > 0) {
        AddCoin(coins, true);
        achievements.UpdateAchievement(Quest::Rent, -1, coins, true);
    }
    return coins;
}

void DataManager::ResetPlazaRewardData() {
    plazaRewardTime = Clock::Seconds();
}
void DataManager::ResetTownRewardData() {
    townRewardTime = Clock::Seconds();
}

// The map is sorted by id, so of several sites the one with the lowest building id is found.
int BuildingState::BuildingSite() const {
    const auto site = std::ranges::find_if(build, [](const auto& each) { return each.second.state == 1; });
    return site == build.end() ? -1 : site->first;
}
