/*
 * Puts an offer to the player and passes a "yes" on to the opener; the tag must be set before the
 * dialog enters.
 */
#include "UIDomobDlg.h"

#include "Fill.h"
#include "Messages.h"

void UIDomobDlg::Bind(Binder<UIDomobDlg>& layout) {
    layout.Member("mDimaondNum", &UIDomobDlg::mDimaondNum);
    layout.Press("OnYes", &UIDomobDlg::OnYes);
    layout.Press("OnNo", &UIDomobDlg::OnNo);
}

void UIDomobDlg::OnEntered() {
    constexpr int repair = 2011;
    if (Tag() == 3) UpdateLable(mDimaondNum, Helper::TextFromCode(repair));
}

void UIDomobDlg::OnYes(Node*, int) {
    // Called before Remove(), as mCall belongs to the dialog.
    if (mCall) mCall();
    Remove();
}
