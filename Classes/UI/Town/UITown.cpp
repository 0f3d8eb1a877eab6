/*
 * Runs the bar over the town: its buttons, its news and the checks that go on while the player is
 * there. OnEntered sets up a check each second for finished buildings, batches and travellers, a
 * slower one that saves, and the events for months, visitors, fast forward and daily tasks.
 * Messages go to the news line through Announce and Tell, or wait in TellWhenSeen until the town
 * can be seen. mCovers, mExplorers and mShipIsBack remember what covers the town and what has been
 * told, so that the checks do not repeat themselves.
 */
#include "UITown.h"

#include <algorithm>
#include <utility>

#include "Advisor.h"
#include "Audio.h"
#include "BatchDialogs.h"
#include "BuildingScene.h"
#include "Chapters.h"
#include "Clock.h"
#include "Concerns.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "Director.h"
#include "Expeditions.h"
#include "Fill.h"
#include "Format.h"
#include "Layout.h"
#include "Login.h"
#include "MainTown.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "Random.h"
#include "TownOrnaments.h"
#include "UIAssistant.h"
#include "UIMisson.h"
#include "UIMonthEventDlg.h"
#include "UINewOfflineStep2.h"
#include "UITextTip.h"
#include "UITipBar.h"
#include "UITownInfo.h"
#include "UserData.h"
#include "Voyage.h"
#include "buildingConfig.h"

namespace {

struct Opens {
    const char *handler, *layout;
    int tag = Node::NoTag;
};
constexpr Opens kButtons[] = {{"OnBigShop", "UIBigShop.ccbi", 6},
                              {"OnHeroView", "UIHeroView.ccbi"},
                              {"OnLog", "UIShopLog.ccbi", 1},
                              {"OnInfo", "UITownInfo3.ccbi"},
                              {"OnMail", "UIDailyTask.ccbi"}};
constexpr int kNoHall = 2118, kVisitors = 2325;

bool Stands(int building) {
    return DataManager::Instance()->BuildingLevel(building) > 0;
}

// The picture tells whether the mayor owns it (2) or could (1).
bool ShowOwned(Button* button, const char* picture, bool owned) {
    UpdateFrame(button, Format(picture, owned ? 2 : 1));
    return owned;
}

// A key that was never stored reads as -1, so any other number, 0 included, counts as bought.
bool IsBought(const char* key) {
    return UserData::GetIntValue(key, -1) != -1;
}

}  // namespace

void UITown::Bind(Binder<UITown>& layout) {
    layout.Member("mHeroCount", &UITown::mHeroCount);
    layout.Member("mBuildTime", &UITown::mBuildTime);
    layout.Member("mState2Txt", &UITown::mState2Txt);
    layout.Member("mRewardNum", &UITown::mRewardNum);
    layout.Member("mVip", &UITown::mVip);
    layout.Member("mZsk", &UITown::mZsk);
    layout.Member("mState2", &UITown::mState2);
    layout.Member("mSpeedEf", &UITown::mSpeedEf);
    layout.Member("mNews", &UITown::mNews);
    layout.Member("mTalk", &UITown::mTalk);
    layout.Member("mMenu", &UITown::mMenu);
    // The handlers keep a reference to the entry, which holds because the table lives as long as
    // the program.
    for (const Opens& button : kButtons)
        layout.Press(button.handler, [&button](UITown&, Node*, int) { OpenScreen(button.layout, button.tag); });
    layout.Press("OnAddHero", &UITown::OnAddHero);
    layout.Press("OnBuildTime", &UITown::OnBuilding);
    layout.Press("OnFormula", &UITown::OnFormula);
    layout.Press("OnSkill", &UITown::OnSkill);
    layout.Press("OnVip", &UITown::OnVip);
    layout.Press("OnZsk", &UITown::OnVip);
}

void UITown::PlayMusic() {
    Audio::Instance().PlayMusic(UIMisson::Self() ? "bgm_map1.mp3" : Format("bgm_town%d.mp3", Whim::Int(1, 4)));
}

