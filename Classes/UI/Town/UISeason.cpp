/*
 * Lets the player choose a season: the button unfolds the choices and plays the timeline of the
 * present season, and a choice is stored in the calendar and made known as a new day.
 */
#include "UISeason.h"

#include "DataManager.h"
#include "Format.h"
#include "MainTown.h"
#include "News.h"

void UISeason::Bind(Binder<UISeason>& layout) {
    layout.Member("mBg", &UISeason::mBg);
    layout.Press("OnSeason", &UISeason::OnSeason);
}

void UISeason::OnLoaded() {
    if (mBg) mBg->FoldOutside();
}

void UISeason::OnSeason(Node* sender, int) {
    DaytAccelerateHelper& calendar = DataManager::Instance()->calendar;
    if (!sender || sender->Tag() == -1) {
        if (mBg) mBg->SetVisible(true);
        const int chosen = calendar.seasonOverride;
        return Play(Format("%d", chosen != 0 ? chosen : calendar.GetSeason(-1)));
    }
    Fold();
    // Tags 0 to 3 become seasons 1 to 4, since 0 means that none was chosen.
    calendar.seasonOverride = sender->Tag() + 1;
    if (MainTown::Self()) MainTown::Self()->UpdateBg();
    Events::Instance().Send(News::NewDay);
}
