/*
 * Shows what the player has on sale in one of his shops and lets him take a piece down or change
 * its price. The screen's tag less one is the key of the shelf. LoadItems rebuilds the list and
 * then looks for the chosen piece in it, so the choice follows the piece and not its row; Choose
 * turns a row into that piece and shows or hides the panel beside the list. The cell at the end
 * draws a hero's offer as well as the player's own goods, and the list of heroes' offers uses it
 * too.
 */
#include "UIShopSJ.h"

#include <algorithm>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsFilters.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "Offers.h"
#include "Roster.h"
#include "SortEqu.h"
#include "Storekeeping.h"
#include "UINewEquInfo.h"
#include "UISetPrice.h"
#include "UITextTip.h"
#include "UsedGoods.h"
#include "itemConfig.h"

void UIShopSJ::Bind(Binder<UIShopSJ>& layout) {
    layout.Member("mContainer", &UIShopSJ::mContainer);
    layout.Member("mEqu", &UIShopSJ::mEqu);
    layout.Member("mInfo", &UIShopSJ::mInfo);
    layout.Member("mTip", &UIShopSJ::mTip);
    layout.Member("mText", &UIShopSJ::mText);
    layout.Press("OnDel", &UIShopSJ::OnDel);
    layout.Press("OnModify", &UIShopSJ::OnModify);
}

void UIShopSJ::OnEntered() {
    mContainer->SetCells<UIShopSJItem>("UIShopSJItem.ccbi", [this](UIShopSJItem& cell, int index) {
        cell.UpdateInfo(*mGoods[index], mGoods[index] == mChosen);
    });
    mContainer->SetPress([this](int index) { Choose(index); });
    KeepUp(*this, [this] { LoadItems(); });  // heroes buy, and what is made comes onto the shelf
    // LoadItems can only find an earlier choice again, and at first there is none. So the first
    // piece is chosen here, or nothing if the shelf is empty.
    Choose(0);
}

// The choice stays on its piece. Once that is sold, nothing is chosen: the buttons beside it weren't meant for another.
void UIShopSJ::LoadItems() {
    constexpr int purses = 2291, nothingMade = 2357, nothingPutUp = 3043, byLevel = 0;
    UpdateLable(mTip, Helper::TextFromCode(purses, Helper::AvgCoin()));
    const auto& shelves = DataHelper::FilterItems(DataManager::Instance()->shop[kPlayer], SaleFlag::OnSale);
    ShopItems goods;
    // A shelf without goods may have no entry at all, and the list then stays empty.
    if (const auto own = shelves.find(Tag() - 1); own != shelves.end())
        for (const SortItem& good : Helper::SortEqu(own->second, byLevel)) goods.push_back(good.item);
    mGoods = InPlace(mGoods, goods);
    // This picks the text for an empty shelf: whether a piece for this shop lies in store and
    // could be put up, or there is none.
    const bool kept = std::ranges::any_of(Helper::OffTheShelves(), [this](const ShopItem& piece) {
        return DataHelper::FilterItems(piece->itemKey) == Tag() - 1;
    });
    UpdateEmpty(mText, kept ? nothingPutUp : nothingMade, mGoods.empty());
    UIExpansion::Show(mGoods.size());
    mContainer->Show(mGoods);
    // If the piece is gone, find stops at the end and the index equals the size, which Choose
    // takes for no choice.
    Choose(std::ranges::find(mGoods, mChosen) - mGoods.begin());
}

// An index past the end is allowed and clears the choice. This covers an empty list, too, and
// callers rely on it.
void UIShopSJ::Choose(size_t index) {
    mChosen = index < mGoods.size() ? mGoods[index] : nullptr;
    mInfo->SetVisible(mChosen != nullptr);
    if (mChosen) mEqu->UpdateInfo(mChosen->itemKey);
    mContainer->Choose(mChosen);
}

void UIShopSJ::OnDel(Node*, int) {
    constexpr int takenOff = 2109;
    if (!mChosen) return;
    // The row must be noted before LoadItems rebuilds the list, for afterwards the piece can't be
    // found in it.
    const size_t place = std::ranges::find(mGoods, mChosen) - mGoods.begin();
    const bool done = DataHelper::DelSalingItem(mChosen) == 1;
    LoadItems();  // a hero may have bought it meanwhile
    // The choice moves to the piece that slid into the same row, or to the last one: from row 2 of
    // three, min(2, 1) gives row 1. With nothing left, size() - 1 wraps round to a huge number,
    // min gives row 0, and Choose clears the choice.
    if (done) Choose(std::min(place, mGoods.size() - 1));
    UITextTip::Say(done ? takenOff : Helper::kHasChanged);
}

