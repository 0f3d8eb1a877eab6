#include "UIConfirmDlg.h"

void UIConfirmDlg::Bind(Binder<UIConfirmDlg>& layout) {
    layout.Member("mText", &UIConfirmDlg::mText);
    layout.Member("mNeedCoin", &UIConfirmDlg::mNeedCoin);
    layout.Press("OnYes", &UIConfirmDlg::OnYes);
    layout.Press("OnNo", &UIConfirmDlg::OnNo);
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
