/*
 * Lists the shop's products by page and takes a purchase from the tap to the payment. LoadItems
 * fills mProducts, which the cells and the press handler read by index; a press on a product that
 * is not sold out opens UIBigShopDlg with the product's id as its tag. OnYes then goes one of
 * three ways: diamonds are settled here in the town, fish coins through the server, money through
 * the platform's payment. UIPayReward claims a paid order that is still waiting.
 */
#include "UIBigShop.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Grant.h"
#include "HttpHelper.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "PaidProducts.h"
#include "Platform.h"
#include "UITextTip.h"
#include "UITown.h"
#include "tokenshopConfig.h"

namespace {

// The index is the button's, the value its page: button 0 opens page 4, which is also the first
// one shown when the screen has no tag.
constexpr int kPages[] = {4, 2, 1, 3, 5, 6};  // by their buttons
enum PayKind { Money = 1, Diamonds, FishCoins };

void ShowPrice(const tokenshopConfig& product, Sprite* currency, Label* price) {
    const bool money = product.payKind == Money;
    if (currency) currency->SetVisible(!money);
    UpdateFrame(currency, product.payKind == Diamonds ? "999.png" : "996.png");
    // Money prices are in cents, padded to two digits: 505 becomes $5.05.
    UpdateLable(price, money ? Format("$%d.%.2d", product.price / 100, product.price % 100) : Grouped(product.price));
}

// Twice as much for the first time.
void ShowBonus(const tokenshopConfig& product, Node* mark) {
    if (mark) mark->SetVisible(product.firstBuyBonus > 0 && Helper::TimesBought(product) == 0);
}

std::string Picture(int product) {
    return Format("ic_%d.png", product);
}

// Sums the coin entries; a product without any gives 0.
int CoinsIn(const tokenshopConfig& product) {
    int coins = 0;
    for (const auto [kind, id, count] : product.contents) coins += kind == RewardKind::Coins ? count : 0;
    return coins;
}

void BuyCoins(const tokenshopConfig& product) {
    DataManager& town = *DataManager::Instance();
    if (!town.CanPayDiamonds(product.price)) return;
    // Paying and receiving are done inside the same SaveWith, so that they belong to one save.
    town.SaveWith([&] {
        town.PayDiamonds(product.price);
        town.AddCoin(CoinsIn(product), true);
    });
    UITextTip::Say(Helper::kBought);
}

}  // namespace

void UIBigShop::Bind(Binder<UIBigShop>& layout) {
    layout.Member("mContainer", &UIBigShop::mContainer);
    layout.Member("mTabs", &UIBigShop::mTabs);
    layout.Member("mBtnReward", &UIBigShop::mBtnReward);
    // The page is captured by value, because the loop variable is gone when a button is pressed.
    for (int button = 0; const int page : kPages)
        layout.Press(Format("OnBtn%d", button++), [page](UIBigShop& shop, Node*, int) { shop.LoadItems(page); });
    layout.Press("OnTreasure", [](UIBigShop&, Node*, int) { OpenScreen("UITreasure.ccbi"); });
    layout.Press("OnReward", [](UIBigShop&, Node*, int) { OpenScreen("UIPayReward.ccbi"); });
}

void UIBigShop::OnEntered() {
    mContainer->SetCells<UIBigShopItem>(
        "UIBigShopItem.ccbi", [this](UIBigShopItem& cell, int index) { cell.ShowItemInfo(*mProducts[index]); });
    mContainer->SetPress([this](int index) {
        if (!Helper::IsSoldOut(*mProducts[index])) OpenScreen("UIBigShopDlg.ccbi", mProducts[index]->id);
    });
    LoadItems(Tag() == NoTag ? kPages[0] : Tag());
    UpdateRewardBtnState();
    HttpHelper::Instance()->registerUser("");  // asks for paid orders, too
    if (UITown::Self()) UITown::Self()->ShowTopUi(false);
}

void UIBigShop::OnLeaving() {
    if (UITown::Self()) UITown::Self()->ShowTopUi(true);
}

void UIBigShop::LoadItems(int page) {
    // Compared before SetTag overwrites the old page. Loading the open page again does not scroll
    // back to the top.
    const bool another = page != Tag();
    SetTag(page);
    LightUp(mTabs, [page](int tab) { return tab == page; });
    mProducts.clear();
    for (const tokenshopConfig& product : tokenshopConfigMgr::Instance())
        if (product.pages.Has(page)) mProducts.push_back(&product);
    // Equal prices keep the order of the config.
    std::ranges::stable_sort(mProducts, {}, &tokenshopConfig::price);
    mContainer->Show(mProducts);
    if (another) mContainer->ScrollTo(0);
}

void UIBigShop::UpdateRewardBtnState() {
    // False only asks; true, as in UIPayReward, claims. An answer of -1 means that no order waits.
    if (mBtnReward) mBtnReward->SetVisible(HttpHelper::Instance()->ExecuteQueryMap(false) != -1);
}

