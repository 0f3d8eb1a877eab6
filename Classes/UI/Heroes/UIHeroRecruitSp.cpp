/*
 * Lets the player put together an order for the special recruitment, then starts or cancels the
 * search. The order is shared through Helper::RecruitOrder: the controls write straight into it
 * and UpdateInfo draws everything from it, so no second copy has to be kept in step. While a
 * search runs, the controls are hidden or disabled and only its conditions can be read. A talent
 * is chosen in a dialog of its own, which writes into the slot it was opened for and has this
 * screen redrawn.
 */
#include "UIHeroRecruitSp.h"

#include <algorithm>

#include "Countdown.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "Recruits.h"
#include "SkillItems.h"
#include "TownState.h"
#include "UIConfirmDlg.h"
#include "UIHeroRecruit.h"
#include "UITextTip.h"
#include "giftConfig.h"

namespace {

constexpr int kAny = 2267, kMale = 2265, kFemale = 2266, kTakesADay = 3151;

// What those who are found may have.
std::string RangeOrAny(int value, int lowest, int highest) {
    // 0 stands for no condition. Otherwise the range reaches kRoughly to both sides, but not past
    // the limits, unless value itself lies past them. If kRoughly were 5 and the limits 10 and 50,
    // then 12 would give 10-17, and 55 would give 50-55, so the range still holds the value.
    if (value <= 0) return Helper::TextFromCode(kAny);
    return Format("%d-%d", std::max(value - Helper::kRoughly, std::min(value, lowest)),
                  std::min(value + Helper::kRoughly, std::max(value, highest)));
}

}  // namespace

void UIHeroRecruitSp::Bind(Binder<UIHeroRecruitSp>& layout) {
    layout.Members("mGender", &UIHeroRecruitSp::mGenders);
    layout.Members("mTalent", &UIHeroRecruitSp::mTalents);
    layout.Members("mCheck", &UIHeroRecruitSp::mChecks);
    layout.Member("mAge", &UIHeroRecruitSp::mAge);
    layout.Member("mLevel", &UIHeroRecruitSp::mLevel);
    layout.Member("mAgeText", &UIHeroRecruitSp::mAgeText);
    layout.Member("mLevelText", &UIHeroRecruitSp::mLevelText);
    layout.Member("mNeedCoin", &UIHeroRecruitSp::mNeedCoin);
    layout.Member("mTime", &UIHeroRecruitSp::mTime);
    layout.Member("mNote", &UIHeroRecruitSp::mNote);
    layout.Member("mBtnYes", &UIHeroRecruitSp::mBtnYes);
    layout.Member("mRunning", &UIHeroRecruitSp::mRunning);
    layout.Press("OnGender", &UIHeroRecruitSp::OnGender);
    layout.Press("OnAge", &UIHeroRecruitSp::OnAge);
    layout.Press("OnLevel", &UIHeroRecruitSp::OnLevel);
    layout.Press("OnTalent", &UIHeroRecruitSp::OnTalent);
    layout.Press("OnCheck", &UIHeroRecruitSp::OnCheck);
    layout.Press("OnYes", &UIHeroRecruitSp::OnYes);
    layout.Press("OnCancel", &UIHeroRecruitSp::OnCancel);
    layout.Press("OnBack", &UIHeroRecruitSp::OnBack);
}

// Prepares the sliders from the order and then puts the order back. In an order, exp holds a level
// and not experience, and 0 in exp or ageMonth means that it doesn't matter.
void UIHeroRecruitSp::OnEntered() {
    // In the order of the gender values, as UpdateInfo compares order.gender with the same index:
    // 0 male, 1 female, 2 any.
    constexpr int genders[] = {kMale, kFemale, kAny};
    Helper::SeeTalentsOfHeroes();
    for (std::size_t i = 0; i < mGenders.size(); ++i) UpdateLable(mGenders[i], Helper::TextFromCode(genders[i]));
    const int lowest = DataHelper::LowestRecruitLevel(), highest = DataHelper::HighestRecruitLevel();
    // Has to be a copy. Setting up the sliders calls OnAge and OnLevel, which write into the
    // shared order and would turn a missing condition into the slider's value.
    peopleInfo order = Helper::RecruitOrder();
    // The limits may have moved since the order was made. One that is being searched for keeps its
    // level, as it can't be changed now.
    if (Helper::SearchLeft() == 0 && order.exp > 0) order.exp = std::clamp(order.exp, lowest, highest);
    mLevel->SetMaximum(static_cast<float>(highest));
    mLevel->SetMinimum(static_cast<float>(lowest));
    if (order.ageMonth > 0) mAge->SetValue(static_cast<float>(order.ageMonth));
    if (order.exp > 0) mLevel->SetValue(static_cast<float>(order.exp));
    Helper::RecruitOrder() = order;  // which the sliders have changed by then
    Hear(News::SearchEnded, [this](const Event&) {
        // A question about starting or cancelling no longer fits once the search has ended.
        UIConfirmDlg::Withdraw(*this);
        UpdateInfo();
    });
    KeepUp(*this, [this] { UpdateInfo(); });
}

