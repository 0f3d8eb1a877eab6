/*
 * Raises heroes by one grade, in two ways. Advance asks WhyNotAdvance and only on 0 spends
 * reputation and resources. HeroMergeAlg spends a second hero instead and doesn't ask IsCanMerge
 * itself, so the caller must. The test and the merge share LosableTalent, so a trade that the test
 * counted on is also tried.
 */
#include "Merge.h"

#include <algorithm>
#include <vector>

#include "AchievementHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Random.h"
#include "Roster.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "logConfig.h"
#include "qualityConfig.h"

namespace {

constexpr int kYoungest = 12;

// In the order of their numbers; what only a special hero has stays with him.
std::vector<int> Talents(const Hero& hero, bool harmful) {
    std::vector<int> talents;
    for (const auto& [id, value] : hero.talents) {
        // Ids below 1 and ids without a giftConfig are passed over.
        const giftConfig* talent = id > 0 ? giftConfigMgr::Instance().Find(id) : nullptr;
        if (talent && talent->talentGroup != giftConfig::SpecialTalents && talent->harmful == harmful)
            talents.push_back(id);
    }
    return talents;
}

std::vector<int> Offered(const Hero& main, const Hero& material) {
    std::vector<int> talents = Talents(material, false);
    // What he has already is no gain, and taking it would overwrite his own value.
    std::erase_if(talents, [&](int id) { return main.talents.contains(id); });
    return talents;
}

}  // namespace

namespace Helper {

// Tests guild, reputation and resources in that order and answers with the first that fails. It
// changes nothing, so it can be asked at any time.
int WhyNotAdvance(const Hero& hero) {
    constexpr int guildTooLow = 2079, hardlyKnown = 2080, noMedal = 2081;
    const qualityConfig& grade = qualityConfigMgr::Instance()[hero.quality];
    if (hero.quality >= kBestGrade) return -1;
    if (DataManager::Instance()->BuildingLevel(Building::Guild) < grade.guildLevel) return guildTooLow;
    if (hero.reputation < grade.reputationCost) return hardlyKnown;
    return Lacking(grade.res) ? noMedal : 0;
}

int Advance(Hero& hero) {
    if (const int why = WhyNotAdvance(hero)) return why;
    DataManager& town = *DataManager::Instance();
    // The costs stand in the row of the grade he leaves, so it is fetched before the quality goes
    // up.
    const qualityConfig& grade = qualityConfigMgr::Instance()[hero.quality];
    hero.reputation -= grade.reputationCost;
    PayWith(grade.res);
    ++hero.quality;
    hero.UpdateAttr();
    town.achievements.UpdateAchievement(Quest::HeroQuality + hero.quality, -1, 1, true);
    town.WriteLog(Building::TownHall, kLog.Advanced(hero, GradeCode(hero.quality - 1), GradeCode(hero.quality)));
    return 0;
}

int MergeLevel(const Hero& main) {
    // A hero of grade 3 gets 30.
    return main.quality * 10;
}

// At the best grade there is nothing to rise to, so there a merge needs a trait to trade.
bool IsCanMerge(const Hero& main, const Hero& material) {
    return &main != &material && !material.IsSpecial() && material.level >= main.level &&
           material.quality >= main.quality && (main.quality < kBestGrade || LosableTalent(main, material) != -1);
}

// Either one suffices, so two heroes can each be better than the other; it is no order to sort by.
bool IsBetter(const Hero& hero, const Hero& than) {
    return hero.quality > than.quality || hero.BattleScore() > than.BattleScore();
}

// A third of what the other lacks to 100, from 1 to 33 years, but never below kYoungest. With a
// material of 40 it is 60 / 3 = 20 years; a main of 25 loses only 13 and is 12 again.
int MergeYears(const Hero& main, const Hero& material) {
    const int youth = 100 - material.age, years = youth < 3 ? 1 : std::min(youth / 3, 33);
    return std::clamp(main.age - kYoungest, 0, years);
}

int LosableTalent(const Hero& main, const Hero& material) {
    const std::vector<int> bad = Talents(main, true);
    return bad.empty() || Offered(main, material).empty() ? -1 : bad.front();
}

int HeroMergeAlg(Hero& main, Hero& material) {
    constexpr int chance = 49;  // of 0 to 100
    main.quality = std::min(main.quality + 1, kBestGrade);
    AchievementHelper::Instance()->UpdateAchievement(Quest::HeroQuality + main.quality, -1, 1, true);
    int gained = kNothingInherited;
    // An answer other than -1 also means that Offered is not empty, which the draw below relies
    // on.
    if (const int lost = LosableTalent(main, material); lost != -1) {
        const std::vector<int> offered = Offered(main, material);
        gained = offered[Random::Int(0, static_cast<int>(offered.size()) - 1)];
        if (Random::Int(0, 100) <= chance) {
            main.talents.erase(lost);
            main.talents[gained] = material.talents[gained];
        } else {
            gained = kFailed;
        }
    }
    main.age -= MergeYears(main, material);
    // The talents and the age of the material are read above, so he may go only now.
    RemoveHero(material);
    main.UpdateAttr();
    return gained;
}

}  // namespace Helper
