/*
 * Lists the town's materials a tab at a time and lets the player sell the chosen one, or open it
 * if it is a chest. The grid itself holds the choice, as a material's key with 0 for none, and
 * selling and opening read it back from there. Refresh rebuilds the list and then goes through
 * Choose again, so that buttons and counts follow the bag; a new tab, a sale and opened chests all
 * lead to it. The chest dialog keeps a key of its own and refreshes the bag when something was
 * found.
 */
#include "UIMaterialBag.h"

#include <algorithm>

#include "Chests.h"
#include "ChoiceButtons.h"
#include "DataManager.h"
#include "Format.h"
#include "Goods.h"
#include "GoodsCells.h"
#include "GoodsFilters.h"
#include "KeepUp.h"
#include "Messages.h"
#include "Rewards.h"
#include "Storekeeping.h"
#include "UIBoxDrop.h"
#include "UINewMaterialnfo.h"
#include "materialConfig.h"

namespace {
constexpr int kAbove = 20;
}

void UIMaterialBag::Bind(Binder<UIMaterialBag>& layout) {
    layout.Member("mContainer", &UIMaterialBag::mContainer);
    layout.Member("mInfo", &UIMaterialBag::mInfo);
    layout.Member("mTabs", &UIMaterialBag::mTabs);
    layout.Member("mBtnSale", &UIMaterialBag::mBtnSale);
    layout.Member("mBtnBox", &UIMaterialBag::mBtnBox);
    layout.Press("OnSelect", [](UIMaterialBag& bag, Node* sender, int) {
        if (!IsLit(sender)) bag.ShowTab(sender->Tag());
    });
    layout.Press("OnSale", &UIMaterialBag::OnSale);
    layout.Press("OnBox", &UIMaterialBag::OnBox);
}

void UIMaterialBag::OnEntered() {
    mContainer->SetCells<UIHouseBagItem>("UIHouseBagItem.ccbi", [this](UIHouseBagItem& cell, int index) {
        cell.UpdateInfo(mMaterials[index], 0, mMaterials[index] == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) { Choose(mMaterials[index]); });
    ShowTab(0);
    KeepUp(*this, [this] { Refresh(); });
}

void UIMaterialBag::ShowTab(int tab) {
    LightUp(mTabs, [tab](int each) { return each == tab; });
    mTab = tab;
    // With the choice back at 0, Refresh falls to the first material of the new tab.
    mContainer->Choose(0);
    // InPlace starts from the old list and keeps what still exists, here everything. Left
    // uncleared, the former tab's materials would stay in the new one.
    mMaterials.clear();
    Refresh();
    mContainer->ScrollTo(0);
}

void UIMaterialBag::Choose(int material) {
    const bool chest = std::ranges::count(Helper::kChests, material) > 0;
    // This has to come before the count below, since Chosen() reads the key back from the grid.
    mContainer->Choose(material);
    mInfo->UpdateInfo(material);
    mBtnSale->SetVisible(!chest);
    mBtnBox->SetVisible(chest);
    const bool held = DataHelper::CountOf(DataManager::Instance()->bag, Chosen()) > 0;
    for (Button* button : {mBtnSale, mBtnBox}) button->SetEnabled(held);
}

// All of them stay, also when there is nothing left of one.
void UIMaterialBag::Refresh() {
    mMaterials = InPlace(mMaterials, Helper::MaterialsOfTab(mTab), kExistsForever);
    // The old choice wins, then the first of the list, then 0 for an empty tab, which hides the
    // panel and skips Choose.
    const int chosen = Chosen() ? Chosen() : mMaterials.empty() ? 0 : mMaterials.front();
    mContainer->Show(mMaterials);
    mInfo->Parent()->SetVisible(chosen);
    UIExpansion::Show(mMaterials.size());
    if (chosen) Choose(chosen);
}

void UIMaterialBag::OnSale(Node*, int) {
    UIAmountDlg::Ask(this, &UIMaterialBag::HowMany, &UIMaterialBag::Sell);
}

std::optional<UIAmountDlg::Question> UIMaterialBag::HowMany() {
    const DataManager& town = *DataManager::Instance();
    const int held = DataHelper::CountOf(town.bag, Chosen());
    const materialConfig* row = DataHelper::FindMaterial(Chosen());
    if (held < 1 || !row) return {};
    // It divides below, so it may not be 0 even where a material costs nothing.
    const int least = std::max(row->baseCost, 1);
    if (!town.CanTakeCoins(least)) return {};
    // The purse limits the sale as much as the bag does. With 30 held at 15 coins each and room
    // for 100 more coins, 100 / 15 gives at most 6.
    const int most = std::min(held, (town.MaxCoin() - town.coin) / least);
    return UIAmountDlg::Question{
        .picture = GoodsPicture(Chosen()), .most = most, .coinsEach = row->baseCost, .pays = false};
}

void UIMaterialBag::Sell(int amount) {
    Helper::SellMaterial(Chosen(), amount);
    Refresh();
}

void UIMaterialBag::OnBox(Node*, int) {
    auto* dialog = Add(UIOpenBoxDlg::createNode("UIOpenBoxDlg.ccbi"), kAbove);
    // The key is copied when the dialog opens, so another choice in the bag doesn't change which
    // chest it shows.
    KeepUp(*dialog, [dialog, box = Chosen()] { dialog->UpdateInfo(box); });
}

void UIOpenBoxDlg::Bind(Binder<UIOpenBoxDlg>& layout) {
    layout.Member("mIcon", &UIOpenBoxDlg::mIcon);
    layout.Member("mNum", &UIOpenBoxDlg::mNum);
    layout.Member("mBoxNum", &UIOpenBoxDlg::mBoxNum);
    layout.Member("mDropTip", &UIOpenBoxDlg::mDropTip);
    layout.Member("mBtnOk", &UIOpenBoxDlg::mBtnOk);
    layout.Press("OnOk", &UIOpenBoxDlg::OnOk);
    layout.Press("OnClose", &UIOpenBoxDlg::OnClose);
}

void UIOpenBoxDlg::UpdateInfo(int box) {
    constexpr int odds = 2335;  // and the two after it
    mBox = box;
    const int owned = DataHelper::CountOf(DataManager::Instance()->bag, box);
    UpdateFrame(mIcon, GoodsPicture(box));
    UpdateLable(mNum, Format("%'d", owned));
    UpdateLable(mBoxNum, Format("%d/%d", Helper::ChestsToOpen(box), Helper::kChestsAtOnce));
    // The texts lie in the order of the chests' keys: the first chest takes 2335, a key one higher
    // 2336. This holds while the keys follow one another without a gap.
    UpdateLable(mDropTip, Helper::TextFromCode(odds + box - Helper::kChests[0]));
    mBtnOk->SetEnabled(owned > 0);
}

void UIOpenBoxDlg::OnOk(Node*, int) {
    const auto finds = Helper::OpenChests(mBox);
    // Without finds the dialog stays as it is, and no empty list of finds is shown.
    if (finds.empty()) return;
    UIBoxDrop::Show(finds);
    UpdateInfo(mBox);
    if (UIMaterialBag::Self()) UIMaterialBag::Self()->Refresh();
}
