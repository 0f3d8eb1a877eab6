// What waits for the mayor in each building. His map shows it over the house, the room on its buttons.
#pragma once
#include <array>
#include <vector>

struct skillConfig;

namespace Helper {

enum class Sign { None = -1, Short = 1, Ready = 2 };  // something is missing; something can be collected or decided
using Signs = std::array<Sign, 3>;                    // by the buttons of the room that carry them

Signs CheckState(int building);  // none while it does not stand
Sign Strongest(const Signs& signs);

// The next levels of skills that this hall can research and the town can pay now, for heroes who are old enough.
std::vector<const skillConfig*> LessonsToResearch(int hall);

}  // namespace Helper
