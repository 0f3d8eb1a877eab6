// The pieces of an archive. Each is the text of one key in the open slot; a topic's file says how its own are written
// and read. Reading touches nothing but the town it is given and raises a JsonError when the text is not as it should
// be: so an archive can be tried out on a spare town first.
#pragma once
#include <span>
#include <string>
#include <string_view>

#include "DataManager.h"
#include "Groups.h"

struct Section {
    const char* key;
    std::string (*write)(const DataManager& town);
    void (*read)(DataManager& town, const Json& root);
};

const std::vector<Section>& Sections();  // all of them, in the order of saving

// The object in a section's text. Anything else would not come back from the store as it went there (UserData.h).
inline Json ParseSection(std::string_view text) {
    if (!text.starts_with('{')) throw JsonError("JSON: a section must be an object");
    return Json::Parse(text);
}

// {"v2": [...]}, the shape of most sections.
template <class Numbers>
std::string Flat(std::string_view name, const Numbers& numbers) {
    return JsonObject().Add(name, numbers).Text();
}

// A list of ids under "v2", or in the older layout the "0" of each member.
inline std::vector<int> ReadIds(const Json& root) {
    if (root.Has("v2")) return Groups::Read(root["v2"]);
    std::vector<int> ids;
    for (const auto& [name, record] : root.Members()) ids.push_back(record["0"].Int());
    return ids;
}

std::span<const Section> GoodsSections();
std::span<const Section> MarketSections();
std::span<const Section> ProductionSections();
std::span<const Section> PeopleSections();
std::span<const Section> TownsfolkSections();
std::span<const Section> MissionSections();
std::span<const Section> BuildingSections();
std::span<const Section> ChronicleSections();
std::span<const Section> BaseSections();
