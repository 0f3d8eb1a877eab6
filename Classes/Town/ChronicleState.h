// What has happened, and how far the day has come: logs, revenue, daily tasks, times.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

struct ChronicleState {
    // The town's log by building, oldest line first; the town hall has what concerns everybody. A line is a code with
    // its arguments (TownLog.h). Write it with DataManager::WriteLog.
    std::map<int, std::vector<std::string>> buildingLogs;

    // What heroes have said of late, each line once and the newest last.
    struct TownMessage {
        std::int64_t time = 0;
        std::string hero;  // the code of his name
        int lineId = 0;    // of the table of what heroes say
    };
    std::vector<TownMessage> logTown;

    struct revenueInfo {
        int month = 0, total = 0;
        int heroId1 = 0, heroId2 = 0, heroId3 = 0;  // who paid most
        int revenue1 = 0, revenue2 = 0, revenue3 = 0;
        int heroCount = 0;
        int interest = -1;  // what golden keys have cost the town; -1: nobody counted it yet
    };
    std::map<int, revenueInfo> revenueInfoMap;  // the last twelve months
    void DropOldMonths() {
        while (revenueInfoMap.size() > 12) revenueInfoMap.erase(revenueInfoMap.begin());
    }

    std::vector<int> daily;  // the day of the last reset, then the progress of each daily task
    // A task that was reached on an earlier day and still has to be claimed. It stands as reached until then, and
    // today's progress stands here.
    struct earlierDailyInfo {
        int task = 0, rewards = 0, progress = 0;
    };
    std::map<int, earlierDailyInfo> earlierDaily;
    std::int64_t signInState = 0;
    std::int64_t achievementRewardFlags = 0;

    struct AssistantMsgInfo {
        int id = 0;
        std::int64_t postTime = 0;  // negative until it is read
        int wordId = 0;
        std::string text;  // the name of what it is about, as a code
        int about = 0;     // the hero or the material, if it is about one
    };
    std::vector<AssistantMsgInfo> assistantMsgs;

    std::int64_t lastSaveTime = 0, createTime = 0;
    std::int64_t livedUntil = 0;  // by the game's clock: what has passed since then is an absence (Time/Absence.h)
    int offlineTime = 0;          // seconds of absences that the heroes have yet to live through
    float playSeconds = 0;
    // Kept in the archive for whoever may have written them.
    int reserved28 = -1, reserved35 = 0, reserved36 = 0, reserved37 = 0;
    float reserved31 = 0;
};
