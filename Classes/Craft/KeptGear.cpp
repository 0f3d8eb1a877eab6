/*
 * Picks the gear off the shelves in SortEqu's order, and tells which pieces the laboratory's level
 * allows.
 */
#include "KeptGear.h"

#include "Storekeeping.h"
#include "TownState.h"
#include "buildingConfig.h"
#include "formulaConfig.h"

ShopItems Helper::KeptGear() {
    ShopItems kept = OffTheShelves(), sorted;
    std::erase_if(kept, [](const ShopItem& piece) { return !IsGear(piece->itemKey); });
    constexpr int byLevel = 0;
    for (const SortItem& piece : SortEqu(kept, byLevel)) sorted.push_back(piece.item);
    return sorted;
}

bool Helper::IsRefinable(int itemKey) {
    const formulaConfig* recipe = formulaConfigMgr::Instance().Find(itemKey);
    // A piece without a recipe has no limit; level 3 admits recipes up to level 30.
    return !recipe || recipe->lv <= 10 * OpenTown().BuildingLevel(Building::Laboratory);
}
