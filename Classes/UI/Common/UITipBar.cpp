/*
 * Runs the town's news bar and the board behind it. Show either puts a notice on the bar or queues
 * it in mNext, and GoOn picks what follows: queued messages first, then the ids that wait in
 * eventIds, then a lead that stays, and with none of these the bar goes. OnInfo, OnFinish, Update
 * and the board's Close all end in GoOn. The sign of an id decides its way: negative ones pass by,
 * the others wait for a press.
 */
#include "UITipBar.h"

#include <algorithm>
#include <utility>

#include "AbsenceReport.h"
#include "AchievementHelper.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Goods.h"
#include "Jumps.h"
#include "MainTown.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Recruits.h"
#include "Touches.h"
#include "TownCover.h"
#include "TownNews.h"
#include "UITownUpdate.h"
#include "Voyage.h"
#include "buildingConfig.h"
#include "formulaConfig.h"

namespace {
constexpr int kLastBuilding = 25, kFirstMaterial = 100, kFirstRecipe = 1000;

// Messages that a press leads on from, while somebody or something waits there. Some stay until then.
constexpr struct Lead {
    int message;
    void (*open)();
    // Once this is false the message is settled: it is no longer shown or queued, and GoOn throws
    // it out of the queue.
    bool (*waits)();
    bool stays = false;
} kLeads[] = {
    {Helper::kNewAchievement, [] { OpenScreen("UIAchievement.ccbi"); }, Helper::CheckAchievent},
    {Helper::kSomebodyFound, [] { OpenScreen("UIHeroRecruit.ccbi"); }, [] { return Helper::WaitingFinds() > 0; }},
    {Helper::kTechnologyResearched, [] { Open_Panel(Building::Workshop, "OnBtn2_"); },
     [] { return !UITownUpdate::Self(); }},
    {Helper::kExplorersBack, [] { MainTown::Self()->Open(Building::Balloon); },
     [] { return !DataManager::Instance()->LeadersWhoAreDue().empty(); }, true},
    {Helper::kShipBack, [] { MainTown::Self()->Open(Building::Harbour); }, Helper::IsShipBack, true}};

const Lead* LeadOf(int news) {
    // The table holds positive codes while a notice carries them negated, hence the minus.
    const Lead* lead = std::ranges::find(kLeads, -news, &Lead::message);
    return lead == std::end(kLeads) ? nullptr : lead;
}

// A message without a lead is never settled, so it passes by in any case.
bool IsSettled(int news) {
    const Lead* lead = LeadOf(news);
    return lead && !lead->waits();
}

std::string TextOf(int news) {
    constexpr int building = 2168, recipe = 2169, material = 2170;
    if (news < 0) return Helper::TextFromCode(-news);
    // So 12 reads as a building, 150 as a material and 1000 as a recipe.
    return Helper::TextFromCode(news < kFirstMaterial ? building : news < kFirstRecipe ? material : recipe);
}

std::vector<int>& Waiting() {
    return DataManager::Instance()->eventIds;
}
}  // namespace

void UITipBar::Bind(Binder<UITipBar>& layout) {
    layout.Member("mTipText", &UITipBar::mTipText);
    layout.Member("mMore", &UITipBar::mMore);
    layout.Press("OnInfo", &UITipBar::OnInfo);
    layout.Call("OnFinish", &UITipBar::OnFinish);
}

void UITipBar::ShowTip(Node* parent, const std::vector<int>& ids, bool replay) {
    if (!ids.empty()) Show(parent, {ids.back(), TextOf(ids.back())}, replay);
}

void UITipBar::Pass(Node* parent, int message, const std::string& text) {
    if (!IsSettled(-message)) Show(parent, {-message, text}, true);
}

// What waits to be read does so until the messages have passed, and those until the board is closed.
void UITipBar::Show(Node* parent, const Notice& notice, bool replay) {
    UITipBar* bar = Self();
    if (!bar) {
        auto made = createNode("UITipBar.ccbi");
        if (!made || !parent) return;
        bar = parent->Add(std::move(made));
    } else if (UITipBoard::Self() || (bar->mShown.news < 0 && !bar->mStays)) {
        // The bar is taken, so a message queues unless it is shown or queued already. Other ids
        // are dropped here without loss if they stand in eventIds, where GoOn finds them.
        const bool isNew = notice != bar->mShown && std::ranges::count(bar->mNext, notice) == 0;
        if (notice.news < 0 && isNew) bar->mNext.push_back(notice);
        return;
    } else if (replay) {
        bar->Play("Default Timeline");
    }
    bar->Say(notice);
}

