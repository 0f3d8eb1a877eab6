/*
 * Lists the buildings as cards and lets the player begin, follow and hurry the work on them.
 * UIBuilding keeps the building numbers in mBuildings, and the grid has a UIBuildingItem filled by
 * index into it, so the vector has to be up to date before the grid is shown. A card starts the
 * work through Helper and then has the list reload; the end of the work comes back as an event.
 * UIBuildingItem2 stands on its own, takes the building from its tag and reads the state again
 * each second.
 */
#include "UIBuilding.h"

#include "Audio.h"
#include "BuildingSites.h"
#include "ChoiceButtons.h"
#include "Countdown.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "Rewards.h"
#include "TownState.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "buildingConfig.h"

void UIBuilding::Bind(Binder<UIBuilding>& layout) {
    layout.Member("mContainer", &UIBuilding::mContainer);
    layout.Member("mBtnLeft", &UIBuilding::mBtnLeft);
    layout.Member("mBtnRight", &UIBuilding::mBtnRight);
    layout.Member("mChoice", &UIBuilding::mChoice);
    layout.Member("mEmpty", &UIBuilding::mEmpty);
    layout.Press("OnLeft", [](UIBuilding& list, Node*, int) { list.mContainer->TurnPage(-1); });
    layout.Press("OnRight", [](UIBuilding& list, Node*, int) { list.mContainer->TurnPage(1); });
    layout.Press("OnShowAll", [](UIBuilding& list, Node*, int) { list.LoadItems(true); });
    layout.Press("OnKjz", [](UIBuilding& list, Node*, int) { list.LoadItems(false); });
}

void UIBuilding::OnEntered() {
    mContainer->SetCells<UIBuildingItem>("UIBuildingItem.ccbi",
                                         [this](UIBuildingItem& row, int index) { row.UpdateInfo(mBuildings[index]); });
    KeepUp(*this, [this] { Reload(); });
    const auto site = std::ranges::find(mBuildings, OpenTown().BuildingSite());
    mContainer->BringIntoView(static_cast<int>(site - mBuildings.begin()));
    Hear(News::BuildingCompleted, [this](const Event&) {
        UIConfirmDlg::Withdraw(*this);
        Reload();
    });
    // Asked ten times a second, so the arrows follow the grid however it was moved.
    Schedule("arrows", 0.1F, [this](float) { ShowArrows(); });
}

// Forgets the old order before reloading, so that Reload hands InPlace an empty list and nothing
// of the former choice holds its place. Then it goes back to the start.
void UIBuilding::LoadItems(bool all) {
    mAll = all;
    mBuildings.clear();
    Reload();
    mContainer->ScrollTo(0);
}

// Helper sorts the buildings into three lists. The first is shown in either case; those that lack
// something and the rest follow it only when all are wanted. InPlace gets the former list along
// with the new one, which is why mBuildings is not cleared here.
void UIBuilding::Reload() {
    constexpr int nothingPossible = 3334;
    std::vector<int> buildings, lacking, rest;
    Helper::FilterBuildByState(buildings, lacking, rest);
    if (mAll) {
        buildings.insert(buildings.end(), lacking.begin(), lacking.end());
        buildings.insert(buildings.end(), rest.begin(), rest.end());
    }
    mBuildings = InPlace(mBuildings, buildings, kExistsForever);
    // The choice tagged 0 stands for all buildings: it is lit while mAll holds, any other tag
    // while it does not.
    LightUp(mChoice, [this](int tag) { return (tag == 0) == mAll; });
    UpdateEmpty(mEmpty, nothingPossible, mBuildings.empty());
    mContainer->Show(mBuildings);
    ShowArrows();
}

void UIBuilding::ShowArrows() {
    const auto [before, after] = mContainer->MoreAround();
    if (mBtnLeft) mBtnLeft->SetVisible(before);
    if (mBtnRight) mBtnRight->SetVisible(after);
}

