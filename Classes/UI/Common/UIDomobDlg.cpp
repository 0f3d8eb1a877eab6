#include "UIDomobDlg.h"

#include "Fill.h"
#include "Messages.h"

void UIDomobDlg::Bind(Binder<UIDomobDlg>& layout) {
    layout.Member("mDimaondNum", &UIDomobDlg::mDimaondNum);
    layout.Press("OnYes", &UIDomobDlg::OnYes);
    layout.Press("OnNo", &UIDomobDlg::OnNo);
}

void UIDomobDlg::OnEntered() {
    constexpr int forDiamonds = 2009, forAChest = 2010, repair = 2011;
    if (Tag() == 1) UpdateLable(mDimaondNum, Helper::TextFromCode(forDiamonds, mDiamonds));
    if (Tag() == 2) UpdateLable(mDimaondNum, Helper::TextFromCode(forAChest));
    if (Tag() == 3) UpdateLable(mDimaondNum, Helper::TextFromCode(repair));
}

void UIDomobDlg::OnYes(Node*, int) {
    if (mCall) mCall();
    Remove();
}
