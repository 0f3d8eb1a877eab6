/*
 * Lets the player pick one of the standing teams and send it to a target. SetTarget comes first:
 * it stores the target, fills the list and chooses a team. After that, a press on a row goes
 * through Refresh, which redraws the rows, the cost and the go button for the chosen team. A row
 * shows its members with what keeps each of them, and a press on that mark calls the hero home or
 * opens a dialog for him.
 */
#include "UIMissonGarrison.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Explorations.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Teams.h"
#include "UINewTeam.h"
#include "UINewTeamTimeFastDlg.h"
#include "UITextTip.h"

namespace {
using Duty = Hero::Duty;

bool IsLocked(int team) {
    // Team 0 is free whatever the count. With three open teams, 0 to 2 are free and 3 is the first
    // locked one.
    return team > 0 && team >= DataHelper::GetOpenTeamCount();
}
}  // namespace

int MostTeams() {
    return std::min(DataHelper::GetTeamCount(Helper::Whole("World.TownLvMax")), DataManager::teamCount);
}

std::string LockOf(int team) {
    constexpr int highest = 10;
    if (!IsLocked(team)) return {};
    // Climbs to the lowest level that opens the team. If levels 1 to 3 gave 1, 1 and 2 teams, team
    // 1 would stop at level 3 and yield UI10030.png. The search ends at 10 in any case.
    int level = 1;
    while (level < highest && DataHelper::GetTeamCount(level) <= team) ++level;
    return Format("UI%d.png", 10027 + level);
}

void UIMissonGarrisonView::Bind(Binder<UIMissonGarrisonView>& layout) {
    layout.Member("mContainer2", &UIMissonGarrisonView::mContainer2);
    layout.Member("mGoButton", &UIMissonGarrisonView::mGoButton);
    layout.Member("mNeedCoin", &UIMissonGarrisonView::mNeedCoin);
    layout.Press("OnGoTaskClick", &UIMissonGarrisonView::OnGoTaskClick);
}

void UIMissonGarrisonView::SetTarget(int target) {
    mTarget = target;
    mContainer2->SetCells<UIMissonGarrison>(
        "UIMissonGarrison.ccbi", [this](UIMissonGarrison& row, int team) { row.UpdateInfo(team, team == Team()); });
    mContainer2->SetPress([this](int team) {
        // Choose counts from 1, teams from 0.
        mContainer2->Choose(team + 1);
        Refresh();
    });
    mContainer2->Choose(Helper::IdleTeam() + 1);
    mContainer2->Show(MostTeams());
    mContainer2->BringIntoView(Team());
    KeepUp(*this, [this] { Refresh(); });
}

void UIMissonGarrisonView::Refresh() {
    mContainer2->Refresh();
    UpdateNeedCoin(mNeedCoin, Helper::SendingCost(Team(), mTarget));
    mGoButton->SetEnabled(!IsLocked(Team()) && !Helper::WhoIsAway(Team()));
}

void UIMissonGarrisonView::OnGoTaskClick(Node*, int) {
    // A negative target is explored, any other goes to SendTeam. Both return 0 on success and
    // otherwise a reason to tell, and only success closes the enclosing layer.
    const int why = mTarget < 0 ? Helper::Explore(Team(), mTarget) : Helper::SendTeam(Team(), mTarget);
    UITextTip::Say(why ? Helper::ReasonInFull(why, Team(), mTarget) : Helper::TextFromCode(Helper::kOffTheyGo));
    if (!why && Ancestor<Layer>()) Ancestor<Layer>()->Remove();
}

