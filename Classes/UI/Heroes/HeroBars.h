// The bars of what a hero needs, from layouts that use the part "bar": red once he should be looked after.
#pragma once

class Hero;
class NineSlice;

void ShowFatigue(NineSlice* fill, const Hero& hero);
void ShowMood(NineSlice* fill, const Hero& hero);
