#include "TownScreens.h"

#include "AbsenceReport.h"
#include "Audio.h"
#include "DataManager.h"
#include "Frame.h"
#include "UITextTip.h"
#include "UITipBar.h"
#include "UITown.h"

void TownScreens::ShowTip(const std::string& text) {
    UITextTip::ShowTip2(nullptr, {640, 360}, text.c_str());
}

void TownScreens::Saved() {
    Frames::Instance().RemoveUnused();
    Textures::Instance().RemoveUnused();
}

void TownScreens::PlayEffect(const char* sound) {
    Audio::Instance().Play(sound);
}

void TownScreens::ShowGains(const std::map<int, int>& countByItemKey) {
    UIProfit2::Show(countByItemKey);
}

void TownScreens::HeroesChanged() {
    if (UITown::Self()) UITown::Self()->UpdateHeroes();
}

void TownScreens::MaterialFound() {
    if (UITown::Self()) UITipBar::ShowTip(UITown::Self()->Parent(), DataManager::Instance()->eventIds, false);
}