void UIBuildingItem::Bind(Binder<UIBuildingItem>& layout) {
    layout.Member("mName", &UIBuildingItem::mName);
    layout.Member("mLevel", &UIBuildingItem::mLevel);
    layout.Member("mDecrption", &UIBuildingItem::mDecrption);
    layout.Member("mTime", &UIBuildingItem::mTime);
    layout.Member("mNeedCoin", &UIBuildingItem::mNeedCoin);
    layout.Member("mNeedDiamond", &UIBuildingItem::mNeedDiamond);
    layout.Member("mText", &UIBuildingItem::mText);
    layout.Member("mVisitorTotal", &UIBuildingItem::mVisitorTotal);
    layout.Member("mVisitor", &UIBuildingItem::mVisitor);
    layout.Member("mIcon", &UIBuildingItem::mIcon);
    layout.Member("mBar", &UIBuildingItem::mBar);
    layout.Members("mMIcon", &UIBuildingItem::mMIcon, 1);
    layout.Members("mMIconNum", &UIBuildingItem::mMIconNum, 1);
    layout.Member("mBtnBuild", &UIBuildingItem::mBtnBuild);
    layout.Member("mRoot0", &UIBuildingItem::mRoot0);
    layout.Member("mRoot1", &UIBuildingItem::mRoot1);
    layout.Member("mRoot2", &UIBuildingItem::mRoot2);
    layout.Press("OnBuilding", &UIBuildingItem::OnBuilding);
    layout.Press("OnComplete", &UIBuildingItem::OnComplete);
    layout.Press("OnVisitor", &UIBuildingItem::OnVisitor);
    layout.Press("OnBtn", [](UIBuildingItem&, Node* sender, int) { Helper::ShowMaterialnfo(nullptr, sender->Tag()); });
}

// Fills the card, and may be called again for another building, so each group is shown or hidden
// anew. mRoot0 is seen when the level can rise and no work goes on here, mRoot1 whenever it can
// rise, mRoot2 while this building is worked on. At the highest level the method ends early, and
// what is set further down stays as it was.
void UIBuildingItem::UpdateInfo(int building) {
    constexpr int build = 39, raise = 183;  // titles of the button
    constexpr int risen = 3330;
    mBuilding = building;
    const TownState& town = OpenTown();
    const buildingConfig& next = Helper::NextLevel(building);
    const int level = town.BuildingLevel(building), highest = Helper::GetBuildMaxLv(building);
    const bool worked = town.BuildingSite() == building, canRise = level < highest;
    const int visitorsMissing = Helper::VisitorsMissing(building);

    UpdateFrame(mIcon, Format("btn_build%.2d.png", building));
    UpdateLable(mName, next.name);
    UpdateLable(mLevel, Format("Lv.%d/%d", level, highest));
    // A building at level 2 that can rise gets the text for level 3; one not yet built, or at its
    // highest level, gets the bare description.
    UpdateLable(mDecrption,
                level > 0 && canRise ? Helper::TextFromCode(risen, level + 1, next.desc) : std::string(next.desc));
    mRoot0->SetVisible(canRise && !worked);
    mRoot1->SetVisible(canRise);
    mRoot2->SetVisible(worked);
    mVisitor->SetVisible(visitorsMissing > 0 && canRise && !worked);
    if (!canRise) return;

    const std::string condition = worked ? std::string() : Helper::BuildCondition(building);
    UpdateLable(mText, condition);
    mText->Parent()->SetVisible(!condition.empty());
    mBtnBuild->SetVisible(condition.empty());
    UpdateLable(mBtnBuild, Helper::BmfFromCode(level == 0 ? build : raise));
    // The card has room for three materials, so a level may ask for no more.
    for (size_t i = 0; i < next.res.size(); ++i)
        UpdateResInfo(mMIcon[i], mMIconNum[i], next.res[i].id, next.res[i].num);
    UpdateNeedCoin(mNeedCoin, next.coin);
    UpdateLable(mVisitorTotal, Format("%d", visitorsMissing));

    // The function gives the seconds left and moves the bar in passing, so label and bar follow
    // the same number.
    CountDown(mTime, [this, building] {
        const int left = Helper::BuildSeconds(building);
        ShowProgress(left);
        return left;
    });
    CountDownPrice(mNeedDiamond, [building] { return Helper::BuildSeconds(building); });
}

