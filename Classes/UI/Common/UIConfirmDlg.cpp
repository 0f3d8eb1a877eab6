#include "UIConfirmDlg.h"

#include "Director.h"
#include "Fill.h"

void UIConfirmDlg::Bind(Binder<UIConfirmDlg>& layout) {
    layout.Member("mText", &UIConfirmDlg::mText);
    layout.Member("mNeedCoin", &UIConfirmDlg::mNeedCoin);
    layout.Press("OnYes", &UIConfirmDlg::OnYes);
    layout.Press("OnNo", &UIConfirmDlg::OnNo);
}

UIConfirmDlg* UIConfirmDlg::Open(int diamonds) {
    if (Self()) return nullptr;
    auto dialog = createNode(diamonds > 0 ? "UIConfirmDlg2.ccbi" : "UIConfirmDlg.ccbi");
    if (!dialog) return nullptr;
    UpdateNeedDiamond(dialog->mNeedCoin, diamonds);
    return Director::Instance().RunningScene()->Add(std::move(dialog));
}

void UIConfirmDlg::OnYes(Node*, int) {
    UIConfirmDlg* open = Self();
    if (!open) return;
    if (open->mCall) open->mCall();
    if (Self() == open && open->Tag() != 1) open->Remove();
}

void UIConfirmDlg::OnNo(Node*, int) {
    if (Self()) Self()->Remove();
}
