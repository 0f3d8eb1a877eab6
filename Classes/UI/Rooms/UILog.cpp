#include "UILog.h"

#include "DataManager.h"
#include "Messages.h"
#include "UIConfirmDlg.h"
#include "UIShopLog.h"

void UILog::Bind(Binder<UILog>& layout) {
    layout.Member("mContainer", &UILog::mContainer);
    layout.Member("mClear", &UILog::mClear);
    layout.Press("OnClear", &UILog::OnClear);
}

std::vector<std::string>& UILog::Lines() const {
    return DataManager::Instance()->buildingLogs[Data()];
}

void UILog::OnEntered() {
    ShowLog(mContainer, Lines(), mClear);
}

void UILog::OnClear(Node* sender, int) {
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(kClearLog), this, &UILog::OnClear);
    Lines().clear();
    DataManager::Instance()->Save(true);
    ShowLog(mContainer, {}, mClear);
}
