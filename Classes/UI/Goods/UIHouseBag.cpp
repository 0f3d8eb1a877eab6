/*
 * Shows what the town has in store and lets the player put pieces on sale or scrap them. Depending
 * on tag and tab, the goods are pieces off the shelves or the contents of the bag. LoadItems
 * starts afresh with nothing chosen, while ShowGoods rebuilds the list in place and runs again and
 * again while the screen is open. mChosen holds the goods picked for an action, mShown and mLast
 * the one whose details are shown. Sell and OnDestory act on Chosen and end in DropChosen, which
 * rebuilds the list.
 */
#include "UIHouseBag.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "GoodsCells.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "Storekeeping.h"
#include "UIAttrSort.h"
#include "UIConfirmDlg.h"
#include "UINewEquInfo.h"
#include "UINewMaterialnfo.h"
#include "UISetPrice.h"
#include "UITextTip.h"
#include "buildingConfig.h"

namespace {
constexpr int kTown = 5;  // the tag under which the town's own menu opens it
}  // namespace

void UIHouseBag::Bind(Binder<UIHouseBag>& layout) {
    layout.Member("mContainer", &UIHouseBag::mContainer);
    layout.Member("mInfoBg11", &UIHouseBag::mEqu);
    layout.Member("mInfoBg22", &UIHouseBag::mMaterial);
    layout.Member("mInfo", &UIHouseBag::mInfo);
    layout.Member("mLabels", &UIHouseBag::mLabels);
    layout.Member("mBtnSale", &UIHouseBag::mBtnSale);
    layout.Member("mBtnDestory", &UIHouseBag::mBtnDestory);
    layout.Member("mTapFirst", &UIHouseBag::mTapFirst);
    layout.Member("mBtnSelectSame", &UIHouseBag::mBtnSelectSame);
    layout.Member("mText", &UIHouseBag::mText);
    layout.Member("mTitle", &UIHouseBag::mTitle);
    layout.Press("OnSale", &UIHouseBag::OnSale);
    layout.Press("OnDestory", &UIHouseBag::OnDestory);
    layout.Press("OnSelectSame", &UIHouseBag::OnSelectSame);
    layout.Press("OnSelectAll", &UIHouseBag::OnSelectAll);
    layout.Press("OnSelect", &UIHouseBag::OnLabel);
}

void UIHouseBag::OnEntered() {
    mContainer->SetCells<UIHouseBagItem>("UIHouseBagItem.ccbi", [this](UIHouseBagItem& cell, int index) {
        cell.UpdateInfo(mGoods[index].key, mOrder, mChosen.contains(mGoods[index]));
    });
    mContainer->SetPress([this](int index) { Press(index); });
    constexpr int backpack = 173;
    if (Tag() != kTown) UpdateLable(mTitle, Helper::BmfFromCode(backpack));
    GoodsScreen::OnEntered();
    LoadItems();
    KeepUp(*this, [this] { ShowGoods(); });
}

void UIHouseBag::OnLeaving() {
    DataManager::Instance()->Save(true);
}

// Tags 1 to 3 and the town's own menu list single pieces, which have labels. Other tags list the
// bag, as does the materials tab under any tag.
bool UIHouseBag::IsOffShelf() const {
    return (Tag() >= 1 && Tag() <= 3) || Tag() == kTown;
}

int UIHouseBag::WhyEmpty() const {
    // The texts in byLabel belong to labels 1, 2 and 3 in this order, hence the index mLabel - 1:
    // label 2 gives 2374.
    constexpr int requestSome = 3333, keptElsewhere = 4041, byLabel[] = {2375, 2374, 2376};
    // The order of the cases matters: the materials tab never lists pieces, so its answer comes
    // before those about shelves and labels.
    if (mPart == Materials) return requestSome;
    if (!IsOffShelf()) return keptElsewhere;
    if (mLabel >= 1 && mLabel <= 3) return byLabel[mLabel - 1];
    return NothingKept([this](int key) { return IsOfTab(key); });
}

void UIHouseBag::LoadItems() {
    mChosen.clear();
    // With the old goods gone, ShowGoods has no places to keep and takes the new order as it is.
    mGoods.clear();
    mShown = 0;
    ShowGoods();
    mContainer->ScrollTo(0);
}

