// The materials that the town has come to know. Only these can be asked for, bought and cooked.
#pragma once

namespace Helper {

void CheckNewMaterial(int materialId);  // tells the player of one that nobody knew yet

}  // namespace Helper
