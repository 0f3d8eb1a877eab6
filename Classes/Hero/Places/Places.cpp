/*
 * Maps the location code in a hero's record to a place and to the state that he lives through
 * there. The table is built at compile time and gives one state for each code it fills. StateAt
 * looks at the hero's timers first, because in the church and on the square the code alone doesn't
 * decide.
 */
#include "Places.h"

#include "Hero.h"

namespace {

constexpr int kGate = 42, kInn = 8;

// By location code.
constexpr std::array<Place, 31> kPlaces = [] {
    using namespace Location;
    // Codes 0 to 30 fit. A larger one stops the compilation, so the size must grow with the codes;
    // those that are not filled in keep the defaults of Place.
    std::array<Place, 31> places;
    places[LeavingGate] = {-1, kGate, &InCityGate};
    places[CityGate] = {-1, kGate, &BackInCityGate};
    places[Wild] = {-1, kGate, &InBattle};
    places[WayBack] = {-1, kGate, &BackInBattle};
    places[Dungeon] = {-1, kGate, &InDuplicate};
    places[Street] = {-1, 0, &PersonWalk};
    places[Church] = {Building::Church, 0, &InBuild0};
    places[Guild] = {Building::Guild, 5, &InAssociationl};
    places[Square] = {Building::Square, 6, &InPlaza};
    // Several codes share the inn and differ mainly in their state, so a hero can move on inside
    // without changing the building.
    places[Inn] = {Building::Inn, kInn, &InHotel};
    places[InnHall] = {Building::Inn, kInn, &InHotel};
    places[InnTable] = {Building::Inn, kInn, &InHotel_AddFood};
    places[InnRoom] = {Building::Inn, kInn, &InHotel_AddFatigue};
    places[LeavingInn] = {Building::Inn, kInn, &OutHotel};
    places[WeaponShop] = {Building::WeaponShop, 18, &InWeaponsShop, 44, true};
    places[ArmourShop] = {Building::ArmourShop, 12, &InArmorShop, 45, true};
    places[JewelleryShop] = {Building::JewelleryShop, 3, &InJewelryShop, 46, true};
    places[WarriorsHall] = {Building::WarriorsHall, 23, &InBuild09};
    places[MagesHall] = {Building::MagesHall, 2, &InBuild11};
    places[PriestsHall] = {Building::PriestsHall, 39, &InBuild13};
    places[ThievesHall] = {Building::ThievesHall, 1, &InBuild15};
    places[Pub] = {Building::Pub, 51, &InBuild17};
    places[AlchemyShop] = {Building::AlchemyShop, 7, &InBuild18, 47, true};
    places[Laboratory] = {Building::Laboratory, 48, &InBuild19};
    places[Farm] = {Building::Farm, 49, &InBuild20};
    // The 0 must be written out, since the values go by position and the flag comes fifth.
    places[TradingCentre] = {Building::TradingCentre, 45, &InBuild21, 0, true};
    places[Bank] = {Building::Bank, 35, &InBuild24};
    return places;
}();

}  // namespace

const Place& PlaceAt(int location) {
    static const Place nowhere;
    // Codes such as -1 or 31 get the empty place. Both results live as long as the program, so the
    // reference may be kept.
    return location >= 0 && location < static_cast<int>(kPlaces.size()) ? kPlaces[location] : nowhere;
}

const State<Hero>* StateAt(const Hero& hero) {
    // The dead lie in the same location as those who visit the church; only the time left tells
    // them apart.
    if (hero.location == Location::Church && hero.churchTime > 0) return &InChurch;
    const bool goes = hero.squareTime <= 0 && hero.eventTime <= 0;  // and has paid for the trip
    if (hero.location == Location::Square && goes) return &OutPlaza;
    return PlaceAt(hero.location).state;
}
