// What several screens show of a hero in the same way. The bars of what he needs, from layouts with the part "bar", are
// red once he should be looked after.
#pragma once
#include <string>

#include "ShownAttributes.h"

class Hero;
struct HeroAttr;
class NineSlice;

void ShowFatigue(NineSlice* fill, const Hero& hero);
void ShowMood(NineSlice* fill, const Hero& hero);

int Durability(const Hero& hero, int slot);  // percent; what is worn out still holds a little

// What keeps him from his next class, once he has reached the last level of this one; else empty.
std::string HurdleText(const Hero& hero);

// The part "attribute_gains".
void ShowGains(const AttributeLabels& values, const AttributeLabels& gains, const HeroAttr& from, const HeroAttr& to);
