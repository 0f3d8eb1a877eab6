// What heroes may learn next: battle skills in the hall of their class, level by level, and passive skills from an
// offer of three.
#pragma once
#include <map>
#include <vector>

struct skillConfig;

namespace Helper {

int StudyFee(const skillConfig& skill);                        // with what the player adds to it
bool CanStudyNewSkill(int skillId, int level, int heroLevel);  // that level of a battle skill is open to him
// Is this skill and level above all levels of it that he knows? `prune` drops those that it makes useless.
bool CanStudyNewSkill(int code, std::map<int, int>& battleSkills, bool prune);
void GiftSkillList(const std::map<int, int>& skills, std::vector<int>& out);  // passive skills, by their next level

}  // namespace Helper
