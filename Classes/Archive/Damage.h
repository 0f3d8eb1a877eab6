// What a save slot holds. A town of which something can't be read any more, because the disk has damaged it, is neither
// entered nor saved over until it is repaired: then everything else opens.
#pragma once
#include <string>
#include <string_view>
#include <vector>

enum class SlotState {
    Empty,
    Sound,
    Damaged,
    OtherKey,   // its town was stored with one that isn't ZLibHelper::key
    NewerGame,  // has packed the copy; this one would lose part of it
};
SlotState StateOf(int slot);
SlotState StateOf(std::string_view copy);  // of a slot, on the server

struct Damage {
    std::vector<std::string> keys;     // as the store calls them
    std::vector<std::string> missing;  // the same for the player: "Buildings and research", "3 adventurers"
};

Damage DamageOf(int slot);     // none while it needs another key; also what a former town has left in an empty slot
bool HasLostValues(int slot);  // that is damage too, and quickly known

// In the slot that is open: what can't be read is given up, so that the rest can be loaded.
void GiveUp(const Damage& damage);

// For Store::Open, when the file was damaged: what a town has lost without a trace counts as its damage, too, and what
// belongs to no town, such as the volumes, starts anew.
void SettleRescue(const std::string& keptAs, bool knowsLostKeys);
bool TellOfRescue();  // the player, and only once; false when there was none
