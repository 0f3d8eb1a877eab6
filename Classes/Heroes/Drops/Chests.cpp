/*
 * Opens several chests of one kind from the town's bag. ChestsToOpen settles how many, they leave
 * the bag together, and then each is drawn and handed to newDropFun at once. The town is saved
 * once, after the last.
 */
#include "Chests.h"

#include <algorithm>

#include "DataManager.h"
#include "Discovery.h"
#include "Goods.h"
#include "Grant.h"
#include "Random.h"
#include "Storekeeping.h"

namespace {

constexpr int kCoins = 1000;

// Of 100 rolls 10 give grade 2, 35 grade 1 and 55 grade 0. The grade is added to an item id, so
// the three grades of an item need consecutive ids.
int Grade(int roll) {  // 0 to 2
    return roll <= 10 ? 2 : roll <= 45 ? 1 : 0;
}

Reward Draw(int chest) {
    if (chest == materialConfig::GoldChest) return {RewardKind::Coins, 0, kCoins};
    const int roll = Random::Int(1, 100);
    if (chest != materialConfig::ResourceChest) return {RewardKind::Material, materialConfig::ExpBook + Grade(roll), 1};
    constexpr int lastStone = 95;
    if (roll > lastStone) return {RewardKind::Diamonds, 0, 100};
    return {RewardKind::Material,
            (Random::Int(1, 100) < 50 ? materialConfig::RuneStone : materialConfig::Rock) + Grade(roll), 1};
}

}  // namespace

int Helper::ChestsToOpen(int chest) {
    const DataManager& town = *DataManager::Instance();
    if (std::ranges::count(kChests, chest) == 0) return 0;
    // With 5 gold chests and room for 3500 coins the count goes down from 5 to 3.
    int count = std::min(DataHelper::CountOf(town.bag, chest), kChestsAtOnce);
    while (chest == materialConfig::GoldChest && !town.HasRoomFor(count * kCoins)) --count;
    return count;
}

std::vector<Reward> Helper::OpenChests(int chest) {
    DataManager& town = *DataManager::Instance();
    if (chest == materialConfig::GoldChest && !town.CanTakeCoins(kCoins)) return {};
    const int count = ChestsToOpen(chest);
    std::vector<Reward> finds;
    if (count < 1) return finds;
    town.UpdateBagItemNum(chest, -count);
    for (int i = 0; i < count; ++i) {
        finds.push_back(Draw(chest));
        newDropFun(finds.back());
        // Only stones are checked as new materials; diamonds carry no item id.
        if (chest == materialConfig::ResourceChest && finds.back().kind == RewardKind::Material)
            CheckNewMaterial(finds.back().itemId);
    }
    town.Save(true);
    return finds;
}
