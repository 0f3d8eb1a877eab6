/*
 * Values, sells, scraps and displays the town's goods, and checks and pays prices in materials. A
 * chosen good is either a shared shop piece or a key counted in the bag, and StillThere settles
 * for both whether it remains. Shop pieces are marked as gone, while bag goods change by count.
 * Coins come in only after CanTakeCoins has agreed, and a price should pass Lacking before PayWith
 * takes it.
 */
#include "Storekeeping.h"

#include <algorithm>
#include <iterator>

#include "DataHelper.h"
#include "DataManager.h"
#include "Goods.h"
#include "Maths.h"
#include "Messages.h"
#include "Offers.h"
#include "buildingConfig.h"
#include "itemConfig.h"
#include "materialConfig.h"

namespace {

DataManager& Town() {
    return *DataManager::Instance();
}

// Lists stay open while heroes shop and ships are loaded.
std::vector<SortItem> StillThere(std::span<const SortItem> goods) {
    std::vector<SortItem> left;
    std::map<int, int> taken;
    for (const SortItem& good : goods) {
        const int stored = DataHelper::CountOf(Town().bag, good.key);
        const int most = DataHelper::IsMaterial(good.key) ? std::min(stored, 1) : stored;  // it goes as a whole
        // Bag entries are admitted up to the stock: with two swords left and three copies chosen,
        // the first two pass and the third is dropped. Shop pieces don't touch the tally, since
        // each carries its own mark.
        if (good.item ? !Helper::HasGone(*good.item) : taken[good.key]++ < most) left.push_back(good);
    }
    return left;
}

}  // namespace

int Helper::Worth(int key) {
    if (const materialConfig* material = DataHelper::FindMaterial(key)) return material->baseCost;
    return Cut(QualityCost(key) * static_cast<float>(itemConfig::Of(key).price));
}

std::string Helper::NameOf(int key) {
    if (const materialConfig* material = DataHelper::FindMaterial(key)) return std::string(material->name);
    const itemConfig& item = itemConfig::Of(key);
    return LevelAndName(item.level, item.name);
}

std::string Helper::BestOf(std::span<const SortItem> goods) {
    // The list must not be empty, as max would have nothing to return. Of several equally dear
    // goods the first is named.
    return NameOf(std::ranges::max(goods, {}, [](const SortItem& good) { return Worth(good.key); }).key);
}

int Helper::ShopOf(int part) {
    return part == 1 ? Building::WeaponShop : part <= 4 ? Building::ArmourShop : Building::JewelleryShop;
}

bool Helper::IsGear(int itemKey) {
    const int part = DataHelper::FilterItems2(itemKey);
    return part >= 1 && part <= 6;
}

void Helper::PutOnSale(const SortItem& good, int price) {
    if (!IsGear(good.key) || StillThere({&good, 1}).empty()) return;
    if (good.item) {
        // The piece is changed in place rather than added again, so whoever shares the pointer
        // sees the new price and state.
        good.item->price = price;
        good.item->flag = SaleFlag::OnSale;
        good.item->saleTime = ShelfTime();
    } else {
        Town().UpdateBagItemNum(good.key, -1);
        Town().shop[kPlayer].push_back(
            std::make_shared<shopItemInfo>(shopItemInfo{kPlayer, good.key, ShelfTime(), price}));
    }
}

void Helper::DropGone(ShopItems& pieces) {
    std::erase_if(pieces, [](const ShopItem& piece) { return Helper::HasGone(*piece); });
}

ShopItems Helper::OffTheShelves() {
    ShopItems pieces;
    if (const auto own = Town().shop.find(kPlayer); own != Town().shop.end())
        std::ranges::copy_if(own->second, std::back_inserter(pieces), [](const ShopItem& piece) {
            return !Helper::HasGone(*piece) && piece->flag != SaleFlag::OnSale;
        });
    return pieces;
}

int Helper::CountOf(std::span<const SortItem> goods) {
    int count = 0;
    for (const SortItem& good : StillThere(goods))
        count += DataHelper::IsMaterial(good.key) ? DataHelper::CountOf(Town().bag, good.key) : 1;
    return count;
}

