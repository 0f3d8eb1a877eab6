// The mayor's advisor, who has something to say about the town. After a remark that subject rests for a while.
#pragma once
#include <map>
#include <string>

struct UIAssistant {
    static inline std::map<int, int> cd;  // seconds that a subject still rests, by its row in the advisor's table

    // For the launch: rests of different lengths, so that he does not say everything at once.
    static void InitAllCd();
    // For what happens once (an area opens, a request is filled): he mentions it now, unless he has enough on his mind
    // or has said the same about `who` already.
    static void CheckCondition(int type, int subType, const std::string& who);
};
