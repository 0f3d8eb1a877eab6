// A fight for tools/look: these classes against that army.
#pragma once
#include <string>
#include <vector>

class Window;

struct FightToShow {
    std::vector<int> classes;  // of up to nine heroes
    int army = 0;              // 0: whoever lives on the first floor
    int skill = 0;             // a code that all heroes use whenever they can
    float after = 0;           // seconds since the armies have met
    int strikes = 0;           // the how manieth blow to draw as a row of moments, 0 for none
    int level = 30;
};
bool LookAtFight(Window& window, const FightToShow& fight, const std::string& target);