void UIMissonGarrison::Bind(Binder<UIMissonGarrison>& layout) {
    layout.Member("mClickBtn", &UIMissonGarrison::mClickBtn);
    layout.Member("mCompileButton", &UIMissonGarrison::mCompileButton);
    layout.Member("mCompileLabel", &UIMissonGarrison::mCompileLabel);
    layout.Member("mState", &UIMissonGarrison::mState);
    layout.Members("mHero", &UIMissonGarrison::mHero);
    layout.Members("mQuality", &UIMissonGarrison::mQuality);
    layout.Members("mHeroSt", &UIMissonGarrison::mHeroSt);
    layout.Members("mGuanZhu", &UIMissonGarrison::mGuanZhu);
    layout.Press("OnClick", [](UIMissonGarrison& row, Node*, int) { CellGrid::Press(row); });
    layout.Press("OnEdit", [](UIMissonGarrison& row, Node*, int) {
        // Chooses the row first, as a plain press would, so the list and the team being edited
        // agree.
        CellGrid::Press(row);
        OpenScreen("UINewTeam.ccbi", UINewTeam::Garrison + row.mTeam);
    });
    for (int i = 0; i < 5; ++i)
        layout.Press("OnHeroSt" + std::to_string(i), [i](UIMissonGarrison& row, Node*, int) { row.OnHeroSt(i); });
}

void UIMissonGarrison::UpdateInfo(int team, bool chosen) {
    mTeam = team;
    UpdateFrame(mClickBtn, chosen ? "UI10015.png" : "UI10006.png");
    UpdateLable(mCompileLabel, Format("%d", team + 1));
    // Ids without a hero are passed over and the rest close up: 7, a missing one and 9 become 7, 9
    // and then -1.
    mMembers.fill(-1);
    auto place = mMembers.begin();
    for (const int id : DataManager::Instance()->Team(team))
        if (place != mMembers.end() && EntityManager::Instance()->GetEntityFromID(id)) *place++ = id;
    for (size_t i = 0; i < mMembers.size(); ++i) {
        // Indexed by the distance from Duty::Away, so the order here has to follow that enum.
        static constexpr const char* marks[] = {"mxz_s1.png", "mxz_s3.png", "mxz_s2.png", "mxz_s4.png", "mxz_s5.png"};
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(mMembers[i]);
        const Duty duty = hero ? hero->OnDuty() : Duty::None;
        mHero[i]->Parent()->SetVisible(hero != nullptr);
        mHeroSt[i]->SetVisible(duty != Duty::None);
        if (hero) ShowHero(*hero, {mQuality[i], mHero[i], nullptr, nullptr, mGuanZhu[i]});
        if (duty != Duty::None) UpdateFrame(mHeroSt[i], marks[static_cast<int>(duty) - static_cast<int>(Duty::Away)]);
    }
    UpdateState();
}

void UIMissonGarrison::UpdateState() {
    // Needs mMembers filled, as its first entry stands for the leader. A lock wins over a team
    // that is out when the picture is chosen.
    const Hero* leader = EntityManager::Instance()->GetEntityFromID(mMembers.front());
    const bool out = leader && !Helper::IsEmptyTeam(mTeam), locked = IsLocked(mTeam);
    mState->SetVisible(out || locked);
    mCompileButton->SetVisible(!out && !locked);
    if (locked)
        UpdateFrame(mState, LockOf(mTeam));
    else if (out)
        UpdateFrame(mState, leader->expedition < 0 ? "team_state1.png" : "team_state0.png");
}

// What keeps him can be ended, if the town can pay that.
void UIMissonGarrison::OnHeroSt(int place) {
    constexpr int tooPoorToWake = 2094, tooPoorToRevive = 2095;
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(mMembers[place]);
    const Duty duty = hero ? hero->OnDuty() : Duty::None;
    if (duty == Duty::None) return;
    // Settled before any price is worked out, as calling him home asks for no diamonds here.
    if (duty == Duty::Away) return CallHome(hero->id);
    const int price = DataHelper::FastBuilding(UINewTeamTimeFastDlg::SecondsLeft(hero->id));
    // Only rest and death are held against the town's diamonds here; other duties go straight to
    // the dialog.
    if ((duty == Duty::Rest || duty == Duty::Death) && !DataManager::Instance()->IsEnoughDiamond(price))
        return UITextTip::Say(duty == Duty::Rest ? tooPoorToWake : tooPoorToRevive);
    OpenScreen("UINewTeamTimeFastDlg.ccbi", hero->id);
}
