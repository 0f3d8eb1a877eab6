/*
 * Starts, times and ends the research of skills, which lives in the town's skill map.
 * ResearchSkill checks, takes the payment and records the new level with its start and length;
 * what is left is worked out from these and the clock whenever somebody asks. The record names the
 * new level from the start, so ResearchedLevel has to take one off while the time runs.
 * EndSkillResearch later clears the times and spreads the news.
 */
#include "ClassSkills.h"

#include <algorithm>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Messages.h"
#include "Storekeeping.h"
#include "TownView.h"
#include "skillConfig.h"

namespace {

DataManager& Town() {
    return *DataManager::Instance();
}

// Nothing when all is there.
std::string WhyNot(const skillConfig& level) {
    constexpr int building = 2022, materials = 2023, coins = 2024;
    // The first thing that is short is the one reported: the hall, then materials, then coins.
    if (Town().BuildingLevel(level.hallBuildingId) < level.researchBuildingLevel)
        return Helper::TextFromCode(building, level.researchBuildingLevel, Helper::GetBuildName(level.hallBuildingId));
    if (const MaterialCost* cost = Helper::Lacking(level.researchRes))
        return Helper::TextFromCode(materials, cost->num, DataHelper::FindMaterial(cost->id)->name);
    if (!Town().IsEnoughCoin(level.researchCoins)) return Helper::TextFromCode(coins, level.researchCoins);
    return {};
}

// Started at 1000 for 600 seconds, it has 300 left at 1300 and 0 at 1700. A record that isn't
// running gives 0 too.
int SecondsLeft(const skillInfo& research) {
    if (research.startTime < 1) return 0;
    return static_cast<int>(std::max<std::int64_t>(research.startTime + research.studySeconds - Clock::Seconds(), 0));
}

// The level stays, and without a start time it counts as researched in full.
void End(skillInfo& research) {
    research.startTime = research.studySeconds = 0;
}

}  // namespace

int Helper::ResearchedLevel(int skill) {
    const auto research = Town().skill.find(skill);
    if (research == Town().skill.end()) return 1;
    return research->second.level - (SecondsLeft(research->second) > 0);
}

int Helper::SkillResearchLeft(int hall) {
    const skillInfo* research = Town().CurStudyingSkill(hall);
    return research ? SecondsLeft(*research) : 0;
}

// Skill 500 at level 2 gives 502, the same sum under which StudyFee looks up the player's
// surcharge.
int Helper::ResearchedCode(int hall) {
    const skillInfo* research = Town().CurStudyingSkill(hall);
    return research && SecondsLeft(*research) > 0 ? research->skillId + research->level : 0;
}

void Helper::EndSkillResearch() {
    for (auto& [id, research] : Town().skill) {
        // Skips what was ended before, so each research is told of once.
        if (research.startTime < 1 || SecondsLeft(research) > 0) continue;
        End(research);
        if (const skillConfig* level = skillConfigMgr::Instance().Find(id, research.level))
            TownView::Current().NewsPass(kSkillResearched,
                                         TextFromCode(kSkillResearched, LevelAndName(level->level, level->name)));
    }
}

// Coins and materials aren't looked at here; ResearchSkill does that.
const skillConfig* Helper::NextResearch(int skill) {
    const int hall = skillConfigMgr::Instance().At(skill, 1).hallBuildingId;
    if (SkillResearchLeft(hall) > 0) return nullptr;
    const skillConfig* next = skillConfigMgr::Instance().Find(skill, ResearchedLevel(skill) + 1);
    return next && Town().BuildingLevel(hall) >= next->researchBuildingLevel ? next : nullptr;
}

std::string Helper::ResearchSkill(const skillConfig& level) {
    constexpr int another = 2100, known = 2101, tooEarly = 2102;
    if (SkillResearchLeft(level.hallBuildingId) > 0) return TextFromCode(another);
    const int researched = ResearchedLevel(level.id);
    if (level.level <= researched) return TextFromCode(known);
    // Levels can't be skipped: with 2 researched, only 3 gets through.
    if (level.level > researched + 1) return TextFromCode(tooEarly);
    if (std::string why = WhyNot(level); !why.empty()) return why;
    // Must come before the record is overwritten below, or the news of a finished but untold level
    // of this skill would be lost.
    EndSkillResearch();
    Town().PayCoins(level.researchCoins);
    PayWith(level.researchRes);
    Town().skill[level.id] = {level.level, level.researchSeconds, Clock::Seconds(), level.id};
    return {};
}

bool Helper::FinishSkillResearch(int hall) {
    const int left = SkillResearchLeft(hall);
    // Time that has run out costs nothing, and the record is left for EndSkillResearch to tell of.
    if (left == 0) return true;
    if (!Town().FinishNow(static_cast<float>(left))) return false;
    End(*Town().CurStudyingSkill(hall));
    return true;
}

int Helper::StudyFee(const skillConfig& skill) {
    return skill.studyFee + DataHelper::CountOf(Town().skillPrice, skill.id + skill.level);
}
