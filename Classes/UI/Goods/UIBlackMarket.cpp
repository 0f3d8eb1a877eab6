/*
 * Runs the smugglers' market: lists what DataManager's marketInfoMap offers, shows the chosen
 * material and sells it for coins, or brings new offers for diamonds. Load rebuilds the list and
 * ends in Choose, which brings the details and the buy button up to date and is repeated while the
 * screen is open. A purchase goes from OnBuy through HowMany, which sets the limits, to Buy, which
 * takes the coins and moves the goods. All three work on mWanted, so that the material stays the
 * same while the player decides.
 */
#include "UIBlackMarket.h"

#include <algorithm>

#include "BuildingSites.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "KeepUp.h"
#include "Market.h"
#include "Messages.h"
#include "News.h"
#include "Proposals.h"
#include "Requests.h"
#include "UIConfirmDlg.h"
#include "UINewMaterialnfo.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "materialConfig.h"

namespace {

// Looks the material up with find, as the index operator would add an empty offer to the map. What
// is not offered counts as 0.
int Stock(int material) {
    const auto& market = DataManager::Instance()->marketInfoMap;
    const auto found = market.find(material);
    return found == market.end() ? 0 : found->second.amount;
}

// A material without a row in the table costs 0, which HowMany takes as not for sale.
int Price(int material) {
    const materialConfig* row = DataHelper::FindMaterial(material);
    return row ? Helper::BlackMaterialPrice(*row) : 0;
}

int StoreOf(int material) {
    const materialConfig* row = DataHelper::FindMaterial(material);
    return row && row->category == materialConfig::Ingredients ? Building::Farm : Building::Guild;
}

// Ingredients are limited by the farm's store, the rest by the guild's. A bag that already holds
// more than the limit gives 0 and not a negative number.
int RoomFor(int material) {
    const int most = Helper::ResMaxStoreNum(StoreOf(material));
    return std::max(most - DataHelper::CountOf(DataManager::Instance()->bag, material), 0);
}

int WhyNoRoom(int material) {
    constexpr int full = 2370, largerFarm = 4042;
    // Advice to enlarge the farm makes sense only for ingredients, and only while the farm is
    // below its highest level.
    const bool isLargest = OpenTown().BuildingLevel(Building::Farm) >= Helper::GetBuildMaxLv(Building::Farm);
    return StoreOf(material) == Building::Farm && !isLargest ? largerFarm : full;
}

}  // namespace

void UIBlackMarket::Bind(Binder<UIBlackMarket>& layout) {
    layout.Member("mContainer", &UIBlackMarket::mContainer);
    layout.Member("mInfo", &UIBlackMarket::mInfo);
    layout.Member("mCurSpace", &UIBlackMarket::mCurSpace);
    layout.Member("mTip", &UIBlackMarket::mTip);
    layout.Member("mBtnBuy", &UIBlackMarket::mBtnBuy);
    layout.Press("OnBuy", &UIBlackMarket::OnBuy);
    layout.Press("OnRefresh", &UIBlackMarket::OnRefresh);
}

void UIBlackMarket::OnEntered() {
    mContainer->SetCells<UIBlackMarketItem>("UIBlackMarketItem.ccbi", [this](UIBlackMarketItem& cell, int index) {
        cell.UpdateInfo(mMaterials[index], mMaterials[index] == mContainer->Chosen(),
                        std::ranges::count(mLacking, mMaterials[index]) > 0);
    });
    mContainer->SetPress([this](int index) { Choose(mMaterials[index]); });
    constexpr int monthly = 2296;
    UpdateLable(mTip, Helper::TextFromCode(monthly));
    Hear(News::OffersChanged, [this](const Event&) { Load(); });
    Load();
    // Choosing the same material again renews what may have changed meanwhile: the lacking
    // materials, the details and the buy button.
    KeepUp(*this, [this] {
        UpdateNeedDiamond(mCurSpace, Helper::kRefreshPrice);
        if (!mMaterials.empty()) Choose(mContainer->Chosen());
    });
}

void UIBlackMarket::Load() {
    std::vector<int> offered;
    // Offers that the material table doesn't know are left out, as there is no name or price to
    // show for them.
    for (const auto& [material, info] : DataManager::Instance()->marketInfoMap)
        if (DataHelper::FindMaterial(material)) offered.push_back(material);
    mMaterials = InPlace(mMaterials, offered);
    // An open question may rest on the offers as they were, so it is taken back when they change.
    UIConfirmDlg::Withdraw(*this);
    mInfo->Parent()->SetVisible(!mMaterials.empty());
    mContainer->Show(mMaterials);
    // Below this line the list has a first element, which front() relies on.
    if (mMaterials.empty()) return;
    // A choice that is still on offer stays, and the list doesn't scroll away under the player.
    // Otherwise the first material that the town lacks is chosen, or the first of the list if it
    // lacks none.
    if (std::ranges::count(mMaterials, mContainer->Chosen()) > 0) return Choose(mContainer->Chosen());
    const std::vector<int> lacking = Helper::MaterialsToBuy();
    const int first = (lacking.empty() ? mMaterials : lacking).front();
    Choose(first);
    mContainer->ScrollTo(static_cast<int>(std::ranges::find(mMaterials, first) - mMaterials.begin()));
}

