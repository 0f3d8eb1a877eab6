// What heroes may learn next: battle skills in the hall of their class, level by level, and passive skills from an
// offer of three.
#pragma once
#include <map>
#include <vector>

class Hero;
struct skillConfig;

namespace Helper {

int GetSkillLevel(const Hero& hero, int skillId);  // of a battle skill; 1 when he has yet to learn it

bool CanStudyNewSkill(int skillId, int level, int heroLevel);  // that level of a battle skill is open to him
// Is this skill and level above all levels of it that he knows? `prune` drops those that it makes useless.
bool CanStudyNewSkill(int code, std::map<int, int>& battleSkills, bool prune);
void GiftSkillList(const std::map<int, int>& skills, std::vector<int>& out);  // passive skills, by their next level

// What he has studied can be forgotten for diamonds; then all his points are free again.
int StudyPointsUsed(const Hero& hero);
int ForgetPrice(const Hero& hero);
bool ForgetStudies(Hero& hero);  // false when diamonds are short
int OfferPrice();                // diamonds for three other skills to choose from
bool HasOtherOffer(const Hero& hero);
bool ChangeOffer(Hero& hero);  // false when he has no other, or diamonds are short

}  // namespace Helper
