// The keepers of the buildings and the gods of the church, and how they rise.
#pragma once

void UpdateNpcExp(int npc, int amount);

namespace Helper {

float NpcBuff(int npc, int kind);  // the bonuses of that kind at the keeper's level
float NpcBuff(int kind);           // of all keepers
int Blessing(int god);             // percent, of what he raises in who prays to him
void UpdatePrayLevel(int maxLevel, int prayId, int points);

}  // namespace Helper
