// What the town must have reached for its next star.
#pragma once
#include <array>
#include <string_view>

struct Requirement {
    int current = -1, required = 0;  // 0: nothing is asked for
    std::string_view text;
    bool IsMet() const { return current >= required; }
};

namespace Helper {
Requirement CheckQuest(int quest);
}

class TownClassHelper {
public:
    // The requirements of a class of the table, in the order of the screen; an empty place asks for nothing.
    static std::array<Requirement, 6> Requirements(int classRow);
    static bool CheckTownUpdate(int classRow);  // all of them are met
    static bool StepUp();                       // pays for the next class; false when it can't be had
};
