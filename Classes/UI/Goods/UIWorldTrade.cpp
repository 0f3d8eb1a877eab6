/*
 * Lets the player load pieces from his store onto the ship and send it off. The load holds the
 * pieces themselves, not their rows, so it outlasts a new order or a rebuilt list; LoadItems takes
 * out of it what is gone. Taps, automatic loading and a new level change the load and end in
 * ShowLoad, which works out room, time and proceeds from it afresh. OnOk asks first, then sets
 * sail and closes the screen.
 */
#include "UIWorldTrade.h"

#include <algorithm>
#include <utility>

#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "GoodsScreen.h"
#include "KeepUp.h"
#include "News.h"
#include "Storekeeping.h"
#include "TownCover.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "Voyage.h"
#include "buildingConfig.h"

void UIWorldTrade::Bind(Binder<UIWorldTrade>& layout) {
    layout.Member("mContainer", &UIWorldTrade::mContainer);
    layout.Member("mBar", &UIWorldTrade::mBar);
    layout.Member("mCoin", &UIWorldTrade::mCoin);
    layout.Member("mNum", &UIWorldTrade::mNum);
    layout.Member("mPoint", &UIWorldTrade::mPoint);
    layout.Member("mTime", &UIWorldTrade::mTime);
    layout.Member("mBtnOk", &UIWorldTrade::mBtnOk);
    layout.Member("mLevel", &UIWorldTrade::mLevel);
    layout.Member("mText", &UIWorldTrade::mText);
    layout.Press("OnAuto", &UIWorldTrade::OnAuto);
    layout.Press("OnOk", &UIWorldTrade::OnOk);
    layout.Press("OnInfo", &UIWorldTrade::OnInfo);
    layout.Press("OnExchange", &UIWorldTrade::OnExchange);
}

void UIWorldTrade::OnEntered() {
    // Has its counterpart in OnLeaving; the two must stay paired.
    Helper::EnterBuild(Building::Harbour, [this] { Remove(); });
    mContainer->SetCells<UIHouseBagItem>("UIHouseBagItem.ccbi", [this](UIHouseBagItem& cell, int index) {
        const SortItem& good = mGoods[index];
        cell.UpdateInfo(good.key, mOrder, std::ranges::count(mLoad, good.item) > 0);
    });
    mContainer->SetPress([this](int index) { Press(index); });
    Hear(News::OrderChosen, [this](const Event& event) {
        // exchange returns the former order, so choosing the same one again changes nothing and
        // the list keeps its place.
        if (std::exchange(mOrder, event.Number()) == event.Number()) return;
        // With the old list still there, InPlace would hold on to the former order.
        mGoods.clear();
        LoadItems();
        mContainer->ScrollTo(0);
    });
    // Opens at the highest level. As mTradeLevel starts at 0 this counts as a change, so the load
    // is shown at once.
    ChangeTradeLevel(Levels() - 1);
    KeepUp(*this, [this] {
        LoadItems();
        ShowLoad();
    });
}

void UIWorldTrade::OnLeaving() {
    Helper::ExitBuild(Building::Harbour);
}

int UIWorldTrade::Levels() const {
    // Never below 1, since OnExchange divides by it.
    return std::max(DataManager::Instance()->BuildingLevel(Building::Harbour), 1);
}

void UIWorldTrade::LoadItems() {
    mGoods = InPlace(mGoods, Helper::SortEqu(Helper::OffTheShelves(), mOrder));
    Helper::DropGone(mLoad);
    UpdateEmpty(mText, NothingKept(Helper::IsGear), mGoods.empty());
    mContainer->Show(mGoods, &SortItem::item);
    mContainer->SetVisible(!mGoods.empty());
}

void UIWorldTrade::ChangeTradeLevel(int index) {
    if (std::exchange(mTradeLevel, index + 1) == index + 1) return;
    // What fits at one level may be too much for another, so each level starts with an empty ship.
    mLoad.clear();
    ShowLoad();
}

void UIWorldTrade::OnExchange(Node* sender, int) {
    // Goes round at both ends. With three levels, tag -1 at level 1 gives (3 - 1 + 1 - 1) % 3 = 2,
    // which is level 3, and tag 1 at level 3 gives 0, which is level 1. With a single level
    // nothing changes and the load stays.
    ChangeTradeLevel((Levels() + sender->Tag() + mTradeLevel - 1) % Levels());
}

