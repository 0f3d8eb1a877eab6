// The places where a hero can be, a row for each: it serves the routing, the states, the logs, the texts and the views.
// What he does there are his states; this folder has a source for each sort of place.
#pragma once
#include <array>
#include <string>

#include "HeroRecord.h"
#include "buildingConfig.h"
#include "logConfig.h"

struct Place {
    int building = -1;                   // -1 in the open
    int door = 0;                        // a point of the streets (TownMap.h)
    int name = 0;                        // a message
    const State<Hero>* state = nullptr;  // the first one here, also after loading; null: nobody stays here
    LogLines::Paid wageLine;             // for who has worked here
    bool visitors = false;               // come here to buy
};
const Place& PlaceAt(int location);            // an empty one for a code without a meaning
const State<Hero>* StateAt(const Hero& hero);  // null when he is nowhere
std::string GetNameOfLocation(int location);
constexpr bool IsOutside(int location) {  // of the town, where teams fight
    return location == Location::Wild || location == Location::WayBack || location == Location::Dungeon;
}

// What heroes visit on their tour of the town.
inline constexpr std::array<int, 15> kTour = {Location::Inn,           Location::WeaponShop,   Location::ArmourShop,
                                              Location::JewelleryShop, Location::WarriorsHall, Location::MagesHall,
                                              Location::PriestsHall,   Location::ThievesHall,  Location::Pub,
                                              Location::AlchemyShop,   Location::Laboratory,   Location::Farm,
                                              Location::TradingCentre, Location::Bank,         Location::Church};

// Street.cpp
extern const State<Hero> PersonWalk, ReturnWalk;
// Gate.cpp: out into the wild, through the dungeon and home again
extern const State<Hero> InCityGate, OutCityGate, InBattle, OutBattle, InDuplicate, OutDuplicate, BackInBattle,
    BackOutBattle, BackInCityGate, BackOutCityGate;
// Church.cpp: the dead, then those who pray
extern const State<Hero> InChurch, OutChurch, InBuild0, OutBuild0;
// Guild.cpp
extern const State<Hero> InAssociationl, InAssociationl_LookTask, InAssociationl_CommitTask, OutAssociation;
// Square.cpp
extern const State<Hero> InPlaza, OutPlaza;
// Inn.cpp
extern const State<Hero> InHotel, InHotel_AddFood, InHotel_AddFatigue, OutHotel;
// Shops.cpp
extern const State<Hero> InWeaponsShop, InWeaponsShop_SaleResult, InWeaponsShop_Buy, InWeaponsShop_Sale,
    InWeaponsShop_Work, OutWeaponsShop;
extern const State<Hero> InArmorShop, InArmorShop_SaleResult, InArmorShop_Buy, InArmorShop_Sale, InArmorShop_Work,
    OutArmorShop;
extern const State<Hero> InJewelryShop, InJewelryShop_SaleResult, InJewelryShop_Buy, InJewelryShop_Sale,
    InJewelryShop_Work, OutJewelryShop;
// Halls.cpp: warriors, mages, priests, thieves
extern const State<Hero> InBuild09, InBuild09_Train, OutBuild09;
extern const State<Hero> InBuild11, InBuild11_Train, OutBuild11;
extern const State<Hero> InBuild13, InBuild13_Train, OutBuild13;
extern const State<Hero> InBuild15, InBuild15_Train, OutBuild15;
// Houses.cpp: pub, alchemy shop, refining institute, farm, trading centre, bank
extern const State<Hero> InBuild17, OutBuild17;
extern const State<Hero> InBuild18, InBuild18_Work, OutBuild18;
extern const State<Hero> InBuild19, OutBuild19;
extern const State<Hero> InBuild20, OutBuild20;
extern const State<Hero> InBuild21, OutBuild21;
extern const State<Hero> InBuild24, OutBuild24;
