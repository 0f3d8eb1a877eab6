#include "Life.h"

#include <algorithm>

#include "BattleManager.h"
#include "EntityManager.h"

// Battles come first, so that heroes whose battle has ended go on at once. They take smaller steps than lives do.
void Life::Live(float seconds) {
    constexpr float longest = 0.5f;
    for (float left = seconds; left > 0; left -= longest) BattleManager::Instance()->Update(std::min(left, longest));
    EntityManager::Instance()->Update(seconds);
}
