/*
 * Answers a press on the balloon and gives its base Voyager the time of return. Entering and the
 * events about explorations bring the state up to date; a press settles what has come back, says
 * when it is due or opens the choice for a new journey.
 */
#include "UINewOffline.h"

#include <algorithm>

#include "News.h"
#include "OpenScreen.h"
#include "TownCover.h"
#include "TownState.h"
#include "UITown.h"
#include "buildingConfig.h"

void UINewOffline::Bind(Binder<UINewOffline>& layout) {
    BindVoyage(layout);
    layout.Press("OnClick", &UINewOffline::OnClick);
}

void UINewOffline::OnEntered() {
    Hear(News::ExplorationStarted, [this](const Event&) { mState == State::Ready ? Depart() : CheckState(true); });
    Hear(News::ExplorationEnded, [this](const Event&) { CheckState(true); });
    CheckState(true);
}

// The earliest time among the teams away, or 0 when there are none, as min_element needs at least
// one.
std::int64_t UINewOffline::HomeAt() const {
    const auto& away = OpenTown().offlineMap;
    const auto due = [](const auto& run) { return run.second.second; };
    return away.empty() ? 0 : due(*std::ranges::min_element(away, {}, due));
}

void UINewOffline::OnClick(Node*, int) {
    if (IsBack() && UITown::Self()) return UITown::Self()->CheckExpedition();
    if (mState != State::Ready) return SayWhen();
    if (Node* choice = OpenScreen("UINewOfflineStep1.ccbi")) Helper::ShowHelp(choice->Parent(), Building::Balloon);
}