// Draws the whole screen from the order and from whether a search runs. It is called after each
// change, by KeepUp and at the end of a search, so it must not change the order itself.
void UIHeroRecruitSp::UpdateInfo() {
    const peopleInfo& order = Helper::RecruitOrder();
    const bool runs = Helper::SearchLeft() > 0;
    for (int i = 0; i < static_cast<int>(mGenders.size()); ++i) {
        mGenders[i]->SetHighlighted(order.gender == i);
        mGenders[i]->SetEnabled(!runs);
        // During a search only the chosen gender remains, as plain information.
        mGenders[i]->SetVisible(!runs || order.gender == i);
    }
    UpdateLable(mAgeText, RangeOrAny(order.ageMonth, kYoungest, kOldest));
    UpdateLable(mLevelText, RangeOrAny(order.exp, DataHelper::LowestRecruitLevel(), DataHelper::HighestRecruitLevel()));
    for (std::size_t i = 0; i < mTalents.size(); ++i) {
        const int talent = order.talents[i];
        // The view may point into a temporary text, which lives until UpdateLable has returned.
        UpdateLable(mTalents[i],
                    talent > 0 ? giftConfigMgr::Instance()[talent].name : std::string_view(Helper::TextFromCode(kAny)));
    }
    // The same sequence as conditions in OnCheck; change both together, or a check would clear
    // another condition than the one it stands for.
    const int set[] = {order.ageMonth, order.exp, order.talents[0], order.talents[1], order.talents[2]};
    for (std::size_t i = 0; i < mChecks.size(); ++i) mChecks[i]->SetVisible(!runs && set[i] > 0);
    for (Button* button : mTalents) button->SetEnabled(!runs);
    for (Slider* slider : {mAge, mLevel}) slider->SetVisible(!runs);

    const int price = Helper::RecruitOrderPrice();
    UpdateNeedCoin(mNeedCoin, price);
    mBtnYes->SetVisible(!runs);
    // A price of 0 means that there is nothing to search for yet, and the note then asks for a
    // choice first.
    mBtnYes->SetEnabled(price > 0);
    mRunning->SetVisible(runs);
    constexpr int chooseFirst = 3180, oneIsEnough = 3447;
    const std::string last = Helper::SearchFailed() ? Helper::TextFromCode(Helper::kFoundNobody) + "\n" : "";
    // With two or more talents the note explains how they are matched, and this goes before the
    // other two texts. With one talent or none it tells the duration, or asks for a choice while
    // the price is 0 and no search runs.
    const bool choice = std::ranges::count_if(order.talents, [](int talent) { return talent > 0; }) > 1;
    UpdateLable(mNote, last + Helper::TextFromCode(choice              ? oneIsEnough
                                                   : price > 0 || runs ? kTakesADay
                                                                       : chooseFirst));
    // When the time is up, drawing again brings the controls back.
    CountDown(mTime, Helper::SearchLeft, [this] { UpdateInfo(); });
}

void UIHeroRecruitSp::OnGender(Node* sender, int) {
    // The tag of the button is the gender value, matching the index in UpdateInfo.
    Helper::RecruitOrder().gender = sender->Tag();
    UpdateInfo();
}

void UIHeroRecruitSp::OnAge(Node*, int) {
    Helper::RecruitOrder().ageMonth = Cut(mAge->Value());
    UpdateInfo();
}

void UIHeroRecruitSp::OnLevel(Node*, int) {
    Helper::RecruitOrder().exp = Cut(mLevel->Value());
    UpdateInfo();
}

void UIHeroRecruitSp::OnTalent(Node* sender, int) {
    // Only one choice may be open at a time, since each writes into the slot that its button
    // stands for.
    if (UIHeroRecruitSpSetting2::Self()) return;
    auto choice = UIHeroRecruitSpSetting2::createNode("UIHeroRecruitSpSetting2.ccbi");
    // The tag is the slot in order.talents; the dialog reads it back with Data when it is
    // confirmed.
    choice->SetData(sender->Tag());
    Add(std::move(choice), 1);
}

void UIHeroRecruitSp::OnCheck(Node* sender, int) {
    peopleInfo& order = Helper::RecruitOrder();
    // Writing 0 removes the condition that the check stands for. The tag picks it from this table.
    int* const conditions[] = {&order.ageMonth, &order.exp, &order.talents[0], &order.talents[1], &order.talents[2]};
    *conditions[sender->Tag()] = 0;
    UpdateInfo();
}

