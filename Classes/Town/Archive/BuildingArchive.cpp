/*
 * Turns buildings, their trade records and the research into the texts of three sections and back.
 * Each entry of the table joins a key with its writer and reader, and Sections() merges the table
 * with those of the other topics. Numbers lie in a flat list, so writer and reader must name the
 * fields in the same order.
 */
#include <algorithm>

#include "Sections.h"
#include "buildingConfig.h"

namespace {

using Town = DataManager;
using Trade = Town::buildTradeInfo;

std::string WriteBuildTrade(const Town& town) {
    Groups::Numbers numbers;
    // Records with a negative building id are not written.
    for (const auto& [id, trade] : town.buildTradeInfoMap)
        if (trade.buildingId >= 0)
            Groups::Put(numbers, trade, &Trade::buildingId, &Trade::visitors, &Trade::trades, &Trade::tradeCoins,
                        &Trade::upgradeVisitors);
    return Flat("v2", numbers);
}

std::string WriteResearch(const Town& town) {
    std::vector<std::int64_t> numbers;
    for (const auto& [id, end] : town.townup) numbers.insert(numbers.end(), {id, end});
    return Flat("v2", numbers);
}

void ReadResearch(Town& town, const Json& root) {
    const Json numbers = root["v2"];
    town.townup.clear();
    // Numbers come in pairs of id and end. An odd one at the end is ignored: five numbers give two
    // entries.
    for (int i = 0; i + 1 < numbers.Size(); i += 2) town.townup[numbers[i].Int()] = numbers[i + 1].Long();
}

void ReadBuildings(Town& town, const Json& root) {
    Groups::IntoKeyed(town.build, Groups::ReadEither(root, "v2", 4), &buildingInfo::level, &buildingInfo::state,
                      &buildingInfo::endTime);
    for (auto& [id, building] : town.build) {
        const auto levels = buildingConfigMgr::Instance().Group(id);
        // A stored 14 becomes 10 if the last configured level is 10; a building without any levels
        // gets 0.
        building.level = std::clamp(building.level, 0, levels.empty() ? 0 : levels.back().level);
    }
}

const Section kSections[] = {
    {"build",
     [](const Town& town) {
         return Flat("v2",
                     Groups::FromKeyed(town.build, &buildingInfo::level, &buildingInfo::state, &buildingInfo::endTime));
     },
     ReadBuildings},
    {"buildTradeInfo", WriteBuildTrade,
     [](Town& town, const Json& root) {
         Groups::Into(town.buildTradeInfoMap, Groups::Read(root["v2"]), &Trade::buildingId, &Trade::visitors,
                      &Trade::trades, &Trade::tradeCoins, &Trade::upgradeVisitors);
     }},
    {"townup", WriteResearch, ReadResearch},
};

}  // namespace

std::span<const Section> BuildingSections() {
    return kSections;
}
