/*
 * Shows one question at a time and calls its opener's handler after "yes". Open() builds the
 * dialog or, while AskAnew() presses the opener again, hands the new question to Compare(). The
 * result travels back through mAnswer, which holds a value only during that press.
 */
#include "UIConfirmDlg.h"

#include <utility>

#include "Director.h"
#include "Fill.h"
#include "Messages.h"
#include "PopUp.h"
#include "UITextTip.h"

void UIConfirmDlg::Bind(Binder<UIConfirmDlg>& layout) {
    layout.Member("mText", &UIConfirmDlg::mText);
    layout.Member("mNeedCoin", &UIConfirmDlg::mNeedCoin);
    layout.Press("OnYes", &UIConfirmDlg::OnYes);
    layout.Press("OnNo", &UIConfirmDlg::OnNo);
}

UIConfirmDlg* UIConfirmDlg::Open(const std::string& question, int diamonds) {
    if (UIConfirmDlg* open = Self()) {
        if (open->mAnswer) open->mAnswer = open->Compare(question, diamonds);
        return nullptr;
    }
    auto dialog = createNode(diamonds > 0 ? "UIConfirmDlg2.ccbi" : "UIConfirmDlg.ccbi");
    if (!dialog) return nullptr;
    UpdateNeedDiamond(dialog->mNeedCoin, diamonds);
    dialog->mDiamonds = diamonds;
    return Director::Instance().RunningScene()->Add(std::move(dialog));
}

void UIConfirmDlg::Withdraw(const Node& screen) {
    // The asker may be the screen itself or lie anywhere below it, so the search climbs the
    // parents.
    const Node* asker = Self() ? Self()->mAsker.Get() : nullptr;
    while (asker && asker != &screen) asker = asker->Parent();
    if (!asker) return;
    // After "yes" the change comes from the answer itself, so the player is told nothing.
    if (Self()->mSaidYes) return Self()->Remove();
    UITextTip::Say(Helper::kHasChanged);
    CloseByItself(*Self());
}

LiveQuestion::Now UIConfirmDlg::AskAnew() {
    if (!mAskAgain) return Now::Same;
    // Stands if the asker is gone or its handler no longer asks.
    mAnswer = Now::Over;
    if (mAsker) mAskAgain();
    return *std::exchange(mAnswer, std::nullopt);
}

LiveQuestion::Now UIConfirmDlg::Compare(const std::string& question, int diamonds) {
    if (question.empty()) return Now::Same;  // whoever says yes to a doubt does so without one
    // The layout was chosen by whether there is a price, and an open dialog can't swap it.
    if ((diamonds > 0) != (mDiamonds > 0)) return Now::Over;
    // Must be worked out before the text and the price are overwritten. From 20 diamonds to 15 is
    // the same, to 25 a change; once 15 is shown, 18 is a change too.
    const bool same = question == mText->Text() && diamonds <= mDiamonds;
    mText->SetText(question);
    UpdateNeedDiamond(mNeedCoin, mDiamonds = diamonds);
    return same ? Now::Same : Now::Changed;
}

void UIConfirmDlg::OnYes(Node*, int) {
    UIConfirmDlg* open = Self();
    if (!open || !open->StillAsks()) return;
    open->mSaidYes = true;  // what changes now is his doing
    if (open->mCall) open->mCall();
    // The handler may have closed the dialog, so Self() is compared before the pointer is used
    // again.
    if (Self() == open && open->Tag() != 1) open->Remove();
}

void UIConfirmDlg::OnNo(Node*, int) {
    if (Self()) Self()->Remove();
}
