// Every class that layouts may name, in alphabetical order. CONTRIBUTING.md says what else makes a screen.
#include "Screens.h"

#include "AllScreens.h"
#include "BuildingPlots.h"
#include "CapsuleShow.h"
#include "MissonResults.h"
#include "TownHallPanels.h"
#include "UIAchievement.h"
#include "UIAmountDlg.h"
#include "UIAssistant.h"
#include "UIBank.h"
#include "UIBigShop.h"
#include "UIBlackMarket.h"
#include "UIBoxDrop.h"
#include "UIBuilding.h"
#include "UIChangeClassList.h"
#include "UIClassTree.h"
#include "UIFriend.h"
#include "UIGashapon.h"
#include "UIGuide.h"
#include "UIHelp.h"
#include "UIHouseBag.h"
#include "UIMainQuestList.h"
#include "UIMaterialBag.h"
#include "UIMisson.h"
#include "UIMonthEventDlg.h"
#include "UINewOfflineStep1.h"
#include "UINewTeam.h"
#include "UIShare.h"
#include "UIShopSJ.h"
#include "UIShopSell.h"
#include "UIShopSettingDlg.h"
#include "UISign.h"
#include "UITrainList.h"
#include "UITransferArchive.h"
#include "UITreasure.h"
#include "UIWorkerList.h"
#include "UIWorldTrade.h"
#include "UIWorldTradeEffect.h"

