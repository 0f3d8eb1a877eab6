/*
 * Writes what the town keeps about its people into section texts and reads it back. kSections
 * pairs each key with a writer and a reader, which must agree on the fields and their order, since
 * the numbers stand in the text without names. A reader fills the town that it is given, which may
 * be a spare one: DataManager::CanLoad tries texts out that way and takes a JsonError as a no.
 */
#include "Sections.h"

namespace {

using Town = DataManager;
using ClassTree = Town::classTreeInfo;
using Pray = Town::prayInfo;
using Change = Town::changeClassInfo;
using Worker = Town::workerInfo;

// Keeps the numbers of the opened stories and drops their flags. Flags of 1, 0 and 2 for stories
// 1, 2 and 3 leave 1 and 3 in the list, and both come back with the flag 1.
std::string WriteStories(const Town& town) {
    JsonObject folk;
    for (const auto& [npc, stories] : town.npcStory) {
        Groups::Numbers opened;
        for (const auto& [story, flag] : stories)
            if (flag >= 1) opened.push_back(story);
        folk.Add(std::to_string(npc), opened);
    }
    return folk.Text();
}

void ReadStories(Town& town, const Json& root) {
    town.npcStory.clear();
    // Somebody whose list is empty gets no entry, because the entry is made with his first story.
    for (const auto& [npc, stories] : Groups::ByNumber(root))
        for (int story : Groups::Read(stories)) town.npcStory[npc][story] = 1;
}

std::string WriteChanges(const Town& town) {
    Groups::Longs numbers;
    // A change whose targetClass is below 2 isn't written, so it is gone after the next load.
    for (const auto& [hero, change] : town.changeClassInfoMap)
        if (change.targetClass >= 2) Groups::Put(numbers, change, &Change::heroId, &Change::targetClass, &Change::day);
    return Flat("data", numbers);
}

void ReadChanges(Town& town, const Json& root) {
    Groups::Into(town.changeClassInfoMap, Groups::ReadLongs(root["data"]), &Change::heroId, &Change::targetClass,
                 &Change::day);
    // A million days are more than 2700 years, so no real day gets that far: 25 stays 25, while
    // 1700000000 becomes 1.
    for (auto& [hero, change] : town.changeClassInfoMap)
        if (change.day >= 1000000) change.day = 1;  // older archives kept a clock second here
}

std::string WriteWorkers(const Town& town) {
    JsonObject buildings;
    for (const auto& [building, places] : town.workerInfoMap)
        buildings.Add(std::to_string(building), Groups::From(places, &Worker::heroId, &Worker::seconds, &Worker::pay));
    return buildings.Text();
}

void ReadWorkers(Town& town, const Json& root) {
    town.workerInfoMap.clear();
    for (const auto& [building, array] : Groups::ByNumber(root)) {
        std::vector<Worker> places;
        Groups::Into(places, Groups::ReadLongs(array), &Worker::heroId, &Worker::seconds, &Worker::pay);
        // A building is written even when nobody works there, but after reading it has an entry
        // only if it has places.
        if (!places.empty()) town.workerInfoMap[building] = std::move(places);
    }
}

const Section kSections[] = {
    {"npcExp", [](const Town& town) { return Flat("npcExp", Groups::FromMap(town.npcExp)); },
     [](Town& town, const Json& root) { Groups::IntoMap(town.npcExp, Groups::ReadLongs(root["npcExp"])); }},
    {"npcStory", WriteStories, ReadStories, /*staysBehind=*/true},
    StoreRecords("classTreeInfo", "data", &Town::classTreeInfoMap, &ClassTree::classId, &ClassTree::closed,
                 &ClassTree::reserved),
    {"prayInfo",
     [](const Town& town) { return Flat("data", Groups::FromKeyed(town.prayInfoMap, &Pray::level, &Pray::points)); },
     [](Town& town, const Json& root) {
         // Three numbers for each entry. FromKeyed takes the first from the key of the map, and
         // here it lands in prayId.
         Groups::Into(town.prayInfoMap, Groups::ReadLongs(root["data"]), &Pray::prayId, &Pray::level, &Pray::points);
     }},
    {"changeClassInfo", WriteChanges, ReadChanges},
    {"workerInfo", WriteWorkers, ReadWorkers},
};

}  // namespace

std::span<const Section> TownsfolkSections() {
    return kSections;
}
