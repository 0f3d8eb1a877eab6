#include "Medals.h"

#include "Craft.h"
#include "DataManager.h"
#include "Storekeeping.h"

int Helper::MakeMedal(int recipe) {
    constexpr int noMaterial = 2062, noCoins = 2063;
    DataManager& town = *DataManager::Instance();
    const formulaConfig* row = formulaConfigMgr::Instance().Find(recipe);
    if (!row || !IsEnoughRes(recipe)) return noMaterial;
    if (!town.IsEnoughCoin(row->coin)) return noCoins;
    PayWith(row->res);
    town.AddCoin(-row->coin, true);
    town.UpdateBagItemNum(row->itemId, 1);
    town.Save(true);
    return kMedalMade;
}
