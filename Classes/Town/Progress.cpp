// Daily tasks, the town's class, research, and the main quests of the seven areas.
#include <algorithm>

#include "ClassSkills.h"
#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "TimeHelper.h"
#include "TownView.h"
#include "dailyConfig.h"
#include "npcbufferConfig.h"
#include "wantedConfig.h"

namespace {

constexpr int kReached = 9;  // a daily task whose reward waits

}  // namespace

void DataManager::FitDaily() {
    // Slot 0 holds the day of the last reset and task ids index the rest, hence one more slot than
    // there are tasks.
    const std::size_t size = dailyConfigMgr::Instance().size() + 1;
    if (daily.size() < size) {
        daily.resize(size);
        daily[0] = Helper::GetDays(Helper::TimeHelper::Instance()->Now());
    }
    ResetDaily();
}

// What was reached and not claimed waits, and the new day has its own.
bool DataManager::ResetDaily() {
    const int today = Helper::GetDays(Helper::TimeHelper::Instance()->Now());
    if (daily[0] >= today) return false;
    daily[0] = today;
    // Claimed tasks are stored as negative numbers and start again at 0; progress that fell short
    // of the target carries over.
    for (std::size_t i = 1; i < daily.size(); ++i) daily[i] = std::max(daily[i], 0);
    for (const dailyConfig& task : dailyConfigMgr::Instance()) {
        if (daily[task.id] < task.target) continue;
        // A new record starts as reached, so the check below lets yesterday's reward through and
        // the count becomes 1. On later days it grows again only if the record's own progress has
        // reached the target since.
        earlierDailyInfo& earlier =
            earlierDaily.try_emplace(task.id, earlierDailyInfo{task.id, 0, kReached}).first->second;
        if (earlier.progress < task.target) continue;
        ++earlier.rewards;
        earlier.progress = 0;
    }
    return true;
}

std::int64_t DataManager::UpdateDaily(int id, int n) {
    const dailyConfig* task = dailyConfigMgr::Instance().Find(id);
    if (!task) return -1;
    const auto earlier = earlierDaily.find(id);
    // While an earlier reward waits, daily[id] must stay reached for ClaimDaily, so new progress
    // is counted in the earlier record instead.
    int& progress = earlier == earlierDaily.end() ? daily.at(id) : earlier->second.progress;
    // A negative number means claimed today, and further progress is ignored until the reset.
    if (progress >= 0) {
        progress = Added(progress, n);
        if (progress >= task->target) {
            progress = kReached;
            Events::Instance().Send(News::DailyTaskChanged, 1);
        }
    }
    // Target in the upper half, today's number in the lower: target 3 and progress 2 give (3 <<
    // 32) + 2. The unsigned cast keeps a claimed, negative number from spilling into the target.
    // An unknown id answers -1.
    return (std::int64_t{task->target} << 32) | static_cast<std::uint32_t>(daily[id]);
}

int DataManager::ClaimDaily(int id) {
    const dailyConfig* task = dailyConfigMgr::Instance().Find(id);
    if (!task || daily.at(id) < task->target) return 0;
    if (const auto earlier = earlierDaily.find(id); earlier == earlierDaily.end()) {
        // Below the target from now on, so a second claim on the same day pays nothing.
        daily[id] = -daily[id];
    } else if (--earlier->second.rewards < 1) {
        // With the last earlier reward paid, the progress gathered meanwhile becomes today's. If
        // it is already reached, the next call pays for it too.
        daily[id] = earlier->second.progress;
        earlierDaily.erase(earlier);
    }
    AddDiamond(task->rewardDiamonds, Flow::Gain);
    Events::Instance().Send(News::DailyTaskChanged);
    return task->rewardDiamonds;
}

void DataManager::CalTownClassValue() {
    // Rebuilt from nothing, since bonuses add up over the levels: at level 3 a kind is worth the
    // sum of its rows 1 to 3. Adding to the old values would count them twice.
    townClassValues.clear();
    for (int level = 1; level <= townClassLevel; ++level)
        for (const auto& [kind, amount] : townclassConfigMgr::Instance()[level].bonuses)
            if (amount != 0) townClassValues[static_cast<int>(kind)] += amount;
}

int DataManager::TownClassValue(townclassConfig::BonusKind kind) const {
    const auto found = townClassValues.find(static_cast<int>(kind));
    return found == townClassValues.end() ? 0 : found->second;
}

void DataManager::FinishownClassUpdate() {
    ++townClassLevel;
    CalTownClassValue();
}

void DataManager::CheckTownUpdate() {
    for (auto& [id, end] : townup)
        if (end > 0 && end <= Clock::Seconds()) {
            // Zero marks the research as done, so its news is passed once and later calls skip it.
            end = 0;
            constexpr int news = Helper::kTechnologyResearched;
            if (const npcbufferConfig* technology = npcbufferConfigMgr::Instance().Find(id))
                TownView::Current().NewsPass(news, Helper::TextFromCode(news, technology->name));
        }
    Helper::EndSkillResearch();
}

DataManager::mainQuestInfo& DataManager::MainQuest(int id) {
    // Creates the quest when it is first asked for, so even reading a star through
    // GetMainQuestStar can add an entry. GetMainQuestStateLevel only looks, and takes a missing
    // quest as 0 points.
    return mainQuestInfoMap.try_emplace(id, mainQuestInfo{id, 0, 0, 100}).first->second;
}

int DataManager::GetMainQuestStateLevel(int id) const {
    const auto quest = mainQuestInfoMap.find(id);
    const int points = quest == mainQuestInfoMap.end() ? 0 : quest->second.statePoints;
    // The bounds belong to the lower level: 70 points give 2, 71 give 3.
    return points > 90 ? 4 : points > 70 ? 3 : points > 50 ? 2 : points > 20 ? 1 : 0;
}

int DataManager::GetMainQuestStar(int id) {
    return MainQuest(id).star;
}

void DataManager::SetMainQusetStar(int id, int star) {
    MainQuest(id).star = star;
}

void DataManager::AddMainQuestStatePoint(int id, int points) {
    // Reaches quests that already have an entry, with -1 standing for all of those; an id without
    // one gains nothing.
    for (auto& [key, quest] : mainQuestInfoMap)
        if (id == -1 || id == key) quest.statePoints = std::min(Added(quest.statePoints, points), 100);
}

int DataManager::GetMainQusetPrice(int id, bool scaled) {
    const auto& dungeons = wantedConfigMgr::Instance();
    const auto dungeon = std::ranges::find(dungeons, id, &wantedConfig::area);
    const int price = dungeon == dungeons.end() ? 0 : dungeon->price;
    // A price of 200 at 150 percent becomes 300. An area without a dungeon costs 0.
    return scaled ? Cut(static_cast<float>(price) * static_cast<float>(MainQuest(id).pricePercent) / 100) : price;
}
