#include "UIShopLog.h"

#include <algorithm>

#include "DataManager.h"
#include "Label.h"
#include "Messages.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"
#include "buildingConfig.h"

namespace {
std::vector<std::string>& TownsLog() {
    return DataManager::Instance()->buildingLogs[Building::TownHall];
}
}  // namespace

void UIShopLog::Bind(Binder<UIShopLog>& layout) {
    layout.Member("mContainer", &UIShopLog::mContainer);
    layout.Member("mClear", &UIShopLog::mClear);
    layout.Press("OnBack", &UIShopLog::OnBack);
    layout.Press("OnClear", &UIShopLog::OnClear);
}

void UIShopLog::OnEntered() {
    ShowLog(mContainer, TownsLog(), mClear);
}

void UIShopLog::OnClear(Node* sender, int) {
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(kClearLog), this, &UIShopLog::OnClear);
    TownsLog().clear();
    DataManager::Instance()->Save(true);
    ShowLog(mContainer, {}, mClear);
}

void ShowLog(ScrollView* view, const std::vector<std::string>& lines, Button* clear) {
    constexpr int nothingYet = 3036;
    constexpr Color ink{43, 26, 45};
    if (!view) return;
    const Size room = view->ViewSize();
    auto log = Label::Create("", {}, 22);
    log->SetDimensions({room.width, 0});
    log->SetAlignment(AlignX::Left);
    log->SetLineHeight(35);
    log->SetTint(ink);
    log->SetText(lines.empty() ? Helper::TextFromCode(nothingYet) : Helper::LogText(lines));
    if (clear) clear->SetEnabled(!lines.empty());
    const float height = std::max(log->ContentSize().height, room.height);
    log->SetAnchor({0, 1});
    log->SetPosition(0, height);
    view->RemoveAllChildren();
    view->Add(std::move(log));
    view->SetContentSize({room.width, height});
    view->SetOffset({0, room.height - height});
}
