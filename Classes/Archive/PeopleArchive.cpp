/*
 * Stores the people who are not yet or no longer inhabitants: two lists of candidates, the hotel's
 * ids and the emigrants. Candidates are written as groups of ten numbers, and their names are
 * looked up again from nameId and gender on reading. Older layouts of rRecord and of the guests
 * are recognised by their keys and still read, while writing uses the new layout alone.
 */
#include "Format.h"
#include "Names.h"
#include "Recruits.h"
#include "Sections.h"

namespace {

using Town = DataManager;

// Ten numbers a candidate, three of them talents, 0 for none. The name is not among them: it follows the language.
std::string WritePeople(const std::vector<peopleInfo>& people) {
    Groups::Longs numbers;
    for (const peopleInfo& each : people) {
        numbers.insert(numbers.end(), {each.nameId, each.gender, each.classId, each.quality, each.skin});
        // Exactly three places are filled so that each group keeps its ten numbers: a single
        // talent 12 becomes 12, 0, 0, and a fourth talent would not be stored.
        for (std::size_t i = 0; i < 3; ++i) numbers.push_back(i < each.talents.size() ? each.talents[i] : 0);
        numbers.insert(numbers.end(), {each.exp, each.ageMonth});
    }
    return Flat("v2", numbers);
}

// Positions in a group: 0 nameId, 1 gender, 2 classId, 3 quality, 4 skin, 5 to 7 talents, 8 exp, 9
// ageMonth. They must match WritePeople. The classId is passed on without narrowing to int.
void ReadPeople(std::vector<peopleInfo>& people, const Groups::Longs& numbers, bool orderFirst) {
    people.clear();
    Groups::ForEach(numbers, 10, [&](auto g) {
        const auto at = [&g](int i) { return Groups::Fit<int>(g[i]); };
        peopleInfo each{"", at(0), at(1), g[2], at(3), at(4), {}, at(8), at(9)};
        // Zeros only fill up the group and are dropped, so 12, 0, 0 gives one talent. With
        // orderFirst the first person in the list keeps all three places, zeros included; people
        // is still empty at that moment because the push comes later.
        for (const int i : {5, 6, 7})
            if (at(i) > 0 || (orderFirst && people.empty())) each.talents.push_back(at(i));
        each.name = Helper::FindNameStr(each.nameId, each.gender);
        people.push_back(std::move(each));
    });
}

// The oldest archives name each candidate and leave out what there was not yet.
void ReadOldPeople(std::vector<peopleInfo>& people, const Json& root) {
    people.clear();
    for (const auto& [key, record] : root.Members()) {
        peopleInfo each = NewPerson();
        each.gender = record["0"].Int();
        each.classId = record["1"].Int();
        each.quality = record["2"].Int();
        each.skin = record["3"].Int();
        for (const char* talent : {"4", "5", "6"})
            if (record.Has(talent)) each.talents.push_back(record[talent].Int());
        if (record.Has("n")) each.name = record["n"].Text();
        // A stored nameId wins over a stored name, which is then replaced by the one looked up.
        // Without an id the name has to yield it, since WritePeople keeps the id alone and the
        // name would be lost at the next save.
        if (record.Has("7")) {
            each.nameId = record["7"].Int();
            each.name = Helper::FindNameStr(each.nameId, each.gender);
        } else {
            each.nameId = Helper::FindNameId(each.name, each.gender);
        }
        each.exp = record["8"].Int(0);
        people.push_back(std::move(each));
    }
}

std::string WriteEmigrants(const Town& town) {
    std::vector<JsonObject> emigrants;
    for (const Town::Emigrant& each : town.emigrants)
        emigrants.push_back(JsonObject()
                                .Add("visit", each.visit)
                                .Add("friend", each.friendId)
                                .Add("host", each.host)
                                .Add("key", each.server)
                                .Add("place", each.place)
                                .Add("hero", each.hero));
    return JsonObject().Add("guests", emigrants).Text();
}

// Only host, key and place may be missing. A missing host is shown by the friend's number, 42 as
// "ID:42"; the other two become empty.
void ReadEmigrants(Town& town, const Json& root) {
    town.emigrants.clear();
    const auto text = [](const Json& each, const char* name) { return each.Has(name) ? each[name].Text() : ""; };
    const auto read = [&](const Json& each) {
        town.emigrants.push_back({each["visit"].Text(), each["friend"].Int(),
                                  each.Has("host") ? each["host"].Text() : Format("ID:%d", each["friend"].Int()),
                                  text(each, "key"), text(each, "place"), each["hero"].Text()});
    };
    // Here the root itself is the record, not a list of them.
    if (root.Has("visit")) return read(root);  // older archives hold one at most
    for (const Json& each : root["guests"]) read(each);
}

// The key "v2" decides how rRecord is read; rsp has no older layout and is the one list read with
// orderFirst.
const Section kSections[] = {
    {"rRecord", [](const Town& town) { return WritePeople(town.rRecord); },
     [](Town& town, const Json& root) {
         if (root.Has("v2"))
             ReadPeople(town.rRecord, Groups::ReadLongs(root["v2"]), false);
         else
             ReadOldPeople(town.rRecord, root);
     }},
    {"rsp", [](const Town& town) { return WritePeople(town.rsp); },
     [](Town& town, const Json& root) { ReadPeople(town.rsp, Groups::ReadLongs(root["v2"]), true); }},
    {"hotelIds", [](const Town& town) { return Flat("v2", town.hotelIds); },
     [](Town& town, const Json& root) { town.hotelIds = ReadIds(root); }},
    {"guest", WriteEmigrants, ReadEmigrants},
};

}  // namespace

std::span<const Section> PeopleSections() {
    return kSections;
}