std::vector<int> UIWorldTrade::Loaded() const {
    std::vector<int> keys;
    for (const ShopItem& piece : mLoad) keys.push_back(piece->itemKey);
    return keys;
}

void UIWorldTrade::ShowLoad() {
    const std::vector<int> keys = Loaded();
    const int cargo = Helper::Cargo(keys), room = Helper::GetTradePoint(mTradeLevel);
    // Both are cast because dividing whole numbers would leave the bar at 0 until the ship is
    // full.
    UpdateBar(mBar, static_cast<float>(cargo) / static_cast<float>(room));
    UpdateLable(mPoint, Format("%d/%d", cargo, room));
    UpdateLable(mNum, Format("%d/%d", mLoad.size(), mGoods.size()));
    UpdateLable(mLevel, Format("Lv.%d", mTradeLevel));
    UpdateTime(mTime, Helper::GetTradeTime(mTradeLevel));
    mBtnOk->SetEnabled(!mLoad.empty());
    UpdateCoin(mCoin, Helper::Trade_Algo(keys));
    mContainer->Refresh();
}

void UIWorldTrade::Press(int index) {
    constexpr int noRoom = 2227;
    const ShopItem piece = mGoods[index].item;
    // A tap on a loaded piece unloads it: erase returns how many it removed, and 0 means the piece
    // wasn't aboard.
    if (std::erase(mLoad, piece) == 0) {
        mLoad.push_back(piece);
        // The piece goes aboard on trial, since the cargo is reckoned from the whole load. A load
        // that fills the room exactly is allowed.
        if (Helper::Cargo(Loaded()) > Helper::GetTradePoint(mTradeLevel)) {
            mLoad.pop_back();
            return UITextTip::Say(noRoom);
        }
    }
    ShowLoad();
}

void UIWorldTrade::OnAuto(Node*, int) {
    std::vector<int> keys;
    for (const SortItem& good : mGoods) keys.push_back(good.key);
    mLoad.clear();
    // The result holds places in keys, which was filled row by row from mGoods, so the same
    // numbers serve for both lists.
    const std::vector<int> taken = Helper::Trade_Algo_Auto(keys, Helper::GetTradePoint(mTradeLevel));
    for (const int index : taken) mLoad.push_back(mGoods[index].item);
    ShowLoad();
    // Scrolls to the topmost loaded piece; min may not be asked of an empty list.
    if (!taken.empty()) mContainer->ScrollTo(std::ranges::min(taken));
}

// The button comes with a sender and gets the question; the call without one sets sail. The load
// is tested both times, as pieces may drop out of it while the question is open.
void UIWorldTrade::OnOk(Node* sender, int) {
    constexpr int question = 3481;
    if (mLoad.empty()) return;
    if (sender) {
        std::vector<SortItem> goods;
        for (const ShopItem& piece : mLoad) goods.push_back({piece->itemKey, piece});
        return UIConfirmDlg::Ask(Helper::TextFromCode(question, static_cast<int>(goods.size()), Helper::BestOf(goods),
                                                      Grouped(Helper::Trade_Algo(Loaded()))),
                                 this, &UIWorldTrade::OnOk);
    }
    Helper::SetSail(mLoad, mTradeLevel);
    Remove();
}

void UIWorldTrade::OnInfo(Node*, int) {
    if (!UIWorldTradeTip::Self()) Add(UIWorldTradeTip::createNode("UIWorldTradeTip.ccbi"), 20);
}

void UIWorldTradeTip::Bind(Binder<UIWorldTradeTip>& layout) {
    layout.Member("mBg", &UIWorldTradeTip::mBg);
    layout.Members("mSize", &UIWorldTradeTip::mSize);
}

void UIWorldTradeTip::OnEntered() {
    CloseOutside(mBg, On::Ended);
    // A label's place in the array is the kind it stands for, so the layout has to number them in
    // the same order.
    for (int kind = 0; kind < static_cast<int>(mSize.size()); ++kind)
        UpdateLable(mSize[kind], Format("%d", Helper::PostionSize(kind)));
}
