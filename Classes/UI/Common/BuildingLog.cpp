/*
 * Shows the log of one building as a single long label in a scroll view, and looks once a second
 * whether it has changed. ShowLog rebuilds everything and remembers the building, which OnClear
 * then empties, so ShowLog has to come first.
 */
#include "BuildingLog.h"

#include <algorithm>

#include "DataManager.h"
#include "Label.h"
#include "Messages.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"

void BuildingLog::OnClear(Node* sender, int) {
    constexpr int question = 3044;
    // A press comes with its sender and only asks the question. The lines below run when there is
    // none, so an answer has to call this with null.
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(question), this, &BuildingLog::OnClear);
    DataManager::Instance()->buildingLogs[mBuilding].clear();
    DataManager::Instance()->Save(true);
    ShowLog(mBuilding);
}

void BuildingLog::ShowLog(int building) {
    constexpr int nothingYet = 3036;
    constexpr Color ink{43, 26, 45};
    mBuilding = building;
    const auto read = [building] { return Helper::LogText(DataManager::Instance()->buildingLogs[building]); };
    const std::string text = read();
    const Size room = mContainer->ViewSize();
    auto log = Label::Create("", {}, 22);
    log->SetDimensions({room.width, 0});
    log->SetAlignment(AlignX::Left);
    log->SetLineHeight(35);
    log->SetTint(ink);
    log->SetText(text.empty() ? Helper::TextFromCode(nothingYet) : text);
    mClear->SetEnabled(!text.empty());
    // A text of 200 in a room of 500 gets a height of 500 and the offset 0. One of 800 gets the
    // offset -300, which shows its first lines.
    const float height = std::max(log->ContentSize().height, room.height);
    log->SetAnchor({0, 1});
    log->SetPosition(0, height);
    mContainer->RemoveAllChildren();
    mContainer->Add(std::move(log));
    mContainer->SetContentSize({room.width, height});
    mContainer->SetOffset({0, room.height - height});
    Schedule("news", 1, [=, this](float) {
        const bool isAtTheTop = mContainer->Offset().y - mContainer->MinOffset().y < 1;
        if (isAtTheTop && read() != text) ShowLog(building);
    });
}
