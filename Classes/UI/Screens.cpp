/*
 * Registers the screen classes by calling the Add function of one folder after the other.
 */
#include "Screens.h"

void RegisterScreens() {
    AddAppScreens();
    AddBattleScreens();
    AddBookScreens();
    AddCommonScreens();
    AddGoodsScreens();
    AddGuideScreens();
    AddHeroesScreens();
    AddLoginScreens();
    AddRoomsScreens();
    AddShopScreens();
    AddTownScreens();
    AddWorkshopScreens();
    AddWorldScreens();
}
