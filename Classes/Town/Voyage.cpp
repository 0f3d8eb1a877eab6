/*
 * Prices a load of equipment, measures its room and sends it away as a voyage that pays coins
 * later. SizeOf turns item keys into room, and Trade_Algo turns them into coins. SetSail takes the
 * pieces from the town and records income and return time in tradeInfoList. A voyage in that list
 * blocks the next one, even when IsShipBack already says that it is over.
 */
#include "Voyage.h"

#include <algorithm>
#include <numeric>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Offers.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {
constexpr int kSizes[] = {3, 2, 3, 2, 1, 1};

// The place is counted from 1 here and from 0 in kSizes. A result of 0 becomes -1, for which
// PostionSize answers 0.
int SizeOf(int itemKey) {
    return Helper::PostionSize(DataHelper::FilterItems2(itemKey) - 1);
}
}  // namespace

int Helper::PostionSize(int kind) {
    return kind >= 0 && kind < static_cast<int>(std::size(kSizes)) ? kSizes[kind] : 0;
}

int Helper::GetTradePoint(int level) {
    return 15 + 15 * level;
}

int Helper::GetTradeTime(int level) {
    constexpr int halfHour = 1800;
    return Cut(Lower(static_cast<float>(halfHour * level), NpcBufferHelper::NewNpcBuffer(Research::VoyageTime)));
}

int Helper::Cargo(std::span<const int> itemKeys) {
    int cargo = 0;
    for (const int key : itemKeys) cargo += SizeOf(key);
    return cargo;
}

bool Helper::SetSail(ShopItems load, int tradeLevel) {
    DataManager& town = *DataManager::Instance();
    // Pieces that are gone must leave the list first, since what remains is dereferenced below.
    DropGone(load);
    if (load.empty() || !town.tradeInfoList.empty()) return false;
    std::vector<int> keys;
    for (const ShopItem& piece : load) {
        keys.push_back(piece->itemKey);
        Helper::TakeAway(*piece);
    }
    // The income is fixed on departure, so a better harbour or new research doesn't change a
    // voyage under way.
    town.AddTradeInfo(Trade_Algo(keys), Clock::Seconds() + GetTradeTime(tradeLevel));
    town.Save(true);
    return true;
}

bool Helper::IsShipBack() {
    const auto& voyages = DataManager::Instance()->tradeInfoList;
    return !voyages.empty() && voyages.back().endTime <= Clock::Seconds();
}

int Helper::Trade_Algo(std::span<const int> itemKeys) {
    const int harbour = std::max(DataManager::Instance()->BuildingLevel(Building::Harbour), 1);
    const float level = 1 + 0.1f * Helper::Series("Material.WorkshopLvE", harbour);
    int total = 0;
    for (const int key : itemKeys) {
        const float worth = (1 + 0.1f * QualityCost(key)) * static_cast<float>(itemConfig::Of(key).price);
        // The total is whole again after each piece, so no fraction carries over. With a price of
        // 100, a quality cost of 2 and a series value of 5, a piece adds 0.5 * 1.5 * 120 = 90.
        total = Cut(static_cast<float>(total) + 0.5f * (level * worth));
    }
    return Cut(Raise(static_cast<float>(total), NpcBufferHelper::NewNpcBuffer(Research::VoyageIncome)));
}

std::vector<int> Helper::Trade_Algo_Auto(std::span<const int> itemKeys, int room) {
    std::vector<int> order(itemKeys.size()), taken;
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, {}, [itemKeys](int i) { return Worth(itemKeys[i]); });
    // With room 4 and sizes 2, 3, 1 in order of worth, only the first is taken.
    for (const int i : order) {
        const int size = SizeOf(itemKeys[i]);
        if (size > room) break;  // something small and precious would fill the rest
        room -= size;
        taken.push_back(i);
    }
    return taken;
}
