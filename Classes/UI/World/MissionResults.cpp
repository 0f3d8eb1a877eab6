/*
 * Turns a mission's table row into its title and its list of rewards, and fills the dialog of its
 * ending with both. The award panel uses the same two functions, so a mission shows the same list
 * before and after.
 */
#include "MissionResults.h"

#include "Fill.h"
#include "Names.h"
#include "Rewards.h"
#include "forceConfig.h"
#include "missonConfig.h"

std::string MissionTitle(const missonConfig& misson) {
    const auto floors = forceConfigMgr::Instance().Group(misson.map);
    // Without floors there is no place to name, and front() must not be called on an empty group.
    if (floors.empty()) return std::string(misson.verb);
    return Helper::Joined(std::string(floors.front().name), misson.verb);
}

std::vector<Reward> PromisedRewards(const missonConfig& misson) {
    std::vector<Reward> rewards = {{RewardKind::WorldExp, 1, misson.worldExp},
                                   {RewardKind::HeroExp, 1, misson.exp},
                                   {RewardKind::Reputation, 1, misson.reputation}};
    rewards.insert(rewards.end(), misson.awards.begin(), misson.awards.end());
    // Leaves no gaps among the icons: worldExp 50, exp 0, reputation 5 and two awards of at least
    // 1 make four entries.
    std::erase_if(rewards, [](const Reward& reward) { return reward.count < 1; });
    return rewards;
}

void MissionResult::Fill(int misson) {
    const missonConfig& row = missonConfigMgr::Instance()[misson];
    UpdateLable(mMissonName, MissionTitle(row));
    const std::vector<Reward> rewards = PromisedRewards(row);
    for (size_t i = 0; i < mIcon.size(); ++i) {
        const bool filled = i < rewards.size();
        mIcon[i]->Parent()->SetVisible(filled);
        if (filled) Helper::UpdateItemSp(nullptr, mIcon[i], mItemNum[i], rewards[i]);
    }
}