void UIHouseBag::ShowGoods() {
    const DataManager& town = *DataManager::Instance();
    // Remembered by value before the list is replaced, to find the same good again further down.
    const SortItem shown = mGoods.empty() ? SortItem{} : mGoods[mShown];
    std::vector<SortItem> goods;
    bool anything = false;  // whatever the filters hide
    if (IsOffShelf() && mPart != Materials) {
        ShopItems left = Helper::OffTheShelves();
        std::erase_if(left, [this](const ShopItem& piece) {
            return !IsOfTab(piece->itemKey) || (mLabel != -1 && static_cast<int>(piece->flag) != mLabel);
        });
        // Taken after tab and label but before the quality and level filters. So an empty list can
        // tell whether the filters hide something or there is nothing to hide.
        anything = !left.empty();
        std::erase_if(left, [this](const ShopItem& piece) { return !Lists(piece->itemKey); });
        goods = Helper::SortEqu(left, mOrder);
    } else {
        std::map<int, int> stored;
        for (const auto& [key, count] : town.bag) {
            anything |= count > 0 && IsOfTab(key);
            if (Lists(key)) stored[key] = count;
        }
        // Materials are listed in order 0, whatever order was chosen for gear.
        goods = Helper::SortEqu(stored, mPart == Materials ? 0 : mOrder);
    }
    mGoods = InPlace(mGoods, goods);
    // Chosen looks through the new mGoods, so this has to follow the line above. What is no longer
    // listed drops out of the choice and can't be sold or scraped unseen.
    const std::vector<SortItem> left = Chosen();
    mChosen = {left.begin(), left.end()};
    LightUp(mLabels, [this](int tag) { return tag == mLabel; });
    mLabels->SetVisible(IsOffShelf() && mPart != Materials);
    mInfo->SetVisible(!mGoods.empty());
    mBtnSelectSame->SetVisible(mPart != Materials);
    if (UIAttrSort::Self()) UIAttrSort::Self()->SetVisible(mPart != Materials);
    UpdateEmpty(mText, anything ? Helper::kFiltersHideAll : WhyEmpty(), mGoods.empty());
    UIExpansion::Show(mGoods.size());
    mContainer->Show(mGoods, &SortItem::Id);
    mContainer->SetVisible(!mGoods.empty());
    // Inform needs a good to show, so an empty list ends here.
    if (mGoods.empty()) return;
    // The details stay with the same good wherever it has moved. If it is gone, the same place is
    // used, or the last one: place 7 in a list that has shrunk to 5 goods becomes 4.
    const auto same = std::ranges::find(mGoods, shown);
    Inform(same != mGoods.end() ? static_cast<int>(same - mGoods.begin())
                                : std::min(mShown, static_cast<int>(mGoods.size()) - 1));
    ShowChoice();
}

void UIHouseBag::OnLabel(Node* sender, int) {
    // Goes through Choose of the base class, so a tap on the label that is already lit leaves list
    // and choice alone.
    Choose(mLabel, sender->Tag());
}

void UIHouseBag::Press(int index) {
    // On the materials tab a tap leaves just the tapped one chosen, even if it was chosen before.
    // Elsewhere a tap adds a good or takes it out again, as erase returns 0 when it wasn't there.
    if (mPart == Materials) mChosen.clear();
    if (!mChosen.erase(mGoods[index])) mChosen.insert(mGoods[index]);
    Inform(index);
    ShowChoice();
}

void UIHouseBag::ShowChoice() {
    // Reads mLast, so Inform has to come first when the good shown changes. Only gear can be put
    // on sale.
    mBtnSale->SetVisible(Helper::IsGear(mLast));
    for (Button* button : {mBtnSale, mBtnDestory}) button->SetEnabled(!mChosen.empty());
    mTapFirst->SetVisible(mChosen.empty());
    mContainer->Refresh();
}

// The index has to lie within mGoods. It also sets mLast, on which OnSelectSame and the sale
// button depend.
void UIHouseBag::Inform(int index) {
    mShown = index;
    mLast = mGoods[index].key;
    const bool material = DataHelper::IsMaterial(mLast);
    mEqu->SetVisible(!material);
    mMaterial->SetVisible(material);
    if (material)
        mMaterial->UpdateInfo(mLast);
    else
        mEqu->UpdateInfo(mLast);
}

