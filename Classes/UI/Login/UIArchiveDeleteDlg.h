// Asks before the save slot of its tag is emptied; "yes" counts only once the box is ticked.
#pragma once
#include "Button.h"
#include "Fill.h"
#include "Format.h"
#include "HttpHelper.h"
#include "Label.h"
#include "Messages.h"
#include "Screen.h"
#include "SlotSummary.h"
#include "Sprite.h"
#include "UIArchive.h"
#include "UITextTip.h"

// Deletes nothing itself: a confirmed "yes" goes back to the list, which deletes its selected
// slot. The list gave that same slot as the tag, so the selection must not change while the
// question is open.
class UIArchiveDeleteDlg : public Screen<UIArchiveDeleteDlg> {
public:
    static void Bind(Binder<UIArchiveDeleteDlg>& layout) {
        layout.Member("mArchiveTag", &UIArchiveDeleteDlg::mArchiveTag);
        layout.Member("mName", &UIArchiveDeleteDlg::mName);
        layout.Member("mLoss", &UIArchiveDeleteDlg::mLoss);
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
        // The dialog goes first, and none of its members is used afterwards. The missing sender
        // tells OnDel that the question has been answered.
        Remove();
        if (UIArchive::Self()) UIArchive::Self()->OnDel(nullptr, Released);
    }
    void OnNo(Node*, int) { Remove(); }

private:
    void OnEntered() override {
        constexpr int unlessCopied = 4145;
        // Slots count from 0 and pictures from 1, so slot 0 shows archive_tag_1.png.
        UpdateFrame(mArchiveTag, Format("archive_tag_%d.png", Tag() + 1));
        UpdateLable(mName, SummaryOf(Tag()).townName);
        // Otherwise the label keeps the text the layout gave it.
        if (!HttpHelper::isServerHere) UpdateLable(mLoss, Helper::TextFromCode(unlessCopied));
    }

    Sprite* mArchiveTag = nullptr;
    Label *mName = nullptr, *mLoss = nullptr;
    bool mTicked = false;
};