void UITipBar::Say(const Notice& notice) {
    mShown = notice;
    // Cleared for every notice; GoOn sets it again after Say for a lead that stays.
    mStays = false;
    UpdateLable(mTipText, notice.text);
    mMore->SetVisible(notice.news >= 0 || LeadOf(notice.news));
}

void UITipBar::OnInfo(Node*, int) {
    // A copy, as GoOn may replace mShown.
    const int news = mShown.news;
    if (news < 0) {
        if (const Lead* lead = LeadOf(news)) lead->open();
        return GoOn();
    }
    // Ids from 26 to 99 belong to no kind, so there is no board for them.
    if (news > kLastBuilding && news < kFirstMaterial) return;
    UITipBoard::Open(news);
    // The id stops waiting now, or GoOn would bring it back when the board closes.
    std::erase(Waiting(), news);
    DataManager::Instance()->Save(true);
}

// Below whatever is open nobody reads it: it comes in again when that is gone, unless the player has been where it
// leads.
void UITipBar::Update(float) {
    const bool listLiesOver = UITownMessage::Self() && UITownMessage::Self()->IsOpen();
    const bool covered =
        IsComingBack() || Helper::IsInside() || !VisibleInTree() || listLiesOver || Touches::IsCovered(nullptr, *this);
    // True just in the frame in which the cover goes. The exchange has to run before the return
    // below, or mCovered would go stale.
    const bool uncovered = std::exchange(mCovered, covered) && !covered;
    if (covered || !(uncovered || mStays)) return;
    // A staying message is checked in each uncovered frame, so it also leaves when the player has
    // fetched what it tells of by another way.
    if (IsSettled(mShown.news))
        GoOn();
    else if (uncovered)
        Play("Default Timeline");
}

void UITipBar::OnFinish(Node*) {
    // News from eventIds stay until pressed. A covered message is kept, too, and Update plays it
    // again later.
    if (mShown.news < 0 && !mCovered) GoOn();
}

void UITipBar::GoOn() {
    std::erase_if(mNext, [](const Notice& notice) { return IsSettled(notice.news); });
    if (!mNext.empty()) {
        // Say copies the notice into mShown; only then may the queue let go of it.
        Say(mNext.front());
        mNext.erase(mNext.begin());
        return Play("Default Timeline");
    }
    // It stays in the list until OnInfo erases it, so it is not lost if the bar goes first.
    if (!Waiting().empty()) return Say({Waiting().front(), TextOf(Waiting().front())});
    const Lead* lead = std::ranges::find_if(kLeads, [](const Lead& each) { return each.stays && each.waits(); });
    if (lead == std::end(kLeads)) return Remove();
    Say({-lead->message, TextOf(-lead->message)});
    mStays = true;
}

void UITipBoard::Bind(Binder<UITipBoard>& layout) {
    layout.Member("mText", &UITipBoard::mText);
    layout.Member("mResIcon", &UITipBoard::mResIcon);
}

UITipBoard::UITipBoard() {
    CloseOnTap([this] { Close(); });
}

void UITipBoard::Open(int news) {
    constexpr int recipeFound = 2028, materialFound = 2029, buildingStands = 2030;
    const bool material = news >= kFirstMaterial && news < kFirstRecipe;
    auto board = createNode(material ? "UITipBoard_Res.ccbi" : "UITipBoard.ccbi");
    if (!board) return;
    const auto tell = [&](Helper::Message<std::string_view> message, std::string_view name) {
        UpdateLable(board->mText, Helper::TextFromCode(message, name));
    };
    // An unknown material leaves all three branches out and gets a board without news on it. Only
    // this branch sets the icon.
    if (const materialConfig* found = material ? DataHelper::FindMaterial(news) : nullptr) {
        UpdateFrame(board->mResIcon, GoodsPicture(news));
        tell(materialFound, found->name);
    } else if (news >= kFirstRecipe) {
        tell(recipeFound, formulaConfigMgr::Instance()[news].name);
    } else if (!material) {
        const int level = DataManager::Instance()->BuildingLevel(news);
        // A building at level 1 is told by its name alone, one at level 3 with its level.
        tell(buildingStands,
             level > 1 ? Helper::LevelAndName(level, Helper::GetBuildName(news)) : Helper::GetBuildName(news));
    }
    Director::Instance().RunningScene()->Add(std::move(board));
}

void UITipBoard::Close() {
    Remove();
    if (UITipBar::Self()) UITipBar::Self()->GoOn();
}