// The bar fills as the time runs out: with 50 of 200 seconds left it stands at 0.75. Below one
// second it is set to 0.
void UIBuildingItem::ShowProgress(int secondsLeft) {
    const auto whole = static_cast<float>(Helper::WholeBuildSeconds(mBuilding));
    UpdateBar(mBar, secondsLeft < 1 ? 0 : (whole - static_cast<float>(secondsLeft)) / whole);
}

void UIBuildingItem::OnBuilding(Node*, int) {
    // The answer is the reason for a refusal; an empty text means that the work has begun.
    const std::string why = Helper::StartBuilding(mBuilding);
    if (!why.empty()) return UITextTip::Say(why);
    Audio::Instance().Play("build_start.mp3");
    if (UIBuilding::Self()) UIBuilding::Self()->Reload();
}

void UIBuildingItem::OnComplete(Node* sender, int event) {
    // The question is about this building. UpdateInfo changes mBuilding only, so a card filled
    // anew still knows what was asked.
    mHurried = mBuilding;
    Hurry(sender, event);
}

// The work may have ended while the player was asked, and this card may show another building by now.
void UIBuildingItem::Hurry(Node* sender, int) {
    constexpr int question = 2145;
    if (OpenTown().BuildingSite() != mHurried) return;
    // This method runs twice: a press has a sender and leads to the question, and the dialog then
    // calls back without one, which finishes the work. The site is compared with mHurried both
    // times.
    if (sender)
        return UIConfirmDlg::Ask(Helper::TextFromCode(question), this, &UIBuildingItem::Hurry,
                                 DataHelper::FastBuilding(Helper::BuildSeconds(mHurried)));
    if (Helper::FinishBuilding(mHurried)) Audio::Instance().Play("build_complete.mp3");
}

void UIBuildingItem::OnVisitor(Node*, int) {
    UITextTip::Say(Helper::TextFromCode(Helper::kVisitorsNeeded, Helper::VisitorsMissing(mBuilding)));
}

void UIBuildingItem2::Bind(Binder<UIBuildingItem2>& layout) {
    layout.Member("mIcon", &UIBuildingItem2::mIcon);
    layout.Member("mName", &UIBuildingItem2::mName);
    layout.Member("mLevel", &UIBuildingItem2::mLevel);
    layout.Member("mText", &UIBuildingItem2::mText);
    layout.Press("OnBuilding",
                 [](UIBuildingItem2& row, Node*, int) { OpenScreen("UIAddBuildingDlg.ccbi", row.Tag()); });
    layout.Press("OnBoost", [](UIBuildingItem2& row, Node*, int) { OpenScreen("UITimeFastDlg.ccbi", row.Tag()); });
}

// This row hears no events, so it loads once on entering and then again each second.
void UIBuildingItem2::OnEntered() {
    Load();
    Schedule("building", 1, [this](float) { Load(); });
}

void UIBuildingItem2::Load() {
    const buildingConfig& next = Helper::NextLevel(Tag());
    const TownState& town = OpenTown();
    const int highest = Helper::GetBuildMaxLv(Tag());
    const std::string condition = Helper::BuildCondition(Tag());
    UpdateFrame(mIcon, Format("btn_build%.2d.png", Tag()));
    UpdateLable(mName, next.name);
    UpdateLable(mLevel, Format("Lv.%d/%d", next.level, highest));
    UpdateLable(mText, condition);
    // The timelines show what can be done: build it, finish the work, see what has to come first, or nothing more.
    Play(town.BuildingSite() == Tag()           ? "st1"
         : town.BuildingLevel(Tag()) >= highest ? "st99"
         : condition.empty()                    ? "st0"
                                                : "st2");
}
