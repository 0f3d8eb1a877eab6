/*
 * Lists what a building offers and shows the chosen item in a panel beside the list. Refresh is
 * the centre: it filters the goods, keeps or makes a choice and fills the panel. Cells and panel
 * change an item's sale state or price through Helper, then bring the view up to date, the cell by
 * a press on itself and the panel by calling Refresh. The container holds the choice, with 0 for
 * none.
 */
#include "UIPropSell.h"

#include <algorithm>
#include <iterator>

#include "DataHelper.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Market.h"
#include "Maths.h"
#include "Messages.h"
#include "TownState.h"
#include "UIFoodExpGroup.h"
#include "UISetPrice.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

struct Counter {
    int building, title, nothing;  // texts: its name, and what it says when there is nothing on it
};
constexpr Counter kCounters[] = {
    {Building::AlchemyShop, 49, 2377}, {Building::Pub, 57, 2378}, {Building::Inn, 47, 2379}};

// A building without a counter of its own gets the first entry, the alchemy shop's texts.
const Counter& CounterOf(int building) {
    const auto own = std::ranges::find(kCounters, building, &Counter::building);
    return own == std::end(kCounters) ? kCounters[0] : *own;
}

int InStock(int itemKey) {
    return DataHelper::CountOf(OpenTown().bag, itemKey);
}
// Both the cell and the panel take the price from here, so they can't differ in how they ask for
// it.
int PriceOf(int itemKey) {
    return Helper::GetFoodPrice(itemKey, 100);
}

}  // namespace

void UIPropSell::Bind(Binder<UIPropSell>& layout) {
    layout.Member("mContainer", &UIPropSell::mContainer);
    layout.Member("mCheckBtn", &UIPropSell::mCheckBtn);
    layout.Member("mText", &UIPropSell::mText);
    layout.Member("mTitle", &UIPropSell::mTitle);
    layout.Member("mInfo", &UIPropSell::mInfo);
    layout.Press("OnHide", &UIPropSell::OnHide);
}

void UIPropSell::OnEntered() {
    UpdateLable(mTitle, Helper::BmfFromCode(CounterOf(Data()).title));
    mContainer->SetCells<UIPropSellItem>("UIPropSellItem.ccbi", [this](UIPropSellItem& cell, int index) {
        cell.UpdateInfo(mGoods[index], mGoods[index] == mContainer->Chosen());
    });
    // Choosing marks the cell and the panel follows in the same press, so both speak of the same
    // item.
    mContainer->SetPress([this](int index) {
        mContainer->Choose(mGoods[index]);
        mInfo->UpdateInfo(mGoods[index]);
    });
    KeepUp(*this, [this] { Refresh(); });
}

void UIPropSell::Refresh() {
    // The button is lit while sold-out goods are hidden, which is how the screen starts.
    mCheckBtn->SetHighlighted(!mShowAll);
    std::vector<int> goods = Helper::FilterProp(Data());
    // Drops goods of which the bag holds none.
    if (!mShowAll) std::erase_if(goods, [](int itemKey) { return InStock(itemKey) < 1; });
    mGoods = InPlace(mGoods, goods, kExistsForever);
    mContainer->Show(mGoods);
    mInfo->SetVisible(!mGoods.empty());
    UpdateEmpty(mText, CounterOf(Data()).nothing, mGoods.empty());
    // Without goods there is nothing to choose, and front() on an empty list would be undefined.
    if (mGoods.empty()) return;
    // An earlier choice is kept; only when there is none does the first item take its place.
    if (!mContainer->Chosen()) mContainer->Choose(mGoods.front());
    mInfo->UpdateInfo(mContainer->Chosen());
}

void UIPropSell::OnHide(Node*, int) {
    mShowAll = !mShowAll;
    // Choice and old list are dropped before Refresh, so the new list owes nothing to the old
    // order and its first item is chosen. The scroll comes last, when the new cells are there.
    mContainer->Choose(0);
    mGoods.clear();
    Refresh();
    mContainer->ScrollTo(0);
}

void UIPropSellItem::Bind(Binder<UIPropSellItem>& layout) {
    layout.Member("mIcon", &UIPropSellItem::mIcon);
    layout.Member("mBagIcon", &UIPropSellItem::mBagIcon);
    layout.Member("mResTotal", &UIPropSellItem::mResTotal);
    layout.Member("mName", &UIPropSellItem::mName);
    layout.Member("mPrice", &UIPropSellItem::mPrice);
    layout.Member("mPircePercent", &UIPropSellItem::mPircePercent);
    layout.Member("mBtnSelect", &UIPropSellItem::mBtnSelect);
    layout.Member("mOpenState", &UIPropSellItem::mOpenState);
    layout.Press("OnSelect", &UIPropSellItem::OnSelect);
    layout.Press("OnOpenState", &UIPropSellItem::OnOpenState);
}

