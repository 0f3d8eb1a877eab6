// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllShop.h"

void AddShopScreens() {
    LayoutClasses::Add<CapsuleShow>();
    LayoutClasses::Add<UIBigShop>();
    LayoutClasses::Add<UIBigShopDlg>();
    LayoutClasses::Add<UIBigShopItem>();
    LayoutClasses::Add<UIGashapon>();
    LayoutClasses::Add<UIPayReward>();
    LayoutClasses::Add<UIShare>();
    LayoutClasses::Add<UITreasure>();
}
