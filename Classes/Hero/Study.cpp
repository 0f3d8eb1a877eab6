/*
 * Rules for learning. A passive skill is stored under the row of its first level with the level as
 * value, and its offer lives in studyRecord: FreshStudySkill fills it and CompleteStudySkill takes
 * one row from it. A taken row is kept with its sign turned, which tells InitStudySkill to draw
 * again.
 */
#include "Study.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Random.h"
#include "Recruits.h"
#include "skillConfig.h"

// A studied skill is kept by the row of its first level.
static int FirstRow(int row) {
    // The last digit of a row is the level: 23 becomes 21.
    return row / 10 * 10 + 1;
}

namespace Helper {

int StudyFee(const skillConfig& skill) {
    return skill.studyFee + DataHelper::CountOf(DataManager::Instance()->skillPrice, skill.id + skill.level);
}

bool CanStudyNewSkill(int skillId, int level, int heroLevel) {
    const skillConfig& row = skillConfigMgr::Instance().At(skillId, level);
    return row.innate || heroLevel >= row.minHeroLevel;
}

bool CanStudyNewSkill(int code, std::map<int, int>& battleSkills, bool prune) {
    const int skill = skillConfig::IdOf(code);
    // The codes of one skill lie within ten of each other, so these two bounds enclose all the
    // levels that he knows.
    const auto from = battleSkills.lower_bound(skill), to = battleSkills.lower_bound(skill + 10);
    if (from == to) return true;
    const auto best = std::prev(to);
    const bool isNew = code > best->first;
    // With 121 and 122 known, code 123 clears both, and the caller has to add the new one; code
    // 122 clears only 121.
    if (prune) battleSkills.erase(from, isNew ? to : best);
    return isNew;
}

void GiftSkillList(const std::map<int, int>& skills, std::vector<int>& out) {
    // Matches the one row whose last digit follows the level he has: at level 2 the row ending in
    // 3, and for an unknown skill the row ending in 1.
    for (const giftConfig& gift : giftConfigMgr::Instance())
        if (gift.talentGroup < giftConfig::Traits && gift.id % 10 == DataHelper::CountOf(skills, FirstRow(gift.id)) + 1)
            out.push_back(gift.id);
}

}  // namespace Helper

void Hero::FreshStudySkill(int diamonds) {
    if (diamonds != 0) DataManager::Instance()->AddDiamond(diamonds, Flow::Spend);
    constexpr int offered = 3;
    std::vector<int> open;
    Helper::GiftSkillList(skills, open);
    studyRecord.clear();
    // Three or fewer are offered as they are, so the offer can also be empty.
    if (open.size() > offered)
        DataHelper::RandSeq(open, offered, studyRecord);
    else
        studyRecord = open;
}

void Hero::InitStudySkill() {
    if (studyRecord.empty() || std::ranges::any_of(studyRecord, [](int row) { return row < 0; })) FreshStudySkill(0);
}

int Hero::GetStudyPoint() const {
    std::map<int, int> studied = skills;
    return std::max(DataHelper::HeroSkillPointByExp(static_cast<float>(exp)) - DataHelper::HeroSkillPointUsed(studied),
                    0);
}

int Hero::GetStudyIndex() const {
    if (studyRecord.empty()) return -1;
    const auto known = std::ranges::find_if(studyRecord, [this](int row) { return skills.contains(row); });
    if (known != studyRecord.end()) return static_cast<int>(known - studyRecord.begin());
    return Random::Int(0, static_cast<int>(studyRecord.size()) - 1);
}

bool Hero::CompleteStudySkill(int index) {
    // A row that has been taken is negative, and so can't be taken twice.
    if (index < 0 || index >= static_cast<int>(studyRecord.size()) || studyRecord[index] < 0) return false;
    int& skill = skills[FirstRow(studyRecord[index])];
    // A new entry starts at 0 and becomes 1; a skill at 3 stays there.
    skill = std::clamp(skill + 1, 1, 3);
    studyRecord[index] *= -1;
    UpdateAttr();
    return true;
}
