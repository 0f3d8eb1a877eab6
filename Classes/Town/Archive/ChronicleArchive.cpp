/*
 * Keeps the town's history: logs, achievements, revenue, daily numbers and calendar, each as a
 * section with a writer and a reader. The logs are handled by one table of names and members,
 * while achievements and calendar write and read themselves. ChronicleSections hands the table to
 * Sections(), which sorts it in with the rest.
 */
#include "AchievementHelper.h"
#include "DaytAccelerateHelper.h"
#include "Sections.h"

namespace {

using Town = DataManager;
using Revenue = Town::revenueInfo;
using Log = std::vector<std::string>;

constexpr std::size_t kLinesKept = 50;

// Writing and reading both follow this table, so a new log needs only an entry here. The names
// stand in stored archives; under a changed name the old lines would not be found.
const std::pair<const char*, Log Town::*> kLogs[] = {
    {"log0", &Town::log0},      {"log1", &Town::log1},   {"log2", &Town::log2},   {"log3", &Town::log3},
    {"log4", &Town::log4},      {"log5", &Town::log5},   {"log6", &Town::log6},   {"log7", &Town::log7},
    {"log8", &Town::log8},      {"log9", &Town::log9},   {"log11", &Town::log11}, {"log13", &Town::log13},
    {"log15", &Town::log15},    {"log17", &Town::log17}, {"log18", &Town::log18}, {"log19", &Town::log19},
    {"log20", &Town::log20},    {"log21", &Town::log21}, {"log24", &Town::log24}, {"logShop", &Town::logShop},
    {"logTown", &Town::logTown}};

std::string WriteLogs(const Town& town) {
    JsonObject logs;
    for (const auto& [name, member] : kLogs) {
        const Log& log = town.*member;
        // Only the newest lines are written: of 80, the 31st to the 80th. Shorter logs go in
        // whole.
        logs.Add(name, std::span(log).last(std::min(log.size(), kLinesKept)));
    }
    return logs.Text();
}

void ReadLogs(Town& town, const Json& root) {
    for (const auto& [name, member] : kLogs) {
        Log& log = town.*member;
        // Emptied first, so that reading replaces the lines and doesn't add to them. Entries that
        // are not text are skipped.
        log.clear();
        for (const Json& line : root[name])
            if (line.IsText()) log.push_back(line.Text());
    }
}

const Section kSections[] = {
    {"log", WriteLogs, ReadLogs},
    {"archievementIds", [](const Town& town) { return town.achievements.Write(); },
     [](Town& town, const Json& root) { town.achievements.Read(root); }},
    SetRight(StoreRecords("revenueInfo", "v2", &Town::revenueInfoMap, &Revenue::month, &Revenue::total,
                          &Revenue::heroId1, &Revenue::heroId2, &Revenue::heroId3, &Revenue::revenue1,
                          &Revenue::revenue2, &Revenue::revenue3, &Revenue::heroCount),
             [](Town& town) { town.DropOldMonths(); }),
    {"daily", [](const Town& town) { return Flat("v2", town.daily); },
     [](Town& town, const Json& root) { town.daily = Groups::Read(root["v2"]); }},
    {"dateInfo", [](const Town& town) { return town.calendar.Write(); },
     [](Town& town, const Json& root) { town.calendar.Read(root); }},
};

}  // namespace

std::span<const Section> ChronicleSections() {
    return kSections;
}
