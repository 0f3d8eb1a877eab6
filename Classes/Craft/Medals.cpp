/*
 * Makes one medal, checking materials and then coins before anything is paid, so that a refusal
 * changes nothing. An unknown recipe counts as missing materials.
 */
#include "Medals.h"

#include "Craft.h"
#include "DataManager.h"
#include "Messages.h"
#include "Storekeeping.h"

int Helper::MakeMedal(int recipe) {
    DataManager& town = *DataManager::Instance();
    const formulaConfig* row = formulaConfigMgr::Instance().Find(recipe);
    if (!row || !IsEnoughRes(recipe)) return kNoMaterials;
    if (!town.IsEnoughCoin(row->coin)) return kNoCoins;
    PayWith(row->res);
    town.PayCoins(row->coin);
    town.UpdateBagItemNum(row->itemId, 1);
    town.Save(true);
    return kMedalMade;
}
