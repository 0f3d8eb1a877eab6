// The mayor's advisor, who writes him letters about the town. After a letter its subject rests for a while.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "assistantConfig.h"

class Hero;
struct materialConfig;

namespace Advisor {

// What a letter is about, where its subject alone doesn't say it: a hero, a material or just a name.
struct About {
    std::string name;
    int id = 0;
};
About Of(const Hero& hero);
About Of(const materialConfig& material);

inline std::map<int, int> cd;  // seconds that a subject still rests, by its row in the advisor's table

// For the launch: rests of different lengths, so that he does not write about everything at once.
void InitAllCd();
// Each minute he looks around, unless many letters wait already.
void CheckCondition();
// For what happens once (an area opens, a request is filled): he writes now, unless a letter about it lies there.
void CheckCondition(int type, int subType, const About& about = {});

// Is there a reason to write about that subject, and about whom or what? (Concerns.cpp)
std::optional<About> Concern(const assistantConfig& subject);

}  // namespace Advisor
