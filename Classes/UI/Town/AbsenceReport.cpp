/*
 * Fills the pages that a returning player taps through. UIProfit0 puts the time into words and
 * keeps a copy of the gains; its tap hands them to UIProfit1, whose button hands the goods to
 * UIProfit2, or ends the chain when there are none. Each page passes on its data before it removes
 * itself. UIProfit5 stands apart and only shows a fixed text.
 */
#include "AbsenceReport.h"

#include <cstdlib>
#include <type_traits>

#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "Messages.h"
#include "materialConfig.h"

namespace {
constexpr int kPage = 999, kNextPage = 998, kPaid = 3884;

// Takes over the page and puts it on the running scene, in the same z-order and under the same tag
// for each kind of page. One of the same class that is still open goes first, so two never lie on
// each other.
template <class Page>
void ShowNext(std::unique_ptr<Page> page) {
    if (Page::Self()) Page::Self()->Remove();
    Director::Instance().RunningScene()->Add(std::move(page), kPage, kNextPage);
}

// type_identity_t keeps the message out of the deduction: Coins follows from the numbers alone,
// and a plain int such as kPaid can still turn into a Message. The label shows if at least one
// number is above zero, so 2 and 0 show it, 0 and 0 hide it.
template <class... Coins>
void Explain(Label* label, std::type_identity_t<Helper::Message<Coins...>> message, Coins... coins) {
    UpdateLable(label, Helper::TextFromCode(message, coins...));
    label->SetVisible(((coins > 0) || ...));
}
}  // namespace

void UIProfit0::UpdateInfo(const Absence& absence) {
    constexpr int away = 2142, awayTooLong = 3110;
    const int minutes = absence.Seconds() / 60, counted = absence.Counted() / 60;
    const int hours = minutes / 60;
    // Both times are cut to whole minutes first. 7500 seconds away are 125 minutes, told as 2 and
    // 5; if only 3600 of them counted, 60 < 125 picks the longer text, which adds 1 and 0.
    UpdateLable(mText, counted < minutes
                           ? Helper::TextFromCode(awayTooLong, hours, minutes % 60, counted / 60, counted % 60)
                           : Helper::TextFromCode(away, hours, minutes % 60));
    mGains = absence.Gained();
}

void UIProfit0::ShowGains() {
    if (auto page = UIProfit1::createNode("UIProfit1.ccbi")) {
        page->UpdateInfo(mGains);
        ShowNext(std::move(page));
    }
    // Has to come last, as mGains belongs to this page. It goes even if the next one could not be
    // made.
    Remove();
}

void UIProfit1::Bind(Binder<UIProfit1>& layout) {
    layout.Member("mLv", &UIProfit1::mLv);
    layout.Member("mLv2", &UIProfit1::mLv2);
    layout.Member("mBar0", &UIProfit1::mBar0);
    layout.Member("mText31", &UIProfit1::mText31);
    layout.Member("mBar1", &UIProfit1::mBar1);
    layout.Member("mText32", &UIProfit1::mText32);
    layout.Member("mPaid", &UIProfit1::mPaid);
    layout.Member("mKeys", &UIProfit1::mKeys);
    layout.Member("mWithoutRoom", &UIProfit1::mWithoutRoom);
    layout.Press("OnClick", &UIProfit1::OnClick);
}

void UIProfit1::UpdateInfo(const Gains& gains) {
    DataManager& town = *DataManager::Instance();
    // The level before the absence: at level 12 with 2 gained, this shows 10 and the label below
    // 12. Without a gain the second label is hidden along with its parent.
    UpdateLable(mLv, Format("Lv.%d", town.worldLevel - gains.levels));
    UpdateLable(mLv2, Format("Lv.%d", town.worldLevel));
    mLv2->Parent()->SetVisible(gains.levels > 0);
    UpdateBar(mBar0, town.WorldLevelProgress().Share());
    UpdateLable(mText31, Format("+%'d", gains.exp));
    UpdateBar(mBar1, town.FixedCoin());
    constexpr int keys = 4061, vaultWasFull = 3941;
    Explain(mPaid, kPaid, gains.paidToHeroes);
    Explain(mKeys, keys, gains.soldKeys, gains.paidForKeys);
    Explain(mWithoutRoom, vaultWasFull, gains.withoutRoom);
    const bool poorer = gains.coins < 0;
    // The sign is set by hand before the absolute value: -1500 gives a minus and 1500 in red, and
    // 0 gets a plus in white.
    UpdateLableWithColor(mText32, (poorer ? "-" : "+") + Grouped(std::abs(gains.coins)),
                         poorer ? Color::Red : Color::White);
    mItems = gains.items;
}

void UIProfit1::OnClick(Node*, int) {
    if (!mItems.empty()) UIProfit2::Show(mItems);
    Remove();
}

void UIProfit2::Show(const std::map<int, int>& items, int paidToHeroes) {
    auto page = createNode("UIProfit2.ccbi");
    if (!page) return;
    page->LoadItems(items);
    Explain(page->mPaid, kPaid, paidToHeroes);
    ShowNext(std::move(page));
}

// Each piece of equipment has a cell of its own; materials come in heaps, and diamonds are no goods.
void UIProfit2::LoadItems(const std::map<int, int>& items) {
    constexpr int firstGear = 1000;
    mGoods.clear();
    for (const auto& [key, count] : items) {
        // A count below 1 must not reach the insert below, where a negative one would turn into a
        // huge size. There {1203, 3} becomes three entries {1203, 1}, while a key under 1000 keeps
        // its count in a single entry.
        if (count < 1 || key == materialConfig::Diamonds) continue;
        if (key < firstGear)
            mGoods.emplace_back(key, count);
        else
            mGoods.insert(mGoods.end(), count, {key, 1});
    }
    // The cells look up mGoods by index whenever they are filled, so it must be complete before
    // Show and must not change without a new one.
    mContainer->SetCells<UIGood>(
        "UIGood.ccbi", [this](UIGood& cell, int index) { cell.UpdateInfo(mGoods[index].first, mGoods[index].second); });
    mContainer->Show(mGoods.size());
}

void UIProfit5::OnLoaded() {
    constexpr int welcome = 2307;
    UpdateLable(mText, Helper::TextFromCode(welcome));
}
