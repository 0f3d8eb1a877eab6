/*
 * Stores what a town remembers: its logs, achievements, monthly revenue, daily tasks, calendar and
 * letters. Each section pairs a function that makes the text with one that fills the town from it,
 * and the readers written out here replace what the town held before. Where a record has gained a
 * value, that value stands in a list of its own beside the old numbers. The last function brings
 * the achievements of a loaded town up to date, for which its heroes and recipes must have been
 * loaded.
 */
#include "AchievementHelper.h"
#include "DaytAccelerateHelper.h"
#include "EntityManager.h"
#include "Format.h"
#include "Sections.h"
#include "Store.h"
#include "TownLog.h"
#include "UserData.h"

namespace {

using Town = DataManager;
using Revenue = Town::revenueInfo;

constexpr std::size_t kLinesKept = 50;
// The numbers become names such as "log11", for writing and reading alike. A building that isn't
// listed here has its log neither saved nor loaded.
constexpr int kLogs[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 13, 15, 17, 18, 19, 20, 21, 24};  // by building

// Of 70 lines the last 50 remain, in their order. The span only points into the container, which
// therefore has to outlive it.
auto Newest(const auto& lines) {
    return std::span(lines).last(std::min(lines.size(), kLinesKept));
}

std::string WriteLogs(const Town& town) {
    JsonObject logs;
    for (int building : kLogs) {
        const auto log = town.buildingLogs.find(building);
        const std::string name = "log" + std::to_string(building);
        // A building without a log gets an empty list, so that its name is there in any case.
        logs.Add(name, log == town.buildingLogs.end() ? std::span<const std::string>() : Newest(log->second));
    }
    std::vector<std::string> said;
    // Makes entries such as "1000|h12|7", which ReadLogs splits at the bars again.
    for (const auto& [time, hero, line] : Newest(town.logTown))
        said.push_back(std::to_string(time) + Format("|%s|%d", hero, line));
    return logs.Add("logShop", Groups::Numbers()).Add("logTown", said).Text();
}

void ReadLogs(Town& town, const Json& root) {
    town.buildingLogs.clear();
    for (int building : kLogs)
        for (const Json& line : root["log" + std::to_string(building)])
            if (line.IsText()) town.buildingLogs[building].push_back(line.Text());
    town.logTown.clear();
    for (const Json& said : root["logTown"]) {
        const std::vector<std::string> fields = Helper::splitStr(said.IsText() ? said.Text() : "", "|");
        // Anything but three fields with an h at the start of the second is dropped: "1000|h12|7"
        // stays, "1000|7" goes.
        if (fields.size() == 3 && fields[1].starts_with('h'))
            town.logTown.push_back({std::atoll(fields[0].c_str()), fields[1], std::atoi(fields[2].c_str())});
    }
}

std::string WriteLetters(const Town& town) {
    std::vector<JsonObject> letters;
    for (const auto& [id, time, word, text, about] : town.assistantMsgs)
        letters.push_back(
            JsonObject().Add("id", id).Add("time", time).Add("word", word).Add("text", text).Add("about", about));
    return JsonObject().Add("letters", letters).Text();
}

void ReadLetters(Town& town, const Json& root) {
    town.assistantMsgs.clear();
    for (const Json& letter : root["letters"])
        town.assistantMsgs.push_back({letter["id"].Int(), letter["time"].Long(), letter["word"].Int(),
                                      letter["text"].Text(), letter["about"].Int()});
}

// A month is nine numbers for every program that reads towns; what came later stands beside them.
auto OfAMonth(auto use) {
    // Hands the fields to whatever is passed in, so that Groups::From and Groups::Into share one
    // list. The order is the format of the archive: another order would put old numbers into the
    // wrong fields.
    return use(&Revenue::month, &Revenue::total, &Revenue::heroId1, &Revenue::heroId2, &Revenue::heroId3,
               &Revenue::revenue1, &Revenue::revenue2, &Revenue::revenue3, &Revenue::heroCount);
}

std::string WriteRevenue(const Town& town) {
    JsonObject months;
    months.Add("v2", OfAMonth([&](auto... fields) { return Groups::From(town.revenueInfoMap, fields...); }));
    Groups::Numbers interest;
    // A negative interest means that there is none, and the month gets no pair. Zero is written.
    for (const auto& [month, record] : town.revenueInfoMap)
        if (record.interest >= 0) interest.insert(interest.end(), {month, record.interest});
    if (!interest.empty()) months.Add("interest", interest);
    return months.Text();
}

void ReadRevenue(Town& town, const Json& root) {
    OfAMonth([&](auto... fields) { Groups::Into(town.revenueInfoMap, Groups::ReadLongs(root["v2"]), fields...); });
    Groups::ForEach(Groups::ReadLongs(root["interest"]), 2, [&](auto paid) {
        // The months must have been read from "v2" before. An interest whose month isn't among
        // them is dropped; looking it up with brackets would make a month that has nothing else.
        const auto month = town.revenueInfoMap.find(Groups::Fit<int>(paid[0]));
        if (month != town.revenueInfoMap.end()) month->second.interest = Groups::Fit<int>(paid[1]);
    });
    town.DropOldMonths();
}

// The list of numbers is what every program reads; what came later stands beside it.
auto OfADailyTask(auto use) {
    using Earlier = Town::earlierDailyInfo;
    // Three numbers for each task, in this order for both directions.
    return use(&Earlier::task, &Earlier::rewards, &Earlier::progress);
}

std::string WriteDaily(const Town& town) {
    JsonObject daily;
    daily.Add("v2", town.daily);
    if (!town.earlierDaily.empty())
        daily.Add("earlier", OfADailyTask([&](auto... fields) { return Groups::From(town.earlierDaily, fields...); }));
    return daily.Text();
}

void ReadDaily(Town& town, const Json& root) {
    town.daily = Groups::Read(root["v2"]);
    OfADailyTask(
        [&](auto... fields) { Groups::Into(town.earlierDaily, Groups::ReadLongs(root["earlier"]), fields...); });
}

const Section kSections[] = {
    {"log", WriteLogs, ReadLogs},
    {SlotKey::Achievements, [](const Town& town) { return town.achievements.Write(); },
     [](Town& town, const Json& root) { town.achievements.Read(root); }},
    {"revenueInfo", WriteRevenue, ReadRevenue},
    {"daily", WriteDaily, ReadDaily},
    {"dateInfo", [](const Town& town) { return town.calendar.Write(); },
     [](Town& town, const Json& root) { town.calendar.Read(root); }},
    {"letters", WriteLetters, ReadLetters},
};

}  // namespace