void UIBigShopItem::Bind(Binder<UIBigShopItem>& layout) {
    layout.Member("mIcon", &UIBigShopItem::mIcon);
    layout.Member("mMoney", &UIBigShopItem::mMoney);
    layout.Member("mNum", &UIBigShopItem::mNum);
    layout.Member("mTitle", &UIBigShopItem::mTitle);
    layout.Member("mName", &UIBigShopItem::mName);
    layout.Member("mBuy", &UIBigShopItem::mBuy);
    layout.Member("mExtraReward", &UIBigShopItem::mExtraReward);
    // Passes the button on as a press on the cell, so that the grid's handler from OnEntered opens
    // the dialog.
    layout.Press("OnBuy", [](UIBigShopItem& cell, Node*, int) { CellGrid::Press(cell); });
}

void UIBigShopItem::ShowItemInfo(const tokenshopConfig& product) {
    // A count is shown just for a product with a single entry and no lasting kind; for a bundle
    // one number would mislead.
    const bool plain = product.contents.size() == 1 && product.lastingKind == 0;
    UpdateFrame(mIcon, Picture(product.id));
    mIcon->SetTint(Helper::IsSoldOut(product) ? Color::Grey : Color::White);
    mBuy->SetEnabled(!Helper::IsSoldOut(product));
    UpdateLable(mTitle, product.name);
    UpdateLable(mNum, plain ? "x" + Grouped(product.contents[0].count) : "");
    ShowPrice(product, mMoney, mName);
    ShowBonus(product, mExtraReward);
}

void UIBigShopDlg::Bind(Binder<UIBigShopDlg>& layout) {
    layout.Member("mIcon", &UIBigShopDlg::mIcon);
    layout.Member("mMoney", &UIBigShopDlg::mMoney);
    layout.Member("mIntro", &UIBigShopDlg::mIntro);
    layout.Member("mPrice", &UIBigShopDlg::mPrice);
    layout.Member("mExtraReward", &UIBigShopDlg::mExtraReward);
    layout.Press("OnYes", &UIBigShopDlg::OnYes);
    layout.Press("OnNo", [](UIBigShopDlg& dialog, Node*, int) { dialog.Remove(); });
}

void UIBigShopDlg::OnEntered() {
    const tokenshopConfig& product = tokenshopConfigMgr::Instance()[Tag()];
    UpdateFrame(mIcon, Picture(product.id));
    UpdateLable(mIntro, product.desc);
    ShowPrice(product, mMoney, mPrice);
    ShowBonus(product, mExtraReward);
}

void UIBigShopDlg::OnYes(Node*, int) {
    constexpr int noFishCoins = 2167, notConnected = 2058;
    constexpr int payKind = 3;  // of this channel
    // The tag is read before Remove; product and server do not belong to the dialog and can be
    // used after it.
    const tokenshopConfig& product = tokenshopConfigMgr::Instance()[Tag()];
    HttpHelper& server = *HttpHelper::Instance();
    Remove();
    // Checked before any of the three payments, so that nobody pays for coins the town cannot
    // take.
    if (!DataManager::Instance()->CanTakeCoins(CoinsIn(product))) return;
    if (product.payKind == Diamonds) return BuyCoins(product);
    if (product.payKind == FishCoins) {
        // An early answer from the known balance; the spending itself goes to the server with the
        // product's id.
        if (DataManager::Instance()->GetFishCoin() < product.price) return UITextTip::Say(noFishCoins);
        return server.UpdateFishCoin(product.price, false, std::to_string(product.id));
    }
    Platform& device = Platform::Current();
    // A userID of -1 counts as not connected; that stops the purchase just on a device that has a
    // shop.
    if (device.HasShop() && server.userID == -1) return UITextTip::Say(notConnected);
    device.AndroidPay(product.id, "googleSdk", payKind, PaidProducts::Payment());
}

void UIPayReward::Bind(Binder<UIPayReward>& layout) {
    layout.Member("mIcon", &UIPayReward::mIcon);
    layout.Member("mText", &UIPayReward::mText);
    layout.Press("OnYes", [](UIPayReward& dialog, Node*, int) {
        dialog.Remove();
        HttpHelper::Instance()->ExecuteQueryMap(true);
    });
    layout.Press("OnNo", [](UIPayReward& dialog, Node*, int) { dialog.Remove(); });
}

void UIPayReward::OnEntered() {
    // Expects a waiting order: the reward button that opens this dialog is hidden when the answer
    // is -1.
    const int product = HttpHelper::Instance()->ExecuteQueryMap(false);
    UpdateFrame(mIcon, Picture(product));
    UpdateLable(mText, tokenshopConfigMgr::Instance()[product].name);
}
