/*
 * Shows who waits in the two lists of DataManager, rRecord on the large cards and rsp on the small
 * ones, and replaces the people on the board. The cards keep only a place in their list and hide
 * themselves when nobody is there; what is visible then decides the text for an empty board and
 * how many would be lost. Both refresh buttons end in Refresh, which may ask first and then draws
 * everything again through ShowRecruitHero. The counts are renewed on their own, without touching
 * the figures.
 */
#include "UIHeroRecruit.h"

#include <algorithm>

#include "BuildingScene.h"
#include "Countdown.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "MyArmature.h"
#include "News.h"
#include "OpenScreen.h"
#include "Recruits.h"
#include "UIConfirmDlg.h"
#include "UIGuide.h"
#include "UIHeroRecruitSelect.h"
#include "UITextTip.h"
#include "heroConfig.h"

// Whatever stood in parent is removed first, even if no new figure can be created. The skin can be
// changed only on a figure that exists.
void ShowFigure(Node* parent, const peopleInfo& person, float scale) {
    parent->RemoveAllChildren();
    MyArmature* figure = MyArmature::create(nullptr, parent, 0, 0, {}, GetAniFileName(person), scale, "stand", true);
    if (figure) figure->ChangeSkin(person.gender, person.skin, false);
}

// With room in the town the result is only the text about those who leave, or empty when nobody
// waits, and then there is nothing to ask. In a full town that reason comes first, followed by the
// loss or, when nobody waits, by a line of its own. So a full town gives two lines even with
// waiting at 0.
std::string DoubtsAboutRecruiting(int waiting, Helper::Message<int> message) {
    constexpr int allTheSame = 3441;
    const std::string leave = waiting > 0 ? Helper::TextFromCode(message, waiting) : "";
    const int full = DataHelper::FullTown();
    if (!full) return leave;
    return Helper::TextFromCode(full) + '\n' + (waiting > 0 ? leave : Helper::TextFromCode(allTheSame));
}

void UIHeroRecruitItem::Bind(Binder<UIHeroRecruitItem>& layout) {
    layout.Member("mColor", &UIHeroRecruitItem::mColor);
    layout.Member("mText", &UIHeroRecruitItem::mText);
    layout.Member("mHeroShow", &UIHeroRecruitItem::mHeroShow);
    layout.Press("OnClick", &UIHeroRecruitItem::OnClick);
}

void UIHeroRecruitItem::UpdateInfo(int place) {
    const std::vector<peopleInfo>& people = DataManager::Instance()->rRecord;
    mPlace = place;
    // The size is tested before the entry is read, as the list may be shorter than the row of
    // cards. A classId of 0 marks a place whose candidate is gone; the entry itself stays, so the
    // places of the others don't shift.
    SetVisible(place < static_cast<int>(people.size()) && people[place].classId > 0);
    if (!Visible()) return;
    const peopleInfo& person = people[place];
    UpdateFrame(mColor, Format("sx_chenghao%d_.png", person.quality - 1));
    UpdateLableWithColor(mText,
                         Helper::LevelAndName(DataHelper::HeroLevelByExp(static_cast<float>(person.exp)),
                                              heroConfigMgr::Instance()[person.classId].name),
                         QualityColor(person.quality));
    ShowFigure(mHeroShow, person, 0.36f);
}

void UIHeroRecruitItem::OnClick(Node*, int) {
    // Passes the list and the place, not the person, so the dialog can look him up again after the
    // list has changed.
    if (Visible()) UIHeroRecruitSelect::Open(&DataManager::rRecord, mPlace);
}

void UIHeroRecruitSpDlgItem::Bind(Binder<UIHeroRecruitSpDlgItem>& layout) {
    layout.Member("mQuality", &UIHeroRecruitSpDlgItem::mQuality);
    layout.Member("mIcon", &UIHeroRecruitSpDlgItem::mIcon);
    layout.Member("mSex", &UIHeroRecruitSpDlgItem::mSex);
    layout.Member("mLevel", &UIHeroRecruitSpDlgItem::mLevel);
    layout.Press("OnInfo", &UIHeroRecruitSpDlgItem::OnInfo);
}

// Works like the cards of the board but reads rsp, where the finds begin at place 1.
void UIHeroRecruitSpDlgItem::LoadHero(int place) {
    const std::vector<peopleInfo>& people = DataManager::Instance()->rsp;
    mPlace = place;
    SetVisible(place < static_cast<int>(people.size()) && people[place].classId > 0);
    if (!Visible()) return;
    const peopleInfo& person = people[place];
    UpdateFrame(mQuality, Format("char_quality_0%d.png", person.quality));
    UpdateFrame(mIcon, GetTxSFileName(person));
    UpdateFrame(mSex, person.gender ? "icon_female.png" : "icon_male.png");
    UpdateLable(mLevel, Format("Lv.%d", DataHelper::HeroLevelByExp(static_cast<float>(person.exp))));
}

void UIHeroRecruitSpDlgItem::OnInfo(Node*, int) {
    if (Visible()) UIHeroRecruitSelect::Open(&DataManager::rsp, mPlace);
}