void UIShopSJ::OnModify(Node*, int) {
    if (!mChosen || UISetPrice::Self()) return;
    auto* dialog = Director::Instance().RunningScene()->Add(UISetPrice::createNode("UISetPrice.ccbi"));
    dialog->SetPrice(Helper::Worth(mChosen->itemKey), mChosen->price, true);
    dialog->Name(Helper::NameOf(mChosen->itemKey));
    // The piece is held by the check itself, so the question stays about the one the dialog was
    // opened for, whatever is chosen later.
    dialog->OnlyWhile([piece = mChosen] { return Helper::IsOnSale(*piece); });
    dialog->SetCallBk(this, &UIShopSJ::Reprice);
}

void UIShopSJ::Reprice(int price) {
    Helper::PutOnSale({mChosen->itemKey, mChosen}, price);
    // A new price leaves the pieces and their order in this list as they are, so redrawing the
    // cells is enough.
    mContainer->Refresh();
}

void UIShopSJItem::Bind(Binder<UIShopSJItem>& layout) {
    layout.Member("mBk", &UIShopSJItem::mBk);
    layout.Member("mEquipmentShade0", &UIShopSJItem::mEquipmentShade0);
    layout.Member("mEquipment", &UIShopSJItem::mEquipment);
    layout.Member("mLevel", &UIShopSJItem::mLevel);
    layout.Member("mName", &UIShopSJItem::mName);
    layout.Member("mPrice", &UIShopSJItem::mPrice);
    layout.Member("mPircePercent", &UIShopSJItem::mPircePercent);
    layout.Member("mSeller", &UIShopSJItem::mSeller);
    layout.Member("mTime", &UIShopSJItem::mTime);
    layout.Member("mTimeBar", &UIShopSJItem::mTimeBar);
    layout.Press("OnSelect", [](UIShopSJItem& cell, Node*, int) { CellGrid::Press(cell); });
}

// An owner other than 0 is a hero, whose price falls with time and is measured against his first
// one. The player's own piece has a fixed price, measured against its worth.
void UIShopSJItem::UpdateInfo(const shopItemInfo& good, bool chosen) {
    constexpr float nameWidth = 126;
    const itemConfig& item = itemConfig::Of(good.itemKey);
    const Hero* seller = good.owner ? EntityManager::Instance()->GetEntityFromID(good.owner) : nullptr;
    // Read once, so that price, percentage and countdown in one cell belong to the same moment.
    const double now = Clock::Now();
    UpdateFrame(mBk, chosen ? "card_on.png" : "card.png");
    UpdateFrame(mEquipmentShade0, Format("%d_s.png", item.id));
    if (mEquipmentShade0) mEquipmentShade0->SetTint(QualityColor(itemConfig::QualityOf(good.itemKey)));
    UpdateFrame(mEquipment, Format("%d.png", item.id));
    UpdateLable(mLevel, Format("Lv.%d", item.level));
    UpdateLable(mName, item.name);
    UpdateLable(mSeller, seller ? std::string(seller->GetName(false)) : std::string());
    if (mSeller) Fit(*mSeller, nameWidth);
    if (good.owner) {
        const int percent = Helper::OfferPercent(good, now);
        UpdateLable(mPrice, Grouped(Helper::TownPrice(good, now)));
        // The label tells what is taken off: 85 percent left reads -15%, and the full price leaves
        // it empty.
        UpdateLableWithColor(mPircePercent, percent < 100 ? Format("-%d%%", 100 - percent) : "", Color::Green);
        constexpr int soon = 180;
        const int left = Helper::SecondsToMarkdown(good, now);
        // The countdown appears in the last three minutes before the next markdown: 180 seconds
        // show, 181 don't.
        if (left > 0 && left <= soon)
            UpdateTime2(mTime, left);
        else
            UpdateLable(mTime, "");
        UpdateBar(mTimeBar, static_cast<float>(percent) / 100);
    } else {
        const int percent = Percent(good.price, Helper::Worth(good.itemKey));
        UpdateLable(mPrice, Grouped(good.price));
        // Here the label gives the whole share: 120 coins for a worth of 100 read 120% in green,
        // 80 read 80% in red, and an exact match shows nothing.
        UpdateLableWithColor(mPircePercent, percent == 100 ? "" : Format("%d%%", percent),
                             percent > 100 ? Color::Green : Color::Red);
    }
}
