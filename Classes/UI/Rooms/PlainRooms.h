// The rooms that have nothing but what BuildingRoom.h and their layouts say of them.
#pragma once
#include "BuildingScene.h"

// Each class hands itself and its building to the Room template and adds nothing, so whatever sets
// one of these rooms apart comes from those two arguments and from its layout. They have to be
// separate types all the same, because AddRoomsScreens registers classes by type. A room added
// here therefore needs its own line there before a layout can name it, and one that needs members
// of its own is written out as UIChurch is.
class UISceneBuild01 : public Room<UISceneBuild01, Building::TownHall> {};
class UIAssociationl : public Room<UIAssociationl, Building::Guild> {};
class UIShopWeapon : public Room<UIShopWeapon, Building::WeaponShop> {};
class UIShopArmor : public Room<UIShopArmor, Building::ArmourShop> {};
class UIShopJewelry : public Room<UIShopJewelry, Building::JewelleryShop> {};
class UISceneBuild08 : public Room<UISceneBuild08, Building::Workshop> {};
class UISceneBuild17 : public Room<UISceneBuild17, Building::Pub> {};
class UISceneBuild18 : public Room<UISceneBuild18, Building::AlchemyShop> {};
class UISceneBuild19 : public Room<UISceneBuild19, Building::Laboratory> {};
class UISceneBuild20 : public Room<UISceneBuild20, Building::Farm> {};
class UISceneBuild21 : public Room<UISceneBuild21, Building::TradingCentre> {};
class UISceneBuild24 : public Room<UISceneBuild24, Building::Bank> {};
class UIPlaza : public Room<UIPlaza, Building::Square> {};
class UIHotel : public Room<UIHotel, Building::Inn> {};
class UISceneBuild09 : public Room<UISceneBuild09, Building::WarriorsHall> {};
class UISceneBuild11 : public Room<UISceneBuild11, Building::MagesHall> {};
class UISceneBuild13 : public Room<UISceneBuild13, Building::PriestsHall> {};
class UISceneBuild15 : public Room<UISceneBuild15, Building::ThievesHall> {};
