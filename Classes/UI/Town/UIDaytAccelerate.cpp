/*
 * Shows the calendar and the experience of the town, and runs the rest of the working day in fast
 * steps. The labels are filled on entering and then by events, while the hour is also read each
 * second. OnSpeed halts the calendar and schedules HurryOn, which counts mSteps down and starts
 * the calendar again after the last step.
 */
#include "UIDaytAccelerate.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Life.h"
#include "Messages.h"
#include "News.h"
#include "OfflineHelper.h"

namespace {
constexpr int kWork = 1;

DaytAccelerateHelper& Calendar() {
    return DataManager::Instance()->calendar;
}
}  // namespace

void UIDaytAccelerate::Bind(Binder<UIDaytAccelerate>& layout) {
    layout.Member("mSeason", &UIDaytAccelerate::mSeason);
    layout.Member("mDate", &UIDaytAccelerate::mDate);
    layout.Member("mState", &UIDaytAccelerate::mState);
    layout.Member("mExpBar", &UIDaytAccelerate::mExpBar);
    layout.Member("mName", &UIDaytAccelerate::mName);
    layout.Member("mNextExp", &UIDaytAccelerate::mNextExp);
    layout.Member("mTick", &UIDaytAccelerate::mTick);
    layout.Member("mSpeed", &UIDaytAccelerate::mSpeed);
    layout.Press("OnSpeed", &UIDaytAccelerate::OnSpeed);
}

void UIDaytAccelerate::OnEntered() {
    // UISeason sends NewDay as well when the player picks a season, and so the picture here
    // changes at once.
    for (const EventName name : {News::NewDay, News::NewMonth})  // a new month may end the season that was chosen
        Hear(name, [this](const Event&) { UpdateNewDay(); });
    Hear(News::DayPhase, [this](const Event&) { UpdateInfo(); });
    Hear(News::WorldExpChanged, [this](const Event&) { UpdateWorldExp(); });
    Schedule("TickUpdate", 1, [this](float) { UpdateTime2(mTick, Calendar().GetCurTick()); });
    UpdateNewDay();
    UpdateInfo();
    UpdateWorldExp();
    Calendar().Start();
}

void UIDaytAccelerate::UpdateNewDay() {
    const int chosen = Calendar().seasonOverride;
    UpdateFrame(mSeason, Format("season_%.2d.png", chosen != 0 ? chosen : Calendar().GetSeason(-1)));
    UpdateLable(mDate, Calendar().Time2String(-1));
}

void UIDaytAccelerate::UpdateInfo() {
    if (mSpeed) mSpeed->SetVisible(Calendar().phaseIndex == kWork);
    UpdateLable(mState, Calendar().GetStateStr());
    UpdateTime2(mTick, Calendar().GetCurTick());
}

void UIDaytAccelerate::UpdateWorldExp() {
    const DataManager& town = *DataManager::Instance();
    const int level = std::min(DataHelper::WorldLevelByExp(static_cast<float>(town.worldExp)), town.worldMaxLevel);
    // If this level begins at 1000 and the next at 1500, 1200 points show as 200/500 and fill 0.4
    // of the bar. At the highest level the bar is full, and also when the two totals do not
    // differ, which keeps the division from zero.
    const int from = DataHelper::WorldTotalExpByLev(level), to = DataHelper::WorldTotalExpByLev(level + 1);
    const bool highest = level >= town.worldMaxLevel;
    const int gained = std::max(town.worldExp - from, 0);
    UpdateLable(mName, Helper::LevelAndName(level, town.townName));
    UpdateLable(mNextExp, highest ? "Max" : Format("%'d/%'d", gained, to - from));
    UpdateBar(mExpBar, highest || to <= from ? 1 : static_cast<float>(gained) / static_cast<float>(to - from));
}

void UIDaytAccelerate::OnSpeed(Node*, int) {
    if (IsScheduled("Speed")) return;  // it runs, and the report counts from its start
    constexpr int most = 60;
    constexpr float pause = 0.05f;
    // At 0.25 of the phase this makes 45 steps, a little over two seconds with this pause. There
    // has to be at least one, since HurryOn is what ends the hurry.
    mSteps = std::clamp(static_cast<int>((1 - Calendar().GetCurTickPercent()) * most), 1, most);
    Events::Instance().Send(News::FastForward, 1);
    Calendar().running = false;
    OfflineHelper::Start();
    Calendar().SpeedWorkStep(mSteps);
    // HurryOn has to run mSteps times to reach its closing part; the last number counts the
    // repeats after the first run.
    Schedule(
        "Speed", pause, [this](float) { HurryOn(); }, mSteps - 1);
}

void UIDaytAccelerate::HurryOn() {
    constexpr int passes = 5;
    for (int pass = 0; pass < passes; ++pass) Life::Live(Life::Pass);
    Calendar().SpeedWorkTick();
    UpdateTime2(mTick, Calendar().GetCurTick());
    if (--mSteps > 0 || Calendar().running) return;
    Events::Instance().Send(News::FastForward, 0);
    Calendar().Start();
    OfflineHelper::End(true);
}
