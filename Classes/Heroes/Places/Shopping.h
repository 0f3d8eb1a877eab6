// How heroes buy gear, and what they do with the old.
#pragma once

class Hero;

// The best that he can afford for each of his slots that the shop serves, out of everything on sale in the town.
void BuyGear(Hero& hero);
// Puts what he carries of the shop's goods on sale, each piece at a price of its own.
void OfferGear(Hero& hero);
