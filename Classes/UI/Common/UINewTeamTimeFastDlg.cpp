/*
 * Shows a hero's current activity with the time and price left, and ends it on OK. OnEntered
 * remembers his state in mActivity; from then on Busy answers him only while he is still in it.
 * The countdown and OnOk both go through Busy, so a hero who has moved on is left alone.
 */
#include "UINewTeamTimeFastDlg.h"

#include "Countdown.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Messages.h"
#include "PopUp.h"

namespace {
constexpr int kFighting = 1;

struct Activity {
    int text;
    bool (*finish)(Hero&);
};
// By Hero::HeroState, from 2 on.
constexpr Activity kActivities[] = {
    {2207, [](Hero& hero) { return hero.Rest(); }},
    {2208, [](Hero& hero) { return hero.Revive(); }},
    {2209, [](Hero& hero) { return hero.FinishTrain(); }},
    {2224, [](Hero& hero) { return hero.FinishWork(); }},
};
// State 2 takes row 0 and state 5 row 3. A missing hero counts as -1 and, like any state up to 1,
// has no activity.
const Activity* ActivityOf(const Hero* hero) {
    const int state = hero ? hero->HeroState() : -1;
    return state > kFighting ? &kActivities[state - kFighting - 1] : nullptr;
}
}  // namespace

void UINewTeamTimeFastDlg::Bind(Binder<UINewTeamTimeFastDlg>& layout) {
    layout.Member("mEvenIcon", &UINewTeamTimeFastDlg::mEvenIcon);
    layout.Member("mEventIntro", &UINewTeamTimeFastDlg::mEventIntro);
    layout.Member("mTime", &UINewTeamTimeFastDlg::mTime);
    layout.Member("mNeedCoin", &UINewTeamTimeFastDlg::mNeedCoin);
    layout.Press("OnOk", &UINewTeamTimeFastDlg::OnOk);
    layout.Press("OnClose", &UINewTeamTimeFastDlg::OnClose);
}

Hero* UINewTeamTimeFastDlg::Busy() const {
    Hero* hero = EntityManager::Instance()->GetEntityFromID(Tag());
    // mActivity is 0 until OnEntered sets it, so the first call accepts any state.
    return hero && (!mActivity || mActivity == hero->HeroState()) ? hero : nullptr;
}

int UINewTeamTimeFastDlg::SecondsLeft(int heroId) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(heroId);
    return hero ? static_cast<int>(hero->BusyTime()) : 0;
}

void UINewTeamTimeFastDlg::OnEntered() {
    const Hero* hero = Busy();
    if (!hero) return;
    mActivity = hero->HeroState();
    UpdateFrame(mEvenIcon, hero->GetTxSFileName());
    if (const Activity* activity = ActivityOf(hero)) UpdateLable(mEventIntro, Helper::TextFromCode(activity->text));
    // Gives 0 as soon as he does something else, or the time of his next activity would be counted
    // here.
    const auto left = [this] { return Busy() ? SecondsLeft(Tag()) : 0; };
    CountDown(mTime, left, [this] { CloseByItself(*this); });
    CountDownPrice(mNeedCoin, left);
}

void UINewTeamTimeFastDlg::OnOk(Node*, int) {
    Hero* hero = Busy();
    const Activity* activity = ActivityOf(hero);
    // An activity implies a hero, as ActivityOf answers null without one. When finish fails, the
    // dialog stays open.
    if (activity && activity->finish(*hero)) Remove();
}
