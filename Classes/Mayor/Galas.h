// Festivals: the mayor pays for so many heroes, drawn by lot among those who can gain by it.
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace Helper {

int GalasLeft();           // that can be held this month
int MostGuests(int gala);  // who can be paid for; one that brings visitors is held once, for the whole town
// A line for all that was gained. Nothing when it can't be paid or the month has seen enough of them.
std::optional<std::vector<std::string>> DoGalaEvent(int gala, int heroes);

}  // namespace Helper