void UIHeroRecruit::Bind(Binder<UIHeroRecruit>& layout) {
    layout.Members("mHero", &UIHeroRecruit::mCards);
    layout.Members("mFind", &UIHeroRecruit::mFinds);
    layout.Member("mHeroCount", &UIHeroRecruit::mHeroCount);
    layout.Member("mNeedMoney", &UIHeroRecruit::mNeedMoney);
    layout.Member("mRecruitTime", &UIHeroRecruit::mRecruitTime);
    layout.Member("mCardNum", &UIHeroRecruit::mCardNum);
    layout.Member("mSearch", &UIHeroRecruit::mSearch);
    layout.Member("mMiddle", &UIHeroRecruit::mMiddle);
    layout.Member("mNobody", &UIHeroRecruit::mNobody);
    layout.Press("OnCoinRefresh", &UIHeroRecruit::OnCoinRefresh);
    layout.Press("OnMoneyRefresh", &UIHeroRecruit::OnMoneyRefresh);
    layout.Press("OnPokedex", &UIHeroRecruit::OnPokedex);
    layout.Press("OnSpRecruit", &UIHeroRecruit::OnSpRecruit);
}

void UIHeroRecruit::OnEntered() {
    // OnLeaving sends the matching 0; the two have to stay a pair.
    Events::Instance().Send(News::TownCovered, 1);
    constexpr float besideTheButtons = 64;  // of the tavern, which stay free
    if (!BuildingScene::Current()) mMiddle->SetPosition(-besideTheButtons, 0);
    // A search can end while the board is open, and its finds or its failure should appear at
    // once.
    Hear(News::SearchEnded, [this](const Event&) { ShowRecruitHero(); });
    ShowRecruitHero();
    KeepUp(*this, [this] { ShowCounts(); });
}

void UIHeroRecruit::OnLeaving() {
    Events::Instance().Send(News::TownCovered, 0);
    DataManager::Instance()->Save(true);
}

void UIHeroRecruit::ShowRecruitHero() {
    // Filled from the back: with four cards, place 0 goes to mCards[3] and place 3 to mCards[0].
    for (int i = 0; i < static_cast<int>(mCards.size()); ++i) mCards[mCards.size() - 1 - i]->UpdateInfo(i);
    // The first entry of rsp is the order itself, so mFinds[0] shows place 1.
    for (int i = 0; i < static_cast<int>(mFinds.size()); ++i) mFinds[i]->LoadHero(i + 1);
    UpdateLable(mSearch, Helper::SearchFailed() ? Helper::TextFromCode(Helper::kFoundNobody) : "");
    // Has to follow the two loops, because the cards set their own visibility there.
    mNobody->SetVisible(std::ranges::none_of(mCards, &Node::Visible) && std::ranges::none_of(mFinds, &Node::Visible));
    const auto wait = [] { return DataManager::Instance()->CalRecruitTime(); };
    const auto showFree = [this] {
        constexpr int free = 3035;
        UpdateLable(mRecruitTime, Helper::TextFromCode(free));
    };
    CountDown(mRecruitTime, wait, showFree);
    // When the wait is already over, the text for a free refresh is set directly instead of being
    // left to the countdown.
    if (wait() <= 0) showFree();
    ShowCounts();
}

void UIHeroRecruit::ShowCounts() {
    UpdateHeroCount(mHeroCount);
    UpdateNeedDiamond(mNeedMoney, DataHelper::GiftNeedMoney());
    UpdateLable(mCardNum, Format("%'d", DataManager::Instance()->GetHeroCard()));
}

// Whoever waits on the board leaves; the tutorial lets it happen.
void UIHeroRecruit::Refresh(Node* sender, bool paid) {
    constexpr int question = 3154;
    // Visible cards are the people who would leave. The finds of the special recruitment aren't
    // counted, as this refresh is about the board.
    const int waiting = static_cast<int>(std::ranges::count_if(mCards, &Node::Visible));
    const bool possible = paid || DataManager::Instance()->CalRecruitTime() <= 0;
    // A question makes sense only when the refresh can happen. A free one is asked about if
    // somebody would be lost: with three waiting and the time up it asks, with the time still
    // running it doesn't, and RefreshRecruits gives the reason instead. A paid one may also ask
    // about a full town.
    const bool asks = possible && (paid || waiting > 0) && !UIGuide::Leads();
    // The handler handed over is the one for the same kind of refresh, so that agreeing to a paid
    // one can't end in a free one. An empty text stands for no question.
    if (UIConfirmDlg::Asks(sender, asks ? DoubtsAboutRecruiting(waiting, question) : "", this,
                           paid ? &UIHeroRecruit::OnMoneyRefresh : &UIHeroRecruit::OnCoinRefresh,
                           paid ? DataHelper::GiftNeedMoney() : 0))
        return;
    // Anything but 0 is the code of a message that says why nobody came; the board then stays as
    // it is.
    if (const int why = Helper::RefreshRecruits(paid)) return UITextTip::Say(why);
    ShowRecruitHero();
}

void UIHeroRecruit::OnCoinRefresh(Node* sender, int) {
    Refresh(sender, false);
}

void UIHeroRecruit::OnMoneyRefresh(Node* sender, int) {
    Refresh(sender, true);
}

void UIHeroRecruit::OnPokedex(Node*, int) {
    OpenScreen("UIPokekdex.ccbi", 0);
}

void UIHeroRecruit::OnSpRecruit(Node*, int) {
    OpenScreen("UIHeroRecruitSp.ccbi");
}
