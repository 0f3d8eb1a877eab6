/*
 * Describes how buildings, their trade figures and the research are stored. The first two are
 * built from lists of fields, while research has its own pair of functions for a flat list of ids
 * and end times.
 */
#include <algorithm>

#include "Sections.h"
#include "buildingConfig.h"

namespace {

using Town = DataManager;
using Trade = Town::buildTradeInfo;

std::string WriteResearch(const Town& town) {
    std::vector<std::int64_t> numbers;
    for (const auto& [id, end] : town.townup) numbers.insert(numbers.end(), {id, end});
    return Flat("v2", numbers);
}

void ReadResearch(Town& town, const Json& root) {
    const Json numbers = root["v2"];
    town.townup.clear();
    // The condition i + 1 drops a last id that has no end time: 3, 100, 4 gives just 3 with 100.
    for (int i = 0; i + 1 < numbers.Size(); i += 2) town.townup[numbers[i].Int()] = numbers[i + 1].Long();
}

void HoldLevels(Town& town) {
    for (auto& [id, building] : town.build) {
        // The last row of the group sets the highest level. A building without rows falls to level
        // 0.
        const auto levels = buildingConfigMgr::Instance().Group(id);
        building.level = std::clamp(building.level, 0, levels.empty() ? 0 : levels.back().level);
    }
}

const Section kSections[] = {
    SetRight(StoreByKey("build", &Town::build, &buildingInfo::level, &buildingInfo::state, &buildingInfo::endTime),
             HoldLevels),
    StoreRecords<0>("buildTradeInfo", "v2", &Town::buildTradeInfoMap, &Trade::buildingId, &Trade::visitors,
                    &Trade::trades, &Trade::tradeCoins, &Trade::upgradeVisitors),
    {"townup", WriteResearch, ReadResearch},
};

}  // namespace

std::span<const Section> BuildingSections() {
    return kSections;
}
