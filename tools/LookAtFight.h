// A fight for tools/look: these classes against that army.
#pragma once
#include <string>
#include <vector>

class Window;

struct FightToShow {
    std::vector<int> classes;      // of up to five heroes
    int level = 30;                // theirs
    std::vector<int> armies;       // fought one after the other; without any, whoever lives on the first floor
    int phase = 0;                 // of the day
    std::vector<int> skills;       // codes; all heroes use the same, and each has a row of its own
    std::vector<float> moments{};  // to draw, in seconds since the armies have met
    int strike = 0;                // which blow of the heroes to draw as a row of moments; below 0: of the monsters
};
bool LookAtFight(Window& window, const FightToShow& fight, const std::string& target);