void UIPropSellItem::UpdateInfo(int itemKey, bool chosen) {
    // Remembered for OnOpenState, which gets no item of its own.
    mItem = itemKey;
    const itemConfig& item = itemConfig::Of(itemKey);
    const int stock = InStock(itemKey), price = PriceOf(itemKey);
    UpdateFrame(mBtnSelect, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mIcon, GoodsPicture(itemKey));
    UpdateFrame(mBagIcon, item.type == itemConfig::Type::Potion ? "bag_.png" : "bag3.png");
    UpdateLable(mName, item.name);
    UpdateLableWithColor(mResTotal, Format("%'d", stock), stock > 0 ? Color::White : Color::Red);
    UpdateLable(mPrice, Grouped(price));
    // Compares the set price with the item's base price: 120 on a base of 100 shows 120% in green,
    // 80 shows 80% in red, and an exact 100 shows nothing.
    const int percent = Percent(price, item.price);
    UpdateLableWithColor(mPircePercent, percent == 100 ? "" : Format("%d%%", percent),
                         percent > 100 ? Color::Green : Color::Red);
    mOpenState->SetHighlighted(Helper::GetFoodState(itemKey));
}

void UIPropSellItem::OnOpenState(Node*, int) {
    // The switch returns the state that the button then shows, so it needn't be read a second
    // time.
    mOpenState->SetHighlighted(Helper::SwitchFoodState(mItem));
    // Also counts as a press on the cell, so the item becomes the chosen one and the panel shows
    // its new state.
    CellGrid::Press(*this);
}

void UIPropSellItemInfo::Bind(Binder<UIPropSellItemInfo>& layout) {
    layout.Member("mName", &UIPropSellItemInfo::mName);
    layout.Member("mIntro", &UIPropSellItemInfo::mIntro);
    layout.Member("mBaseCoin", &UIPropSellItemInfo::mBaseCoin);
    layout.Member("mCoin", &UIPropSellItemInfo::mCoin);
    layout.Member("mBtnOpen", &UIPropSellItemInfo::mBtnOpen);
    layout.Member("mEffects", &UIPropSellItemInfo::mEffects);
    layout.Press("OnOpen", &UIPropSellItemInfo::OnOpen);
    layout.Press("OnSetPrice", &UIPropSellItemInfo::OnSetPrice);
}

void UIPropSellItemInfo::UpdateInfo(int itemKey) {
    // The panel's buttons act on this item, so it must be set whenever the panel shows another.
    mItem = itemKey;
    const itemConfig& item = itemConfig::Of(itemKey);
    UpdateLable(mName, item.name);
    UpdateLable(mIntro, item.description);
    UpdateCoin(mBaseCoin, item.price);
    UpdateCoin(mCoin, PriceOf(itemKey));
    mBtnOpen->SetVisible(Helper::GetFoodState(itemKey));
    // Only food shows its effects; for other goods the group is still filled, but hidden.
    mEffects->SetVisible(item.type == itemConfig::Type::Food);
    mEffects->UpdateInfo(item);
}

void UIPropSellItemInfo::OnOpen(Node*, int) {
    Helper::SwitchFoodState(mItem);
    // Refreshing the list fills this panel again too, which brings the tick up to date.
    if (UIPropSell::Self()) UIPropSell::Self()->Refresh();
}

void UIPropSellItemInfo::OnSetPrice(Node*, int) {
    const itemConfig& item = itemConfig::Of(mItem);
    auto setter = UISetPrice::createNode("UISetPrice.ccbi");
    // The dialog gets the base price as well as the current one, and hands its result to
    // UpdatePrice.
    setter->SetPrice(item.price, PriceOf(mItem), true);
    setter->Name(std::string(item.name));
    setter->SetCallBk(this, &UIPropSellItemInfo::UpdatePrice);
    // Added to the running scene, not to this panel.
    Director::Instance().RunningScene()->Add(std::move(setter));
}

// The price is stored before the refresh, because cell and panel both read it back from Helper.
void UIPropSellItemInfo::UpdatePrice(int price) {
    Helper::SetFoodPrice(mItem, price);
    if (UIPropSell::Self()) UIPropSell::Self()->Refresh();
}
