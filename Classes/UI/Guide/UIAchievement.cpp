/*
 * Shows the achievements of one tab and pays out their rewards, for one row, for all reached ones
 * or for a chest. Follow reads the state from AchievementHelper and fills the whole screen from
 * it; OnEntered hands it to KeepUp. A claim goes to the helper first and then through Reload,
 * which sends the news of it and sorts the list anew. A row keeps only its index and passes a
 * claim on to the open list.
 */
#include "UIAchievement.h"

#include "AchievementHelper.h"
#include "ChoiceButtons.h"
#include "ClaimTime.h"
#include "Fill.h"
#include "Format.h"
#include "News.h"
#include "TimeHelper.h"

void UIAchievement::Bind(Binder<UIAchievement>& layout) {
    layout.Member("mContainer", &UIAchievement::mContainer);
    layout.Member("mTabs", &UIAchievement::mTabs);
    layout.Members("mTabMark", &UIAchievement::mTabMark, 1);
    layout.Member("mNum", &UIAchievement::mNum);
    layout.Member("mPoints", &UIAchievement::mPoints);
    layout.Member("mBtnAll", &UIAchievement::mBtnAll);
    layout.Members("mChest", &UIAchievement::mChest);
    layout.Members("mChestMark", &UIAchievement::mChestMark);
    layout.Press("OnRec", &UIAchievement::OnRec);
    layout.Press("OnTab", [](UIAchievement& list, Node* sender, int) {
        if (!IsLit(sender)) list.ShowTab(sender->Tag());
    });
    layout.Press("OnClaimAll", &UIAchievement::OnClaimAll);
}

// Emptying mIndexes first keeps the order of the tab just left out of InPlace, and the list starts
// at its top again.
void UIAchievement::ShowTab(int category) {
    mCategory = category;
    mIndexes.clear();
    Follow();
    mContainer->ScrollTo(0);
}

void UIAchievement::Follow() {
    const AchievementHelper::Tab tab = AchievementHelper::Instance()->CheckAchievement(mCategory);
    // With 4 reached, 0 and 2 under way and 1 claimed, the order wanted is 4, 0, 2, 1. mReached
    // keeps the first group alone, for OnClaimAll.
    std::vector<int> indexes = mReached = tab.reached;
    indexes.insert(indexes.end(), tab.inProgress.begin(), tab.inProgress.end());
    indexes.insert(indexes.end(), tab.claimed.begin(), tab.claimed.end());
    mIndexes = InPlace(mIndexes, indexes);
    LightUp(mTabs, [this](int tag) { return tag == mCategory; });
    // Categories count from 1 and the marks from 0, so mark 0 speaks for category 1.
    for (int i = 0; i < static_cast<int>(mTabMark.size()); ++i)
        mTabMark[i]->SetVisible(AchievementHelper::Instance()->RewardWaits(i + 1));
    UpdateLable(mNum, Format("%d/%d", tab.claimedCount, tab.totalCount));
    UpdateLable(mPoints, Format("%'d/%'d", tab.claimedPoints, tab.totalPoints));
    mBtnAll->SetEnabled(!mReached.empty());
    for (int chest = 0; chest < static_cast<int>(mChest.size()); ++chest) {
        const auto state = AchievementHelper::Instance()->GetChestState(mCategory, chest);
        mChest[chest]->SetEnabled(state == AchievementHelper::Reached);
        mChestMark[chest]->SetVisible(state != AchievementHelper::InProgress);
        UpdateFrame(mChestMark[chest], state == AchievementHelper::Claimed ? "check.png" : "icon_warning_1.png");
    }
    mContainer->SetCells<UIAchievementItem>(
        "UIAchievementItem.ccbi", [this](UIAchievementItem& row, int index) { row.UpdateInfo(mIndexes[index]); });
    mContainer->Show(mIndexes);
}

void UIAchievement::Claim(int index) {
    AchievementHelper::Instance()->RewardAchievement({index});
    Reload();
}

void UIAchievement::OnClaimAll(Node*, int) {
    AchievementHelper::Instance()->RewardAchievement(mReached);
    Reload();
}

void UIAchievement::OnRec(Node* sender, int) {
    if (AchievementHelper::Instance()->OpenChest(mCategory, sender->Tag())) Reload();
}

// Follow alone would hand the old order to InPlace; emptying it lets a claimed row go to its
// sorted place.
void UIAchievement::Reload() {
    Events::Instance().Send(News::RewardClaimed);
    mIndexes.clear();
    Follow();
}

void UIAchievementItem::Bind(Binder<UIAchievementItem>& layout) {
    layout.Member("mName", &UIAchievementItem::mName);
    layout.Member("mIntro", &UIAchievementItem::mIntro);
    layout.Member("mDiamond", &UIAchievementItem::mDiamond);
    layout.Member("mPoint", &UIAchievementItem::mPoint);
    layout.Member("mProgress", &UIAchievementItem::mProgress);
    layout.Member("mBar", &UIAchievementItem::mBar);
    layout.Member("mBtn", &UIAchievementItem::mBtn);
    layout.Member("mDone", &UIAchievementItem::mDone);
    layout.Press("OnClaim", [](UIAchievementItem& row, Node*, int) {
        if (UIAchievement::Self()) UIAchievement::Self()->Claim(row.mIndex);
    });
}

void UIAchievementItem::UpdateInfo(int index) {
    const AchievementHelper& achievements = *AchievementHelper::Instance();
    // Indexes count from 0 and table rows from 1: index 0 reads row 1.
    const achievementConfig* row = AchievementHelper::GetAchievementInfo(index + 1);
    mIndex = index;
    if (!row) return;
    const auto state = achievements.GetAchievementState(row);
    const bool claimed = state == AchievementHelper::Claimed;
    // Progress beyond the target is cut off for the label and the bar: 130 of 100 reads 100/100.
    // Once claimed, the value serves for the time of the claim, which ClaimTime takes from it.
    const int progress = achievements.GetAchievementValue(index), done = std::clamp(progress, 0, row->target);
    UpdateLable(mName, row->name);
    UpdateLable(mIntro, row->desc);
    UpdateLable(mDiamond, Format("x%d", row->diamond));
    UpdateLable(mPoint, Format("x%d", row->point));
    UpdateLable(mProgress, claimed ? Helper::ToTimeString(ClaimTime(progress)) : Format("%'d/%'d", done, row->target));
    // A target of 0 gives an empty bar instead of a division by zero.
    UpdateBar(mBar, row->target > 0 ? static_cast<float>(done) / static_cast<float>(row->target) : 0);
    mBtn->SetVisible(state == AchievementHelper::Reached);
    mDone->SetVisible(claimed);
}
