// A town of which something can't be read any more, because the disk has damaged it. Its slot is neither entered nor
// saved over until it is repaired: then everything else opens.
#pragma once
#include <string>
#include <vector>

struct Damage {
    std::vector<std::string> keys;     // as the store calls them
    std::vector<std::string> missing;  // the same for the player: "Buildings and research", "3 adventurers"
};

Damage DamageOf(int slot);
bool HasLostValues(int slot);  // that is damage too, and quickly known
bool HasLostItsPurse(int slot);

// In the slot that is open: what can't be read is given up, so that the rest can be loaded.
void GiveUp(const Damage& damage);

// Once the file is open: what belongs to no town, such as the volumes, starts anew when it is lost, and what a town has
// lost without a trace counts as its damage. True when the purple diamonds are gone: the player wants to know that.
bool ForgetLostSettings();
