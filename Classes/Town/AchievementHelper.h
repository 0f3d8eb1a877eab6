// How far the town has come with each achievement. The whole game reports its deeds here; a deed counts for every
// grade of its ladder at once. Claimed achievements count no further.
#pragma once
#include <string>
#include <vector>

#include "achievementConfig.h"

class Json;

class AchievementHelper {
public:
    static AchievementHelper* Instance();  // of the open town

    enum State { NotAvailable = -1, InProgress, Reached, Claimed };

    // `questType` -1: the one that counts `subId`. `subId` -1: every row of the type. `add`: to what there is.
    void UpdateAchievement(int questType, int subId, int value, bool add);

    struct Tab {
        int claimedCount = 0, totalCount = 0, claimedPoints = 0, totalPoints = 0;
        std::vector<int> inProgress, reached, claimed;  // indexes: id - 1
    };
    Tab CheckAchievement(int category) const;
    State GetAchievementState(const achievementConfig* row) const;
    bool RewardAchievement(const std::vector<int>& indexes);  // true when something was paid
    static const achievementConfig* GetAchievementInfo(int id);

    // Three chests wait in each tab. They open with a share of the points that the tab has.
    struct Chest {
        int percent, diamonds;
    };
    static constexpr Chest chests[] = {{25, 300}, {50, 1500}, {75, 3000}};
    State GetChestState(int category, int chest) const;
    bool OpenChest(int category, int chest);
    bool RewardWaits(int category) const;  // an achievement's, or a chest

    int GetAchievementValue(int index) const;

    // Counts what an archive from before an achievement's time has reached already; once for each archive
    // (ChronicleArchive.cpp).
    void CatchUp();

    void FitToClock(std::int64_t now);  // nothing was claimed later than now

    std::string Write() const;
    void Read(const Json& root);

private:
    int& Progress(int id);
    int mVersion = 2;
    std::vector<int> mProgress;  // by id - 1; negative: claimed, and when
};

namespace Helper {
int findQuestType(int subId);  // -1 when nothing counts it
bool CheckAchievent();         // a reward waits in any of the tabs
}  // namespace Helper
