/*
 * Lists what heroes have on sale and buys one piece or all that are listed. LoadItems gathers the
 * offers, filters and sorts them and fits them into the old list, while ShowNewList drops that
 * list first and starts at the top. Unless the list is empty a piece stands beside it in mShown,
 * but mChosen tells whether it was really picked, and OnBuy refuses without it. So a piece that
 * moves up after a sale is shown but can't be bought by a second tap on the button.
 */
#include "UIShopSell.h"

#include <algorithm>
#include <utility>

#include "Clock.h"
#include "DataManager.h"
#include "KeepUp.h"
#include "Messages.h"
#include "Offers.h"
#include "UIConfirmDlg.h"
#include "UINewEquInfo.h"
#include "UIShopSJ.h"
#include "UITextTip.h"
#include "UsedGoods.h"

void UIShopSell::Bind(Binder<UIShopSell>& layout) {
    layout.Member("mContainer", &UIShopSell::mContainer);
    layout.Member("mEqu", &UIShopSell::mEqu);
    layout.Member("mInfo", &UIShopSell::mInfo);
    layout.Member("mTip", &UIShopSell::mTip);
    layout.Member("mText", &UIShopSell::mText);
    layout.Member("mNeedCoin", &UIShopSell::mNeedCoin);
    layout.Member("mTapFirst", &UIShopSell::mTapFirst);
    layout.Member("mBtnBuy", &UIShopSell::mBtnBuy);
    layout.Press("OnBuy", &UIShopSell::OnBuy);
    layout.Press("OnBuyAll", &UIShopSell::OnBuyAll);
}

void UIShopSell::OnEntered() {
    constexpr int fee = 2294;
    UpdateLable(mTip, Helper::TextFromCode(fee, Helper::kSalesFee));
    mContainer->SetCells<UIShopSJItem>("UIShopSellItem.ccbi", [this](UIShopSJItem& cell, int index) {
        cell.UpdateInfo(*mGoods[index], mChosen && mGoods[index] == mShown);
    });
    mContainer->SetPress([this](int index) { Inform(index, true); });
    GoodsScreen::OnEntered();
    if (UIEquipLabel::Self()) UIEquipLabel::Self()->HideMaterials();
    KeepUp(*this, [this] { LoadItems(); });  // prices fall, heroes sell and buy
}

void UIShopSell::ShowNewList() {
    mShown = nullptr;
    // Emptied so that InPlace has no old places to keep and the new order holds throughout.
    mGoods.clear();
    LoadItems();
    mContainer->ScrollTo(0);
    // The order of the two tests matters: with an empty list the wish isn't touched and waits for
    // the next list that has something.
    if (mGoods.empty() || !std::exchange(mSeeksBargain, false)) return;
    const auto percent = [now = Clock::Now()](const ShopItem& good) { return Helper::OfferPercent(*good, now); };
    // The lowest percentage is the best bargain, and of equals the first counts: 90, 60, 60 gives
    // row 1.
    const int best = static_cast<int>(std::ranges::min_element(mGoods, {}, percent) - mGoods.begin());
    Inform(best, true);
    mContainer->ScrollTo(best);
}

void UIShopSell::LoadItems() {
    const double now = Clock::Now();
    ShopItems offers;
    bool anything = false, ofTab = false;
    for (const auto& [owner, goods] : DataManager::Instance()->shop) {
        if (owner == kPlayer) continue;
        for (const ShopItem& good : goods) {
            if (!Helper::IsOnSale(*good)) continue;
            // Both marks are set before the filters are asked. An empty list can then say whether
            // filters hide the goods, the tab has none, or nobody sells.
            anything = true;
            ofTab |= IsOfTab(good->itemKey);
            // The filter works in steps of ten, rounded down: 85 percent becomes 8, the full price
            // 10.
            if (Lists(good->itemKey) && UINewDiscountFilter::Lets(Helper::OfferPercent(*good, now) / 10))
                offers.push_back(good);
        }
    }
    ShopItems sorted;
    for (const SortItem& good : Helper::SortEqu(offers, mOrder)) sorted.push_back(good.item);
    const auto isOffered = [](const ShopItem& good) { return Helper::IsOnSale(*good); };  // if at another discount
    // InPlace reads the old list before exchange replaces it, and that old list is then needed to
    // find the next choice.
    const ShopItems before = std::exchange(mGoods, InPlace(mGoods, sorted, isOffered));
    const int next = NextChoice(before, mShown, mGoods);
    mInfo->SetVisible(!mGoods.empty());
    constexpr int nobodySells = 2358, nothingLikeThat = 3041;
    UpdateEmpty(mText, ofTab ? Helper::kFiltersHideAll : anything ? nothingLikeThat : nobodySells, mGoods.empty());
    UIExpansion::Show(mGoods.size());
    mContainer->Show(mGoods);
    if (mGoods.empty())
        mShown = nullptr;
    else
        Inform(next, mChosen && mGoods[next] == mShown);
}

void UIShopSell::Inform(int index, bool chosen) {
    mShown = mGoods[index];
    mChosen = chosen;
    mEqu->UpdateInfo(mShown->itemKey);
    UpdateNeedCoin(mNeedCoin, Helper::TownPrice(*mShown, Clock::Now()));
    mBtnBuy->SetEnabled(chosen);
    mTapFirst->SetVisible(!chosen);
    mContainer->Choose(mShown);
}

void UIShopSell::OnBuy(Node*, int) {
    if (!mChosen) return;
    const int result = DataHelper::BuySalingItem(mShown);
    if (result == 0) return;
    // Done for any result but 0, so the list is up to date whether the purchase succeeded or not.
    LoadItems();  // another may have been faster
    UITextTip::Say(result == 1 ? Helper::kBought : Helper::kHasChanged);
}

// Runs twice: with a sender it reloads the list and asks, without one it buys. The sum is worked
// out and checked against the purse both times, as prices and coins may change while the question
// is open.
void UIShopSell::OnBuyAll(Node* sender, int) {
    constexpr int all = 2315;
    if (sender) LoadItems();  // others buy, too
    int total = 0;
    for (const ShopItem& good : mGoods) total += Helper::TownPrice(*good, Clock::Now());
    if (mGoods.empty()) return;
    if (!DataManager::Instance()->CanPayCoins(total)) return;
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(all, Grouped(total)), this, &UIShopSell::OnBuyAll);
    for (const ShopItem& good : mGoods) DataHelper::BuySalingItem(good);
    ShowNewList();
    UITextTip::Say(Helper::kBought);
}
