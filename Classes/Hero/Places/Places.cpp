#include "Places.h"

const State<Hero> OutHotel{"OutHotel"}, OutAssociation{"OutAssociation"}, OutWeaponsShop{"OutWeaponsShop"},
    OutChurch{"OutChurch"}, OutBuild18{"OutBuild18"};

const State<Hero>* StateAt(const Hero&) {
    return nullptr;
}
