/*
 * Calls ShowSeasonsRoad before the base room's OnLoaded runs.
 */
#pragma once
#include "BuildingScene.h"
#include "UIRoad.h"

class UIPlaza : public Room<UIPlaza, Building::Square> {
protected:
    void OnLoaded() override {
        ShowSeasonsRoad();
        Room::OnLoaded();
    }
};
