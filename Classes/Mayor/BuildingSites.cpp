/*
 * Works out what a building's next level needs, and begins or hurries the work on it. NextLevel
 * supplies the row of costs and conditions, the two forms of CheckBuildState judge it, and
 * FilterBuildByState sorts the listed buildings by that judgement. StartBuilding goes through the
 * conditions itself, then pays and writes state and end time into the town's build map. From then
 * on the remaining time is read from that entry, until DataManager::CompleteBuilding is called.
 */
#include "BuildingSites.h"

#include <algorithm>

#include "Clock.h"
#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Messages.h"
#include "News.h"
#include "Storekeeping.h"
#include "buildingConfig.h"

namespace {

constexpr int kLastListed = 25, kNeverListed = 22;
constexpr int kHallTooLow = -2, kWorldTooLow = -1;

DataManager& Town() {
    return *DataManager::Instance();
}

bool IsWorkedOn(int id) {
    // Uses find, since the index operator would add an entry for a building that was merely asked
    // about.
    const auto found = Town().build.find(id);
    return found != Town().build.end() && found->second.state == 1;
}

}  // namespace

std::vector<int> Helper::ListedBuildings() {
    std::vector<int> ids;
    // The table has a row for each level, so taking level 1 alone lists a building once.
    for (const buildingConfig& row : buildingConfigMgr::Instance())
        if (row.level == 1 && row.type <= kLastListed && row.type != kNeverListed) ids.push_back(row.type);
    std::ranges::sort(ids);
    return ids;
}

// Counts upwards from level 1 and stops at the first gap in the table. An unknown building has 0
// levels, and the world's limit cuts off what lies above it.
int Helper::GetBuildMaxLv(int id) {
    int levels = 0;
    while (buildingConfigMgr::Instance().Find(id, levels + 1)) ++levels;
    return std::min(levels, Whole("World.TownLvMax"));
}

const buildingConfig& Helper::NextLevel(int id) {
    // An empty row that lives as long as the program, so that the returned reference stays valid
    // when nothing is found.
    static const buildingConfig none;
    const buildingConfig* row =
        buildingConfigMgr::Instance().Find(id, std::min(Town().BuildingLevel(id) + 1, GetBuildMaxLv(id)));
    return row ? *row : none;
}

// The world is asked before the hall, so it is the one named when both are too low. A 2 means that
// a hall was needed and is there, a 1 that only the world's level counted. A level without a row
// or without conditions gives 0.
int Helper::CheckBuildState(int id, int level) {
    const buildingConfig* row = buildingConfigMgr::Instance().Find(id, level);
    if (!row) return 0;
    if (row->needWorldLv > 0 && Town().worldLevel < row->needWorldLv) return kWorldTooLow;
    const bool needsHall = row->preBuild >= 1 && row->preBuildLv >= 1;
    if (needsHall && Town().BuildingLevel(row->preBuild) < row->preBuildLv) return kHallTooLow;
    return needsHall ? 2 : row->needWorldLv > 0 ? 1 : 0;
}

int Helper::CheckBuildState(int id) {
    const int level = Town().BuildingLevel(id);
    // Work under way is judged first and only by the diamonds for its remaining time; the costs of
    // the next level no longer matter.
    if (IsWorkedOn(id)) return Town().IsEnoughDiamond(DataHelper::FastBuilding(BuildSeconds(id))) ? 1 : -1;
    if (level >= GetBuildMaxLv(id) || CheckBuildState(id, level + 1) < 1) return 0;
    const buildingConfig& next = NextLevel(id);
    const int kind = level == 0 ? 3 : 2;
    // The sign tells whether materials and coins suffice: a raise that can't be paid for is -2, a
    // first building that can is 3.
    return !Lacking(next.res) && Town().IsEnoughCoin(next.coin) ? kind : -kind;
}

// Each listed building goes into exactly one of the lists, which are added to and not emptied
// first. Work under way counts as ready even when the diamonds to finish it are short.
bool Helper::FilterBuildByState(std::vector<int>& ready, std::vector<int>& lacking, std::vector<int>& rest) {
    for (const int id : ListedBuildings()) {
        const int state = CheckBuildState(id);
        const bool canBegin = state > 0 && VisitorsMissing(id) == 0;
        (IsWorkedOn(id) || canBegin ? ready : state != 0 ? lacking : rest).push_back(id);
    }
    return !ready.empty();
}

std::string Helper::BuildCondition(int id) {
    const buildingConfig& next = NextLevel(id);
    switch (CheckBuildState(id, next.level)) {
        case kWorldTooLow:
            return TextFromCode(kWorldLevel, next.needWorldLv);
        case kHallTooLow:
            return LevelAndName(next.preBuildLv, GetBuildName(next.preBuild));
        default:
            return {};
    }
}

// A building without an account has had no visitors yet. If 50 are needed and 30 were counted, 20
// are missing; a surplus gives 0.
int Helper::VisitorsMissing(int id) {
    const auto found = Town().buildTradeInfoMap.find(id);
    const int counted = found == Town().buildTradeInfoMap.end() ? 0 : found->second.upgradeVisitors;
    return std::max(NextLevel(id).needVisitor - counted, 0);
}

// The town's value is a factor on the configured time: at 0.5, 600 seconds become 300. Fractions
// are dropped.
int Helper::WholeBuildSeconds(int id) {
    return static_cast<int>(EntityManager::Instance()->SkillBuildTime() * static_cast<float>(NextLevel(id).buildTime));
}

int Helper::BuildSeconds(int id) {
    if (IsWorkedOn(id)) return static_cast<int>(std::max<std::int64_t>(Town().build[id].endTime - Clock::Seconds(), 0));
    return WholeBuildSeconds(id);
}

// Everything that can refuse comes before the first payment, so a refusal costs nothing.
std::string Helper::StartBuilding(int id) {
    constexpr int oneAtATime = 2064, noHall = 2060, noWorld = 2061;
    if (Town().BuildingSite() != -1) return TextFromCode(oneAtATime);
    if (Town().BuildingLevel(id) >= GetBuildMaxLv(id)) return {};
    const buildingConfig& next = NextLevel(id);
    const int condition = CheckBuildState(id, next.level);
    if (condition < 0) return TextFromCode(condition == kHallTooLow ? noHall : noWorld);
    if (Lacking(next.res)) return TextFromCode(kNoMaterials);
    if (!Town().IsEnoughCoin(next.coin)) return TextFromCode(kNoCoins);
    if (const int missing = VisitorsMissing(id)) return TextFromCode(kVisitorsNeeded, missing);

    // Has to be read before the state is set to 1. After that BuildSeconds would answer from the
    // end time, which is not yet written.
    const int seconds = BuildSeconds(id);
    Town().PayCoins(next.coin);
    PayWith(next.res);
    buildingInfo& site = Town().build[id];
    site.state = 1;
    site.endTime = Clock::Seconds() + seconds;
    Events::Instance().Send(News::BuildingStarted, id);
    // Work that takes less than a second is completed at once instead of waiting for its end time.
    if (seconds < 1) Town().CompleteBuilding(id, true);
    return {};
}

// A building that nobody works on counts as finished, and no diamonds are asked for.
bool Helper::FinishBuilding(int id) {
    if (!IsWorkedOn(id)) return true;
    if (!Town().FinishNow(static_cast<float>(BuildSeconds(id)))) return false;
    // Puts the end far into the past before the completion is called, so that no time remains on
    // the entry.
    Town().build[id].endTime = 1;
    return Town().CompleteBuilding(id, true);
}
