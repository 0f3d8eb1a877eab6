// The pieces of an archive. Each is the text of one key in the open slot; a topic's file describes its own. Whatever is
// described there is saved, read, sent along with its town and deleted with it. A single value needs no section of its
// own: it is a line of ForEachMember in BaseArchive.cpp, with the next free number.
//
// Reading touches nothing but the town it is given and raises a JsonError when the text is not as it should
// be: so an archive can be tried out on a spare town first.
#pragma once
#include <functional>
#include <limits>
#include <span>
#include <string>
#include <string_view>

#include "DataManager.h"
#include "Groups.h"

struct Section {
    const char* key;
    std::function<std::string(const DataManager& town)> write;
    std::function<void(DataManager& town, const Json& root)> read;
    bool staysBehind = false;  // when the town travels: it finds what the slot there has kept
};

const std::vector<Section>& Sections();               // all of them, in the order of saving
const std::vector<std::string>& SectionsOnTheRoad();  // their keys, in the order in which an archive holds them there

// Records that carry all that is stored, under `name`. The first field is a map's key; those below `lowest` are not
// written.
template <int lowest = std::numeric_limits<int>::min(), class Owner, class Records, class Record, class... T>
Section StoreRecords(const char* key, const char* name, Records Owner::*records, T Record::*... fields) {
    return {key,
            [=](const DataManager& town) {
                Groups::Longs numbers;
                Groups::ForEach(Groups::From(town.*records, fields...), sizeof...(fields), [&](auto group) {
                    if (group[0] >= lowest) numbers.insert(numbers.end(), group.begin(), group.end());
                });
                return Flat(name, numbers);
            },
            [=](DataManager& town, const Json& root) {
                Groups::Into(town.*records, Groups::ReadLongs(root[name]), fields...);
            }};
}

// Maps whose records do not know their key, under "v2" or in the older layout.
template <class Owner, class Record, class... T>
Section StoreByKey(const char* key, std::map<int, Record> Owner::*records, T Record::*... fields) {
    return {key, [=](const DataManager& town) { return Flat("v2", Groups::FromKeyed(town.*records, fields...)); },
            [=](DataManager& town, const Json& root) {
                Groups::IntoKeyed(town.*records, Groups::ReadEither(root, "v2", sizeof...(fields) + 1), fields...);
            }};
}

// The same section, whose records are set right once they have been read.
inline Section SetRight(Section section, void (*settle)(DataManager& town)) {
    section.read = [read = std::move(section.read), settle](DataManager& town, const Json& root) {
        read(town, root);
        settle(town);
    };
    return section;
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
