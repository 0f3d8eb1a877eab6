/*
 * Lets the town order materials against payment up front and take such orders back. PublishPaid
 * pays first, then adds the units to the request in the town's task map and raises the material's
 * heat; WithdrawRequest pays out what RefundOf computes, empties the request and lowers the heat
 * again. The state lives in DataManager, so the functions here keep nothing between calls.
 */
#include "PaidRequests.h"

#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"

namespace {

DataManager& Town() {
    return *DataManager::Instance();
}

// Heroes keep what the town has wanted dearly when their bags are full.
void Want(int material, int coins) {
    int& heat = Town().taskHot[material];
    heat = Cut(static_cast<float>(heat) + DataHelper::FindMaterial(material)->marketRarity * static_cast<float>(coins));
}

}  // namespace

namespace Helper {

std::vector<int> KnownMaterials() {
    std::vector<int> materials;
    for (const auto& [id, request] : Town().task) {
        const materialConfig* material = DataHelper::FindMaterial(id);
        if (material && material->tradeClass == 1) materials.push_back(id);
    }
    return materials;
}

std::vector<int> OpenRequests() {
    std::vector<int> materials;
    for (const auto& [id, request] : Town().task)
        if (request.remaining > 0 && request.total > 0 && DataHelper::FindMaterial(id)) materials.push_back(id);
    return materials;
}

int RequestPrice(int material, int stars) {
    constexpr float factors[kRequestStars] = {1, 1.5f, 2, 3, 5};
    // Stars index the table directly, so they must lie between 1 and kRequestStars, and the
    // material must be known. A unit price of 40 at 4 stars gives 3 x 40 = 120.
    return Cut(factors[stars - 1] * static_cast<float>(DataHelper::FindMaterial(material)->unitPrice));
}

bool PublishPaid(int material, int units, int stars) {
    const int cost = units * RequestPrice(material, stars);
    if (!Town().PayCoins(cost)) return false;
    auto& request = Town().task[material];
    // Both numbers grow, so a second order adds to a running one and the share still open stays
    // meaningful.
    request.remaining += units;
    request.total += units;
    Want(material, cost);
    return true;
}

Refund RefundOf(int material) {
    constexpr float returned = 0.9f;
    const auto request = Town().task.find(material);
    if (request == Town().task.end() || request->second.total < 1) return {};
    const auto [remaining, total] = request->second;
    // A request doesn't record its stars, so the open share is valued at the one-star price: 3 of
    // 4 units open at 10 coins leave 30, split into about 27 coins and a fee of 3.
    const int left = Cut(static_cast<float>(remaining) / static_cast<float>(total) *
                         static_cast<float>(total * RequestPrice(material)));
    return {Cut(static_cast<float>(left) * returned), Cut(static_cast<float>(left) * (1 - returned))};
}

bool WithdrawRequest(int material) {
    const int coins = RefundOf(material).coins;
    if (!Town().CanTakeCoins(coins)) return false;
    Town().AddCoin(coins, true);
    // Emptied and not erased, because KnownMaterials lists the keys of this map.
    Town().task[material] = {};
    Want(material, -coins);
    return true;
}

}  // namespace Helper
