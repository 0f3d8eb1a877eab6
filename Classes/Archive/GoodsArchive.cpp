/*
 * Stores the goods of a town: its bag, the shelves of each owner, tasks, events and drops. Most
 * are flat lists of numbers in groups, without names, so writer and reader must agree on the size
 * and order of a group. The shop keeps a list for each owner and still accepts two older layouts.
 * Reading the shop may move goods into the bag, so the bag has to be read before it.
 */
#include "DataHelper.h"
#include "Sections.h"
#include "itemConfig.h"
#include "materialConfig.h"

namespace {

std::string WriteBag(const DataManager& town) {
    Groups::Numbers numbers;
    // Goods with a count of zero or less are left out, and so are gone after loading.
    for (const auto& [key, count] : town.bag)
        if (count > 0) numbers.insert(numbers.end(), {key, count});
    return Flat("v2", numbers);
}

// Goods that the tables do not know any more are left behind.
void ReadBag(DataManager& town, const Json& root) {
    town.bag.clear();
    Groups::ForEach(Groups::ReadEither(root, "v2", 2), 2, [&](auto pair) {
        // Coins are refused even though they count as a material, and food is taken without a look
        // at the tables. Any other key needs a quality of at most 5 and a row in the item table.
        // If a key comes twice, the later count holds.
        const int key = Groups::Fit<int>(pair[0]);
        const bool known = DataHelper::IsMaterial(key) ? key != materialConfig::Coins && DataHelper::FindMaterial(key)
                           : DataHelper::IsFood(key)   ? true
                                                       : itemConfig::QualityOf(key) <= 5 &&
                                                           itemConfigMgr::Instance().Find(itemConfig::IdOf(key));
        if (known) town.bag[key] = Groups::Fit<int>(pair[1]);
    });
}

std::string WriteShop(const DataManager& town) {
    JsonObject owners;
    for (const auto& [owner, items] : town.shop) {
        if (items.empty()) continue;
        // Marks the layout with groups of four. An owner whose goods are all skipped below gets
        // just this number, and ReadShop makes no shelf of it.
        Groups::Longs numbers{-1};
        for (const ShopItem& item : items) {
            // Empty places and goods with a negative time aren't saved. Owners other than the
            // player keep only what is on sale.
            if (!item || item->saleTime < 0 || (owner != kPlayer && item->flag != SaleFlag::OnSale)) continue;
            // The last number holds two values: 80 percent with flag 2 becomes 802, and the reader
            // gets them back by dividing by ten. That works as long as a flag has a single digit.
            numbers.insert(numbers.end(), {item->itemKey, item->saleTime, item->price,
                                           item->pricePercent * 10 + static_cast<int>(item->flag)});
        }
        owners.Add(std::to_string(owner), numbers);
    }
    return owners.Text();
}

// An array that begins with -1 holds groups of four; older ones hold groups of three or an object for each good.
void ReadShop(DataManager& town, const Json& root) {
    town.shop.clear();
    for (const auto& [owner, goods] : Groups::ByNumber(root)) {
        ShopItems items;
        const auto add = [&, owner = owner](std::int64_t key, std::int64_t saleTime, std::int64_t asked,
                                            std::int64_t packed) {
            const int itemKey = Groups::Fit<int>(key), price = Groups::Fit<int>(asked);
            // The same rule as in WriteShop, for archives that still hold such goods: the last
            // digit is the flag, and 0 means on sale.
            if (owner != kPlayer && packed % 10 != 0) return;
            // Potions, meals and drinks once went on shelves where nobody buys them.
            if (owner == kPlayer && DataHelper::FilterItems2(itemKey) > 6) return town.UpdateBagItemNum(itemKey, 1);
            // A negative price becomes 0.
            items.push_back(std::make_shared<shopItemInfo>(shopItemInfo{owner, itemKey, saleTime, std::max(price, 0),
                                                                        static_cast<SaleFlag>(packed % 10),
                                                                        static_cast<std::int8_t>(packed / 10)}));
        };
        constexpr int plain = 1000;  // on sale at 100 percent
        if (goods.IsObject()) {
            for (const auto& [id, good] : goods.Members())
                add(good["0"].Long(), good["1"].Long(), good["2"].Long(), plain);
        } else {
            const Groups::Longs numbers = Groups::ReadLongs(goods);
            // So -1, 5, 100, 20, 800 is one good at 80 percent, while 5, 100, 20 is the same good
            // at 100 percent.
            if (!numbers.empty() && numbers[0] == -1)
                Groups::ForEach(std::span(numbers).subspan(1), 4, [&](auto g) { add(g[0], g[1], g[2], g[3]); });
            else
                Groups::ForEach(numbers, 3, [&](auto g) { add(g[0], g[1], g[2], plain); });
        }
        // An owner of whose goods none were taken gets no entry.
        if (!items.empty()) town.shop[owner] = std::move(items);
    }
}

using Town = DataManager;
using Task = Town::taskInfo;

// The names under which the numbers stand must be the same in both functions of a section: "data"
// for dropEqu, "v2" for the bag.
const Section kSections[] = {
    {"bag", WriteBag, ReadBag},
    {"shop", WriteShop, ReadShop},
    StoreByKey("task", &Town::task, &Task::remaining, &Task::total),
    {"taskHot", [](const Town& town) { return Flat("v2", Groups::FromMap(town.taskHot)); },
     [](Town& town, const Json& root) { Groups::IntoMap(town.taskHot, Groups::ReadEither(root, "v2", 2)); }},
    {"eventIds", [](const Town& town) { return Flat("v2", town.eventIds); },
     [](Town& town, const Json& root) { town.eventIds = ReadIds(root); }},
    {"dropEqu", [](const Town& town) { return Flat("data", Groups::FromMap(town.dropEqu)); },
     [](Town& town, const Json& root) { Groups::IntoMap(town.dropEqu, Groups::ReadLongs(root["data"])); }},
};

}  // namespace

std::span<const Section> GoodsSections() {
    return kSections;
}
