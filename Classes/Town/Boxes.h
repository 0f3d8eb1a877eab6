#pragma once
#include "truesureboxConfig.h"

// What comes out of boxes. A box gives each of its treasure boxes a chance of its own, a treasure box gives one of its
// entries by weight, and that may be another treasure box. The drops are only drawn here; nobody has them yet, but the
// town knows a material from the moment it drops.

using Drops = std::vector<Reward>;  // the same item of the same kind stands in it once

// Of every chance so much is left, and so many percent are added to it.
void boxDrop(int boxId, Drops& drops, int bonus = 0, float left = 1);
void trueBoxDrop(int trueBoxId, Drops& drops);
void trueBoxDrop(const truesureboxConfig::Entry& entry, int chance, Drops& drops);

namespace Helper {

// Adds what the box may hold, for the player to look at: each item once and without a count, nested boxes unopened.
void GetBoxDrop(Drops& list, int boxId);

}  // namespace Helper
