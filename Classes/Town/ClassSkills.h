// What the class halls research: the skills of their classes, level by level. Heroes learn there what is researched,
// and pay for it. Each hall researches one thing at a time, by the device's clock, so it goes on while the game is
// closed.
#pragma once
#include <string>

struct skillConfig;

namespace Helper {

int ResearchedLevel(int skill);   // the first one comes by itself
int SkillResearchLeft(int hall);  // seconds; 0 when nothing is researched there, or not any more
int ResearchedCode(int hall);     // skill + level; 0 for nothing
void EndSkillResearch();          // tells of what the halls have finished

// The level of a skill that its hall could research now; null while it is busy or too small, or when nothing is left.
const skillConfig* NextResearch(int skill);
std::string ResearchSkill(const skillConfig& level);  // why not, in words; nothing when it has begun
bool FinishSkillResearch(int hall);                   // for diamonds; false when they are short
int StudyFee(const skillConfig& skill);               // what a hero pays there, with what the player adds to it

}  // namespace Helper
