#include "UITown.h"

#include "Audio.h"
#include "DataManager.h"
#include "Director.h"
#include "Format.h"
#include "Login.h"
#include "Random.h"
#include "UserData.h"

void UITown::OnEntered() {
    Audio::Instance().PlayMusic(Format("bgm_town%d.mp3", Whim::Int(1, 4)));
    DataManager::Instance()->calendar.Start();
    CheckBuilding();
    Schedule("infoUpdate", 1, [this](float) {
        DataManager::Instance()->UpdateMissonRefreshTime(1);
        CheckBuilding();
    });
    Schedule("fatigueUdpate", 60, [](float) { DataManager::Instance()->Save(true); });
}

void UITown::CheckBuilding() {
    constexpr const char* lastChapter = "YD7";  // until then the player has other things to read
    DataManager& town = *DataManager::Instance();
    town.CompleteBuilding(town.BuildingSite(), UserData::GetIntValue(lastChapter, -1) != -1);
}

void UITown::OnHome(Node*, int) {
    if (Login::Self()) return;
    DataManager::Instance()->Save(true);
    Director::Instance().Run(Login::createScene("Login.ccbi"));
}
