/*
 * Runs the board for paid requests: one list of known materials, one of open requests, both
 * holding material ids. At most one of them has a choice, and 0 means none. OnPublish opens a
 * dialog for the chosen material, which pays through Helper::PublishPaid and then has the board
 * load again; OnDel withdraws the chosen request. Show refills both lists and keeps the choice,
 * while Load drops it first.
 */
#include "UITask.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "News.h"
#include "PaidRequests.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"

namespace {

// As many as the town's coins pay for.
int Affordable(int material) {
    // The divisor is at least 1, so a price of 0 can't divide by zero. With 250 coins and a price
    // of 40 the answer is 6.
    return DataManager::Instance()->coin / std::max(Helper::RequestPrice(material), 1);
}

}  // namespace

void UITask::Bind(Binder<UITask>& layout) {
    layout.Member("mTabs", &UITask::mTabs);
    layout.Member("mContainer1", &UITask::mContainer1);
    layout.Member("mContainer2", &UITask::mContainer2);
    layout.Member("mText", &UITask::mText);
    layout.Press("OnTab", &UITask::OnTab);
    layout.Press("OnPublish", &UITask::OnPublish);
    layout.Press("OnDel", &UITask::OnDel);
}

void UITask::OnEntered() {
    // The cells look their material up by index when drawn, so the vectors and the containers must
    // be refilled together, as Show does.
    mContainer1->SetCells<UITaskItem>("UITaskItem1.ccbi", [this](UITaskItem& cell, int index) {
        cell.ShowMaterial(mMaterials[index], mMaterials[index] == mContainer1->Chosen());
    });
    mContainer2->SetCells<UITaskItem>("UITaskItem2.ccbi", [this](UITaskItem& cell, int index) {
        cell.ShowRequest(mRequests[index], mRequests[index] == mContainer2->Chosen());
    });
    // Choosing in one list passes 0 to the other, which clears the choice there.
    mContainer1->SetPress([this](int index) { Choose(mMaterials[index], 0); });
    mContainer2->SetPress([this](int index) { Choose(0, mRequests[index]); });
    LightUp(mTabs, [](int tab) { return tab == 1; });
    Load();
    // Show and not Load, so that an answered request doesn't take away what the player has just
    // chosen.
    Hear(News::RequestAnswered, [this](const Event&) { Show(); });  // heroes bring things meanwhile
}

void UITask::OnLeaving() {
    DataManager::Instance()->Save(true);
}

void UITask::Load() {
    Choose(0, 0);
    Show();
}

void UITask::Show() {
    mMaterials = Helper::KnownMaterials();
    mRequests = Helper::OpenRequests();
    mContainer1->Show(mMaterials);
    mContainer2->Show(mRequests);
    // The text's parent is switched, so whatever frames the text goes with it; it appears only
    // while no request is open.
    mText->Parent()->SetVisible(mRequests.empty());
}

void UITask::Choose(int material, int request) {
    mContainer1->Choose(material);
    mContainer2->Choose(request);
}

void UITask::OnTab(Node* sender, int) {
    const int category = sender->Tag();
    LightUp(mTabs, [category](int tab) { return tab == category; });
    Choose(0, 0);
    // Finds the first material of the tab's category. The list isn't filtered, only scrolled, and
    // stays where it is if the category has no material in it.
    const auto first =
        std::ranges::find(mMaterials, category, [](int id) { return DataHelper::FindMaterial(id)->category; });
    if (first != mMaterials.end()) mContainer1->ScrollTo(static_cast<int>(first - mMaterials.begin()));
}

void UITask::OnPublish(Node*, int) {
    constexpr int nothingChosen = 2111;
    if (mContainer1->Chosen() < 1) return UITextTip::Say(nothingChosen);
    auto* dialog = Director::Instance().RunningScene()->Add(UITaskPublishDlg::createNode("UITaskPublishDlg.ccbi"));
    dialog->UpdateInfo(mContainer1->Chosen());
}

void UITask::OnDel(Node* sender, int) {
    constexpr int nothingChosen = 2112, sure = 2206;
    const int material = mContainer2->Chosen();
    if (material < 1) return UITextTip::Say(nothingChosen);
    // Worked out anew on each call, so the withdrawal after the question doesn't rely on the
    // choice or refund from before it.
    const auto [coins, fee] = Helper::RefundOf(material);
    if (!DataManager::Instance()->CanTakeCoins(coins)) return;
    // A press brings its button as sender and only gets the question. A call without a sender
    // passes this line and withdraws the request.
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(sure, fee, coins), this, &UITask::OnDel);
    Helper::WithdrawRequest(material);
    Load();
}

