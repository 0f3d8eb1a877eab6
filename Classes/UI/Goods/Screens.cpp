// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllGoods.h"

// Registers by class the screens that layouts may name, so it has to run before such a layout is
// loaded. Another class of this folder that a layout names needs its own line here and its header
// above.
void AddGoodsScreens() {
    LayoutClasses::Add<UIBank01>();
    LayoutClasses::Add<UIBank02>();
    LayoutClasses::Add<UIBankItem>();
    LayoutClasses::Add<UIBlackMarket>();
    LayoutClasses::Add<UIBlackMarketItem>();
    LayoutClasses::Add<UIFoodSell>();
    LayoutClasses::Add<UIHouseBag>();
    LayoutClasses::Add<UIMaterialBag>();
    LayoutClasses::Add<UIOpenBoxDlg>();
    LayoutClasses::Add<UIShopSJ>();
    LayoutClasses::Add<UIShopSJItem>();
    LayoutClasses::Add<UIShopSell>();
    LayoutClasses::Add<UIWorldTrade>();
    LayoutClasses::Add<UIWorldTradeEffect>();
    LayoutClasses::Add<UIWorldTradeTip>();
}
