/*
 * Shows what one research does and costs, and starts it or ends it early. UpdateInfo must come
 * before the presses, which act on the mResearch it stores. Both presses then go through
 * UITownUpdate::Refresh, which calls UpdateInfo again, so the panel doesn't redraw itself.
 */
#include "UITownUpdateItemInfo.h"

#include "Countdown.h"
#include "Fill.h"
#include "Format.h"
#include "Research.h"
#include "UICraftRes.h"
#include "UITextTip.h"
#include "UITownUpdate.h"
#include "npcbufferConfig.h"

void UITownUpdateItemInfo::Bind(Binder<UITownUpdateItemInfo>& layout) {
    layout.Member("mName", &UITownUpdateItemInfo::mName);
    layout.Member("mIntro", &UITownUpdateItemInfo::mIntro);
    layout.Member("mNeedCoin", &UITownUpdateItemInfo::mNeedCoin);
    layout.Member("mNeedDiamond", &UITownUpdateItemInfo::mNeedDiamond);
    layout.Member("mBtnStudy", &UITownUpdateItemInfo::mBtnStudy);
    layout.Member("mBtnBoost", &UITownUpdateItemInfo::mBtnBoost);
    layout.Member("mRes", &UITownUpdateItemInfo::mRes);
    layout.Press("OnStudy", &UITownUpdateItemInfo::OnStudy);
    layout.Press("OnBoost", &UITownUpdateItemInfo::OnBoost);
}

void UITownUpdateItemInfo::UpdateInfo(int research) {
    mResearch = research;
    const npcbufferConfig& row = npcbufferConfigMgr::Instance()[research];
    UpdateLable(mName, row.name);
    UpdateLable(mIntro, Format(row.intro, row.value));
    const auto left = Helper::ResearchLeft(research);
    // The call fills the list of materials and also tells whether they suffice. Without mRes the
    // answer is false and the study button stays disabled.
    const bool enough = mRes && mRes->TownUpdate_UpdateInfo(research);
    if (mRes) mRes->SetVisible(!left);
    if (mBtnStudy) {
        mBtnStudy->SetVisible(!left);
        // UpdateNeedCoin stands on the left of && so that the price is drawn even when materials
        // are short.
        mBtnStudy->SetEnabled(UpdateNeedCoin(mNeedCoin, row.coin) && enough);
    }
    if (mBtnBoost) mBtnBoost->SetVisible(left.value_or(0) > 0);
    CountDownPrice(mNeedDiamond, [research] { return Helper::ResearchLeft(research).value_or(0); });
}

void UITownUpdateItemInfo::OnStudy(Node*, int) {
    // A code other than 0 is the reason for a refusal; 0 means that it has started.
    if (const int why = Helper::StartResearch(mResearch)) UITextTip::Say(why);
    if (UITownUpdate::Self()) UITownUpdate::Self()->Refresh();
}

void UITownUpdateItemInfo::OnBoost(Node*, int) {
    if (!Helper::FinishResearch(mResearch)) return;
    if (UITownUpdate::Self()) UITownUpdate::Self()->Refresh();
}
