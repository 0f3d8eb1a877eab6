/*
 * Three pop-ups of the crafting screen: one sells missing materials for diamonds, one ends a
 * running job early, and one shows the research points gained or given back. The first knows its
 * recipe by its tag, the second by fields set before it is shown, and the third is filled
 * completely in Show. After a successful purchase or boost they call UICraft, if it is still open,
 * so that its queue and prices follow.
 */
#include "CraftDialogs.h"

#include "Countdown.h"
#include "Craft.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "PopUp.h"
#include "UICraft.h"
#include "UITextTip.h"

void UICraftBuyRes::Bind(Binder<UICraftBuyRes>& layout) {
    layout.Members("mIcon", &UICraftBuyRes::mIcons);
    layout.Members("mNum", &UICraftBuyRes::mNums);
    layout.Member("mPrice", &UICraftBuyRes::mPrice);
    layout.Press("OnYes", &UICraftBuyRes::OnYes);
    layout.Press("OnNo", &UICraftBuyRes::OnNo);
}

// Others take some meanwhile, or bring them.
LiveQuestion::Now UICraftBuyRes::AskAnew() {
    // The old price has to be saved first, since ShowMissing overwrites mDiamonds. Only a higher
    // price counts as a change: from 50 to 60 it does, from 50 to 40 the earlier consent still
    // holds.
    const int before = mDiamonds;
    ShowMissing();
    return mDiamonds <= before ? Now::Same : Now::Changed;
}

void UICraftBuyRes::ShowMissing() {
    std::map<int, int> missing;
    mDiamonds = Helper::MissingResPrice(Tag(), missing);
    UpdateNeedDiamond(mPrice, mDiamonds);
    // The map is sorted by id, so the materials keep the same order each time the rows are filled.
    auto next = missing.begin();
    for (size_t row = 0; row < mIcons.size(); ++row) {
        // A row without a label is passed over without using up a material.
        if (!mNums[row]) continue;
        // Rows left over are hidden through their parent, which takes the icon and number away
        // together if both sit in it.
        mNums[row]->Parent()->SetVisible(next != missing.end());
        if (next == missing.end()) continue;
        UpdateFrame(mIcons[row], GoodsPicture(next->first));
        UpdateLable(mNums[row], Format("x%d", next->second));
        ++next;
    }
}

void UICraftBuyRes::OnYes(Node*, int) {
    // Nothing is bought and the dialog stays when the question no longer holds.
    if (!StillAsks()) return;
    // The job starts the usual way, so the free place and the coins are checked again after the
    // materials are bought.
    if (Helper::BuyCraftRes(Tag()) && UICraft::Self()) UICraft::Self()->OnMaking(nullptr, Released);
    Remove();
}

void UICraftTimeFastDlg::Bind(Binder<UICraftTimeFastDlg>& layout) {
    layout.Member("mEvenIcon", &UICraftTimeFastDlg::mEvenIcon);
    layout.Member("mEventIntro", &UICraftTimeFastDlg::mEventIntro);
    layout.Member("mTime", &UICraftTimeFastDlg::mTime);
    layout.Member("mNeedCoin", &UICraftTimeFastDlg::mNeedCoin);
    layout.Press("OnOk", &UICraftTimeFastDlg::OnOk);
    layout.Press("OnClose", &UICraftTimeFastDlg::OnClose);
}

void UICraftTimeFastDlg::Show(int building, int index, int recipe) {
    auto dialog = createNode("UICraftTimeFastDlg.ccbi");
    if (!dialog) return;
    // The fields must be set before ShowPopUp, because OnEntered reads them and the dialog pointer
    // is moved away there.
    dialog->mBuilding = building;
    dialog->mIndex = index;
    dialog->mRecipe = recipe;
    ShowPopUp(nullptr, std::move(dialog));
}

void UICraftTimeFastDlg::OnEntered() {
    constexpr int atWork = 2346;
    // Time and price count down from the same function, so they can't drift apart.
    const auto left = [this] { return static_cast<int>(Helper::BoostCraft(mBuilding, mIndex, mRecipe)); };
    UpdateFrame(mEvenIcon, GoodsPicture(mRecipe));
    UpdateLable(mEventIntro, Helper::TextFromCode(atWork));
    CountDown(mTime, left, [this] { CloseByItself(*this); });
    CountDownPrice(mNeedCoin, left);
}

void UICraftTimeFastDlg::OnOk(Node*, int) {
    // The dialog closes either way; the screen is refreshed only if the boost went through.
    if (Helper::DoBoostCraft(mBuilding, mIndex, mRecipe) && UICraft::Self()) UICraft::Self()->Refresh();
    Remove();
}

void UICraftResult::Bind(Binder<UICraftResult>& layout) {
    layout.Member("mText", &UICraftResult::mText);
    layout.Members("mPoint", &UICraftResult::mPoints);
    layout.Call("OnClose", &UICraftResult::OnClose);
}

void UICraftResult::Show(std::span<const std::pair<int, int>> points, bool returned) {
    constexpr int obtained = 2302, back = 2303;
    auto popUp = createNode("UICraftResult.ccbi");
    if (!popUp) return;
    // Pairs of the same sort are added up: (1, 5), (1, 3) and (3, 2) give 8, 0 and 2, and the
    // middle entry is hidden. Sorts outside 1 to 3 are skipped.
    std::array<int, 3> sums{};
    for (const auto& [sort, number] : points)
        if (sort >= 1 && sort <= 3) sums[sort - 1] += number;
    for (size_t sort = 0; sort < sums.size(); ++sort) {
        UpdateLable(popUp->mPoints[sort], Format("%d", sums[sort]));
        popUp->mPoints[sort]->Parent()->SetVisible(sums[sort] > 0);
    }
    UpdateLable(popUp->mText, Helper::TextFromCode(returned ? back : obtained));
    ShowPopUp(nullptr, std::move(popUp));
}
