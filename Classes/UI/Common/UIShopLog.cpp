/*
 * Shows a building's log as one label in a scroll view and keeps it fresh. ShowLog draws the text
 * and looks for changes each second, calling itself again when there are some; ClearLog empties
 * the log, saves and redraws through it. The screen applies both to the town hall.
 */
#include "UIShopLog.h"

#include <algorithm>

#include "DataManager.h"
#include "Label.h"
#include "Messages.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"
#include "buildingConfig.h"

void UIShopLog::Bind(Binder<UIShopLog>& layout) {
    layout.Member("mContainer", &UIShopLog::mContainer);
    layout.Member("mClear", &UIShopLog::mClear);
    layout.Press("OnBack", &UIShopLog::OnBack);
    layout.Press("OnClear", &UIShopLog::OnClear);
}

void UIShopLog::OnEntered() {
    ShowLog(mContainer, Building::TownHall, mClear);
}

void UIShopLog::OnClear(Node* sender, int) {
    // A press brings its sender and only asks; the log is cleared when the call comes without one.
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(kClearLog), this, &UIShopLog::OnClear);
    ClearLog(mContainer, Building::TownHall, mClear);
}

void ClearLog(ScrollView* view, int building, Button* clear) {
    DataManager::Instance()->buildingLogs[building].clear();
    DataManager::Instance()->Save(true);
    ShowLog(view, building, clear);
}

void ShowLog(ScrollView* view, int building, Button* clear) {
    constexpr int nothingYet = 3036;
    constexpr Color ink{43, 26, 45};
    if (!view) return;
    const auto read = [building] { return Helper::LogText(DataManager::Instance()->buildingLogs[building]); };
    const std::string text = read();
    const Size room = view->ViewSize();
    auto log = Label::Create("", {}, 22);
    log->SetDimensions({room.width, 0});
    log->SetAlignment(AlignX::Left);
    log->SetLineHeight(35);
    log->SetTint(ink);
    log->SetText(text.empty() ? Helper::TextFromCode(nothingYet) : text);
    if (clear) clear->SetEnabled(!text.empty());
    // At least as high as the view, so that a short log hangs from its top. In a room of 300, a
    // text of 100 gives the height 300 and the offset 0; one of 700 gives the offset -400, which
    // shows its beginning.
    const float height = std::max(log->ContentSize().height, room.height);
    log->SetAnchor({0, 1});
    log->SetPosition(0, height);
    view->RemoveAllChildren();
    view->Add(std::move(log));
    view->SetContentSize({room.width, height});
    view->SetOffset({0, room.height - height});
    view->Schedule("news", 1, [=](float) {
        // A reader who has scrolled away from the top is not thrown back; the redraw waits until
        // he returns.
        const bool isAtTheTop = view->Offset().y - view->MinOffset().y < 1;
        if (isAtTheTop && read() != text) ShowLog(view, building, clear);
    });
}
