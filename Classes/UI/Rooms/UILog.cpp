/*
 * Shows the log for this room's data; clearing takes two calls of OnClear.
 */
#include "UILog.h"

#include "Messages.h"
#include "UIConfirmDlg.h"
#include "UIShopLog.h"

void UILog::Bind(Binder<UILog>& layout) {
    layout.Member("mContainer", &UILog::mContainer);
    layout.Member("mClear", &UILog::mClear);
    layout.Press("OnClear", &UILog::OnClear);
}

void UILog::OnEntered() {
    ShowLog(mContainer, Data(), mClear);
}

// With a sender it only asks, handing itself over as the answer; without one it clears.
void UILog::OnClear(Node* sender, int) {
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(kClearLog), this, &UILog::OnClear);
    ClearLog(mContainer, Data(), mClear);
}
