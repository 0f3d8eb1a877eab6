/*
 * Takes a team through an exploration: choosing the time, choosing who goes, following them and
 * calling them home. The screens pass their choice on in the tag of the next one: UIOfflineDot
 * gives the land from 0 to UIOfflineStep0, which gives land and time as one number to
 * UIOfflineStep1. Below 0 such a number is an exploration, above 0 a mission, and a hero's
 * expedition is read the same way. CallHome parts teams that are due from those that must be asked
 * about first.
 */
#include "Explorations.h"

#include <algorithm>

#include "Clock.h"
#include "Countdown.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "MainTown.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Places.h"
#include "Teams.h"
#include "TownLog.h"
#include "UIMisson.h"
#include "UIMissonGarrison.h"
#include "UIPlazaList.h"
#include "UITextTip.h"
#include "UITown.h"
#include "expeditionConfig.h"

namespace {
const expeditionConfig& Land(int target) {
    return expeditionConfigMgr::Instance()[Helper::TargetLand(target)];
}

// The id may be that of any member of the team. The result is null for an unknown hero and for one
// without a leader, so callers check it.
const Hero* LeaderOf(int id) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    return hero ? hero->findLeader() : nullptr;
}

bool IsDue(const Hero& leader) {
    return std::ranges::count(DataManager::Instance()->LeadersWhoAreDue(), leader.id) > 0;
}

// 3725 seconds give 01:02:05. Hours are not wrapped at a day: 90000 seconds give 25:00:00.
std::string Duration(int seconds) {
    return Format("%.2d:%.2d:%.2d", seconds / 3600, seconds / 60 % 60, seconds % 60);
}
}  // namespace

void UIOfflineDot::Bind(Binder<UIOfflineDot>& layout) {
    layout.Member("mDot", &UIOfflineDot::mDot);
    layout.Member("mTime", &UIOfflineDot::mTime);
    layout.Press("OnDot", &UIOfflineDot::OnDot);
}

void UIOfflineDot::OnEntered() {
    // Drawn once directly, so that the point is right before the timer first runs.
    Look();
    Schedule("exploreTime", 1, [this](float) { Look(); });
}

void UIOfflineDot::Look() {
    const auto& done = DataManager::Instance()->missonRecord;
    const auto last = done.find(expeditionConfigMgr::Instance()[Tag() + 1].unlockMission);
    // The land's unlockMission must be on record with a value below 1; a mission that isn't on
    // record hides the point. Tags start at 0 and lands at 1, hence the + 1 here and below.
    SetVisible(last != done.end() && last->second < 1);
    const auto left = static_cast<int>(Helper::ExploredUntil(Tag() + 1) - Clock::Seconds());
    mTime->Parent()->SetVisible(left > 0);
    UpdateTime(mTime, left);
    UpdateFrame(mDot, left > 0 ? "ui_gj_gh_2.png" : "ui_gj_gh.png");
}

void UIOfflineDot::OnDot(Node*, int) {
    // Look shows the clock only while time is left, so its visibility serves as the sign that
    // somebody is there. The panel is folded only if the screen did open.
    if (mTime->Parent()->Visible() || !OpenScreen("UIOfflineStep0.ccbi", Tag())) return;
    if (UIMisson::Self()) UIMisson::Self()->FoldPanel(true);
}

void UIOfflineStep0::Bind(Binder<UIOfflineStep0>& layout) {
    layout.Member("mName", &UIOfflineStep0::mName);
    layout.Member("mText", &UIOfflineStep0::mText);
    layout.Members("mBtnTime", &UIOfflineStep0::mBtnTime);
    layout.Press("OnClose", [](UIOfflineStep0& choice, Node*, int) { choice.Remove(); });
    // Options count from 1 here, so OnTime0 chooses option 1. Each handler holds its own copy of
    // i, as the loop is long over when a button is pressed.
    for (int i = 0; i < 3; ++i)
        layout.Press("OnTime" + std::to_string(i), [i](UIOfflineStep0& choice, Node*, int) { choice.Choose(i + 1); });
}

void UIOfflineStep0::OnEntered() {
    constexpr int needed = 2198;
    const expeditionConfig& land = expeditionConfigMgr::Instance()[Tag() + 1];
    UpdateLable(mName, Helper::ForceName(Format("p%d", land.id)));
    UpdateLable(mText, Helper::TextFromCode(needed, 1, land.minLevel));
    for (size_t i = 0; i < mBtnTime.size(); ++i) mBtnTime[i]->SetTitle(Duration(land.options[i].duration));
}

// Remove comes last because the tag of this screen is still needed to work out the next one's.
void UIOfflineStep0::Choose(int option) {
    OpenScreen("UIOfflineStep1.ccbi", expeditionConfig::RunOf(Tag() + 1, option));
    Remove();
}

void UIOfflineStep1::Bind(Binder<UIOfflineStep1>& layout) {
    layout.Member("mName", &UIOfflineStep1::mName);
    layout.Member("mTime", &UIOfflineStep1::mTime);
    layout.Member("mGarrison", &UIOfflineStep1::mGarrison);
    layout.Press("OnClose", [](UIOfflineStep1& choice, Node*, int) { choice.Remove(); });
}

