/*
 * Turns the town's trading records into the text of their sections and back again. Each row of the
 * table joins a key to one function that writes and one that reads, and they work on the same
 * container of the town. Fields are handed over as member pointers, so the text carries no field
 * names: a writer and its reader must list the same fields in the same order, or numbers land in
 * the wrong places.
 */
#include "Sections.h"

namespace {

using Town = DataManager;
using Market = Town::marketInfo;
using Food = Town::foodInfo;
using Crop = Town::corpInfo;
using Bank = Town::bankItemInfo;
using Trade = Town::tradeInfo;
using Exchange = Town::exchangeInfo;
using Setting = Town::shopSettingInfo;

// Written by hand because entries whose itemId is below 1 are left out. The test looks at the
// itemId in the record, not at the key of the map.
std::string WriteBank(const Town& town) {
    Groups::Numbers numbers;
    for (const auto& [id, item] : town.bankItemInfoMap)
        if (item.itemId >= 1)
            Groups::Put(numbers, item, &Bank::itemId, &Bank::price, &Bank::soldCount, &Bank::issuedCount, &Bank::canBuy,
                        &Bank::canSell);
    // The name has to be the one that the readers look up in root["data"].
    return Flat("data", numbers);
}

// The functions are stored as plain pointers, so these lambdas can't capture anything: all they
// need comes in through the town and the parsed root.
const Section kSections[] = {
    {"corpInfo",
     [](const Town& town) { return Flat("data", Groups::From(town.corpInfoMap, &Crop::cropId, &Crop::open)); },
     [](Town& town, const Json& root) {
         Groups::Into(town.corpInfoMap, Groups::Read(root["data"]), &Crop::cropId, &Crop::open);
     }},
    {"foodInfo",
     [](const Town& town) {
         return Flat("data", Groups::From(town.foodInfoMap, &Food::itemKey, &Food::onSale, &Food::price));
     },
     [](Town& town, const Json& root) {
         Groups::Into(town.foodInfoMap, Groups::Read(root["data"]), &Food::itemKey, &Food::onSale, &Food::price);
     }},
    {"marketInfo",
     [](const Town& town) {
         return Flat("data", Groups::From(town.marketInfoMap, &Market::itemId, &Market::flag, &Market::amount));
     },
     [](Town& town, const Json& root) {
         Groups::Into(town.marketInfoMap, Groups::Read(root["data"]), &Market::itemId, &Market::flag, &Market::amount);
     }},
    {"bankItemInfo", WriteBank,
     [](Town& town, const Json& root) {
         // The same six fields in the same order as in WriteBank. A change to one list has to be
         // made in the other as well.
         Groups::Into(town.bankItemInfoMap, Groups::Read(root["data"]), &Bank::itemId, &Bank::price, &Bank::soldCount,
                      &Bank::issuedCount, &Bank::canBuy, &Bank::canSell);
     }},
    {"tradeInfo",
     [](const Town& town) { return Flat("data", Groups::From(town.tradeInfoList, &Trade::coins, &Trade::endTime)); },
     [](Town& town, const Json& root) {
         Groups::Into(town.tradeInfoList, Groups::Read(root["data"]), &Trade::coins, &Trade::endTime);
     }},
    {"exchangeInfo",
     [](const Town& town) {
         return Flat("data", Groups::From(town.exchangeInfoList, &Exchange::value0, &Exchange::value1,
                                          &Exchange::value2, &Exchange::value3));
     },
     [](Town& town, const Json& root) {
         Groups::Into(town.exchangeInfoList, Groups::Read(root["data"]), &Exchange::value0, &Exchange::value1,
                      &Exchange::value2, &Exchange::value3);
     }},
    {"sSInfo",
     [](const Town& town) {
         return Flat("data", Groups::From(town.shopSettingInfoMap, &Setting::buildingId, &Setting::onSale,
                                          &Setting::pricePercent, &Setting::autoCraft));
     },
     [](Town& town, const Json& root) {
         Groups::Into(town.shopSettingInfoMap, Groups::Read(root["data"]), &Setting::buildingId, &Setting::onSale,
                      &Setting::pricePercent, &Setting::autoCraft);
     }},
};

}  // namespace

// The span only points at the table, which lives as long as the program, so a caller may keep it.
std::span<const Section> MarketSections() {
    return kSections;
}
