#include "UIAchievement.h"

#include "AchievementHelper.h"
#include "ChoiceButtons.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"

void UIAchievement::Bind(Binder<UIAchievement>& layout) {
    layout.Member("mContainer", &UIAchievement::mContainer);
    layout.Member("mTabs", &UIAchievement::mTabs);
    layout.Member("mNum", &UIAchievement::mNum);
    layout.Member("mPoints", &UIAchievement::mPoints);
    layout.Member("mBtnAll", &UIAchievement::mBtnAll);
    layout.Press("OnTab", [](UIAchievement& list, Node* sender, int) { list.ShowTab(sender->Tag()); });
    layout.Press("OnClaimAll", &UIAchievement::OnClaimAll);
}

void UIAchievement::ShowTab(int category) {
    mCategory = category;
    const AchievementHelper::Tab tab = AchievementHelper::Instance()->CheckAchievement(category);
    mIndexes = mReached = tab.reached;
    mIndexes.insert(mIndexes.end(), tab.inProgress.begin(), tab.inProgress.end());
    mIndexes.insert(mIndexes.end(), tab.claimed.begin(), tab.claimed.end());
    LightUp(mTabs, [category](int tag) { return tag == category; });
    UpdateLable(mNum, Format("%d/%d", tab.claimedCount, tab.totalCount));
    UpdateLable(mPoints, Format("%d/%d", tab.claimedPoints, tab.totalPoints));
    mBtnAll->SetEnabled(!mReached.empty());
    mContainer->SetCells<UIAchievementItem>(
        "UIAchievementItem.ccbi", [this](UIAchievementItem& row, int index) { row.UpdateInfo(mIndexes[index]); });
    mContainer->Show(mIndexes.size());
}

void UIAchievement::Claim(int index) {
    AchievementHelper::Instance()->RewardAchievement({index});
    DataManager::Instance()->Save(true);
    ShowTab(mCategory);
}

void UIAchievement::OnClaimAll(Node*, int) {
    AchievementHelper::Instance()->RewardAchievement(mReached);
    DataManager::Instance()->Save(true);
    ShowTab(mCategory);
}

void UIAchievementItem::Bind(Binder<UIAchievementItem>& layout) {
    layout.Member("mName", &UIAchievementItem::mName);
    layout.Member("mIntro", &UIAchievementItem::mIntro);
    layout.Member("mDiamond", &UIAchievementItem::mDiamond);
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
    const achievementConfig* row = AchievementHelper::GetAchievementInfo(index + 1);
    mIndex = index;
    if (!row) return;
    const auto state = achievements.GetAchievementState(row);
    const bool claimed = state == AchievementHelper::Claimed;
    const int done = claimed ? row->target : std::clamp(achievements.GetAchievementValue(index), 0, row->target);
    UpdateLable(mName, row->name);
    UpdateLable(mIntro, row->desc);
    UpdateLable(mDiamond, Format("x%d", row->diamond));
    UpdateLable(mProgress, Format("%d/%d", done, row->target));
    UpdateBar(mBar, row->target > 0 ? static_cast<float>(done) / static_cast<float>(row->target) : 0);
    mBtn->SetVisible(state == AchievementHelper::Reached);
    mDone->SetVisible(claimed);
}
