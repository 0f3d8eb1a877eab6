/*
 * Lists the tasks of the day with their progress, leads the player to where one is done and pays
 * out the reward. LoadList puts the ids in order into mTasks, and the cells take their task from
 * it by index. A press on a cell either closes the list after Go, or claims the reward and has the
 * list load again. The state of a task is a single number in the daily list of DataManager, which
 * StateOf interprets.
 */
#include "UIDailyTask.h"

#include <algorithm>

#include "Craft.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "MainTown.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "dailyConfig.h"

namespace {

// The numbers are also the names of the timelines that LoadItem plays, so they have to match the
// layout of the cell.
enum Timeline { Open = 1, Reached, Claimed };

// With a target of 3, a progress of 2 is Open and 3 is Reached; a negative number marks a reward
// already claimed.
Timeline StateOf(const dailyConfig& task) {
    const int progress = DataManager::Instance()->daily.at(task.id);
    return progress < 0 ? Claimed : progress >= task.target ? Reached : Open;
}

// Where each task is done: a room, or the map of the world.
constexpr int kNowhere = -1, kWorldMap = -2;
struct Where {
    int task, building;
};
constexpr Where kWhere[] = {{1, kNowhere},
                            {2, Building::WeaponShop},
                            {3, Building::ArmourShop},
                            {4, Building::JewelleryShop},
                            {5, Building::AlchemyShop},
                            {6, Building::Farm},
                            {7, Building::Farm},
                            {8, Building::Guild},
                            {9, Building::Farm},
                            {10, Building::TradingCentre},
                            {11, kWorldMap},
                            {12, kWorldMap}};

// True when the list has done its duty.
bool Go(int task) {
    // A task without a place, or one that is not in the table, simply lets the list close. A
    // building not yet built gives a tip and false, so the list stays open.
    const auto where = std::ranges::find(kWhere, task, &Where::task);
    if (where == std::end(kWhere) || where->building == kNowhere) return true;
    if (where->building == kWorldMap) return OpenScreen("UIMisson2.ccbi") != nullptr;
    if (DataManager::Instance()->BuildingLevel(where->building) < 1) {
        constexpr int needed = 2022;
        const std::string text = Format(Helper::TextFromCode(needed), 1, Helper::GetBuildName(where->building));
        UITextTip::ShowTip(nullptr, {640, 360}, text.c_str());
        return false;
    }
    if (MainTown::Self()) MainTown::Self()->Open(where->building);
    return true;
}

}  // namespace

void UIDailyTask::Bind(Binder<UIDailyTask>& layout) {
    layout.Member("mBg", &UIDailyTask::mBg);
    layout.Member("mList", &UIDailyTask::mList);
    layout.Call("OnClose", &UIDailyTask::OnClose);
}

void UIDailyTask::OnLoaded() {
    CloseOutside(mBg, On::Began, [this] { Play("hide"); });
}

void UIDailyTask::OnEntered() {
    LoadList();
}

// Goes over the table once for each state, so that rewards waiting to be claimed come first and
// claimed tasks last, each group in the order of the table.
void UIDailyTask::LoadList() {
    mTasks.clear();
    for (const Timeline state : {Reached, Open, Claimed})
        for (const dailyConfig& task : dailyConfigMgr::Instance())
            if (StateOf(task) == state) mTasks.push_back(task.id);
    if (!mList) return;
    mList->SetCells<UIDailyTaskItem>("UIDailyTaskItem.ccbi",
                                     [this](UIDailyTaskItem& cell, int index) { cell.LoadItem(mTasks[index]); });
    mList->Show(mTasks.size());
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
    // A claimed task shows as full, and progress beyond the target is cut off: with a target of 5,
    // both 7 and -1 show 5/5. The target has to be above 0, as the bar divides by it.
    const int shown = progress < 0 ? row.target : std::min(progress, row.target);
    UpdateFrame(mRes, Format("%d.png", row.rewardIcon));
    UpdateLable(mResNum, Format("x%d", row.rewardDiamonds));
    UpdateLable(mText, Format(row.text, row.target));
    UpdateLable(mNum, Format("%d/%d", shown, row.target));
    UpdateBar(mBar, static_cast<float>(shown) / static_cast<float>(row.target));
    Play(Format("%d", static_cast<int>(StateOf(row))));
}

void UIDailyTaskItem::OnClick(Node* sender, int) {
    constexpr int go = 0, claim = 1, obtained = 2008;
    UIDailyTask* list = UIDailyTask::Self();
    if (!sender || !list) return;
    if (sender->Tag() == go && Go(mTask)) return list->Remove();
    if (sender->Tag() != claim) return;
    // ClaimDaily gives the diamonds paid, and with 0 there is no message. The list is loaded again
    // either way, which moves a claimed task to the end.
    if (const int diamonds = DataManager::Instance()->ClaimDaily(mTask))
        UITextTip::ShowTip(nullptr, {640, 360}, Format(Helper::TextFromCode(obtained), diamonds).c_str());
    list->LoadList();
}
