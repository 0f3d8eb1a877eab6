/*
 * Shows the research on offer with the state of each, and one of them in detail. Refresh is the
 * centre: it fetches the list, counts what is done and passes the chosen one to mInfo, and the
 * details panel calls it back after starting or ending a research. Cells and presses go by index
 * into mResearch, while the container remembers the research itself, so the choice doesn't hang on
 * its place in the list.
 */
#include "UITownUpdate.h"

#include <algorithm>
#include <utility>

#include "Countdown.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "NpcBufferHelper.h"
#include "Research.h"
#include "UITextTip.h"
#include "UITownUpdateItemInfo.h"
#include "npcbufferConfig.h"

void UITownUpdate::Bind(Binder<UITownUpdate>& layout) {
    layout.Member("mContainer", &UITownUpdate::mContainer);
    layout.Member("mNum", &UITownUpdate::mNum);
    layout.Member("mInfo", &UITownUpdate::mInfo);
}

void UITownUpdate::OnEntered() {
    if (!mContainer) return;
    mContainer->SetCells<UITownUpdateItem>("UITownUpdateItem.ccbi", [this](UITownUpdateItem& cell, int index) {
        cell.UpdateInfo(mResearch[index], mResearch[index] == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) { Choose(index); });
    KeepUp(*this, [this] { Refresh(); });
    // A research that isn't started has no time left at all, and a finished one has 0, so both
    // fail this test. The search needs mResearch to be filled by then, which is Refresh's work.
    const auto runs = [](int research) { return Helper::ResearchLeft(research).value_or(0) > 0; };
    const auto running = std::ranges::find_if(mResearch, runs);
    // With nothing running, the choice made by Refresh stands.
    if (running == mResearch.end()) return;
    const auto index = static_cast<int>(running - mResearch.begin());
    Choose(index);
    mContainer->BringIntoView(index);
}

void UITownUpdate::Choose(int index) {
    mContainer->Choose(mResearch[index]);
    if (mInfo) mInfo->UpdateInfo(mResearch[index]);
}

void UITownUpdate::Refresh() {
    constexpr int success = 2320;
    // Stores the new state and tests the old one in one go, so the message comes only on the
    // change from running to not running. mRuns starts as false, so the first look says nothing.
    if (std::exchange(mRuns, Heler::IsHasTownUpdate()) && !mRuns) UITextTip::Say(success);
    mResearch = InPlace(mResearch, Helper::OfferedResearch());
    const auto done = std::ranges::count_if(mResearch, Helper::IsUpdateOk);
    UpdateLable(mNum, Format("%d/%d", static_cast<int>(done), static_cast<int>(mResearch.size())));
    if (mInfo) mInfo->SetVisible(!mResearch.empty());
    if (!mContainer || mResearch.empty()) return;
    // Must come before Show, so that the cells already find the choice when they are drawn.
    if (!mContainer->Chosen()) mContainer->Choose(mResearch.front());
    mContainer->Show(mResearch);
    if (mInfo) mInfo->UpdateInfo(mContainer->Chosen());
}

void UITownUpdateItemState::Bind(Binder<UITownUpdateItemState>& layout) {
    layout.Member("mState", &UITownUpdateItemState::mState);
    layout.Member("mTime", &UITownUpdateItemState::mTime);
}

void UITownUpdateItemState::UpdateState(int research) {
    const auto left = Helper::ResearchLeft(research);
    // No value gives picture 0, 90 seconds left give 1, and 0 seconds left give 2.
    UpdateFrame(mState, Format("town_update_state%d.png", !left ? 0 : *left > 0 ? 1 : 2));
    if (mTime) mTime->Parent()->SetVisible(left.value_or(0) > 0);
    // The research is captured by value because the countdown asks again after this method has
    // returned.
    CountDown(mTime, [research] { return Helper::ResearchLeft(research).value_or(0); });
}

void UITownUpdateItem::Bind(Binder<UITownUpdateItem>& layout) {
    layout.Member("mBtn", &UITownUpdateItem::mBtn);
    layout.Member("mIcon", &UITownUpdateItem::mIcon);
    layout.Member("mName", &UITownUpdateItem::mName);
    layout.Member("mState", &UITownUpdateItem::mState);
    layout.Press("OnClick", &UITownUpdateItem::OnClick);
}

void UITownUpdateItem::UpdateInfo(int research, bool chosen) {
    UpdateFrame(mBtn, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mIcon, Format("nbf_%d.png", research));
    if (mIcon) mIcon->Parent()->SetTint(Helper::IsUpdateOk(research) ? Color::Yellow : Color::White);
    UpdateLable(mName, npcbufferConfigMgr::Instance()[research].name);
    if (mState) mState->UpdateState(research);
}
