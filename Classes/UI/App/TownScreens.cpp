/*
 * Turns what the town's rules report into tips, sounds, refreshed lists and result screens. Most
 * calls act only while the screen concerned is open, and are otherwise dropped. Mission results go
 * through Report, which puts them off until nothing else claims the player's attention.
 */
#include "TownScreens.h"

#include "AbsenceReport.h"
#include "Audio.h"
#include "Frame.h"
#include "MissionResults.h"
#include "OpenScreen.h"
#include "TownState.h"
#include "UIBigShop.h"
#include "UIBoxDrop.h"
#include "UIGuide.h"
#include "UIMisson.h"
#include "UIMonthEventDlg.h"
#include "UITextTip.h"
#include "UITown.h"

namespace {
// Teams may be back while a chapter of the tutorial runs, or while the player is away: the news comes after the
// chapter, or after the report of his absence, one by one.
void Report(const char* layout, int missionId) {
    if (!UITown::Self()) return;
    const std::string news = layout + std::to_string(missionId);
    // The name joins layout and mission, so several results can wait side by side. While one of
    // the screens below is up the function just returns, stays scheduled and tries again.
    UITown::Self()->Schedule(news, 0, [=](float) {
        if (UIGuide::Self() || IsComingBack() || UIMissonWin::Self() || UIMissonFail::Self() || UIMonthEventDlg::Self())
            return;
        OpenScreen(layout, missionId);
        // Without this the same result would open again once its screen was closed.
        UITown::Self()->Unschedule(news);
    });
}
}  // namespace

void TownScreens::ShowTip(const std::string& text) {
    // The middle of the 1280 x 720 design area.
    UITextTip::ShowTip2(nullptr, {640, 360}, text.c_str());
}

void TownScreens::Refuse(int message) {
    UITextTip::Say(message);
}

void TownScreens::Saved() {
    Frames::Instance().RemoveUnused();
    Textures::Instance().RemoveUnused();
}

void TownScreens::PlayEffect(const char* sound) {
    Audio::Instance().Play(sound);
}

void TownScreens::ShowGains(const std::map<int, int>& countByItemKey, int paidToHeroes) {
    // The list is copied into the function, because it may run long after the caller's map is
    // gone.
    if (UITown::Self()) UITown::Self()->TellWhenSeen("gains", [=] { UIProfit2::Show(countByItemKey, paidToHeroes); });
}

void TownScreens::HeroesChanged() {
    if (UITown::Self()) UITown::Self()->UpdateHeroes();
}

void TownScreens::NewsWait() {
    if (UITown::Self()) UITown::Self()->Announce(OpenTown().eventIds, false);
}

void TownScreens::NewsPass(int message, const std::string& text) {
    if (UITown::Self()) UITown::Self()->Tell(message, text);
}

void TownScreens::ProductsChanged() {
    // The shop's tag says which items it shows, so reloading with it keeps the player where he
    // was.
    if (UIBigShop::Self()) UIBigShop::Self()->LoadItems(UIBigShop::Self()->Tag());
}

void TownScreens::MissionsChanged() {
    if (UIMisson::Self()) UIMisson::Self()->LoadTask();
}

void TownScreens::AreaCleared() {
    if (UIMisson::Self()) UIMisson::Self()->UpdateFubenState();
}

// The rewards aren't needed here: the result screen gets only the mission's number.
void TownScreens::MissionWon(int missionId, const std::vector<Reward>&) {
    Report("UIMissonWin.ccbi", missionId);
}

void TownScreens::MissionLost(int missionId) {
    Report("UIMissonFail.ccbi", missionId);
}

void TownScreens::ShowRewards(const std::vector<Reward>& rewards) {
    if (UITown::Self()) UIBoxDrop::Show(rewards);
}