// Asks before others are looked for, but only if the coins suffice; otherwise StartSearch says
// what is missing without a needless question. On success the board is redrawn, as its finds and
// its note about the last search may have changed.
void UIHeroRecruitSp::OnYes(Node* sender, int) {
    constexpr int question = 3249;
    const bool asks = OpenTown().IsEnoughCoin(Helper::RecruitOrderPrice());
    if (UIConfirmDlg::Asks(sender, asks ? DoubtsAboutRecruiting(Helper::WaitingFinds(), question) : "", this,
                           &UIHeroRecruitSp::OnYes))
        return;
    if (const int why = Helper::StartSearch()) return UITextTip::Say(why);
    UITextTip::Say(kTakesADay);
    if (UIHeroRecruit::Self()) UIHeroRecruit::Self()->ShowRecruitHero();
    Remove();
}

// Comes here twice: with a sender it only asks, and the answer calls it again without one. The
// time is tested before both, so a search that ends while the question is open isn't cancelled
// afterwards.
void UIHeroRecruitSp::OnCancel(Node* sender, int) {
    constexpr int question = 3031;
    if (Helper::SearchLeft() == 0) return;  // and whoever it has found stays
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(question), this, &UIHeroRecruitSp::OnCancel);
    Helper::CancelSearch();
    if (UIHeroRecruit::Self()) UIHeroRecruit::Self()->ShowRecruitHero();
    UpdateInfo();
}

void UIHeroRecruitSpSetting2::Bind(Binder<UIHeroRecruitSpSetting2>& layout) {
    layout.Member("mContainer", &UIHeroRecruitSpSetting2::mContainer);
    layout.Member("mText", &UIHeroRecruitSpSetting2::mText);
    layout.Member("mBtnYes", &UIHeroRecruitSpSetting2::mBtnYes);
    layout.Press("OnYes", &UIHeroRecruitSpSetting2::OnYes);
    layout.Press("OnNo", &UIHeroRecruitSpSetting2::OnNo);
}

// Offers the talents that the order doesn't hold yet, so none can be taken for two slots. That
// also leaves out the one now in this slot; leaving without a choice keeps it.
void UIHeroRecruitSpSetting2::OnEntered() {
    DataHelper::GiftTianFuList(mTalents);
    std::erase_if(mTalents, [](int talent) { return std::ranges::count(Helper::RecruitOrder().talents, talent) > 0; });
    // Cells and press handler are given an index into mTalents, while the choice is kept as a
    // talent id. mTalents therefore must not change while the list is shown.
    mContainer->SetCells<UIHeroRecruitSpSetting2Item>(
        "UIHeroRecruitSpSetting2Item.ccbi", [this](UIHeroRecruitSpSetting2Item& cell, int index) {
            cell.LoadGift(mTalents[index], mTalents[index] == mContainer->Chosen());
        });
    mContainer->SetPress([this](int index) {
        const int talent = mTalents[index];
        // A talent not yet seen stays in the list but can't be chosen, and its description isn't
        // revealed.
        if (!Helper::HasSeenTalent(talent)) return;
        mContainer->Choose(talent);
        UpdateLable(mText, giftConfigMgr::Instance()[talent].description);
        mBtnYes->SetEnabled(true);
    });
    // Stays disabled until a press has chosen a talent.
    mBtnYes->SetEnabled(false);
    mContainer->Show(mTalents);
}

void UIHeroRecruitSpSetting2::OnYes(Node*, int) {
    // 0 means that nothing is chosen, and the slot then keeps what it had.
    if (mContainer->Chosen()) Helper::RecruitOrder().talents[Data()] = mContainer->Chosen();
    if (UIHeroRecruitSp::Self()) UIHeroRecruitSp::Self()->UpdateInfo();
    Remove();
}

void UIHeroRecruitSpSetting2Item::Bind(Binder<UIHeroRecruitSpSetting2Item>& layout) {
    layout.Member("mTalent", &UIHeroRecruitSpSetting2Item::mTalent);
    layout.Member("mSelectTag", &UIHeroRecruitSpSetting2Item::mSelectTag);
    layout.Press("OnClick", &UIHeroRecruitSpSetting2Item::OnClick);
}

// A talent that hasn't been seen is drawn with secret as a second argument, so the cell takes its
// place in the list without being shown like the others.
void UIHeroRecruitSpSetting2Item::LoadGift(int talent, bool chosen) {
    constexpr int secret = 0;
    if (Helper::HasSeenTalent(talent))
        mTalent->UpdateInfo(talent);
    else
        mTalent->UpdateInfo(talent, secret);
    mSelectTag->SetVisible(chosen);
}
