/*
 * Describes how a town's crops, food, goods, bank items, trades, exchanges and shop settings are
 * stored, each container as one section with a flat row of numbers. StoreRecords makes writing and
 * reading from the same list of fields, so the two can't drift apart.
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

// The order and number of the fields are the stored format: a bank item takes six numbers, and a
// seventh field would shift the groups in older texts. Bank items with an itemId below 1 are not
// written.
const Section kSections[] = {
    StoreRecords("corpInfo", "data", &Town::corpInfoMap, &Crop::cropId, &Crop::open),
    StoreRecords("foodInfo", "data", &Town::foodInfoMap, &Food::itemKey, &Food::onSale, &Food::price),
    StoreRecords("marketInfo", "data", &Town::marketInfoMap, &Market::itemId, &Market::flag, &Market::amount),
    StoreRecords<1>("bankItemInfo", "data", &Town::bankItemInfoMap, &Bank::itemId, &Bank::price, &Bank::soldCount,
                    &Bank::issuedCount, &Bank::canBuy, &Bank::canSell),
    StoreRecords("tradeInfo", "data", &Town::tradeInfoList, &Trade::coins, &Trade::endTime),
    StoreRecords("exchangeInfo", "data", &Town::exchangeInfoList, &Exchange::value0, &Exchange::value1,
                 &Exchange::value2, &Exchange::value3),
    StoreRecords("sSInfo", "data", &Town::shopSettingInfoMap, &Setting::buildingId, &Setting::onSale,
                 &Setting::pricePercent, &Setting::autoCraft),
};

}  // namespace

std::span<const Section> MarketSections() {
    return kSections;
}
