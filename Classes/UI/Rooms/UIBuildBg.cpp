/*
 * Sets the room's light by the hour and the views outside by the season. InitLight does so on
 * entering and again when a change of phase turns day to night or back; in between, OnLight
 * switches single lamps.
 */
#include "UIBuildBg.h"

#include "DaytAccelerateHelper.h"
#include "Format.h"
#include "News.h"
#include "Texture.h"

void ShowSeasonOutside() {
    const int season = DaytAccelerateHelper::Instance()->ShownSeason();
    // The season's picture takes the place of the first one under its name: season 3 puts
    // field_03.png where field_01.png is asked for.
    for (const std::string view : {"road_01", "field", "room_window"})
        Textures::Instance().Replace(view + "_01.png", Format("%s_0%d.png", view, season));
}

void UIBuildBg::Bind(Binder<UIBuildBg>& layout) {
    layout.Members("mLight", &UIBuildBg::mLight);
    layout.Member("mDay", &UIBuildBg::mDay);
    layout.Members("mNight", &UIBuildBg::mNight);
    layout.Press("OnLight", &UIBuildBg::OnLight);
}

void UIBuildBg::OnEntered() {
    ShowSeasonOutside();
    InitLight();
    Hear(News::DayPhase, [this](const Event&) {
        const bool dark = DaytAccelerateHelper::Instance()->IsDark();
        if (dark != mNight[0]->Visible()) InitLight();  // else the player's own choice of lamps stays
    });
}

void UIBuildBg::InitLight() {
    const bool dark = DaytAccelerateHelper::Instance()->IsDark();
    mDay->SetVisible(!dark);
    for (Node* night : mNight) night->SetVisible(dark);
    for (Node* light : mLight) light->SetVisible(dark);
}

void UIBuildBg::OnLight(Node* sender, int) {
    // The sender's tag is the lamp's index, 0 to 2.
    Node* light = mLight[sender->Tag()];
    light->SetVisible(!light->Visible());
}
