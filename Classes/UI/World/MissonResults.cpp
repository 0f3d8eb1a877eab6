/*
 * Fills the ending of a mission from its table row; world experience has a label of its own, so
 * the four icons hold the row's awards alone.
 */
#include "MissonResults.h"

#include "Fill.h"
#include "Format.h"
#include "Rewards.h"
#include "missonConfig.h"

void MissonResult::Fill(int misson) {
    const missonConfig& row = missonConfigMgr::Instance()[misson];
    UpdateLable(mMissonName, row.verb);
    UpdateLable(mWordExp, Format("x%d", row.worldExp));
    for (size_t i = 0; i < mIcon.size(); ++i) {
        const bool filled = i < row.awards.size();
        mIcon[i]->Parent()->SetVisible(filled);
        if (filled) Helper::UpdateItemSp(nullptr, mIcon[i], mItemNum[i], row.awards[i]);
    }
}
