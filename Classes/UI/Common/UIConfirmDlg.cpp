#include "UIConfirmDlg.h"

#include "Director.h"
#include "Fill.h"

void UIConfirmDlg::Bind(Binder<UIConfirmDlg>& layout) {
    layout.Member("mText", &UIConfirmDlg::mText);
    layout.Member("mNeedCoin", &UIConfirmDlg::mNeedCoin);
    layout.Press("OnYes", &UIConfirmDlg::OnYes);
    layout.Press("OnNo", &UIConfirmDlg::OnNo);
}

UIConfirmDlg* UIConfirmDlg::Open(const std::string& question, int diamonds) {
    if (UIConfirmDlg* open = Self()) {
        if (open->mState != State::Tested) return nullptr;
        if (question == open->mText->Text() && diamonds <= open->mDiamonds) {
            open->mState = State::Stands;
            return nullptr;
        }
        open->Remove();  // the player is asked what has become of it
    }
    auto dialog = createNode(diamonds > 0 ? "UIConfirmDlg2.ccbi" : "UIConfirmDlg.ccbi");
    if (!dialog) return nullptr;
    UpdateNeedDiamond(dialog->mNeedCoin, diamonds);
    dialog->mDiamonds = diamonds;
    return Director::Instance().RunningScene()->Add(std::move(dialog));
}

void UIConfirmDlg::Withdraw(const Node& screen) {
    const Node* asker = Self() ? Self()->mAsker.Get() : nullptr;
    while (asker && asker != &screen) asker = asker->Parent();
    if (asker) Self()->Remove();
}

bool UIConfirmDlg::StillAsks() {
    if (!mAskAgain) return true;
    if (!mAsker) return false;
    mState = State::Tested;
    mAskAgain();
    return mState == State::Stands;
}

void UIConfirmDlg::OnYes(Node*, int) {
    UIConfirmDlg* open = Self();
    if (!open) return;
    if (open->StillAsks() && open->mCall) open->mCall();
    if (Self() == open && open->Tag() != 1) open->Remove();
}

void UIConfirmDlg::OnNo(Node*, int) {
    if (Self()) Self()->Remove();
}
