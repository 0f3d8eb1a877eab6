// The classes that layouts may name. Each folder lists its own in its Screens.cpp, so that a changed header compiles
// one short list.
#pragma once

// Before the first layout is read.
void RegisterScreens();

void AddAppScreens();
void AddBattleScreens();
void AddBookScreens();
void AddCommonScreens();
void AddGoodsScreens();
void AddGuideScreens();
void AddHeroesScreens();
void AddLoginScreens();
void AddRoomsScreens();
void AddShopScreens();
void AddTownScreens();
void AddWorkshopScreens();
void AddWorldScreens();