void UITown::OnEntered() {
    PlayMusic();
    UpdateHeroes();
    const auto check = [this](float) {
        DataManager::Instance()->UpdateMissonRefreshTime(1);
        CheckBuilding();
        CheckVip();
        CheckManufacture();
        CheckReturned();
    };
    // Run once by hand, or the first second would show the labels as the layout left them.
    check(1);
    Schedule("infoUpdate", 1, check);
    Schedule("fatigueUdpate", 60, [](float) {
        if (!UIAssistant::Self()) Advisor::CheckCondition();  // he takes no letter away that is being read
        DataManager::Instance()->Save(true);
    });

    Hear(News::NewMonth, [this](const Event& month) {
        if (month.Number() == 0) return;
        // A dialog already open is filled anew instead of being opened a second time.
        if (UIMonthEventDlg::Self())
            UIMonthEventDlg::Self()->UpdateInfo();
        else
            TellWhenSeen("month", [] { OpenScreen("UIMonthEventDlg.ccbi"); });
        if (MainTown::Self()) MainTown::Self()->UpdateBg();
    });
    Hear(News::VisitorsArrived, [](const Event& visitors) {
        if (visitors.Number() == 0) return;
        const std::string text = Helper::TextFromCode(kVisitors, visitors.Number());
        UITextTip::ShowTip2(nullptr, {640, 360}, text.c_str());
    });
    Hear(News::FastForward, [this](const Event& speed) {
        if (!mSpeedEf) return;
        // Cleared in either case, so that a second start does not lay one effect over another.
        mSpeedEf->RemoveAllChildren();
        if (speed.Number() == 1) mSpeedEf->Add(ReadLayout("UISpeedEf.ccbi"));
    });
    Hear(News::DailyTaskChanged, [this](const Event&) { CountRewards(); });
    CountRewards();
    Announce(DataManager::Instance()->eventIds, false);
}

void UITown::Announce(const std::vector<int>& news, bool replay) {
    UITipBar::ShowTip(mNews, news, replay);
}

void UITown::Tell(int message, const std::string& text) {
    UITipBar::Pass(mNews, message, text);
}

// With an interval of 0 it asks at each turn of the schedule whether the town is there and
// uncovered, tells once and then ends itself. The name is copied into a string, since the view may
// point to text that is gone by the time the function runs.
void UITown::TellWhenSeen(std::string_view name, const std::function<void()>& tell) {
    Schedule(name, 0, [this, name = std::string(name), tell](float) {
        if (!Dawnhall::Self() || Dawnhall::Self()->IsCovered()) return;
        tell();
        Unschedule(name);
    });
}

void UITown::UpdateHeroes() {
    UpdateHeroCount(mHeroCount);
}

// Counts the screens that cover the town, so closing one above another does not bring the groups
// back: two open make 2, closing one leaves 1 and all stays hidden. Each call with false needs one
// with true.
void UITown::ShowTopUi(bool show) {
    mCovers += show ? -1 : 1;
    for (Node* group : {mNews, mTalk, mMenu})
        if (group) group->SetVisible(mCovers == 0);
    if (MainTown::Self()) MainTown::Self()->mSigns->SetVisible(mCovers == 0);
}

void UITown::OpenOver(const char* layout, int tag) {
    Node* screen = OpenScreen(layout, tag);
    // A screen that did not open must not be counted, as no leave call would ever take it back.
    if (!screen) return;
    ShowTopUi(false);
    // The town may be gone when the screen closes, so it is looked up again then.
    screen->SetLeaveCall([] {
        if (Self()) Self()->ShowTopUi(true);
    });
}

void UITown::CheckBuilding() {
    DataManager& town = *DataManager::Instance();
    // Done first, so that a building finished just now is no longer taken for the site, which is
    // -1 when there is none.
    town.CompleteBuildings(IsTutorialOver());
    const int site = town.BuildingSite();
    if (mBuildTime) mBuildTime->Parent()->SetVisible(site != -1);
    if (site != -1) UpdateTime(mBuildTime, static_cast<int>(town.build[site].endTime - Clock::Seconds()));
}

