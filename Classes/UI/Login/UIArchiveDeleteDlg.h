// Asks before a save slot is emptied; "yes" counts only once the box is ticked.
#pragma once
#include "Button.h"
#include "Fill.h"
#include "Screen.h"
#include "UIArchive.h"
#include "UITextTip.h"

class UIArchiveDeleteDlg : public Screen<UIArchiveDeleteDlg> {
public:
    static void Bind(Binder<UIArchiveDeleteDlg>& layout) {
        layout.Press("OnYes", &UIArchiveDeleteDlg::OnYes);
        layout.Press("OnNo", &UIArchiveDeleteDlg::OnNo);
        layout.Press("OnDel", &UIArchiveDeleteDlg::OnDel);
    }
    UIArchiveDeleteDlg() { TakeAllTouches(); }

    void OnDel(Node* box, int) {
        if (!box) return;
        mTicked = !mTicked;
        UpdateFrame(dynamic_cast<Button*>(box), mTicked ? "check_b2.png" : "check_b1.png");
    }
    void OnYes(Node*, int) {
        constexpr int tickFirst = 2054;
        if (!mTicked) return UITextTip::Say(tickFirst);
        Remove();
        if (UIArchive::Self()) UIArchive::Self()->OnDel(nullptr, Released);
    }
    void OnNo(Node*, int) { Remove(); }

private:
    bool mTicked = false;
};
