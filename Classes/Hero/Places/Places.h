// The places where a hero can be, and what he does there.
#pragma once
#include "State.h"

class Hero;

const State<Hero>* StateAt(const Hero& hero);  // that belongs to his location; null for none

extern const State<Hero> OutHotel, OutAssociation, OutWeaponsShop, OutChurch, OutBuild18;  // on his way out of a door
