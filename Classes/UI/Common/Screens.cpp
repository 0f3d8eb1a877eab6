// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllCommon.h"

// Makes the classes known to LayoutClasses, one call for each. The class is given as a template
// argument and not as a string, so a misspelt name does not compile; a line that is left out does,
// and nothing in this function would show it. A new class needs its header within reach of
// AllCommon.h and a line of its own here.
void AddCommonScreens() {
    LayoutClasses::Add<CellGrid>();
    LayoutClasses::Add<HeroStage>();
    // Layouts name it as "MyScrollView"; the properties it reads beyond that are listed in its
    // Bind.
    LayoutClasses::Add<MyScrollView>();
    LayoutClasses::Add<PanZoomLayer>();
    LayoutClasses::Add<SortNode>();
    LayoutClasses::Add<UIAmountDlg>();
    LayoutClasses::Add<UIAttrSort>();
    LayoutClasses::Add<UIAutoFitNode>();
    LayoutClasses::Add<UIBorder>();
    LayoutClasses::Add<UIBoxDrop>();
    LayoutClasses::Add<UIBoxDropItem>();
    LayoutClasses::Add<UICoinAndDiamond>();
    LayoutClasses::Add<UIConfirmDlg>();
    LayoutClasses::Add<UICraftRes>();
    LayoutClasses::Add<UIDomobDlg>();
    // Helper::UpdateItemSp2 opens this one for equipment, and UIMaterialnfo for other rewards that
    // have a title.
    LayoutClasses::Add<UIEquInfo>();
    LayoutClasses::Add<UIEquOption>();
    LayoutClasses::Add<UIEquResContidon>();
    // Capitals sort before small letters, which is why UIEquResContidon stands ahead of this one.
    LayoutClasses::Add<UIEquipLabel>();
    LayoutClasses::Add<UIExpansion>();
    LayoutClasses::Add<UIFeatureItem>();
    LayoutClasses::Add<UIFoodExpGroup>();
    LayoutClasses::Add<UIGameHelp>();
    LayoutClasses::Add<UIGood>();
    LayoutClasses::Add<UIHeroBagItemE>();
    LayoutClasses::Add<UIHeroBagItemM>();
    LayoutClasses::Add<UIHeroBox>();
    LayoutClasses::Add<UIHeroOption>();
    LayoutClasses::Add<UIHouseBagItem>();
    LayoutClasses::Add<UILabel>();
    LayoutClasses::Add<UILevelUpTip>();
    LayoutClasses::Add<UIMaterialItem>();
    LayoutClasses::Add<UIMaterialnfo>();
    LayoutClasses::Add<UINewDiscountFilter>();
    LayoutClasses::Add<UINewEquInfo>();
    LayoutClasses::Add<UINewHouseBagFilter>();
    LayoutClasses::Add<UINewLevelFilter>();
    LayoutClasses::Add<UINewMaterialnfo>();
    LayoutClasses::Add<UINewQualityFilter>();
    LayoutClasses::Add<UINewShopSellFilter>();
    LayoutClasses::Add<UINewTeamTimeFastDlg>();
    LayoutClasses::Add<UINumEffect>();
    LayoutClasses::Add<UIQualityFilter>();
    LayoutClasses::Add<UISKillInfo>();
    // MyArmature::Mark hangs this one below the figure of the followed hero.
    LayoutClasses::Add<UISelectedTag>();
    LayoutClasses::Add<UISetPrice>();
    LayoutClasses::Add<UIShopLog>();
    LayoutClasses::Add<UISkillItem>();
    LayoutClasses::Add<UITalentItem>();
    // LiveQuestion removes a toast of this class when it opens, and shows one when things have
    // changed.
    LayoutClasses::Add<UITextTip>();
    LayoutClasses::Add<UITipBar>();
    LayoutClasses::Add<UITipBoard>();
    LayoutClasses::Add<UITouchEffectLayer>();
    LayoutClasses::Add<UITriumph>();
    LayoutClasses::Add<UIWaiting>();
    LayoutClasses::Add<UIWarningTip>();
    LayoutClasses::Add<UIYinDao>();
}
