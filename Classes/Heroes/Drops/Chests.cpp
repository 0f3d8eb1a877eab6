#include "Chests.h"

#include <algorithm>

#include "DataManager.h"
#include "Discovery.h"
#include "Goods.h"
#include "Grant.h"
#include "Random.h"
#include "Storekeeping.h"

namespace {

constexpr int kGold = 984, kResources = 985;
constexpr int kCoins = 1000;
constexpr int kFirstRune = 971, kFirstStone = 981, kFirstBook = 974;

int Grade(int roll) {  // 0 to 2
    return roll <= 10 ? 2 : roll <= 45 ? 1 : 0;
}

Reward Draw(int chest) {
    if (chest == kGold) return {RewardKind::Coins, 0, kCoins};
    const int roll = Random::Int(1, 100);
    if (chest != kResources) return {RewardKind::Material, kFirstBook + Grade(roll), 1};
    constexpr int lastStone = 95;
    if (roll > lastStone) return {RewardKind::Diamonds, 0, 100};
    return {RewardKind::Material, (Random::Int(1, 100) < 50 ? kFirstRune : kFirstStone) + Grade(roll), 1};
}

}  // namespace

int Helper::ChestsToOpen(int chest) {
    const DataManager& town = *DataManager::Instance();
    if (std::ranges::count(kChests, chest) == 0) return 0;
    int count = std::min(DataHelper::CountOf(town.bag, chest), kChestsAtOnce);
    while (chest == kGold && !town.HasRoomFor(count * kCoins)) --count;
    return count;
}

std::vector<Reward> Helper::OpenChests(int chest) {
    DataManager& town = *DataManager::Instance();
    if (chest == kGold && !town.CanTakeCoins(kCoins)) return {};
    const int count = ChestsToOpen(chest);
    std::vector<Reward> finds;
    if (count < 1) return finds;
    town.UpdateBagItemNum(chest, -count);
    for (int i = 0; i < count; ++i) {
        finds.push_back(Draw(chest));
        newDropFun(finds.back());
        if (chest == kResources && finds.back().kind == RewardKind::Material) CheckNewMaterial(finds.back().itemId);
    }
    town.Save(true);
    return finds;
}
