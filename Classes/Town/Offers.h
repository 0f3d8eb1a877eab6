// What heroes put on sale, and what stays on the player's shelf.
#pragma once

namespace Helper {

int AutoBuyEquEvent(int maxPercent);  // the month's purchase of heroes' goods; answers how many
int UpdateEquSellState();             // the day's withdrawal of unsold goods from the shelf; answers how many

}  // namespace Helper
