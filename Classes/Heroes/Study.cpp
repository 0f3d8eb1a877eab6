/*
 * Looks after two kinds of learning. Battle skills are keys in an ordered map, where the levels of
 * one skill lie next to each other; passive skills are counted by level in `skills`.
 * FreshStudySkill fills studyRecord with an offer, CompleteStudySkill raises the chosen skill and
 * turns its row negative, and InitStudySkill draws again once it finds such a row or no offer.
 */
#include "Study.h"

#include <algorithm>
#include <utility>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Maths.h"
#include "Random.h"
#include "Recruits.h"
#include "buildingConfig.h"
#include "skillConfig.h"

static constexpr std::size_t kOffered = 3;

// A studied skill is kept by the row of its first level.
static int FirstRow(int row) {
    // Rows 21, 22 and 23 all give 21.
    return row / 10 * 10 + 1;
}

namespace Helper {

int GetSkillLevel(const Hero& hero, int skillId) {
    // The first key above the id is the lowest level he has of this skill, or belongs to another
    // skill, which is why IdOf is compared.
    const auto known = hero.battleSkills.upper_bound(skillId);
    const bool learned = known != hero.battleSkills.end() && skillConfig::IdOf(known->first) == skillId;
    return learned ? skillConfig::LevelOf(known->first) : 1;
}

int StudyPointsUsed(const Hero& hero) {
    std::map<int, int> studied = hero.skills;
    // Capped by what his experience gives, as GetStudyPoint is by 0. With 7 points used and 5
    // earned, this says 5 and GetStudyPoint 0; with 3 used, 3 and 2.
    return std::min(DataHelper::HeroSkillPointUsed(studied),
                    DataHelper::HeroSkillPointByExp(static_cast<float>(hero.exp)));
}

int ForgetPrice(const Hero& hero) {
    return Cut(Series("Gift.RefreshGiftCostD", StudyPointsUsed(hero)));
}

bool ForgetStudies(Hero& hero) {
    // The price depends on the studied skills, so it has to be taken before they are cleared.
    const int price = ForgetPrice(hero);
    if (!DataManager::Instance()->IsEnoughDiamond(price)) return false;
    DataManager::Instance()->PayDiamonds(price);
    hero.recordFlag = 0;
    hero.skills.clear();
    hero.studyRecord.clear();
    hero.UpdateAttr();
    return true;
}

int OfferPrice() {
    return Whole("Gift.RefreshCostD");
}

bool HasOtherOffer(const Hero& hero) {
    std::vector<int> open;
    GiftSkillList(hero.skills, open);
    // Up to three open skills are all on offer already, so only a fourth makes another choice
    // possible.
    return open.size() > kOffered;
}

bool ChangeOffer(Hero& hero) {
    if (!HasOtherOffer(hero) || !DataManager::Instance()->CanPayDiamonds(OfferPrice())) return false;
    // The payment happens in FreshStudySkill; here it is only checked that he can have something
    // for it.
    hero.FreshStudySkill(OfferPrice());
    return true;
}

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
    // Knowing levels 1 and 2, a code for level 3 removes both, while one for level 1 leaves just
    // level 2. The new code isn't added here, and the map may shrink even when the answer is
    // false.
    if (prune) battleSkills.erase(from, isNew ? to : best);
    return isNew;
}

void GiftSkillList(const std::map<int, int>& skills, std::vector<int>& out) {
    // The last digit of a row is its level: with level 2 stored under 21, only row 23 fits. Rows
    // are appended, so `out` should come in empty.
    for (const giftConfig& gift : giftConfigMgr::Instance())
        if (gift.talentGroup < giftConfig::Traits && gift.id % 10 == DataHelper::CountOf(skills, FirstRow(gift.id)) + 1)
            out.push_back(gift.id);
}

}  // namespace Helper

void Hero::FreshStudySkill(int diamonds) {
    if (diamonds != 0) DataManager::Instance()->AddDiamond(diamonds, Flow::Spend);
    std::vector<int> open;
    Helper::GiftSkillList(skills, open);
    const std::vector<int> before = std::exchange(studyRecord, open);
    // studyRecord starts as the whole open list, which forces a first draw when there are more
    // than three. Draws repeat until the three differ from the former offer, whatever their order;
    // with three or fewer the list stays whole.
    while (open.size() > kOffered && (studyRecord == open || std::ranges::is_permutation(studyRecord, before))) {
        studyRecord.clear();
        DataHelper::RandSeq(open, kOffered, studyRecord);
    }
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
    // A skill he has already begun goes first; only without one does chance decide.
    const auto known = std::ranges::find_if(studyRecord, [this](int row) { return skills.contains(FirstRow(row)); });
    if (known != studyRecord.end()) return static_cast<int>(known - studyRecord.begin());
    return Random::Int(0, static_cast<int>(studyRecord.size()) - 1);
}

bool Hero::CompleteStudySkill(int index) {
    if (index < 0 || index >= static_cast<int>(studyRecord.size()) || studyRecord[index] < 0) return false;
    // A skill he lacks starts at 0 here and becomes 1. Study points aren't checked in this method.
    int& skill = skills[FirstRow(studyRecord[index])];
    skill = std::clamp(skill + 1, 1, 3);
    // The negative row keeps its place in the offer but can't be studied a second time.
    studyRecord[index] *= -1;
    UpdateAttr();
    return true;
}
