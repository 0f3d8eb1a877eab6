// The mayor's advisor, who has something to say about the town. After a remark that subject rests for a while.
#pragma once
#include <map>

struct UIAssistant {
    static inline std::map<int, int> cd;  // seconds that a subject still rests, by its row in the advisor's table

    // For the launch: rests of different lengths, so that he does not say everything at once.
    static void InitAllCd();
};
