/*
 * Keeps one number per achievement and answers from it what is open, reached or claimed. Zero or
 * more is progress; a negative number means claimed and tells when. UpdateAchievement changes the
 * progress, RewardAchievement turns reached rows negative and pays diamonds, and the points of
 * claimed rows in turn open the chests of their category. Ids start at 1, whereas the indexes in
 * tabs and news are one less.
 */
#include "AchievementHelper.h"

#include "ClaimTime.h"
#include "Clock.h"
#include "DataManager.h"
#include "Groups.h"
#include "Maths.h"
#include "News.h"
#include "TownView.h"
#include "UserData.h"
#include "materialConfig.h"

AchievementHelper* AchievementHelper::Instance() {
    return &DataManager::Instance()->achievements;
}

// Fits the list to the table first, so that rows added to its end begin at 0. The id must be one
// of the table, as it is not checked here.
int& AchievementHelper::Progress(int id) {
    const std::size_t count = achievementConfigMgr::Instance().size();
    if (mProgress.size() != count) mProgress.resize(count);
    return mProgress[id - 1];
}

int AchievementHelper::GetAchievementValue(int index) const {
    return index >= 0 && index < static_cast<int>(mProgress.size()) ? mProgress[index] : 0;
}

void AchievementHelper::UpdateAchievement(int questType, int subId, int value, bool add) {
    // With questType -1 the kind is looked up from subId; a subId of -1 fits each row of the
    // group.
    if (questType == -1) questType = Helper::findQuestType(subId);
    for (const achievementConfig& row : achievementConfigMgr::Instance().Group(questType)) {
        if (subId != -1 && subId != row.questParam) continue;
        int& progress = Progress(row.id);
        // Claimed rows are left alone, or their claim time would be overwritten.
        if (progress < 0) continue;
        const int before = std::exchange(progress, add ? Added(progress, value) : value);
        // Only crossing the target is announced: with a target of 10, going from 8 to 11 sends the
        // news, from 11 to 12 does not.
        if (before < row.target && progress >= row.target)
            Events::Instance().Send(News::AchievementReached, row.id - 1);
    }
}

AchievementHelper::State AchievementHelper::GetAchievementState(const achievementConfig* row) const {
    if (!row || row->target < 1) return NotAvailable;
    const auto stateOf = [&](const achievementConfig& grade) {
        const int progress = GetAchievementValue(grade.id - 1);
        return progress < 0 ? Claimed : progress >= grade.target ? Reached : InProgress;
    };
    const achievementConfig* before = GetAchievementInfo(row->preId);
    // A grade stays closed while the one before it is in progress; that one need only be reached,
    // not claimed.
    return before && stateOf(*before) == InProgress ? NotAvailable : stateOf(*row);
}

AchievementHelper::Tab AchievementHelper::CheckAchievement(int category) const {
    Tab tab;
    for (const achievementConfig& row : achievementConfigMgr::Instance()) {
        if (row.category != category || row.hidden) continue;
        // Counted before the state is asked for, so closed rows add to the totals although no list
        // shows them.
        ++tab.totalCount;
        tab.totalPoints += row.point;
        switch (GetAchievementState(&row)) {
            case InProgress:
                tab.inProgress.push_back(row.id - 1);
                break;
            case Reached:
                tab.reached.push_back(row.id - 1);
                break;
            case Claimed:
                tab.claimed.push_back(row.id - 1);
                ++tab.claimedCount;
                tab.claimedPoints += row.point;
                break;
            case NotAvailable:
                break;
        }
    }
    return tab;
}

bool AchievementHelper::RewardAchievement(const std::vector<int>& indexes) {
    const std::int64_t now = Clock::Seconds();
    int diamonds = 0;
    for (int index : indexes) {
        const achievementConfig* row = GetAchievementInfo(index + 1);
        // A clock from before the first claim could not be told from progress.
        if (GetAchievementState(row) != Reached || now <= kClaimEpoch) continue;
        // Marked at once, so an index that occurs twice in the list is paid only once.
        Progress(row->id) = Cut(static_cast<double>(ClaimTime(now)));
        diamonds += row->diamond;
    }
    if (diamonds < 1) return false;
    const Reward reward{RewardKind::Diamonds, materialConfig::Diamonds, diamonds};
    DataManager::Instance()->AddDiamond(reward.count, Flow::Gain);
    DataManager::Instance()->Save(true);
    TownView::Current().ShowRewards({reward});
    return true;
}

