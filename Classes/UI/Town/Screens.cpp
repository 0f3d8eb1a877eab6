// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllTown.h"

// Registers the classes of the town's screens and map parts, one call for each type, so that
// layouts can refer to them. The list is kept by hand: a new class that a layout is to name needs
// its own line here.
void AddTownScreens() {
    LayoutClasses::Add<MainTown>();
    LayoutClasses::Add<TownWeather>();
    LayoutClasses::Add<UIAddBuilding>();
    LayoutClasses::Add<UIAddBuildingDlg>();
    LayoutClasses::Add<UIAddCoin>();
    LayoutClasses::Add<UIBuildFinish>();
    LayoutClasses::Add<UIBuilding>();
    // The order is that of the characters in the whole line, closing bracket included: a digit
    // sorts before the bracket, so UIBuildingItem2 precedes UIBuildingItem, while a letter sorts
    // after it, so UIBuildingItem precedes nothing longer than itself but UIAddBuilding precedes
    // UIAddBuildingDlg.
    LayoutClasses::Add<UIBuildingItem2>();
    LayoutClasses::Add<UIBuildingItem>();
    LayoutClasses::Add<UIDaytAccelerate>();
    LayoutClasses::Add<UIDaytAccelerateBg>();
    // UIDoor adds nothing to Screen, but needs a type of its own so that code can find the doors
    // by class.
    LayoutClasses::Add<UIDoor>();
    LayoutClasses::Add<UIMonthEventDlg>();
    LayoutClasses::Add<UINewOffline>();
    LayoutClasses::Add<UIPlazaEffect>();
    LayoutClasses::Add<UIPlazaReward>();
    LayoutClasses::Add<UIProfit0>();
    LayoutClasses::Add<UIProfit1>();
    LayoutClasses::Add<UIProfit2>();
    LayoutClasses::Add<UIProfit4>();
    LayoutClasses::Add<UIProfit5>();
    LayoutClasses::Add<UIRevenueInfo>();
    LayoutClasses::Add<UIRevenueList>();
    LayoutClasses::Add<UIRevenueListItem>();
    LayoutClasses::Add<UISeason>();
    LayoutClasses::Add<UITimeFast>();
    LayoutClasses::Add<UITimeFastDlg>();
    LayoutClasses::Add<UITown>();
    LayoutClasses::Add<UITownBottomMenuNew>();
    LayoutClasses::Add<UITownClass>();
    LayoutClasses::Add<UITownClassItem0>();
    LayoutClasses::Add<UITownEventList>();
    LayoutClasses::Add<UITownEventListItem>();
    LayoutClasses::Add<UITownEventLog>();
    LayoutClasses::Add<UITownInfo2>();
    LayoutClasses::Add<UITownInfo>();
    LayoutClasses::Add<UITownMenu>();
    LayoutClasses::Add<UITownMessage>();
    LayoutClasses::Add<UITownReward>();
    LayoutClasses::Add<UITownTip>();
}
