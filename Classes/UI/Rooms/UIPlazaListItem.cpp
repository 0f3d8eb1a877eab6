/*
 * Draws one team as a row of up to five heroes, with either the waiting time or the place where
 * the team is, and offers a dialog to shorten the wait. The row keeps only ids, the leader's
 * first, and finds the heroes again at each update. Taps go to the open UIPlazaList, which owns
 * the choice, and the dialog finds its leader by its tag.
 */
#include "UIPlazaListItem.h"

#include <algorithm>

#include "Countdown.h"
#include "DataHelper.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Maths.h"
#include "PopUp.h"
#include "Teams.h"
#include "UIPlazaList.h"

namespace {
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}
}  // namespace

void UIPlazaListItem::Bind(Binder<UIPlazaListItem>& layout) {
    layout.Member("mBg", &UIPlazaListItem::mBg);
    layout.Members("mHero", &UIPlazaListItem::mHeroes);
    layout.Members("mIcon", &UIPlazaListItem::mIcons);
    layout.Members("mLv", &UIPlazaListItem::mLevels);
    layout.Members("mGuanZhu", &UIPlazaListItem::mFollowed);
    layout.Members("mChosen", &UIPlazaListItem::mChosen);
    layout.Member("mLeader", &UIPlazaListItem::mLeader);
    layout.Member("mBar", &UIPlazaListItem::mBar);
    layout.Member("mTime", &UIPlazaListItem::mTime);
    layout.Member("mPostionTxt", &UIPlazaListItem::mPostionTxt);
    layout.Member("mBoostTime", &UIPlazaListItem::mBoostTime);
    layout.Member("mBtnBoostTime", &UIPlazaListItem::mBtnBoostTime);
    layout.Press("OnInfo", &UIPlazaListItem::OnInfo);
    layout.Press("OnBoostTime", &UIPlazaListItem::OnBoostTime);
}

// A leader who can't be found hides the whole row and leaves the old ids in place.
void UIPlazaListItem::UpdateInfo(int id, int chosen) {
    const Hero* leader = Find(id);
    SetVisible(leader != nullptr);
    if (!leader) return;
    // The assignment also sets the other places to 0, so no member of an earlier team lingers.
    mIds = {id};
    // At most four members fit behind the leader. Leader 7 with members 8 and 9 gives 7, 8, 9, 0,
    // 0; of six members the last two are left out.
    std::ranges::copy_n(leader->memberIds.begin(), std::min(std::ssize(leader->memberIds), std::ssize(mIds) - 1),
                        mIds.begin() + 1);
    for (size_t i = 0; i < mIds.size(); ++i) {
        const Hero* hero = Find(mIds[i]);
        // Hides the whole place when its id finds no hero.
        mHeroes[i]->Parent()->SetVisible(hero != nullptr);
        if (!hero) continue;
        ShowHero(*hero, {mHeroes[i], mIcons[i], mLevels[i], nullptr, mFollowed[i]});
        mChosen[i]->SetVisible(hero->id == chosen);
    }
    UpdateFrame(mLeader, leader->IsHired() ? "plaza_leader_state1.png" : "plaza_leader_state0.png");
    const bool waits = Helper::IsGathering(*leader);
    UpdateFrame(mBg, waits ? "plaza_team_state0.png" : "plaza_team_state1.png");
    mTime->Parent()->SetVisible(waits);
    mPostionTxt->SetVisible(!waits);
    if (waits)
        UpdateTime(*leader);
    else
        UpdateLable(mPostionTxt, leader->PositionText());
}

void UIPlazaListItem::UpdateTime(const Hero& leader) {
    // The member function hides the free one of the same name, hence the leading colons in the
    // next call.
    const int seconds = Cut(leader.squareTime);
    ::UpdateTime(mTime, seconds);
    // The bar fills as the wait runs down: with 30 of 120 seconds left it stands at 1 - 0.25 =
    // 0.75. The clamp holds it between 0 and 1 if the time is out of range.
    UpdateBar(mBar, 1 - std::clamp(leader.squareTime / Helper::Constant("World.SquareTime"), 0.0f, 1.0f));
    // Hurrying is offered only with more than a minute left, so at exactly 60 seconds the button
    // is hidden.
    const bool worthIt = seconds > 60 && Helper::CanHurry(leader);
    mBoostTime->SetVisible(worthIt);
    mBtnBoostTime->SetVisible(worthIt);
}

void UIPlazaListItem::OnInfo(Node* sender, int) {
    // The tag indexes mIds directly, so the layout must number the places 0 to 4.
    if (sender && UIPlazaList::Self()) UIPlazaList::Self()->UpdateInfo(mIds[sender->Tag()]);
}

void UIPlazaListItem::OnBoostTime(Node*, int) {
    if (!UIPlazaList::Self()) return;
    auto dialog = UITeamTimeFastDlg::createNode("UITeamTimeFastDlg.ccbi");
    UIPlazaList::Self()->Add(std::move(dialog), 20, mIds[0]);
}

void UITeamTimeFastDlg::Bind(Binder<UITeamTimeFastDlg>& layout) {
    layout.Member("mEvenIcon", &UITeamTimeFastDlg::mEvenIcon);
    layout.Member("mEventIntro", &UITeamTimeFastDlg::mEventIntro);
    layout.Member("mTime", &UITeamTimeFastDlg::mTime);
    layout.Member("mNeedCoin", &UITeamTimeFastDlg::mNeedCoin);
    layout.Press("OnOk", &UITeamTimeFastDlg::OnOk);
    layout.Press("OnClose", &UITeamTimeFastDlg::OnClose);
}

void UITeamTimeFastDlg::OnEntered() {
    // Countdown and price share this function, so they agree. It gives 0 once the leader is gone
    // or has 3 seconds or less to wait.
    const auto left = [this] {
        constexpr float almostOff = 3;
        const Hero* leader = Find(Tag());
        return leader && leader->squareTime > almostOff ? Cut(leader->squareTime) : 0;
    };
    if (const Hero* leader = Find(Tag())) UpdateFrame(mEvenIcon, leader->GetTxSFileName());
    CountDown(mTime, left, [this] { CloseByItself(*this); });
    CountDownPrice(mNeedCoin, left);
}

void UITeamTimeFastDlg::OnOk(Node*, int) {
    // Looked up again, as the leader may have gone while the dialog was open; it closes either
    // way.
    if (Hero* leader = Find(Tag())) Helper::HurryTeam(*leader);
    Remove();
}