std::span<const Section> ChronicleSections() {
    return kSections;
}

// Counts what the town had before its achievements were kept in this way, once for each version.
// The slot remembers the version that was dealt with; without that number -1 is assumed, and the
// count takes place.
void AchievementHelper::CatchUp() {
    // Gives each row of the table a place before anything is counted, even when the rest is
    // skipped.
    mProgress.resize(achievementConfigMgr::Instance().size());
    if (mVersion <= UserData::GetIntValue(SlotKey::AchievementsCounted, -1)) return;
    // Lasts until the function returns, so the version and the achievements written at the end
    // fall into the same batch.
    const Store::Batch batch(Store::Batch::Remember);
    UserData::SetIntValue(SlotKey::AchievementsCounted, mVersion);
    // For any other version it is enough to have noted the number.
    if (mVersion != 1 && mVersion != 2) return;
    if (mVersion == 1)
        UpdateAchievement(Quest::Recipes, -1, static_cast<int>(DataManager::Instance()->formula.size()), true);
    // Version 1 counts the quality of the heroes, and the recipes above. Special heroes, those
    // with an spId other than -1, are reported for both versions.
    for (const Hero* hero : EntityManager::Instance()->Heroes()) {
        if (hero->spId != -1) UpdateAchievement(Quest::SpecialHeroes, hero->spId, 1, false);
        if (mVersion == 1) UpdateAchievement(Quest::HeroQuality + hero->quality, -1, 1, true);
    }
    // Written at once, as the version is already noted. If the town were left without a save, the
    // next start would skip the count, and it would be missing for good.
    UserData::SetStringValue(SlotKey::Achievements, Write(), true);
}
