/*
 * Shows the rewards of the sign-in days and hands out the next one. OnEntered draws each day from
 * what Helper knows; OnClaim calls it again after a successful claim, so that marks and cards
 * follow the new state, then sends the news and shows the reward over the town.
 */
#include "UISign.h"

#include "Button.h"
#include "Fill.h"
#include "HttpHelper.h"
#include "News.h"
#include "Rewards.h"
#include "SignIn.h"
#include "TimeHelper.h"
#include "TownView.h"
#include "UITextTip.h"

void UISign::Bind(Binder<UISign>& layout) {
    layout.Members("mAward", &UISign::mAward, 1);
    layout.Members("mCan", &UISign::mCan, 1);
    layout.Members("mName", &UISign::mName, 1);
    layout.Members("mDay", &UISign::mDay, 1);
    layout.Press("OnClaim", &UISign::OnClaim);
    layout.Press("OnClose", [](UISign& dialog, Node*, int) { dialog.Remove(); });
}

void UISign::OnEntered() {
    const int next = Helper::NextSignDay();
    for (int day = 0; day < Helper::kSignDays; ++day) {
        Helper::UpdateItemSp(nullptr, mAward[day], mName[day], Helper::SignReward(day));
        // With next at 3, days 0 to 2 are marked, and day 3 gets the other card if CheckSign
        // allows it.
        mCan[day]->SetVisible(day < next);
        const bool now = day == next && Helper::CheckSign();
        UpdateFrame(dynamic_cast<Button*>(mDay[day]), now ? "card_on.png" : "card.png");
    }
}

void UISign::OnClaim(Node* sender, int) {
    if (!Helper::TimeHelper::Instance()->bServerTimeKnown) return UITextTip::Say(HttpHelper::Instance()->WhyNobody());
    // The tags of the cards count from 0, as the days do.
    if (sender->Tag() != Helper::NextSignDay()) return;
    const Reward reward = Helper::ClaimSign();
    if (reward.kind == RewardKind::None) return;
    OnEntered();
    Events::Instance().Send(News::RewardClaimed);
    TownView::Current().ShowRewards({reward});
}
