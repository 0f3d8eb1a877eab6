// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllWorkshop.h"

// Registers the workshop's screens, dialogs and cells with LayoutClasses, one Add for each type,
// so that layouts can refer to them. It creates no screen itself and takes no input, so its place
// in the program is simply before the first layout that names one of these classes. A new class in
// this folder that a layout is to name needs its own line here, including small parts such as
// cells and info panels that sit inside another screen.
void AddWorkshopScreens() {
    LayoutClasses::Add<UICraft>();
    LayoutClasses::Add<UICraftBuyRes>();
    LayoutClasses::Add<UICraftItem1>();
    LayoutClasses::Add<UICraftItem2>();
    LayoutClasses::Add<UICraftResult>();
    LayoutClasses::Add<UICraftTimeFastDlg>();
    LayoutClasses::Add<UICropProcess>();
    LayoutClasses::Add<UICropProcessItem>();
    LayoutClasses::Add<UICropProcessItemInfo>();
    LayoutClasses::Add<UICropTask>();
    LayoutClasses::Add<UIDevelop>();
    LayoutClasses::Add<UIDevelopResult>();
    LayoutClasses::Add<UIEquBoost>();
    LayoutClasses::Add<UIEquBoostItemInfo>();
    LayoutClasses::Add<UIEquBoostSelect>();
    LayoutClasses::Add<UIEquDisassemble>();
    LayoutClasses::Add<UIEquDisassembleInfo>();
    LayoutClasses::Add<UIManufacture>();
    LayoutClasses::Add<UIManufactureBatch>();
    LayoutClasses::Add<UIManufactureBatchTime>();
    LayoutClasses::Add<UIManufactureCost>();
    LayoutClasses::Add<UIManufactureItem>();
    LayoutClasses::Add<UIManufactureItemSp>();
    LayoutClasses::Add<UIManufactureResult2>();
    LayoutClasses::Add<UIManufactureResult>();
    LayoutClasses::Add<UIManufactureSelect>();
    LayoutClasses::Add<UIManufactureSp>();
    LayoutClasses::Add<UINewProplnfo>();
    LayoutClasses::Add<UITownUpdate>();
    LayoutClasses::Add<UITownUpdateItem>();
    LayoutClasses::Add<UITownUpdateItemInfo>();
    LayoutClasses::Add<UITownUpdateItemState>();
}
