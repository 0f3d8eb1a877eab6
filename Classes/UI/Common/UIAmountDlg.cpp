#include "UIAmountDlg.h"

#include "Fill.h"
#include "Format.h"
#include "Maths.h"
#include "PopUp.h"

void UIAmountDlg::Bind(Binder<UIAmountDlg>& layout) {
    layout.Member("mBar", &UIAmountDlg::mBar);
    layout.Member("mIcon", &UIAmountDlg::mIcon);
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
    UpdateLable(mNeedNum, Format("%d", Amount()));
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
