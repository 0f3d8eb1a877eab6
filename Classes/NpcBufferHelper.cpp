/*
 * Works out how finished research changes the time, coins and points of an item, and tells which
 * building the item belongs to. NpcId leads from the item key to the building, kSavings from there
 * to a research id, and NewNpcBuffer to its value, which is 0 until IsUpdateOk finds the research
 * done.
 */
#include "NpcBufferHelper.h"

#include "Clock.h"
#include "DataManager.h"
#include "itemConfig.h"
#include "npcbufferConfig.h"

namespace {

constexpr int kFirstPubItem = 811701;

// The research that shortens the work of each building and makes it cheaper. Inn and pub cook with the farm's.
struct Savings {
    int building, time, coin;
};
constexpr Savings kSavings[] = {{4, 52, 51}, {5, 8, 10}, {6, 13, 15}, {7, 18, 20}, {17, 52, 51}, {18, 48, 47}};

// `row` picks the column, time or coin. For building 5 and time it reads research 8 and returns
// its value negated; a building without a row gets 0.
float Saving(int itemKey, int Savings::*row) {
    const int building = Helper::NpcId(itemKey);
    for (const Savings& savings : kSavings)
        if (savings.building == building) return -NpcBufferHelper::NewNpcBuffer(savings.*row);
    return 0;
}

}  // namespace

float NpcBufferHelper::NewNpcBuffer(int upgradeId) {
    return Helper::IsUpdateOk(upgradeId) ? npcbufferConfigMgr::Instance()[upgradeId].value : 0;
}

float NpcBufferHelper::EquBuffTime(int itemKey) {
    return Saving(itemKey, &Savings::time);
}
float NpcBufferHelper::EquBuffCoin(int itemKey) {
    return Saving(itemKey, &Savings::coin);
}

float NpcBufferHelper::EquBuffPoint(int itemKey) {
    const int building = Helper::NpcId(itemKey);
    // Buildings 5, 6 and 7 lead to research 9, 14 and 19.
    return building >= 5 && building <= 7 ? NewNpcBuffer(5 * building - 16) : 0;
}

bool Helper::IsUpdateOk(int upgradeId) {
    const auto& research = DataManager::Instance()->townup;
    const auto found = research.find(upgradeId);
    // The map holds the second at which research ends. Below 1 means done, and so does less than
    // one second left; a missing id counts as not done.
    return found != research.end() && (found->second < 1 || found->second - Clock::Now() < 1);
}

int Helper::NpcId(int itemKey) {
    // Dropping the last digit of the key gives the item id: 8117010 becomes 811701, which with
    // part 20 belongs to building 17.
    switch (const int id = itemKey / 10; itemConfigMgr::Instance()[id].part) {
        case 1:
            return 5;
        case 2:
        case 3:
        case 4:
            return 6;
        case 5:
        case 6:
            return 7;
        case 18:
            return 18;
        case 20:
            return id < kFirstPubItem ? 4 : 17;
        default:
            return -1;
    }
}

bool Heler::IsHasTownUpdate() {
    const int now = Clock::Seconds();
    for (const auto& [id, end] : DataManager::Instance()->townup)
        if (end > now && end > 0) return true;
    return false;
}