void UITown::CheckVip() {
    constexpr int mostExpansions = 10;
    ShowOwned(mZsk, "VIP_2_%d.png", DataManager::HasTimedCard());
    const bool bright = ShowOwned(mVip, "VIP_1_%d.png", IsBought(SlotKey::LastingCard));
    if (UIPlazaEffect::Self()) UIPlazaEffect::Self()->SetVisible(bright);
    const bool expanded = ShowOwned(mState2, "VIP_3_%d.png", IsBought(SlotKey::VaultExpansions));
    if (mState2Txt) mState2Txt->SetVisible(expanded);
    // The number shown stops at 10, so 12 expansions show as 10.
    UpdateLable(mState2Txt, Format("%d", std::min(UserData::GetIntValue(SlotKey::VaultExpansions, 0), mostExpansions)));
}

void UITown::CheckManufacture() {
    if (const auto batch = Helper::CollectBatch()) UIManufactureResult::Show(*batch);
}

void UITown::CheckExpedition(int leader) {
    // Asked before anything is settled: while one report is open, the next expedition stays
    // unsettled until a later call instead of losing its report.
    if (UINewOfflineStep2::Self()) return;
    if (const auto report = Helper::SettleExpedition(leader))
        if (auto* result = static_cast<UINewOfflineStep2*>(OpenScreen("UINewOfflineStep2.ccbi"))) result->Show(*report);
}

// Told once, and again whenever the town is opened.
void UITown::CheckReturned() {
    const auto tell = [this](int message) { Tell(message, Helper::TextFromCode(message)); };
    const std::vector<int> explorers = DataManager::Instance()->LeadersWhoAreDue();
    // The new list is stored on each call, whatever is told. Going from nobody to one leader, or
    // from one to two, gives a message; the same list a second later gives none, and neither does
    // an empty one.
    if (std::exchange(mExplorers, explorers) != explorers && !explorers.empty()) tell(Helper::kExplorersBack);
    const bool ship = Helper::IsShipBack();
    if (!std::exchange(mShipIsBack, ship) && ship) tell(Helper::kShipBack);
}

void UITown::CountRewards() {
    constexpr int reached = 8;  // above it a reward waits
    const std::vector<int>& daily = DataManager::Instance()->daily;
    // The count starts at entry 1, where the numbers of the tasks begin, so the list must hold at
    // least one entry. Claimed tasks are negative and drop out.
    const auto waiting = std::count_if(daily.begin() + 1, daily.end(), [](int progress) { return progress > reached; });
    if (!mRewardNum) return;
    mRewardNum->Parent()->SetVisible(waiting > 0);
    UpdateLable(mRewardNum, Format("%d", static_cast<int>(waiting)));
}

void UITown::OnHome(Node*, int) {
    if (Login::Self()) return;
    // The regular save comes once a minute, so leaving without this one could lose what has
    // happened since.
    DataManager::Instance()->Save(true);
    Director::Instance().Run(Login::createScene("Login.ccbi"));
}

void UITown::OnAddHero(Node*, int) {
    OpenScreen("UIHeroRecruit.ccbi");
}

void UITown::OnBuilding(Node*, int) {
    if (!MainTown::Self()) return;
    MainTown::Self()->Open(Building::TownHall);
    // Passes the press on to the scene of the hall, if it is there, so that one tap leads through
    // both.
    if (BuildingScene::Current()) BuildingScene::Current()->Press("OnBuilding");
}

void UITown::OnFormula(Node*, int) {
    if (Stands(Building::Workshop))
        OpenOver("UIDevelop.ccbi");
    else
        UITextTip::Say(Helper::NotBuilt(Building::Workshop));
}

void UITown::OnSkill(Node*, int) {
    if (std::ranges::any_of(Building::Halls, Stands))
        OpenOver("UIOccupationSkill.ccbi", 0);
    else
        UITextTip::Say(kNoHall);
}

void UITown::OnVip(Node*, int) {
    UITownInfo::ShowInfo();
    // Brings the pictures up to date now instead of at the next check.
    CheckVip();
}