int Helper::ScrapValue(std::span<const SortItem> goods) {
    // A level below 1 counts as 1, so there is a rate even without the building.
    const float rate = Series("Material.WorkshopLvE", std::max(Town().BuildingLevel(Building::TradingCentre), 1));
    int value = 0;
    for (const SortItem& good : StillThere(goods)) {
        float each = 0;
        if (!DataHelper::IsMaterial(good.key)) {
            each = QualityCost(good.key) * static_cast<float>(itemConfig::Of(good.key).scrapValue);
        } else if (const materialConfig* row = DataHelper::FindMaterial(good.key)) {
            each = static_cast<float>(row->baseCost * DataHelper::CountOf(Town().bag, good.key));
        }
        // The sum becomes a whole number again after every good, so fractions don't add up across
        // the list. At a rate of 0.5, a good worth 30 adds 15.
        value = Cut(static_cast<float>(value) + rate * each);
    }
    return value;
}

bool Helper::Scrap(std::span<const SortItem> goods) {
    // The value has to be worked out first: once the goods are taken, StillThere passes them over
    // and they would count for nothing.
    const int value = ScrapValue(goods);
    if (!Town().CanTakeCoins(value)) return false;
    // StillThere returns a list of its own, so lowering the stock inside the loop doesn't change
    // what is still to come.
    for (const SortItem& good : StillThere(goods)) {
        if (good.item)
            Helper::TakeAway(*good.item);
        else
            Town().UpdateBagItemNum(good.key,
                                    DataHelper::IsMaterial(good.key) ? -DataHelper::CountOf(Town().bag, good.key) : -1);
    }
    Town().AddCoin(value, true);
    return true;
}

int Helper::SaleValue(std::span<const SortItem> materials) {
    int value = 0;
    for (const SortItem& good : materials)
        value = Added(value, Worth(good.key) * DataHelper::CountOf(Town().bag, good.key));
    return value;
}

int Helper::SellMaterial(int material, int count) {
    const materialConfig* row = DataHelper::FindMaterial(material);
    // Asking for 50 when 20 are stored sells 20.
    count = std::min(count, DataHelper::CountOf(Town().bag, material));
    // The row is tested first, because the cost on the right is read from it.
    if (!row || count < 1 || !Town().CanTakeCoins(row->baseCost * count)) return 0;
    Town().UpdateBagItemNum(material, -count);
    Town().AddCoin(row->baseCost * count, true);
    Town().Save(true);
    return row->baseCost * count;
}

const MaterialCost* Helper::Lacking(std::span<const MaterialCost> price) {
    // The pointer returned leads into the caller's price, so it is valid only as long as that is.
    const auto lacking = std::ranges::find_if(price, [](const MaterialCost& cost) {
        return cost.num > 0 && DataHelper::CountOf(Town().bag, cost.id) < cost.num;
    });
    return lacking == price.end() ? nullptr : &*lacking;
}

void Helper::PayWith(std::span<const MaterialCost> price, int times) {
    // Stock isn't checked here. With 2 times, a cost of 3 takes 6 from the bag; with -1 times it
    // adds 3.
    for (const MaterialCost& cost : price)
        if (cost.num > 0) Town().UpdateBagItemNum(cost.id, -times * cost.num);
}

std::vector<int> Helper::MaterialsOfTab(int tab) {
    enum { All, Crafting, Cooking, Gathered, Special };
    constexpr int ordinary = 9;
    const auto belongs = [tab](const materialConfig& row) {
        switch (tab) {
            case Crafting:
                return row.category >= 1 && row.category <= materialConfig::Hides;
            case Cooking:
                return row.category == materialConfig::Ingredients;
            case Gathered:
                return row.category == materialConfig::WildFinds;
            case Special:
                return row.category == materialConfig::SpecialGoods;
            default:
                return true;
        }
    };
    std::vector<int> ids;
    for (const auto& [id, count] : Town().bag) {
        const materialConfig* row = DataHelper::FindMaterial(id);
        if (count > 0 && row && DataHelper::FilterItems2(id) == ordinary && belongs(*row)) ids.push_back(id);
    }
    // Books are listed only when the town has some, chests even at a count of 0.
    if (tab == All || tab == Special) {
        for (int grade = 0; grade < 3; ++grade)
            if (const int book = materialConfig::ExpBook + grade; DataHelper::CountOf(Town().bag, book) > 0)
                ids.push_back(book);
        ids.insert(ids.end(), std::begin(kChests), std::end(kChests));
    }
    // The bag may already have brought one of the ids added above. Since unique only finds equal
    // neighbours, the sort has to come before it.
    std::ranges::sort(ids);
    ids.erase(std::ranges::unique(ids).begin(), ids.end());
    return ids;
}
