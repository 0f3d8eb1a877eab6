/*
 * Connects the buttons of the town's two menus with the screens they open, and keeps their marks
 * up to date. Two tables pair each handler with a layout, and Open decides whether the town or
 * OpenScreen shows it. The bottom menu checks on a timer whether something can be built. The side
 * menu listens for news of rewards, achievements, days and friends, and works out all its marks
 * anew in UpdateWarningTip.
 */
#include "TownMenus.h"

#include "AbsenceReport.h"
#include "AchievementHelper.h"
#include "BuildingSites.h"
#include "Control.h"
#include "HttpHelper.h"
#include "MainTown.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "SignIn.h"
#include "TownState.h"
#include "UIFriend.h"
#include "UIMisson.h"
#include "UITown.h"

namespace {

// Screens that hide the town's news and menus while they are open.
struct Opens {
    const char *handler, *layout;
    int tag = Node::NoTag;
    bool covers = false;
};
constexpr Opens kBottom[] = {{"OnBtn01", "UIGashapon.ccbi"},
                             {"OnBtn02", "UIBuilding.ccbi", Node::NoTag, true},
                             {"OnBtn03", "UIMaterialBag.ccbi", 4, true},
                             {"OnBtn04", "UIHero.ccbi"},
                             {"OnEquBag", "UIHouseBag.ccbi", 5, true}};
constexpr Opens kSide[] = {{"OnMenu0", "UISetting.ccbi"},      {"OnMenu1", "UIShare_Steam.ccbi"},
                           {"OnMenu2", "UIPokekdex.ccbi", 0},  {"OnMenu3", "UIBigShop.ccbi", 4},
                           {"OnFriend", "UIFriend.ccbi"},      {"OnReward", "UISign.ccbi"},
                           {"OnAchieve", "UIAchievement.ccbi"}};

// A covering screen goes through the town, which is passed the same layout and tag. When no town
// is open, it is opened like any other.
void Open(const Opens& button) {
    if (button.covers && UITown::Self())
        UITown::Self()->OpenOver(button.layout, button.tag);
    else
        OpenScreen(button.layout, button.tag);
}

}  // namespace

void UITownBottomMenuNew::Bind(Binder<UITownBottomMenuNew>& layout) {
    layout.Member("mLevelUp", &UITownBottomMenuNew::mLevelUp);
    layout.Press("OnBattleMap", [](UITownBottomMenuNew&, Node*, int) { UIMisson::Open(); });
    // The handler keeps a reference to the table's entry; this holds because the table lives as
    // long as the program.
    for (const Opens& button : kBottom)
        layout.Press(button.handler, [&button](UITownBottomMenuNew&, Node*, int) { Open(button); });
}

void UITownBottomMenuNew::OnEntered() {
    const auto look = [this] {
        std::vector<int> ready, lacking, rest;
        Helper::FilterBuildByState(ready, lacking, rest);
        // The mark needs both: no building site at present, which is -1, and at least one building
        // that is ready. The other two lists are filled but not used here.
        mLevelUp->SetVisible(OpenTown().BuildingSite() == -1 && !ready.empty());
    };
    look();
    // The state is polled every 5 seconds, so the mark can lag behind a change by that long.
    Schedule("buildings", 5, [look](float) { look(); });
}

void UITownMenu::Bind(Binder<UITownMenu>& layout) {
    layout.Member("mMenu", &UITownMenu::mMenu);
    layout.Member("mWarningTip0", &UITownMenu::mWarningTip0);
    layout.Member("mWarningTip1", &UITownMenu::mWarningTip1);
    layout.Member("mWarningTip2", &UITownMenu::mWarningTip2);
    layout.Member("mWarningTip3", &UITownMenu::mWarningTip3);
    layout.Press("OnMenu", &UITownMenu::OnMenu);
    layout.Press("OnHome", [](UITownMenu&, Node* sender, int event) {
        if (UITown::Self()) UITown::Self()->OnHome(sender, event);
    });
    for (const Opens& button : kSide)
        layout.Press(button.handler, [&button](UITownMenu&, Node*, int) { Open(button); });
}

void UITownMenu::OnEntered() {
    if (mMenu) mMenu->FoldOutside();
    const auto update = [this](const Event&) { UpdateWarningTip(); };
    Hear(News::RewardClaimed, update);
    Hear(News::NewDay, update);
    Hear(Answers::Time, update);  // it may be tomorrow
    Hear(News::AchievementReached, [this](const Event& event) {
        UpdateWarningTip();
        // The number in the news is one below the one to look up: 6 asks for achievement 7.
        const achievementConfig* reached = AchievementHelper::GetAchievementInfo(event.Number() + 1);
        const auto state = AchievementHelper::Instance()->GetAchievementState(reached);
        // Hidden achievements, and those no longer in the Reached state, are not announced; the
        // marks have been updated all the same.
        if (state != AchievementHelper::Reached || reached->hidden) return;
        if (UITown::Self()) UITown::Self()->Announce({-Helper::kNewAchievement}, true);
    });
    Hear(Answers::Friends, [this](const Event& answer) {
        if (answer.Text().empty()) return;  // whoever waits still does
        mFriendWaits = UIFriend::SomebodyWaits(answer);
        UpdateWarningTip();
    });
    // As soon as the server has told who we are, and each minute from then on. What it answers may be news, which come
    // after the report of an absence.
    Schedule("friends", 1, [rest = 0](float) mutable {
        constexpr int minute = 60;
        HttpHelper& server = *HttpHelper::Instance();
        // The count starts at 0, so the first turn may already ask. While the user is unknown or
        // the report of an absence is due, it just sinks further, and the first turn after that
        // asks. Once set to 60, it holds back 59 turns and lets the 60th through.
        if (--rest > 0 || server.userID == -1 || IsComingBack()) return;
        rest = minute;
        server.GetFriendList(OpenTown().townName, false);
    });
    UpdateWarningTip();
}

void UITownMenu::OnMenu(Node*, int) {
    if (mMenu) mMenu->SetVisible(!mMenu->Visible());
}

// The first mark sums up the other three. Signs and achievements are checked anew each time, but
// waiting friends come from the last usable answer, kept in mFriendWaits, so other news does not
// wipe that mark.
void UITownMenu::UpdateWarningTip() {
    const bool achieved = Helper::CheckAchievent(), signs = Helper::CheckSign();
    if (mWarningTip0) mWarningTip0->SetVisible(achieved || signs || mFriendWaits);
    if (mWarningTip1) mWarningTip1->SetVisible(signs);
    if (mWarningTip2) mWarningTip2->SetVisible(achieved);
    if (mWarningTip3) mWarningTip3->SetVisible(mFriendWaits);
}
