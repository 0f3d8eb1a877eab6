#include "MissionResults.h"

#include "Fill.h"
#include "Format.h"
#include "Names.h"
#include "Rewards.h"
#include "forceConfig.h"
#include "missonConfig.h"

std::string MissionTitle(const missonConfig& misson) {
    const auto floors = forceConfigMgr::Instance().Group(misson.map);
    if (floors.empty()) return std::string(misson.verb);
    return Helper::Joined(std::string(floors.front().name), misson.verb);
}

void MissionResult::Fill(int misson) {
    const missonConfig& row = missonConfigMgr::Instance()[misson];
    UpdateLable(mMissonName, MissionTitle(row));
    UpdateLable(mWordExp, Format("x%'d", row.worldExp));
    for (size_t i = 0; i < mIcon.size(); ++i) {
        const bool filled = i < row.awards.size();
        mIcon[i]->Parent()->SetVisible(filled);
        if (filled) Helper::UpdateItemSp(nullptr, mIcon[i], mItemNum[i], row.awards[i]);
    }
}
