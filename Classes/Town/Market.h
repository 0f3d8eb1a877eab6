// What a portion of food or a potion costs the heroes.
#pragma once

namespace Helper {

// The price set for it; a good that has none yet gets this share of its worth.
int GetFoodPrice(int itemKey, float percent);

}  // namespace Helper
