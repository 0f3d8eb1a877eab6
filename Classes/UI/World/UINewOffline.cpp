/*
 * Drives the balloon from the runs in offlineMap: CheckState starts a check that repeats every
 * second, and Check picks the state, which Become stores and plays as a timeline. OnLeave and
 * OnBack, called from the layout, lead back into CheckState and so move it on from Leaving and
 * Returning.
 */
#include "UINewOffline.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Fill.h"
#include "OpenScreen.h"
#include "TownCover.h"
#include "UITown.h"
#include "buildingConfig.h"

void UINewOffline::Bind(Binder<UINewOffline>& layout) {
    layout.Member("mTime", &UINewOffline::mTime);
    layout.Press("OnClick", &UINewOffline::OnClick);
    layout.Call("OnLeave", &UINewOffline::OnLeave);
    layout.Call("OnBack", &UINewOffline::OnBack);
}

void UINewOffline::OnEntered() {
    Hear("NewOffline", [this](const Event&) {
        if (mState != State::Ready) return CheckState(true);
        Unschedule("checkTime");
        Become(State::Leaving);
    });
    Hear("DeleteOffline", [this](const Event&) { CheckState(true); });
    CheckState(true);
}

void UINewOffline::Become(State state) {
    // In the order of State, whose value is the index here.
    static constexpr const char* timelines[] = {"ready", "update", "finish", "leave", "back"};
    mState = state;
    Play(timelines[static_cast<int>(state)]);
}

void UINewOffline::CheckState(bool direct) {
    mDirect = direct;
    Schedule("checkTime", 1, [this](float) { Check(); });
    Check();
}

void UINewOffline::Check() {
    const auto& away = DataManager::Instance()->offlineMap;
    const auto due = [](const auto& run) { return run.second.second; };
    // The earliest due time counts: with runs due at 1000 and 1600 and the clock at 940, 60 are
    // left. An empty map has no smallest entry to read.
    const int left = away.empty() ? 0 : due(*std::ranges::min_element(away, {}, due)) - Clock::Seconds();
    if (left > 0) {
        UpdateTime(mTime, left);
        // Only on a change, or the timeline would start again every second.
        if (mState != State::Away) Become(State::Away);
        return;
    }
    Unschedule("checkTime");
    Become(away.empty() ? State::Ready : mDirect ? State::Home : State::Returning);
}

void UINewOffline::OnClick(Node*, int) {
    if (mState == State::Home && UITown::Self()) return UITown::Self()->CheckExpedition();
    if (mState != State::Ready) return;
    if (Node* choice = OpenScreen("UINewOfflineStep1.ccbi")) Helper::ShowHelp(choice->Parent(), Building::Balloon);
}
