/*
 * Tells which research the town may start, starts it against coins and materials, and measures
 * what is left of it. The stored figure is the moment when it ends, so nothing has to tick:
 * ResearchLeft subtracts the clock when asked. StartResearch and FinishResearch both build on that
 * answer.
 */
#include "Research.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Messages.h"
#include "NpcBufferHelper.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

namespace {
constexpr int kOneRuns = 2116;
}  // namespace

std::optional<int> Helper::ResearchLeft(int research) {
    const auto& studied = DataManager::Instance()->townup;
    const auto found = studied.find(research);
    if (found == studied.end()) return std::nullopt;
    // The cast cuts fractions: 12.9 seconds left give 12, and the last part of a second already
    // counts as finished.
    return std::max(static_cast<int>(static_cast<double>(found->second) - Clock::Now()), 0);
}

std::vector<int> Helper::OfferedResearch() {
    const DataManager& town = *DataManager::Instance();
    const int workshop = std::max(town.BuildingLevel(Building::Workshop), 1);
    std::vector<const npcbufferConfig*> offered;
    for (const npcbufferConfig& row : npcbufferConfigMgr::Instance()) {
        const int keeper = town.BuildingLevel(row.npc);
        if (!row.hide && workshop >= row.needLv && keeper >= std::max(row.needLv, 1)) offered.push_back(&row);
    }
    // False sorts before true, so rows for which IsUpdateOk holds come last. The stable sort keeps
    // the table's order within a keeper.
    std::ranges::stable_sort(offered, {},
                             [](const npcbufferConfig* row) { return std::pair(IsUpdateOk(row->id), row->npc); });
    std::vector<int> ids;
    for (const npcbufferConfig* row : offered) ids.push_back(row->id);
    return ids;
}

int Helper::StartResearch(int research) {
    DataManager& town = *DataManager::Instance();
    const npcbufferConfig* row = npcbufferConfigMgr::Instance().Find(research);
    if (Heler::IsHasTownUpdate()) return kOneRuns;
    if (!row || !town.IsEnoughCoin(row->coin)) return kNoCoins;
    // An optional that holds 0 is still true, so what was studied before is refused even after it
    // ended. The checks all stand before the first payment.
    if (ResearchLeft(research) || Lacking(row->res)) return kNoMaterials;
    PayWith(row->res);
    town.PayCoins(row->coin);
    town.StartTownUpdate(research, static_cast<std::int64_t>(Clock::Now() + row->time));
    return 0;
}

bool Helper::FinishResearch(int research) {
    const int left = ResearchLeft(research).value_or(0);
    if (left == 0) return true;
    if (!DataManager::Instance()->FinishNow(static_cast<float>(left))) return false;
    DataManager::Instance()->FinishTownUpdate(research);
    return true;
}