// Claim numbers below that of `now` are raised to it: with `latest` at -50, -80 becomes -50 and
// -20 stays. The limit of -1 keeps claimed rows negative, so none turns back into progress.
void AchievementHelper::FitToClock(std::int64_t now) {
    const int latest = std::min(Cut(static_cast<double>(ClaimTime(now))), -1);
    for (int& progress : mProgress)
        if (progress < 0) progress = std::max(progress, latest);
}

static int ChestBit(int category, int chest) {
    // Each category owns as many neighbouring bits as there are chests, so another number of
    // chests would shift the flags already stored.
    return (category - 1) * static_cast<int>(std::size(AchievementHelper::chests)) + chest;
}

AchievementHelper::State AchievementHelper::GetChestState(int category, int chest) const {
    if (DataManager::GetFlag(DataManager::Instance()->achievementRewardFlags, ChestBit(category, chest)))
        return Claimed;
    const Tab tab = CheckAchievement(category);
    // Multiplied out to stay in whole numbers: 30 of 60 points are enough for 50 percent, as both
    // sides are 3000. Without the check for points, an empty category would compare 0 with 0 and
    // open its chests.
    return tab.totalPoints > 0 && tab.claimedPoints * 100 >= tab.totalPoints * chests[chest].percent ? Reached
                                                                                                     : InProgress;
}

bool AchievementHelper::OpenChest(int category, int chest) {
    if (GetChestState(category, chest) != Reached) return false;
    DataManager::SetFlag(DataManager::Instance()->achievementRewardFlags, ChestBit(category, chest), 1);
    const Reward reward{RewardKind::Diamonds, materialConfig::Diamonds, chests[chest].diamonds};
    DataManager::Instance()->AddDiamond(reward.count, Flow::Gain);
    DataManager::Instance()->Save(true);
    TownView::Current().ShowRewards({reward});
    return true;
}

bool AchievementHelper::RewardWaits(int category) const {
    if (!CheckAchievement(category).reached.empty()) return true;
    for (int chest = 0; chest < static_cast<int>(std::size(chests)); ++chest)
        if (GetChestState(category, chest) == Reached) return true;
    return false;
}

bool Helper::CheckAchievent() {
    for (int category = 1; category <= 3; ++category)
        if (AchievementHelper::Instance()->RewardWaits(category)) return true;
    return false;
}

const achievementConfig* AchievementHelper::GetAchievementInfo(int id) {
    // Built on first use and kept. Slot 0 stays null, as does a gap in the ids; rows.at throws for
    // an id above the number of rows, so ids may not exceed it.
    static const std::vector<const achievementConfig*> byId = [] {
        std::vector<const achievementConfig*> rows(achievementConfigMgr::Instance().size() + 1);
        for (const achievementConfig& row : achievementConfigMgr::Instance()) rows.at(row.id) = &row;
        return rows;
    }();
    return id >= 1 && id < static_cast<int>(byId.size()) ? byId[id] : nullptr;
}

std::string AchievementHelper::Write() const {
    // The version leads the list: version 3 with progress 5 and -40 is written as 3, 5, -40, and
    // Read takes the first number off again.
    Groups::Numbers numbers{mVersion};
    numbers.insert(numbers.end(), mProgress.begin(), mProgress.end());
    return JsonObject().Add("archievementIds", numbers).Text();
}

void AchievementHelper::Read(const Json& root) {
    mProgress = Groups::Read(root["archievementIds"]);
    if (mProgress.empty()) return;
    mVersion = mProgress.front();
    mProgress.erase(mProgress.begin());
}

int Helper::findQuestType(int subId) {
    // The first row with this parameter decides. Rows of SpecialHeroes are passed over, so a
    // parameter that only they use gives -1.
    for (const achievementConfig& row : achievementConfigMgr::Instance())
        if (row.questType != Quest::SpecialHeroes && row.questParam == subId) return row.questType;
    return -1;
}
