/*
 * Lets the player pick one amount and hands it to the board for everything listed there. SetRange
 * prepares the slider, valueChanged keeps count and cost in step with it, and only OnOk passes the
 * amount on; cancelling changes nothing.
 */
#include "UIResQuestNumDlg.h"

#include "Fill.h"
#include "Format.h"
#include "Maths.h"
#include "Messages.h"
#include "UIResQuest.h"

void UIResQuestNumDlg::Bind(Binder<UIResQuestNumDlg>& layout) {
    layout.Member("mText", &UIResQuestNumDlg::mText);
    layout.Member("mCurNum", &UIResQuestNumDlg::mCurNum);
    layout.Member("mCost", &UIResQuestNumDlg::mCost);
    layout.Member("mSlider", &UIResQuestNumDlg::mSlider);
    layout.Press("valueChanged", &UIResQuestNumDlg::valueChanged);
    layout.Press("OnNum", &UIResQuestNumDlg::OnNum);
    layout.Press("OnOk", &UIResQuestNumDlg::OnOk);
    layout.Press("OnCancel", &UIResQuestNumDlg::OnCancel);
}

void UIResQuestNumDlg::SetRange(float most, float value, int costEach) {
    constexpr int maximum = 2355;
    // Stored before the slider is touched, because valueChanged multiplies by it.
    mCostEach = costEach;
    mSlider->SetMaximum(most);
    mSlider->SetValue(value);
    UpdateLable(mText, Helper::TextFromCode(maximum, Cut(most)));
}

void UIResQuestNumDlg::valueChanged(Node* sender, int) {
    const int units = Cut(static_cast<Slider*>(sender)->Value());
    UpdateLable(mCurNum, Format("%d", units));
    UpdateCoin(mCost, units * mCostEach);
}

void UIResQuestNumDlg::OnNum(Node* sender, int) {
    constexpr float shares[] = {0.25f, 0.5f, 1};
    // The tag is an index, so it must be 0, 1 or 2. With a maximum of 200, tag 0 gives 50.
    mSlider->SetValue(mSlider->Maximum() * shares[sender->Tag()]);
}

void UIResQuestNumDlg::OnOk(Node*, int) {
    if (UIResQuest::Self()) UIResQuest::Self()->SetAll(Cut(mSlider->Value()));
    Remove();
}
