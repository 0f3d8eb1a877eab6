/*
 * Asks how many prayers to buy, then shows what each brought. ShowLevel sets the price and the
 * slider's maximum, and Tries turns the slider's value into the number that the label, the cost
 * and DoGodAlgo share. After OnYes the result dialog takes this one's place with the same god as
 * its tag. From there OnOk can have UIPrayList ask for another round.
 */
#include "UIGodLevelUpDlg.h"

#include <algorithm>

#include "Fill.h"
#include "Format.h"
#include "Gods.h"
#include "Maths.h"
#include "Messages.h"
#include "UIPrayList.h"
#include "UITextTip.h"

namespace {
constexpr int kChances = 2368;

std::string Picture(int god) {
    return Format("pray%.2d.png", god);
}
}  // namespace

void UIGodLevelUpDlg::Bind(Binder<UIGodLevelUpDlg>& layout) {
    layout.Member("mIcon", &UIGodLevelUpDlg::mIcon);
    layout.Member("mLevel", &UIGodLevelUpDlg::mLevel);
    layout.Member("mNeedCoin", &UIGodLevelUpDlg::mNeedCoin);
    layout.Member("mBar", &UIGodLevelUpDlg::mBar);
    layout.Member("mMinNum", &UIGodLevelUpDlg::mMinNum);
    layout.Member("mNeedNum", &UIGodLevelUpDlg::mNeedNum);
    layout.Member("mMaxNum", &UIGodLevelUpDlg::mMaxNum);
    layout.Member("mTip", &UIGodLevelUpDlg::mTip);
    layout.Press("valueChanged1", &UIGodLevelUpDlg::valueChanged1);
    layout.Press("OnYes", &UIGodLevelUpDlg::OnYes);
    layout.Press("OnNo", &UIGodLevelUpDlg::OnNo);
}

void UIGodLevelUpDlg::OnEntered() {
    UpdateLable(mTip, Helper::TextFromCode(kChances));
    UpdateFrame(mIcon, Picture(Tag()));
    UpdateLable(mMinNum, "1");
    ShowLevel();
    // The slider starts at its maximum, which ShowLevel must have set before.
    mBar->SetValue(mBar->Maximum());
}

void UIGodLevelUpDlg::ShowLevel() {
    // Ten is also the number of places in the result dialog: 25 prayers left give 10, 4 give 4.
    const int level = Helper::GodLevel(Tag()), most = std::min(Helper::PrayersLeft(Tag()), 10);
    UpdateLable(mLevel, level > 0 ? Format("Lv.%d", level) : "");
    UpdateLable(mMaxNum, Format("%d", most));
    mEach = Helper::PrayerPrice(1);
    mBar->SetMaximum(static_cast<float>(most));
}

// Heroes pray, too, and the church grows.
LiveQuestion::Now UIGodLevelUpDlg::AskAnew() {
    constexpr int dearer = 3861;
    // While the player holds the slider, its maximum must not move under his finger.
    if (mBar->Held()) return Now::Same;
    if (Helper::GodLevel(Tag()) >= Helper::GodLevelLimit()) return Now::Over;
    // Kept because ShowLevel overwrites mEach. From 100 to 120 coins the player is told and the
    // answer is Changed; a lower price is taken over silently.
    const int each = mEach;
    ShowLevel();
    if (mEach <= each) return Now::Same;
    UITextTip::Say(dearer);
    return Now::Changed;
}

int UIGodLevelUpDlg::Tries() const {
    return Cut(mBar->Value());
}

void UIGodLevelUpDlg::valueChanged1(Node*, int) {
    UpdateLable(mNeedNum, Format("%d", Tries()));
    UpdateNeedCoin(mNeedCoin, Tries() * mEach);
}

void UIGodLevelUpDlg::OnYes(Node*, int) {
    // Let go first, since AskAnew looks at nothing else while the slider is held.
    mBar->LetGo();
    if (!StillAsks()) return;
    const std::vector<int> points = Helper::DoGodAlgo(Tag(), Tries());
    // Without results no second dialog opens, and this one just closes. The new one is added to
    // the parent, as a child of this dialog would go with it.
    if (!points.empty())
        Parent()
            ->Add(UIGodLevelUpResultDlg::createNode("UIGodLevelUpResultDlg.ccbi"), 0, Tag())
            ->ShowResult(Tag(), points);
    Remove();
}

void UIGodLevelUpResultDlg::Bind(Binder<UIGodLevelUpResultDlg>& layout) {
    layout.Members("mIcon", &UIGodLevelUpResultDlg::mIcons);
    layout.Members("mNum", &UIGodLevelUpResultDlg::mNums);
    layout.Member("mTip", &UIGodLevelUpResultDlg::mTip);
    layout.Press("OnOk", &UIGodLevelUpResultDlg::OnOk);
    layout.Press("OnClose", &UIGodLevelUpResultDlg::OnClose);
}

void UIGodLevelUpResultDlg::ShowResult(int god, std::span<const int> points) {
    UpdateLable(mTip, Helper::TextFromCode(kChances));
    for (size_t i = 0; i < mIcons.size(); ++i) {
        // Three results show places 0 to 2 and hide the rest together with their parents.
        mIcons[i]->Parent()->SetVisible(i < points.size());
        if (i >= points.size()) continue;
        UpdateFrame(mIcons[i], Picture(god));
        mIcons[i]->SetTint(points[i] > 0 ? Color::White : Color::Grey);
        // No gain is a grey "0", 1 a green "+1", and 2 or more yellow.
        UpdateLableWithColor(mNums[i], points[i] > 0 ? Format("+%d", points[i]) : "0",
                             points[i] > 1   ? Color::Yellow
                             : points[i] > 0 ? Color::Green
                                             : Color::Grey);
    }
    if (UIPrayList::Self()) UIPrayList::Self()->Refresh();
}

void UIGodLevelUpResultDlg::OnOk(Node*, int) {
    // Asks again only while the list is open and the god can still rise.
    if (UIPrayList::Self() && Helper::GodLevel(Tag()) < Helper::GodLevelLimit())
        UIPrayList::Self()->AskForPrayers(Tag());
    Remove();
}