void UIBlackMarket::Choose(int material) {
    // Renewed before the grid is touched, because the cells read mLacking when they are filled.
    mLacking = Helper::MaterialsToBuy();
    mContainer->Choose(material);
    mInfo->UpdateInfo(material);
    mBtnBuy->SetEnabled(Stock(material) > 0);
}

void UIBlackMarket::OnBuy(Node*, int) {
    mWanted = mContainer->Chosen();
    UIAmountDlg::Ask(this, &UIBlackMarket::HowMany, &UIBlackMarket::Buy);
}

std::optional<UIAmountDlg::Question> UIBlackMarket::HowMany() {
    const int price = Price(mWanted), room = RoomFor(mWanted), stock = Stock(mWanted);
    // A price below 1 has to end here, since it is the divisor below.
    if (price < 1 || stock < 1 || !DataManager::Instance()->CanPayCoins(price)) return {};
    if (room < 1) {
        UITextTip::Say(WhyNoRoom(mWanted));
        return {};
    }
    // With 12 in stock, 5000 coins at 600 each and room for 20, the limits are 12, 8 and 20, so 8
    // is both the most and the first suggestion.
    const int most = std::min({stock, DataManager::Instance()->coin / price, room});
    return UIAmountDlg::Question{.picture = GoodsPicture(mWanted), .most = most, .first = most, .coinsEach = price};
}

void UIBlackMarket::Buy(int amount) {
    constexpr int shopping = 10;  // a daily task
    DataManager& town = *DataManager::Instance();
    const int material = mWanted, cost = Price(material) * amount;
    // The stock is tested first, so that no coins are taken when the offer has shrunk since the
    // question.
    if (Stock(material) < amount || !town.PayCoins(cost)) return;
    town.marketInfoMap[material].amount -= amount;
    town.UpdateBagItemNum(material, amount);
    town.UpdateDaily(shopping, 1);
    // Saved after coins, stock, bag and daily task have changed, so that the saved state holds the
    // whole purchase.
    town.Save(true);
    // Shows the smaller stock and turns the button off when nothing is left.
    Choose(material);
}

void UIBlackMarket::OnRefresh(Node* sender, int) {
    constexpr int anew = 2340, noMore = 3385;
    if (!DataManager::Instance()->CanPayDiamonds(Helper::kRefreshPrice)) return;
    // The press only asks; the confirmation calls again without a sender and gets past this line,
    // after the diamonds have been tested once more.
    if (sender)
        return UIConfirmDlg::Ask(Helper::TextFromCode(anew), this, &UIBlackMarket::OnRefresh, Helper::kRefreshPrice);
    if (!Helper::RefreshBlackMarket()) return UITextTip::Say(noMore);
    // The old choice and the old order are dropped before Load, which would otherwise keep both as
    // far as they fit the new offers.
    mContainer->Choose(0);
    mMaterials.clear();
    Load();
}

void UIBlackMarketItem::Bind(Binder<UIBlackMarketItem>& layout) {
    layout.Member("mBk", &UIBlackMarketItem::mBk);
    layout.Member("mEquipment", &UIBlackMarketItem::mEquipment);
    layout.Member("mName", &UIBlackMarketItem::mName);
    layout.Member("mPrice", &UIBlackMarketItem::mPrice);
    layout.Member("mBagNum", &UIBlackMarketItem::mBagNum);
    layout.Member("mBuyNum", &UIBlackMarketItem::mBuyNum);
    layout.Press("OnSelect", [](UIBlackMarketItem& cell, Node*, int) { CellGrid::Press(cell); });
}

void UIBlackMarketItem::UpdateInfo(int material, bool chosen, bool lacking) {
    const materialConfig* row = DataHelper::FindMaterial(material);
    UpdateFrame(mBk, chosen ? "card_on.png" : "card.png");
    UpdateFrame(mEquipment, GoodsPicture(material));
    if (row) UpdateLable(mName, row->name);
    UpdateLable(mPrice, Grouped(Price(material)));
    UpdateLableWithColor(mBagNum, Format("%'d", DataHelper::CountOf(DataManager::Instance()->bag, material)),
                         lacking ? Color::Red : Color::White);
    // Red marks what is sold out. It stays in the list, as Load doesn't look at the amount.
    UpdateLableWithColor(mBuyNum, Format("x%d", Stock(material)), Stock(material) < 1 ? Color::Red : Color::White);
}
