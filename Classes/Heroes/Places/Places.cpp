/*
 * Holds the table that turns a location code into a building, a door, a name and a state, and
 * answers all questions about places from it. Lookups go through PlaceAt, which accepts any
 * number, so callers need no range check of their own. StateAt adds the two cases in which the
 * code alone does not settle the state and the hero's timers decide.
 */
#include "Places.h"

#include "Hero.h"
#include "Messages.h"

namespace {

constexpr int kGate = 42, kInn = 8;

// By location code.
constexpr std::array<Place, 31> kPlaces = [] {
    using namespace Location;
    // Codes without a row below keep the defaults of Place, so they look the same as codes out of
    // range. The table is built at compile time: a code beyond 30 would not compile until the
    // array is made longer.
    std::array<Place, 31> places;
    places[LeavingGate] = {-1, kGate, 2180, &InCityGate};
    places[CityGate] = {-1, kGate, 2181, &BackInCityGate};
    places[Wild] = {-1, kGate, 2189, &InBattle};
    places[WayBack] = {-1, kGate, 2190, &BackInBattle};
    places[Dungeon] = {-1, kGate, 2191, &InDuplicate};
    places[Street] = {-1, 0, 2188, &PersonWalk};
    places[Church] = {Building::Church, 0, 2192, &InBuild0};
    places[Guild] = {Building::Guild, 5, 2182, &InAssociationl};
    places[Square] = {Building::Square, 6, 2187, &InPlaza};
    // The inn has several codes with one building and door, so that a hero found at the table or
    // in his room goes on there and not in the hall.
    places[Inn] = {Building::Inn, kInn, 2186, &InHotel};
    places[InnHall] = {Building::Inn, kInn, 2186, &InHotel};
    places[InnTable] = {Building::Inn, kInn, 2186, &InHotel_AddFood};
    places[InnRoom] = {Building::Inn, kInn, 2186, &InHotel_AddFatigue};
    places[LeavingInn] = {Building::Inn, kInn, 2186, &OutHotel};
    places[WeaponShop] = {Building::WeaponShop, 18, 2184, &InWeaponsShop, kLog.Worked[0], true};
    places[ArmourShop] = {Building::ArmourShop, 12, 2183, &InArmorShop, kLog.Worked[1], true};
    places[JewelleryShop] = {Building::JewelleryShop, 3, 2185, &InJewelryShop, kLog.Worked[2], true};
    places[WarriorsHall] = {Building::WarriorsHall, 23, 2194, &InBuild09};
    places[MagesHall] = {Building::MagesHall, 2, 2195, &InBuild11};
    places[PriestsHall] = {Building::PriestsHall, 39, 2196, &InBuild13};
    places[ThievesHall] = {Building::ThievesHall, 1, 2197, &InBuild15};
    places[Pub] = {Building::Pub, 51, 2201, &InBuild17};
    places[AlchemyShop] = {Building::AlchemyShop, 7, 2202, &InBuild18, kLog.Worked[3], true};
    places[Laboratory] = {Building::Laboratory, 48, 2203, &InBuild19};
    places[Farm] = {Building::Farm, 49, 2204, &InBuild20};
    places[TradingCentre] = {Building::TradingCentre, 45, 2205, &InBuild21, {}, true};
    places[Bank] = {Building::Bank, 35, 2220, &InBuild24};
    return places;
}();

}  // namespace

const Place& PlaceAt(int location) {
    // Static, because callers get a reference that must outlive the call.
    static const Place nowhere;
    return location >= 0 && location < static_cast<int>(kPlaces.size()) ? kPlaces[location] : nowhere;
}

std::string GetNameOfLocation(int location) {
    return Helper::TextFromCode(PlaceAt(location).name);
}

const State<Hero>* StateAt(const Hero& hero) {
    // Time left in the church means the state for the dead: with 5 he gets InChurch, with 0 the
    // InBuild0 of the table.
    if (hero.location == Location::Church && hero.churchTime > 0) return &InChurch;
    const bool goes = hero.squareTime <= 0 && hero.eventTime <= 0;  // and has paid for the trip
    // One timer still running is enough to keep him in InPlaza.
    if (hero.location == Location::Square && goes) return &OutPlaza;
    return PlaceAt(hero.location).state;
}
