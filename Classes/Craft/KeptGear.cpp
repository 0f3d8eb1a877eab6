#include "KeptGear.h"

#include "DataHelper.h"
#include "DataManager.h"
#include "SortEqu.h"
#include "buildingConfig.h"
#include "formulaConfig.h"

ShopItems Helper::KeptGear() {
    ShopItems kept, sorted;
    for (const ShopItem& piece : DataManager::Instance()->shop[0]) {
        const int part = DataHelper::FilterItems2(piece->itemKey);
        if (piece->flag != SaleFlag::OnSale && piece->saleTime >= 0 && part >= 1 && part <= 6) kept.push_back(piece);
    }
    constexpr int byLevel = 0;
    for (const SortItem& piece : SortEqu(kept, byLevel)) sorted.push_back(piece.item);
    return sorted;
}

bool Helper::IsRefinable(int itemKey) {
    const formulaConfig* recipe = formulaConfigMgr::Instance().Find(itemKey);
    return !recipe || recipe->lv <= 10 * DataManager::Instance()->BuildingLevel(Building::Laboratory);
}