void RegisterScreens() {
    LayoutClasses::Add<AttackEffect>();
    LayoutClasses::Add<CapsuleShow>();
    LayoutClasses::Add<CellGrid>();
    LayoutClasses::Add<HeroStage>();
    LayoutClasses::Add<HeroStrip>();
    LayoutClasses::Add<Login>();
    LayoutClasses::Add<LoginPreview>();
    LayoutClasses::Add<LoginTown>();
    LayoutClasses::Add<MainTown>();
    LayoutClasses::Add<MyScrollView>();
    LayoutClasses::Add<PanZoomLayer>();
    LayoutClasses::Add<SkillEffect>();
    LayoutClasses::Add<SortNode>();
    LayoutClasses::Add<StayTime>();
    LayoutClasses::Add<TownWeather>();
    LayoutClasses::Add<UIAboutTeam>();
    LayoutClasses::Add<UIAboutUs>();
    LayoutClasses::Add<UIAchievement>();
    LayoutClasses::Add<UIAchievementItem>();
    LayoutClasses::Add<UIAddBloodEffect>();
    LayoutClasses::Add<UIAddBuilding>();
    LayoutClasses::Add<UIAddBuildingDlg>();
    LayoutClasses::Add<UIAddCoin>();
    LayoutClasses::Add<UIAmountDlg>();
    LayoutClasses::Add<UIArchive>();
    LayoutClasses::Add<UIArchiveDeleteDlg>();
    LayoutClasses::Add<UIArchiveItem>();
    LayoutClasses::Add<UIArchiveSaveDlg2>();
    LayoutClasses::Add<UIArchiveWaiting>();
    LayoutClasses::Add<UIAssociationl>();
    LayoutClasses::Add<UIAssistant>();
    LayoutClasses::Add<UIAssistantItem>();
    LayoutClasses::Add<UIAssistantStart>();
    LayoutClasses::Add<UIAttrSort>();
    LayoutClasses::Add<UIAutoFitNode>();
    LayoutClasses::Add<UIBank01>();
    LayoutClasses::Add<UIBank02>();
    LayoutClasses::Add<UIBankItem>();
    LayoutClasses::Add<UIBattle>();
    LayoutClasses::Add<UIBattleBossBuffer>();
    LayoutClasses::Add<UIBattleDamge>();
    LayoutClasses::Add<UIBattleHeroBuffer>();
    LayoutClasses::Add<UIBattleLoading>();
    LayoutClasses::Add<UIBattleProgress>();
    LayoutClasses::Add<UIBattleSence>();
    LayoutClasses::Add<UIBigShop>();
    LayoutClasses::Add<UIBigShopDlg>();
    LayoutClasses::Add<UIBigShopItem>();
    LayoutClasses::Add<UIBlackMarket>();
    LayoutClasses::Add<UIBlackMarketItem>();
    LayoutClasses::Add<UIBoostTip>();
    LayoutClasses::Add<UIBorder>();
    LayoutClasses::Add<UIBoxDrop>();
    LayoutClasses::Add<UIBoxDropItem>();
    LayoutClasses::Add<UIBossAppear>();
    LayoutClasses::Add<UIBossStateLevel>();
    LayoutClasses::Add<UIBuildBg>();
    LayoutClasses::Add<UIBuildFinish>();
    LayoutClasses::Add<UIBuildTitle>();
    LayoutClasses::Add<UIBuilding>();
    LayoutClasses::Add<UIBuildingItem2>();
    LayoutClasses::Add<UIBuildingItem>();
    LayoutClasses::Add<UIChangeClassList>();
    LayoutClasses::Add<UIChangeClassListItem>();
    LayoutClasses::Add<UIChangeShop>();
    LayoutClasses::Add<UIChurch>();
    LayoutClasses::Add<UIChurchList>();
    LayoutClasses::Add<UIChurchListItem>();
    LayoutClasses::Add<UIClassTree>();
    LayoutClasses::Add<UIClassTreeItem>();
    LayoutClasses::Add<UICoinAndDiamond>();
    LayoutClasses::Add<UIConfirmDlg>();
    LayoutClasses::Add<UICraft>();
    LayoutClasses::Add<UICraftBuyRes>();
    LayoutClasses::Add<UICraftItem1>();
    LayoutClasses::Add<UICraftItem2>();
    LayoutClasses::Add<UICraftRes>();
    LayoutClasses::Add<UICraftResult>();
    LayoutClasses::Add<UICraftTimeFastDlg>();
    LayoutClasses::Add<UICropProcess>();
    LayoutClasses::Add<UICropProcessItem>();
    LayoutClasses::Add<UICropProcessItemInfo>();
    LayoutClasses::Add<UICropTask>();
    LayoutClasses::Add<UIDailyTask>();
    LayoutClasses::Add<UIDailyTaskItem>();
    LayoutClasses::Add<UIDaytAccelerate>();
    LayoutClasses::Add<UIDaytAccelerateBg>();
    LayoutClasses::Add<UIDevelop>();
    LayoutClasses::Add<UIDevelopResult>();
    LayoutClasses::Add<UIDomobDlg>();
    LayoutClasses::Add<UIDoor>();
    LayoutClasses::Add<UIEquBoost>();
    LayoutClasses::Add<UIEquBoostItemInfo>();
    LayoutClasses::Add<UIEquBoostSelect>();
    LayoutClasses::Add<UIEquDisassemble>();
    LayoutClasses::Add<UIEquDisassembleInfo>();
    LayoutClasses::Add<UIEquInfo>();
    LayoutClasses::Add<UIEquOption>();
    LayoutClasses::Add<UIEquResContidon>();
    LayoutClasses::Add<UIEquipLabel>();
    LayoutClasses::Add<UIExpansion>();
    LayoutClasses::Add<UIFail>();
    LayoutClasses::Add<UIFeatureItem>();
    LayoutClasses::Add<UIFoodExpGroup>();
    LayoutClasses::Add<UIFoodSell>();
    LayoutClasses::Add<UIFriend>();
    LayoutClasses::Add<UIFriendHero>();
    LayoutClasses::Add<UIFriendItem>();
    LayoutClasses::Add<UIGameHelp>();
    LayoutClasses::Add<UIGashapon>();
    LayoutClasses::Add<UIGetEquTip>();
    LayoutClasses::Add<UIGodLevelUpDlg>();
    LayoutClasses::Add<UIGodLevelUpResultDlg>();
    LayoutClasses::Add<UIGood>();
    LayoutClasses::Add<UIGuide>();
    LayoutClasses::Add<UIHelp>();
    LayoutClasses::Add<UIHero>();
    LayoutClasses::Add<UIHeroAddExpDlg>();
    LayoutClasses::Add<UIHeroAttr>();
    LayoutClasses::Add<UIHeroAttrCommon3>();
    LayoutClasses::Add<UIHeroBag>();
    LayoutClasses::Add<UIHeroBagItemE>();
    LayoutClasses::Add<UIHeroBagItemM>();
    LayoutClasses::Add<UIHeroBox>();
    LayoutClasses::Add<UIHeroConvert>();
    LayoutClasses::Add<UIHeroItem_>();
    LayoutClasses::Add<UIHeroLeader>();
    LayoutClasses::Add<UIHeroLog>();
    LayoutClasses::Add<UIHeroLover>();
    LayoutClasses::Add<UIHeroMerge>();
    LayoutClasses::Add<UIHeroMergeDlg>();
    LayoutClasses::Add<UIHeroOption>();
    LayoutClasses::Add<UIHeroReName>();
    LayoutClasses::Add<UIHeroRecruit>();
    LayoutClasses::Add<UIHeroRecruitItem>();
    LayoutClasses::Add<UIHeroRecruitSelect>();
    LayoutClasses::Add<UIHeroRecruitSp>();
    LayoutClasses::Add<UIHeroRecruitSpDlgItem>();
    LayoutClasses::Add<UIHeroRecruitSpSetting2>();
    LayoutClasses::Add<UIHeroRecruitSpSetting2Item>();
    LayoutClasses::Add<UIHeroShow>();
    LayoutClasses::Add<UIHeroSkill>();
    LayoutClasses::Add<UIHeroSkillSetting>();
    LayoutClasses::Add<UIHeroSkillUpdate>();
    LayoutClasses::Add<UIHeroUpdate>();
    LayoutClasses::Add<UIHeroView>();
    LayoutClasses::Add<UIHeroViewItem>();
    LayoutClasses::Add<UIHotel>();
    LayoutClasses::Add<UIHotelList>();
    LayoutClasses::Add<UIHotelListItem>();
    LayoutClasses::Add<UIHouseBag>();
    LayoutClasses::Add<UIHouseBagItem>();
    LayoutClasses::Add<UILabel>();
    LayoutClasses::Add<UILanguageSetting2>();
    LayoutClasses::Add<UILanguageSetting>();
    LayoutClasses::Add<UILevelUpTip>();
    LayoutClasses::Add<UILog>();
    LayoutClasses::Add<UIMainMissonInfo>();
    LayoutClasses::Add<UIMainQuestList>();
    LayoutClasses::Add<UIMainQuestListItem>();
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
    LayoutClasses::Add<UIMapTeamDot>();
    LayoutClasses::Add<UIMaterialBag>();
    LayoutClasses::Add<UIMaterialItem>();
    LayoutClasses::Add<UIMaterialnfo>();
    LayoutClasses::Add<UIMessage>();
    LayoutClasses::Add<UIMisson>();
    LayoutClasses::Add<UIMissonAward>();
    LayoutClasses::Add<UIMissonFail>();
    LayoutClasses::Add<UIMissonGarrison>();
    LayoutClasses::Add<UIMissonGarrisonView>();
    LayoutClasses::Add<UIMissonIntro>();
    LayoutClasses::Add<UIMissonWin>();
    LayoutClasses::Add<UIMonthEventDlg>();
    LayoutClasses::Add<UIMonthLogDlg>();
    LayoutClasses::Add<UINewArchive>();
    LayoutClasses::Add<UINewDiscountFilter>();
    LayoutClasses::Add<UINewEquInfo>();
    LayoutClasses::Add<UINewHouseBagFilter>();
    LayoutClasses::Add<UINewLevelFilter>();
    LayoutClasses::Add<UINewMaterialnfo>();
    LayoutClasses::Add<UINewOffline>();
    LayoutClasses::Add<UINewOfflineStep1>();
    LayoutClasses::Add<UINewOfflineStep1Item>();
    LayoutClasses::Add<UINewOfflineStep2>();
    LayoutClasses::Add<UINewOfflineStep2Item>();
    LayoutClasses::Add<UINewProplnfo>();
    LayoutClasses::Add<UINewQualityFilter>();
    LayoutClasses::Add<UINewShopSellFilter>();
    LayoutClasses::Add<UINewTeam>();
    LayoutClasses::Add<UINewTeamItem>();
    LayoutClasses::Add<UINewTeamSpine>();
    LayoutClasses::Add<UINewTeamTimeFastDlg>();
    LayoutClasses::Add<UINewTeamTip>();
    LayoutClasses::Add<UINpcEffect>();
    LayoutClasses::Add<UINpcNameLv>();
    LayoutClasses::Add<UINumEffect>();
    LayoutClasses::Add<UIOccupationSkill>();
    LayoutClasses::Add<UIOccupationSkillInfo>();
    LayoutClasses::Add<UIOccupationSkillPageItem>();
    LayoutClasses::Add<UIOfflineDot>();
    LayoutClasses::Add<UIOfflineStep0>();
    LayoutClasses::Add<UIOfflineStep1>();
    LayoutClasses::Add<UIOfflineStep3>();
    LayoutClasses::Add<UIOfflineStep4>();
    LayoutClasses::Add<UIOpenBoxDlg>();
    LayoutClasses::Add<UIPayReward>();
    LayoutClasses::Add<UIPlaza>();
    LayoutClasses::Add<UIPlazaEffect>();
    LayoutClasses::Add<UIPlazaList>();
    LayoutClasses::Add<UIPlazaListItem>();
    LayoutClasses::Add<UIPlazaReward>();
    LayoutClasses::Add<UIPokekdex>();
    LayoutClasses::Add<UIPokekdexPage0>();
    LayoutClasses::Add<UIPokekdexPage0Item>();
    LayoutClasses::Add<UIPokekdexPage1>();
    LayoutClasses::Add<UIPokekdexPage1Item>();
    LayoutClasses::Add<UIPokekdexPage2>();
    LayoutClasses::Add<UIPokekdexPage2Item>();
    LayoutClasses::Add<UIPokekdexPage3_2>();
    LayoutClasses::Add<UIPokekdexPage3_2Item>();
    LayoutClasses::Add<UIPrayList>();
    LayoutClasses::Add<UIPrayListItem>();
    LayoutClasses::Add<UIPrice>();
    LayoutClasses::Add<UIPrivacyStep0>();
    LayoutClasses::Add<UIPrivacyStep1>();
    LayoutClasses::Add<UIProfit0>();
    LayoutClasses::Add<UIProfit1>();
    LayoutClasses::Add<UIProfit2>();
    LayoutClasses::Add<UIProfit4>();
    LayoutClasses::Add<UIProfit5>();
    LayoutClasses::Add<UIPropSell>();
    LayoutClasses::Add<UIPropSellItem>();
    LayoutClasses::Add<UIPropSellItemInfo>();
    LayoutClasses::Add<UIQualityFilter>();
    LayoutClasses::Add<UIQuestItem>();
    LayoutClasses::Add<UIResQuest>();
    LayoutClasses::Add<UIResQuestItem>();
    LayoutClasses::Add<UIResQuestItemInfo20Ex>();
    LayoutClasses::Add<UIResQuestItemInfo>();
    LayoutClasses::Add<UIResQuestNumDlg>();
    LayoutClasses::Add<UIRevenueInfo>();
    LayoutClasses::Add<UIRevenueList>();
    LayoutClasses::Add<UIRevenueListItem>();
    LayoutClasses::Add<UIRoad>();
    LayoutClasses::Add<UISKillInfo>();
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
    LayoutClasses::Add<UISeason>();
    LayoutClasses::Add<UISelectedTag>();
    LayoutClasses::Add<UISetPrice>();
    LayoutClasses::Add<UISetting>();
    LayoutClasses::Add<UIShare>();
    LayoutClasses::Add<UIShopArmor>();
    LayoutClasses::Add<UIShopJewelry>();
    LayoutClasses::Add<UIShopLog>();
    LayoutClasses::Add<UIShopSJ>();
    LayoutClasses::Add<UIShopSJItem>();
    LayoutClasses::Add<UIShopSell>();
    LayoutClasses::Add<UIShopSettingDlg2>();
    LayoutClasses::Add<UIShopSettingDlg>();
    LayoutClasses::Add<UIShopWeapon>();
    LayoutClasses::Add<UIShowProp>();
    LayoutClasses::Add<UIShowSkillName>();
    LayoutClasses::Add<UISign>();
    LayoutClasses::Add<UISkillItem>();
    LayoutClasses::Add<UIStory>();
    LayoutClasses::Add<UISysNotify>();
    LayoutClasses::Add<UITalentItem>();
    LayoutClasses::Add<UITask>();
    LayoutClasses::Add<UITaskItem>();
    LayoutClasses::Add<UITaskPublishDlg>();
    LayoutClasses::Add<UITeamTimeFastDlg>();
    LayoutClasses::Add<UITextTip>();
    LayoutClasses::Add<UITimeFast>();
    LayoutClasses::Add<UITimeFastDlg>();
    LayoutClasses::Add<UITipBar>();
    LayoutClasses::Add<UITipBoard>();
    LayoutClasses::Add<UITouchEffectLayer>();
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
    LayoutClasses::Add<UITownUpdate>();
    LayoutClasses::Add<UITownUpdateItem>();
    LayoutClasses::Add<UITownUpdateItemInfo>();
    LayoutClasses::Add<UITownUpdateItemState>();
    LayoutClasses::Add<UITracing>();
    LayoutClasses::Add<UITrade>();
    LayoutClasses::Add<UITrainList>();
    LayoutClasses::Add<UITrainListItem>();
    LayoutClasses::Add<UITransferArchive>();
    LayoutClasses::Add<UITreasure>();
    LayoutClasses::Add<UITriumph>();
    LayoutClasses::Add<UIWaiting>();
    LayoutClasses::Add<UIWarningTip>();
    LayoutClasses::Add<UIWin>();
    LayoutClasses::Add<UIWorkerList>();
    LayoutClasses::Add<UIWorkerListItem>();
    LayoutClasses::Add<UIWorldTrade>();
    LayoutClasses::Add<UIWorldTradeEffect>();
    LayoutClasses::Add<UIWorldTradeTip>();
    LayoutClasses::Add<UIYinDao>();
    LayoutClasses::Add<UIZengSong>();
}