void UIOfflineStep1::OnEntered() {
    const expeditionConfig& land = Land(Tag());
    UpdateLable(mName, Helper::ForceName(Format("p%d", land.id)));
    // Only explorations, with tags below 0, have a time to show. OptionOf counts from 1 and the
    // options from 0, so option 1 reads entry 0.
    mTime->Parent()->SetVisible(Tag() < 0);
    if (Tag() < 0) UpdateTime(mTime, land.options[expeditionConfig::OptionOf(Tag()) - 1].duration);
    mGarrison->SetTarget(Tag());
}

// There are three ways out: a team that can't be recalled gets a message, one that isn't due gets
// the question of UIOfflineStep3, and one that is due goes to UITown::CheckExpedition after the
// list is closed.
void CallHome(int hero) {
    constexpr int stillInTown = 3461;
    const Hero* leader = LeaderOf(hero);
    if (!leader || !leader->CanRecall()) return UITextTip::Say(stillInTown);
    if (!IsDue(*leader)) {
        OpenScreen("UIOfflineStep3.ccbi", hero);
        return;
    }
    if (UIPlazaList::Self()) UIPlazaList::Self()->Remove();
    UITown::CheckExpedition(leader->id);
}

void UIOfflineStep3::Bind(Binder<UIOfflineStep3>& layout) {
    layout.Member("mText", &UIOfflineStep3::mText);
    layout.Press("OnYes", &UIOfflineStep3::OnYes);
    layout.Press("OnNo", [](UIOfflineStep3& question, Node*, int) { question.Remove(); });
}

// Empty also when the team has become due, since coming home then costs them nothing. Otherwise
// the sign of expedition chooses the text: above 0 a mission fails, below 0 finds are lost, and 0
// is the plain question.
std::string UIOfflineStep3::Question() const {
    constexpr Helper::Message<int> callThemBack = 2141, failsThen = 3251, losesFinds = 3460;
    const Hero* leader = LeaderOf(Tag());
    if (!leader || IsDue(*leader)) return {};
    const auto question = leader->expedition > 0 ? failsThen : leader->expedition < 0 ? losesFinds : callThemBack;
    return Helper::TextFromCode(question, Helper::CalTeamNeedCoin(leader->id));
}

void UIOfflineStep3::OnEntered() {
    UpdateLable(mText, Question());
}

LiveQuestion::Now UIOfflineStep3::AskAnew() {
    const std::string question = Question();
    if (question.empty()) return Now::Over;
    // The text is chosen by where they are and holds the price, so comparing it notices a change
    // in either.
    if (question == mText->Text()) return Now::Same;
    UpdateLable(mText, question);  // they have gone elsewhere, or farther
    return Now::Changed;
}

void UIOfflineStep3::OnYes(Node*, int) {
    // Must come before StillAsks: for a team that is due, Question is empty and AskAnew would
    // answer that it is over. CallHome then finds them due and doesn't open the question again.
    if (const Hero* leader = LeaderOf(Tag()); leader && IsDue(*leader)) {  // he gets their finds, too
        Remove();
        return CallHome(leader->id);
    }
    if (!StillAsks()) return;
    Hero* hero = EntityManager::Instance()->GetEntityFromID(Tag());
    // The list is closed only if the recall worked; the question goes away in both cases.
    if (hero && hero->Recall(true, false) && UIPlazaList::Self()) UIPlazaList::Self()->Remove();
    Remove();
}

void UIOfflineStep4::Bind(Binder<UIOfflineStep4>& layout) {
    layout.Member("mName", &UIOfflineStep4::mName);
    layout.Member("mTime", &UIOfflineStep4::mTime);
}

// Safe to call repeatedly: a view that already shows the right leader stays, one for somebody else
// is taken away, and a new one is made only when none is left.
void UIOfflineStep4::Follow() {
    constexpr int view = 1;  // z-order and tag of what shows a followed hero
    const EntityManager& heroes = *EntityManager::Instance();
    Hero* hero = heroes.GetEntityFromID(heroes.tracingHeroId);
    const Hero* leader = hero && ::IsOutside(hero->location) ? hero->findLeader() : nullptr;
    const int exploring = leader && leader->expedition < 0 ? leader->id : NoTag;
    // The parent is removed, not just this view, because the map around it was added for it below.
    if (Self() && Self()->Tag() != exploring) Self()->Parent()->Remove();
    if (exploring == NoTag || Self()) return;
    auto* map = MainTown::Self()->Parent()->Add(UIMisson::createNode("UIMisson2.ccbi"), view, view);
    map->HideUi();
    map->ShowArea(Helper::TargetArea(leader->expedition));
    // The leader's id becomes the tag, by which the next call knows whom this view shows and
    // OnEntered finds the run.
    map->Add(createNode("UIOfflineStep4.ccbi"), 0, exploring);
}

void UIOfflineStep4::OnEntered() {
    const auto& away = DataManager::Instance()->offlineMap;
    const auto run = away.find(Tag());
    if (run == away.end()) return;
    UpdateLable(mName, Land(run->second.first).name);
    // The end is copied into the countdown, which so doesn't depend on the entry in offlineMap
    // staying there.
    CountDown(mTime, [until = run->second.second] { return static_cast<int>(until - Clock::Seconds()); });
}
