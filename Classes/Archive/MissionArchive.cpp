/*
 * Stores what a town has reached outside its walls, such as opened areas, missions, expeditions
 * and main quests, as flat rows of numbers that are cut into groups again on reading. Some readers
 * filter or rebuild: the board and the monsters lose ids that the game no longer knows, and the
 * areas are made anew from a count.
 */
#include "Sections.h"
#include "missonConfig.h"
#include "monstermenuConfig.h"

namespace {

using Town = DataManager;
using Quest = Town::mainQuestInfo;

// Each entry is a pair, judged by its first number alone: it stays when that is a configured
// mission or a map that IsFuBenMap accepts. Otherwise both numbers go, so the list keeps its even
// length.
void ReadBoard(Town& town, const Json& root) {
    town.missonIds.clear();
    Groups::ForEach(Groups::Read(root["missonIds"]), 2, [&](auto pair) {
        if (missonConfigMgr::Instance().Find(pair[0]) || Town::IsFuBenMap(pair[0]))
            town.missonIds.insert(town.missonIds.end(), pair.begin(), pair.end());
    });
}

// Opened areas are an unbroken run from the first one, whatever was stored.
void ReadAreas(Town& town, const Json& root) {
    // The stored map is loaded only so that MapOpendCount can count on it, hence the count comes
    // before the clear. A count of 3 leaves the keys 100, 200 and 300, each with 1.
    Groups::IntoMap(town.duplicate, Groups::ReadEither(root, "v2", 2));
    const int highest = town.MapOpendCount();
    town.duplicate.clear();
    for (int area = 1; area <= highest; ++area) town.duplicate[area * 100] = 1;
}

std::string WriteExpeditions(const Town& town) {
    Groups::Longs numbers;
    for (const auto& [leader, run] : town.offlineMap) numbers.insert(numbers.end(), {leader, run.first, run.second});
    return Flat("offline", numbers);
}

// Only the leader and the second number are narrowed to int; the third stays a long. Should a
// leader occur twice, the later group wins.
void ReadExpeditions(Town& town, const Json& root) {
    town.offlineMap.clear();
    Groups::ForEach(Groups::ReadLongs(root["offline"]), 3, [&](auto g) {
        town.offlineMap[Groups::Fit<int>(g[0])] = {Groups::Fit<int>(g[1]), g[2]};
    });
}

void ReadMonsters(Town& town, const Json& root) {
    town.monsterIds = Groups::Read(root["monsterIds"]);
    std::erase_if(town.monsterIds, [](int id) { return !monstermenuConfigMgr::Instance().Find(id); });
}

const Section kSections[] = {
    {"duplicate", [](const Town& town) { return Flat("v2", Groups::FromMap(town.duplicate)); }, ReadAreas},
    {"teamIds", [](const Town& town) { return Flat("teamIds", town.teamIds); },
     [](Town& town, const Json& root) { town.teamIds = Groups::Read(root["teamIds"]); }},
    {"missonIds", [](const Town& town) { return Flat("missonIds", town.missonIds); }, ReadBoard},
    {"missonRecord", [](const Town& town) { return Flat("v2", Groups::FromMap(town.missonRecord)); },
     [](Town& town, const Json& root) { Groups::IntoMap(town.missonRecord, Groups::ReadEither(root, "v2", 2)); }},
    {"ad", [](const Town& town) { return Flat("ad", town.ad); },
     [](Town& town, const Json& root) {
         // Four numbers are read, whatever the length of the stored row.
         for (int i = 0; i < 4; ++i) town.ad[i] = root["ad"][i].Int();
     },
     /*staysBehind=*/true},
    {"monsterIds", [](const Town& town) { return Flat("monsterIds", town.monsterIds); }, ReadMonsters},
    {"offline", WriteExpeditions, ReadExpeditions},
    StoreRecords("mainQuestInfo", "v2", &Town::mainQuestInfoMap, &Quest::questId, &Quest::star, &Quest::statePoints,
                 &Quest::pricePercent),
};

}  // namespace

std::span<const Section> MissionSections() {
    return kSections;
}
