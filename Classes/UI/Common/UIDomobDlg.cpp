#include "UIDomobDlg.h"

#include "Fill.h"
#include "Format.h"
#include "Messages.h"

void UIDomobDlg::Bind(Binder<UIDomobDlg>& layout) {
    layout.Member("mDimaondNum", &UIDomobDlg::mDimaondNum);
    layout.Press("OnYes", &UIDomobDlg::OnYes);
    layout.Press("OnNo", &UIDomobDlg::OnNo);
}

void UIDomobDlg::OnEntered() {
    constexpr int questions = 2008;  // that of tag 1 is the next one
    if (Tag() >= 1 && Tag() <= 3) UpdateLable(mDimaondNum, Format(Helper::TextFromCode(questions + Tag()), mDiamonds));
}

void UIDomobDlg::OnYes(Node*, int) {
    if (mCall) mCall();
    Remove();
}
