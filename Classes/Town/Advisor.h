// The mayor's advisor, who writes him letters about the town. After a letter its subject rests for a while, which
// begins when the letter has gone.
#pragma once
#include <map>
#include <string>

#include "assistantConfig.h"

struct materialConfig;

namespace Advisor {

// What a letter is about, where its subject alone doesn't say it. The name is a code as in the log (TownLog.h), so that
// he speaks the language of whoever reads it.
struct About {
    std::string name;
    int id = 0;
};
About Of(const materialConfig& material);

inline std::map<int, int> cd;  // seconds that a subject still rests, by its row in the advisor's table

// For the launch: rests of different lengths, so that he does not write about everything at once.
void InitAllCd();
// For what happens once (an area opens, a request is filled): he writes now, unless a letter about it lies there.
void CheckCondition(int type, int subType, const About& about = {});

bool HasTime();  // few letters wait
void Post(const assistantConfig& subject, const About& about);

}  // namespace Advisor
