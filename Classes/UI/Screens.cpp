// Every class that layouts may name, in alphabetical order. CONTRIBUTING.md says what else makes a screen.
#include "Screens.h"

#include "AllScreens.h"

void RegisterScreens() {
    LayoutClasses::Add<AttackEffect>();
    LayoutClasses::Add<CellGrid>();
    LayoutClasses::Add<Login>();
    LayoutClasses::Add<LoginPreview>();
    LayoutClasses::Add<LoginTown>();
    LayoutClasses::Add<MainTown>();
    LayoutClasses::Add<MyScrollView>();
    LayoutClasses::Add<PanZoomLayer>();
    LayoutClasses::Add<SkillEffect>();
    LayoutClasses::Add<SortNode>();
    LayoutClasses::Add<TownWeather>();
    LayoutClasses::Add<UIAboutTeam>();
    LayoutClasses::Add<UIAboutUs>();
    LayoutClasses::Add<UIAddCoin>();
    LayoutClasses::Add<UIAutoFitNode>();
    LayoutClasses::Add<UIBattleDamge>();
    LayoutClasses::Add<UIBattleLoading>();
    LayoutClasses::Add<UIBattleSence>();
    LayoutClasses::Add<UIBossAppear>();
    LayoutClasses::Add<UICoinAndDiamond>();
    LayoutClasses::Add<UIConfirmDlg>();
    LayoutClasses::Add<UICraftRes>();
    LayoutClasses::Add<UIDoor>();
    LayoutClasses::Add<UIEquInfo>();
    LayoutClasses::Add<UIEquipLabel>();
    LayoutClasses::Add<UIFail>();
    LayoutClasses::Add<UIFeatureItem>();
    LayoutClasses::Add<UIFoodExpGroup>();
    LayoutClasses::Add<UIHeroBagItemE>();
    LayoutClasses::Add<UIHeroBagItemM>();
    LayoutClasses::Add<UIHeroBox>();
    LayoutClasses::Add<UILabel>();
    LayoutClasses::Add<UILanguageSetting>();
    LayoutClasses::Add<UILanguageSetting2>();
    LayoutClasses::Add<UIMaterialnfo>();
    LayoutClasses::Add<UIMessage>();
    LayoutClasses::Add<UINewEquInfo>();
    LayoutClasses::Add<UINewMaterialnfo>();
    LayoutClasses::Add<UINewTeamTimeFastDlg>();
    LayoutClasses::Add<UINumEffect>();
    LayoutClasses::Add<UIPlazaEffect>();
    LayoutClasses::Add<UIPrivacyStep0>();
    LayoutClasses::Add<UIPrivacyStep1>();
    LayoutClasses::Add<UISKillInfo>();
    LayoutClasses::Add<UISelectedTag>();
    LayoutClasses::Add<UISetting>();
    LayoutClasses::Add<UIShowProp>();
    LayoutClasses::Add<UIShowSkillName>();
    LayoutClasses::Add<UISkillItem>();
    LayoutClasses::Add<UISysNotify>();
    LayoutClasses::Add<UITalentItem>();
    LayoutClasses::Add<UITextTip>();
    LayoutClasses::Add<UITouchEffectLayer>();
    LayoutClasses::Add<UIWaiting>();
    LayoutClasses::Add<UIWin>();
}