void UITaskItem::Bind(Binder<UITaskItem>& layout) {
    layout.Member("mBg", &UITaskItem::mBg);
    layout.Member("mQuality", &UITaskItem::mQuality);
    layout.Member("mIcon", &UITaskItem::mIcon);
    layout.Member("mName", &UITaskItem::mName);
    layout.Member("mPrice", &UITaskItem::mPrice);
    layout.Member("mNum", &UITaskItem::mNum);
    layout.Member("mNumTotal", &UITaskItem::mNumTotal);
    layout.Member("mBar", &UITaskItem::mBar);
    layout.Press("OnSelect", &UITaskItem::OnSelect);
}

void UITaskItem::Show(int material, bool chosen) {
    const materialConfig& row = *DataHelper::FindMaterial(material);
    UpdateFrame(mBg, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mQuality, Format("p_%d.png", row.quality));
    UpdateFrame(mIcon, GoodsPicture(material));
    UpdateLableWithColor(mName, row.name, QualityColor(row.quality));
}

void UITaskItem::ShowMaterial(int material, bool chosen) {
    Show(material, chosen);
    UpdateLable(mPrice, Grouped(Helper::RequestPrice(material)));
    UpdateLable(mNum, Format("%d", Affordable(material)));
    UpdateLable(mNumTotal, Format("%'d", DataHelper::CountOf(DataManager::Instance()->bag, material)));
}

void UITaskItem::ShowRequest(int material, bool chosen) {
    Show(material, chosen);
    // The first number is what is still to come. With 3 of 10 remaining, the label reads "7/10"
    // and the bar stands at 0.7.
    const auto [remaining, total] = DataManager::Instance()->task[material];
    UpdateLable(mPrice, Grouped(total * Helper::RequestPrice(material)));
    UpdateLable(mNum, Format("%d/%d", total - remaining, total));
    UpdateBar(mBar, static_cast<float>(total - remaining) / static_cast<float>(total));
}

void UITaskPublishDlg::Bind(Binder<UITaskPublishDlg>& layout) {
    layout.Member("mStars", &UITaskPublishDlg::mStars);
    layout.Member("mQuality", &UITaskPublishDlg::mQuality);
    layout.Member("mIcon", &UITaskPublishDlg::mIcon);
    layout.Member("mName", &UITaskPublishDlg::mName);
    layout.Member("mNumTotal", &UITaskPublishDlg::mNumTotal);
    layout.Member("mNum", &UITaskPublishDlg::mNum);
    layout.Member("mPrice", &UITaskPublishDlg::mPrice);
    layout.Member("mTotalPrice", &UITaskPublishDlg::mTotalPrice);
    layout.Press("OnChangeNum", &UITaskPublishDlg::OnChangeNum);
    layout.Press("OnStar", &UITaskPublishDlg::OnStar);
    layout.Press("OnYes", &UITaskPublishDlg::OnYes);
    layout.Press("OnNo", &UITaskPublishDlg::OnNo);
}

void UITaskPublishDlg::UpdateInfo(int material) {
    const materialConfig& row = *DataHelper::FindMaterial(material);
    mMaterial = material;
    // The upper limit for the count is taken once, when the dialog is filled, from the coins the
    // town has at that moment.
    mMost = Affordable(material);
    UpdateFrame(mQuality, Format("p_%d.png", row.quality));
    UpdateFrame(mIcon, GoodsPicture(material));
    UpdateLableWithColor(mName, row.name, QualityColor(row.quality));
    UpdateLable(mNumTotal, Format("%'d", DataHelper::CountOf(DataManager::Instance()->bag, material)));
    // The count starts at 0, so this proposes one piece, or leaves 0 if the coins don't pay for
    // any.
    ChangeNum(1);
}

void UITaskPublishDlg::ChangeNum(int more) {
    // Steps past either end stop there: with a limit of 6, a count of 5 and a step of 10 give 6,
    // and a step of -10 gives 0.
    mCount = std::clamp(mCount + more, 0, mMost);
    const int price = Helper::RequestPrice(mMaterial, mStar);
    // Every star up to the chosen one is lit, so a choice of 2 lights the first two.
    LightUp(mStars, [this](int star) { return star <= mStar; });
    UpdateLable(mNum, Format("%d", mCount));
    UpdateLable(mPrice, Grouped(price));
    UpdateNeedCoin(mTotalPrice, mCount * price);
}

void UITaskPublishDlg::OnChangeNum(Node* sender, int) {
    ChangeNum(sender->Tag());
}

void UITaskPublishDlg::OnStar(Node* sender, int) {
    mStar = sender->Tag();
    // A step of 0 keeps the count and only redraws the stars and both prices.
    ChangeNum(0);
}

void UITaskPublishDlg::OnYes(Node*, int) {
    constexpr int nothing = 2110;
    if (mCount < 1)
        UITextTip::Say(nothing);
    else if (Helper::PublishPaid(mMaterial, mCount, mStar) && UITask::Self())
        UITask::Self()->Load();
    // Closes the dialog whether or not anything was published; the board is loaded again only
    // after PublishPaid succeeded.
    Remove();
}
