#include "Disassemble.h"

#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Storekeeping.h"
#include "formulaConfig.h"

std::map<int, int> Helper::EquDisassembleAlgo(const ShopItems& pieces) {
    std::map<int, float> shares;
    for (const ShopItem& piece : pieces) {
        const formulaConfig* recipe = formulaConfigMgr::Instance().Find(piece->itemKey);
        if (!recipe) continue;
        const float factor =
            Raise(static_cast<float>(piece->pricePercent) / 100, NpcBufferHelper::NewNpcBuffer(Research::Disassembly));
        for (const MaterialCost& cost : recipe->res) {
            if (cost.id == 0 || cost.num == 0) continue;
            const bool first = &cost == recipe->res.data();
            shares[cost.id] +=
                factor * (first ? static_cast<float>(cost.num / 2) : static_cast<float>(cost.num) / 1.5f);
        }
    }
    std::map<int, int> yields;
    for (const auto& [material, share] : shares)
        if (share >= 1) yields[material] = Cut(share);
    return yields;
}

void Helper::Disassemble(ShopItems pieces) {
    DropGone(pieces);
    DataManager& town = *DataManager::Instance();
    for (const auto& [material, number] : EquDisassembleAlgo(pieces)) town.UpdateBagItemNum(material, number);
    for (const ShopItem& piece : pieces) Helper::TakeAway(*piece);
    town.Save(true);
}
