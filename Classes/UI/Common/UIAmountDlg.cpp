/*
 * Asks for an amount and passes it on at Yes. Open gets the question from the opener and creates
 * the dialog; Show writes a question into it, and every move of the slider leads to valueChanged,
 * which counts the coins anew. AskAnew repeats the question while the dialog is open, so mEach and
 * mPays belong to the latest answer, not the first.
 */
#include "UIAmountDlg.h"

#include <utility>

#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "Maths.h"

void UIAmountDlg::Bind(Binder<UIAmountDlg>& layout) {
    layout.Member("mBar", &UIAmountDlg::mBar);
    layout.Member("mIcon", &UIAmountDlg::mIcon);
    layout.Member("mTitle", &UIAmountDlg::mTitle);
    layout.Member("mAbout", &UIAmountDlg::mAbout);
    layout.Member("mMaxNum", &UIAmountDlg::mMaxNum);
    layout.Member("mNeedNum", &UIAmountDlg::mNeedNum);
    layout.Member("mNeedCoin", &UIAmountDlg::mNeedCoin);
    layout.Press("valueChanged", &UIAmountDlg::valueChanged);
    layout.Press("OnYes", &UIAmountDlg::OnYes);
    layout.Press("OnNo", &UIAmountDlg::OnNo);
}

void UIAmountDlg::Open(std::function<std::optional<Question>()> ask, std::function<void(int)> apply) {
    // The opener isn't even asked while another such dialog is open.
    const auto question = Self() ? std::nullopt : ask();
    auto dialog = question ? createNode("UIAmountDlg.ccbi") : nullptr;
    if (!dialog) return;
    dialog->mAsk = std::move(ask);
    dialog->mApply = std::move(apply);
    dialog->Show(*question);
    // The value comes after Show, which sets the maximum that it has to fit.
    dialog->mBar->SetValue(static_cast<float>(question->first));
    Director::Instance().RunningScene()->Add(std::move(dialog));
}

// Fewer for less money is nothing new to read.
LiveQuestion::Now UIAmountDlg::AskAnew() {
    // A held slider is left alone, so that its maximum doesn't change under the finger.
    if (mBar->Held()) return Now::Same;
    const auto question = mAsk();
    if (!question) return Now::Over;
    const int each = mEach;
    Show(*question);
    // Show has already put the new values in, whatever is returned. When the mayor pays, a price
    // going from 10 to 12 is a change and one going to 8 is not; when he is paid, it is the other
    // way round.
    return (mPays ? mEach > each : mEach < each) ? Now::Changed : Now::Same;
}

// The player's choice stays, as far as that many are left.
void UIAmountDlg::Show(const Question& question) {
    mEach = question.coinsEach;
    mPays = question.pays;
    UpdateFrame(mIcon, question.picture);
    if (!question.title.empty()) UpdateLable(mTitle, question.title);
    UpdateLable(mAbout, question.about);
    mAbout->SetVisible(!question.about.empty());
    UpdateLable(mMaxNum, Format("/%'d", question.most));
    // A lone item that has a text needs no number; without a text the number shows even for one.
    mNeedNum->Parent()->SetVisible(question.most > 1 || question.about.empty());
    mBar->SetVisible(question.most > 1);
    mBar->SetMaximum(static_cast<float>(question.most));
    // The price or the maximum may be new though nobody moved the slider, so number and coins are
    // written again.
    valueChanged(nullptr, 0);
}

int UIAmountDlg::Amount() const {
    return Cut(mBar->Value());
}

void UIAmountDlg::valueChanged(Node*, int) {
    UpdateLable(mNeedNum, Format("%'d", Amount()));
    if (mPays)
        UpdateNeedCoin(mNeedCoin, Amount() * mEach);
    else
        UpdateCoin(mNeedCoin, Amount() * mEach);
}

void UIAmountDlg::OnYes(Node*, int) {
    // AskAnew answers Same without asking while the slider is held, so it is let go before the
    // question is checked.
    mBar->LetGo();
    if (!StillAsks()) return;
    Remove();
    mApply(Amount());
}
