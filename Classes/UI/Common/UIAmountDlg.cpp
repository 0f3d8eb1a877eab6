#include "UIAmountDlg.h"

#include "Fill.h"
#include "Format.h"
#include "Maths.h"
#include "PopUp.h"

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

UIAmountDlg* UIAmountDlg::Open(const Question& question) {
    auto dialog = Self() ? nullptr : createNode("UIAmountDlg.ccbi");
    if (!dialog) return nullptr;
    dialog->mEach = question.coinsEach;
    dialog->mPays = question.pays;
    UpdateFrame(dialog->mIcon, question.picture);
    if (!question.title.empty()) UpdateLable(dialog->mTitle, question.title);
    UpdateLable(dialog->mAbout, question.about);
    dialog->mAbout->SetVisible(!question.about.empty());
    UpdateLable(dialog->mMaxNum, Format("/%'d", question.most));
    dialog->mNeedNum->Parent()->SetVisible(question.most > 1 || question.about.empty());
    dialog->mBar->SetVisible(question.most > 1);
    dialog->mBar->SetMaximum(static_cast<float>(question.most));
    dialog->mBar->SetValue(static_cast<float>(question.first));
    dialog->valueChanged(nullptr, 0);
    ShowPopUp(nullptr, std::move(dialog));
    return Self();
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
    const auto apply = std::move(mApply);
    const int amount = Amount();
    Remove();
    if (apply) apply(amount);
}
