// What the farm cooks at once from its ingredients, and which crops it grows.
#pragma once

namespace Helper {

int MostPortions(int food);  // that the ingredients suffice for; 999 when it needs none
// False when it isn't one portion, or when coins or ingredients are short.
bool Cook(int food, int portions);

bool IsCropOpen(int ingredient);
void SwitchCrop(int ingredient);  // and saves
int CropOf(int ingredient);       // its row in the table of crops

}  // namespace Helper
