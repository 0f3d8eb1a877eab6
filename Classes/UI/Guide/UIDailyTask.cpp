/*
 * Lists the day's tasks with their progress and lets the player go to one or claim its diamonds.
 * DataManager keeps a number for each task, negative once its reward is claimed, and StateOf turns
 * it into the state that sorts the list and picks a row's look. OnEntered hands Follow to KeepUp,
 * while a claim calls LoadList for a fresh order. Rows reach the list through Self() and do
 * nothing without it.
 */
#include "UIDailyTask.h"

#include <algorithm>

#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Jumps.h"
#include "KeepUp.h"
#include "Messages.h"
#include "UIMisson.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "dailyConfig.h"

namespace {

// LoadItem plays the timeline named after the number, "1" to "3", so these values must match the
// layout.
enum Timeline { Open = 1, Reached, Claimed };

Timeline StateOf(const dailyConfig& task) {
    const int progress = DataManager::Instance()->daily.at(task.id);
    // With a target of 5, 4 is Open, 5 is Reached and -1 is Claimed. The sign has to be tested
    // first.
    return progress < 0 ? Claimed : progress >= task.target ? Reached : Open;
}

// Leads to where the task is done. True when the list has done its duty.
bool Go(int task) {
    constexpr int firstArmour = 2, firstJewellery = 5, drinks = 1, meals = 2;
    switch (task) {
        case 2:
            return Open_UIManufacture(1);
        case 3:
            return Open_UIManufacture(firstArmour);
        case 4:
            return Open_UIManufacture(firstJewellery);
        case 5:
            return Open_Potions();
        case 6:
            return Open_FarmFood(drinks);
        case 7:
            return Open_FarmFood(meals);
        case 8:
            return Open_UITask(0);
        case 9:
            return Open_Panel(Building::Farm, "OnBtn0_");
        case 10:
            return Open_Panel(Building::TradingCentre, "OnBtn1_");
        case 11:
            return UIMisson::Open();
        case 12:
            return Open_Panel(Building::Balloon, "");
        // Tasks without a screen of their own just close the list.
        default:
            return true;
    }
}

}  // namespace

void UIDailyTask::Bind(Binder<UIDailyTask>& layout) {
    layout.Member("mBg", &UIDailyTask::mBg);
    layout.Member("mList", &UIDailyTask::mList);
    layout.Press("OnBack", [](UIDailyTask& tasks, Node*, int) { tasks.Play("hide"); });
    layout.Call("OnClose", &UIDailyTask::OnClose);
}

void UIDailyTask::OnLoaded() {
    // Playing "hide" does not remove the screen; that is left to OnClose, which the layout calls.
    CloseOutside(mBg, On::Began, [this] { Play("hide"); });
}

void UIDailyTask::OnEntered() {
    KeepUp(*this, [this] { Follow(); });
}

void UIDailyTask::LoadList() {
    // With no old order for InPlace to keep, a task just claimed moves to its group at the end.
    mTasks.clear();
    Follow();
}

void UIDailyTask::Follow() {
    std::vector<int> tasks;
    // One pass for each state keeps the table's order within a group: 2 open, 3 reached and 4
    // claimed become 3, 2, 4.
    for (const Timeline state : {Reached, Open, Claimed})
        for (const dailyConfig& task : dailyConfigMgr::Instance())
            if (StateOf(task) == state) tasks.push_back(task.id);
    mTasks = InPlace(mTasks, tasks);
    if (!mList) return;
    mList->SetCells<UIDailyTaskItem>("UIDailyTaskItem.ccbi",
                                     [this](UIDailyTaskItem& cell, int index) { cell.LoadItem(mTasks[index]); });
    mList->Show(mTasks);
}

void UIDailyTaskItem::Bind(Binder<UIDailyTaskItem>& layout) {
    layout.Member("mRes", &UIDailyTaskItem::mRes);
    layout.Member("mResNum", &UIDailyTaskItem::mResNum);
    layout.Member("mText", &UIDailyTaskItem::mText);
    layout.Member("mNum", &UIDailyTaskItem::mNum);
    layout.Member("mBar", &UIDailyTaskItem::mBar);
    layout.Press("OnClick", &UIDailyTaskItem::OnClick);
}

void UIDailyTaskItem::LoadItem(int task) {
    mTask = task;
    const dailyConfig& row = dailyConfigMgr::Instance()[task];
    const int progress = DataManager::Instance()->daily.at(task);
    // A claimed task has lost its count to the negative mark and is shown as full, 5/5 for a
    // target of 5.
    const int shown = progress < 0 ? row.target : std::min(progress, row.target);
    UpdateFrame(mRes, Format("%d.png", row.rewardIcon));
    UpdateLable(mResNum, Format("x%d", row.rewardDiamonds));
    UpdateLable(mText, Format(row.text, row.target));
    UpdateLable(mNum, Format("%d/%d", shown, row.target));
    UpdateBar(mBar, static_cast<float>(shown) / static_cast<float>(row.target));
    Play(Format("%d", static_cast<int>(StateOf(row))));
}

void UIDailyTaskItem::OnClick(Node* sender, int) {
    constexpr int go = 0, claim = 1;
    UIDailyTask* list = UIDailyTask::Self();
    if (!sender || !list) return;
    // When the place cannot be opened, Go says false and the list stays; the next line then ends
    // the call.
    if (sender->Tag() == go && Go(mTask)) return list->Remove();
    if (sender->Tag() != claim) return;
    const int diamonds = DataManager::Instance()->ClaimDaily(mTask);
    // Nothing was paid out, so there is nothing to reload or announce.
    if (diamonds == 0) return;
    list->LoadList();
    UITextTip::Say(Helper::TextFromCode(Helper::kGotDiamonds, diamonds));
}
