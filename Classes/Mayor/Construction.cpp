// What happens when a building has been raised to its next level.
#include <algorithm>

#include "Advisor.h"
#include "Clock.h"
#include "DataManager.h"
#include "News.h"
#include "Requests.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "logConfig.h"

// An endTime below 1 means that nothing is being built, and one still to come that it isn't ready.
// Both leave the building as it is.
bool DataManager::CompleteBuilding(int id, bool tip) {
    const auto site = build.find(id);
    if (site == build.end() || site->second.endTime < 1 || site->second.endTime > Clock::Seconds()) return false;
    const int level = site->second.level + 1;
    // Clearing the end time along with raising the level makes a second call return false, so
    // nothing is rewarded twice.
    site->second = {level, 0, 0};

    // A level without a row in the table is still reached, but brings no experience, log entry or
    // visitors to trade with.
    if (const buildingConfig* row = buildingConfigMgr::Instance().Find(id, level)) {
        AddWorldExp(row->worldExp, false, tip);
        WriteLog(Building::TownHall, kLog.Built(level, BuildingCode(id), row->worldExp));
        buildTradeInfo& trade = buildTradeInfoMap[id];
        trade.buildingId = id;
        trade.upgradeVisitors = row->needVisitor;
    }
    if (id == Building::Workshop && level == 1) Advisor::CheckCondition(assistantConfig::NewWorkshop, 1);
    if (id == Building::TownHall) {
        achievements.UpdateAchievement(Quest::TownHallLevel, -1, level, false);
        TownView::Current().HeroesChanged();
    }
    if (id == Building::Bank) UpdateBankTicket();
    if (id == Building::Farm) Helper::DiscoverCrops();
    Events::Instance().Send(News::BuildingCompleted, id);
    return true;
}

void DataManager::CompleteBuildings(bool tip) {
    // The ids are copied first, so the loop holds no iterator into the map while completing a
    // building sends its news.
    std::vector<int> ids;
    for (const auto& [id, building] : build) ids.push_back(id);
    for (const int id : ids)
        if (CompleteBuilding(id, tip)) Announce(id);
}
