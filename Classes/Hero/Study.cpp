#include "Study.h"

#include "skillConfig.h"

namespace Helper {

bool CanStudyNewSkill(int skillId, int level, int heroLevel) {
    const skillConfig& row = skillConfigMgr::Instance().At(skillId, level);
    return row.innate || heroLevel >= row.minHeroLevel;
}

bool CanStudyNewSkill(int code, std::map<int, int>& battleSkills, bool prune) {
    const int skill = skillConfig::IdOf(code);
    const auto from = battleSkills.lower_bound(skill), to = battleSkills.lower_bound(skill + 10);
    if (from == to) return true;
    const auto best = std::prev(to);
    const bool isNew = code > best->first;
    if (prune) battleSkills.erase(from, isNew ? to : best);
    return isNew;
}

}  // namespace Helper
