/*
 * Works out what broken gear returns. Yields makes one share per material; the forecast cuts it to
 * its whole part, while the real run lets chance decide over the fraction.
 */
#include "Disassemble.h"

#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "Storekeeping.h"
#include "formulaConfig.h"

namespace {

std::map<int, float> Yields(const ShopItems& pieces) {
    std::map<int, float> shares;
    for (const ShopItem& piece : pieces) {
        const formulaConfig* recipe = formulaConfigMgr::Instance().Find(piece->itemKey);
        if (!recipe) continue;
        const float factor = static_cast<float>(piece->pricePercent) / 100;
        for (const MaterialCost& cost : recipe->res) {
            if (cost.id == 0 || cost.num == 0) continue;
            // Only the first material is halved, in whole numbers: at 100 percent, 5 of it give 2,
            // while 5 of another give 3.33.
            const bool first = &cost == recipe->res.data();
            shares[cost.id] +=
                factor * (first ? static_cast<float>(cost.num / 2) : static_cast<float>(cost.num) / 1.5f);
        }
    }
    // Dropped only after all pieces are summed: two shares of 0.67 survive together as 1.33.
    std::erase_if(shares, [](const auto& share) { return share.second < 1; });
    for (auto& [material, share] : shares)
        share = Raise(std::trunc(share), NpcBufferHelper::NewNpcBuffer(Research::Disassembly));
    return shares;
}

}  // namespace

std::map<int, int> Helper::EquDisassembleAlgo(const ShopItems& pieces) {
    std::map<int, int> certain;
    for (const auto& [material, number] : Yields(pieces)) certain[material] = Cut(number);
    return certain;
}

std::map<int, int> Helper::Disassemble(ShopItems pieces) {
    // Has to precede Yields and the removal below, which both go by this list.
    DropGone(pieces);
    DataManager& town = *DataManager::Instance();
    std::map<int, int> given;
    for (const auto& [material, number] : Yields(pieces)) {
        given[material] = Random::Whole(number);
        town.UpdateBagItemNum(material, given[material]);
    }
    for (const ShopItem& piece : pieces) Helper::TakeAway(*piece);
    town.Save(true);
    return given;
}