void UIHouseBag::OnSelectSame(Node*, int) {
    std::vector<SortItem> all;
    std::ranges::copy_if(mGoods, std::back_inserter(all), [this](const SortItem& good) { return good.key == mLast; });
    // If 2 of 3 equal goods are chosen, the tap adds the third; the next tap finds them all chosen
    // and releases the three.
    const bool chosen = std::ranges::all_of(all, [this](const SortItem& good) { return mChosen.contains(good); });
    for (const SortItem& good : all)
        if (chosen)
            mChosen.erase(good);
        else
            mChosen.insert(good);
    ShowChoice();
}

void UIHouseBag::OnSelectAll(Node*, int) {
    mChosen.insert(mGoods.begin(), mGoods.end());
    ShowChoice();
}

// Returns copies in the order of the list, not of the set. OnSale and DropChosen rely on this when
// they take the front as the topmost chosen good.
std::vector<SortItem> UIHouseBag::Chosen() const {
    std::vector<SortItem> goods;
    std::ranges::copy_if(mGoods, std::back_inserter(goods),
                         [this](const SortItem& good) { return mChosen.contains(good); });
    return goods;
}

void UIHouseBag::OnSale(Node*, int) {
    constexpr int several = 3480;
    const std::vector<SortItem> goods = Chosen();
    if (UISetPrice::Self() || goods.empty()) return;
    for (const SortItem& good : goods) {
        const int shop = Helper::ShopOf(DataHelper::FilterItems2(good.key));
        // One good whose shop isn't built stops the whole sale, before a dialog opens.
        if (DataManager::Instance()->BuildingLevel(shop) < 1) return UITextTip::Say(Helper::NotBuilt(shop));
    }
    const bool single = goods.size() == 1;
    auto dialog = UISetPrice::createNode(single ? "UISetPrice.ccbi" : "UISetPrice2.ccbi");
    const int worth = Helper::Worth(goods.front().key);
    // Add takes the dialog over, so from here on it is reached through the pointer that Add
    // returns.
    auto* shown = Director::Instance().RunningScene()->Add(std::move(dialog));
    shown->SetPrice(worth, worth, single);
    const std::string best = Helper::BestOf(goods);
    shown->Name(single ? best : Helper::TextFromCode(several, static_cast<int>(goods.size()), best));
    shown->SetCallBk(this, &UIHouseBag::Sell);
}

void UIHouseBag::Sell(int price) {
    const std::vector<SortItem> goods = Chosen();
    const float ratio = UISetPrice::Self() ? UISetPrice::Self()->Ratio() : 1;
    // A single good gets the very price from the dialog. Several share its ratio: at 1.5, goods
    // worth 100 and 250 are offered at 150 and 375.
    for (const SortItem& good : goods)
        Helper::PutOnSale(good, goods.size() == 1 ? price : Cut(ratio * static_cast<float>(Helper::Worth(good.key))));
    DropChosen();
}

void UIHouseBag::DropChosen() {
    if (const std::vector<SortItem> chosen = Chosen(); !chosen.empty())
        mShown = static_cast<int>(std::ranges::find(mGoods, chosen.front()) - mGoods.begin());
    mChosen.clear();
    ShowGoods();
}

void UIHouseBag::OnDestory(Node* sender, int) {
    constexpr int all = 3040, sold = 3350;
    const std::vector<SortItem> goods = Chosen();
    if (goods.empty()) return;
    const int coins = Helper::ScrapValue(goods);
    if (!DataManager::Instance()->CanTakeCoins(coins)) return;
    // A press only asks. The confirmation comes without a sender, by which time goods and coins
    // have been worked out and tested anew.
    if (sender) {
        std::string question = Helper::TextFromCode(all, Helper::CountOf(goods), Helper::BestOf(goods), Grouped(coins));
        if (mPart == Materials) question += "\n" + Helper::TextFromCode(sold, Grouped(Helper::SaleValue(goods)));
        return UIConfirmDlg::Ask(question, this, &UIHouseBag::OnDestory);
    }
    Helper::Scrap(goods);
    DropChosen();
}
