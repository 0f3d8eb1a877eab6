/*
 * Turns ingredients from the town's bag into food at once, and keeps a switch for each crop, which
 * counts as open until it is first changed.
 */
#include "Farming.h"

#include <algorithm>

#include "DataManager.h"
#include "Goods.h"
#include "Storekeeping.h"
#include "foodConfig.h"

int Helper::MostPortions(int food) {
    int most = 999;
    // The scarcest ingredient decides: 7 and 9 in the bag for needs of 2 and 4 allow 3 and 2
    // portions, so 2.
    for (const MaterialCost& need : foodConfigMgr::Instance()[food].ingredients)
        if (need.num > 0) most = std::min(most, DataHelper::CountOf(DataManager::Instance()->bag, need.id) / need.num);
    return most;
}

bool Helper::Cook(int food, int portions) {
    DataManager& town = *DataManager::Instance();
    const foodConfig& row = foodConfigMgr::Instance()[food];
    // PayCoins comes last because it takes the coins.
    if (portions < 1 || portions > MostPortions(food) || !town.PayCoins(portions * row.coinCost)) return false;
    PayWith(row.ingredients, portions);
    town.UpdateBagItemNum(food, portions);
    town.Save(true);
    return true;
}

bool Helper::IsCropOpen(int ingredient) {
    const auto& crops = DataManager::Instance()->corpInfoMap;
    const auto crop = crops.find(ingredient);
    return crop == crops.end() || crop->second.open;
}

void Helper::SwitchCrop(int ingredient) {
    const bool open = IsCropOpen(ingredient);
    DataManager::Instance()->corpInfoMap[ingredient] = {ingredient, !open};
    DataManager::Instance()->Save(true);
}

int Helper::CropOf(int ingredient) {
    constexpr int crops = 830000;
    // Only the last digit counts: an ingredient ending in 3 has row 830003.
    return crops + ingredient % 10;
}
