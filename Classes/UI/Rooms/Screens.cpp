// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllRooms.h"
#include "UICoinAndDiamond.h"

// Hands the screen classes to LayoutClasses one by one, by type alone, so that layouts can name
// them. Rooms, lists, the rows of those lists and dialogs all stand here side by side, since each
// is registered in its own right. The calls do not use each other's results; the alphabetical
// order serves the reader, who can see at once whether a class is there.
void AddRoomsScreens() {
    LayoutClasses::Add<StayTime>();
    LayoutClasses::Add<UIAssociationl>();
    LayoutClasses::Add<UIBuildBg>();
    LayoutClasses::Add<UIBuildTitle>();
    LayoutClasses::Add<UIChangeClassList>();
    // A row is registered as well as its list, because UIChangeClassList fills its grid from the
    // row's own layout, UIChangeClassListItem.ccbi.
    LayoutClasses::Add<UIChangeClassListItem>();
    LayoutClasses::Add<UIChangeShop>();
    LayoutClasses::Add<UIChurch>();
    LayoutClasses::Add<UIChurchList>();
    LayoutClasses::Add<UIChurchListItem>();
    LayoutClasses::Add<UIClassTree>();
    LayoutClasses::Add<UIClassTreeItem>();
    LayoutClasses::Add<UIGetEquTip>();
    LayoutClasses::Add<UIGodLevelUpDlg>();
    // UIGodLevelUpDlg makes this one by itself, from a layout of its own, once the prayers are
    // done.
    LayoutClasses::Add<UIGodLevelUpResultDlg>();
    LayoutClasses::Add<UIHeroAttrCommon3>();
    LayoutClasses::Add<UIHeroLeader>();
    LayoutClasses::Add<UIHeroShow>();
    LayoutClasses::Add<UIHotel>();
    LayoutClasses::Add<UIHotelList>();
    LayoutClasses::Add<UIHotelListItem>();
    LayoutClasses::Add<UILog>();
    LayoutClasses::Add<UIMonthLogDlg>();
    LayoutClasses::Add<UINpcEffect>();
    LayoutClasses::Add<UINpcNameLv>();
    LayoutClasses::Add<UIPlaza>();
    LayoutClasses::Add<UIPlazaList>();
    LayoutClasses::Add<UIPlazaListItem>();
    LayoutClasses::Add<UIPrayList>();
    LayoutClasses::Add<UIPrayListItem>();
    LayoutClasses::Add<UIPrice>();
    LayoutClasses::Add<UIPropSell>();
    LayoutClasses::Add<UIPropSellItem>();
    LayoutClasses::Add<UIPropSellItemInfo>();
    LayoutClasses::Add<UIResQuest>();
    LayoutClasses::Add<UIResQuestItem>();
    // The lines are sorted with their closing bracket: a digit comes before it, so the longer name
    // stands first here, as UIShopSettingDlg2 does before UIShopSettingDlg.
    LayoutClasses::Add<UIResQuestItemInfo20Ex>();
    LayoutClasses::Add<UIResQuestItemInfo>();
    LayoutClasses::Add<UIResQuestNumDlg>();
    LayoutClasses::Add<UIRoad>();
    LayoutClasses::Add<UISceneBuild01>();
    LayoutClasses::Add<UISceneBuild08>();
    LayoutClasses::Add<UISceneBuild09>();
    LayoutClasses::Add<UISceneBuild11>();
    LayoutClasses::Add<UISceneBuild13>();
    LayoutClasses::Add<UISceneBuild15>();
    LayoutClasses::Add<UISceneBuild17>();
    LayoutClasses::Add<UISceneBuild18>();
    LayoutClasses::Add<UISceneBuild19>();
    LayoutClasses::Add<UISceneBuild20>();
    LayoutClasses::Add<UISceneBuild21>();
    LayoutClasses::Add<UISceneBuild24>();
    LayoutClasses::Add<UIShopArmor>();
    LayoutClasses::Add<UIShopJewelry>();
    LayoutClasses::Add<UIShopSettingDlg2>();
    LayoutClasses::Add<UIShopSettingDlg>();
    LayoutClasses::Add<UIShopWeapon>();
    LayoutClasses::Add<UITask>();
    LayoutClasses::Add<UITaskItem>();
    LayoutClasses::Add<UITaskPublishDlg>();
    LayoutClasses::Add<UITeamTimeFastDlg>();
    LayoutClasses::Add<UITracing>();
    LayoutClasses::Add<UITrainList>();
    LayoutClasses::Add<UITrainListItem>();
    LayoutClasses::Add<UIWorkerList>();
    LayoutClasses::Add<UIWorkerListItem>();
    LayoutClasses::Add<WallPiece>();
}
