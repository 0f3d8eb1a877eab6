/*
 * Keeps one save slot selected and shows the buttons that suit its state. The rows hold the states
 * and the list reads them from there, so rows are refreshed before the selection is. Deleting and
 * founding go through dialogs that carry the slot as their tag, and answers from the server are
 * heard while the list is open.
 */
#include "UIArchive.h"

#include <algorithm>

#include "CloudKitManager_Bridge.h"
#include "Dawnhall.h"
#include "Messages.h"
#include "News.h"
#include "Platform.h"
#include "Store.h"
#include "UIArchiveDeleteDlg.h"
#include "UIArchiveItem.h"
#include "UINewArchive.h"
#include "UITextTip.h"

void UIArchive::Bind(Binder<UIArchive>& layout) {
    layout.Members("mRow", &UIArchive::mRows);
    layout.Member("mDel", &UIArchive::mDel);
    layout.Member("mEnter", &UIArchive::mEnter);
    layout.Member("mNew", &UIArchive::mNew);
    layout.Press("OnEnter", &UIArchive::OnEnter);
    layout.Press("OnNew", &UIArchive::OnNew);
    layout.Press("OnDel", &UIArchive::OnDel);
    layout.Press("OnClose", &UIArchive::OnClose);
}

void UIArchive::OnLoaded() {
    CloudKitManager_Bridge::InitArchive();
}

void UIArchive::OnEntered() {
    // The stored number becomes an index into mRows, so one out of range is pulled in: -1 becomes
    // 0.
    mSelected = std::clamp(Store::GetInt("lastArchiveID", 0), 0, SlotsOnOffer - 1);
    UpdateInfo();
    // The server may tell later who we are, and a bad line may need another try.
    Hear(Answers::Registration, [this](const Event&) {
        CloudKitManager_Bridge::AskForCopies();
        UpdateInfo();
    });
    Hear(Answers::Copies, [this](const Event& answer) {
        constexpr float pause = 10;
        // Only an empty answer is followed by another request, ten seconds later.
        if (answer.Text().empty()) ScheduleOnce("copies", pause, CloudKitManager_Bridge::AskForCopies);
    });
}

void UIArchive::UpdateInfo() {
    for (UIArchiveItem* row : mRows) row->UpdateInfo();
    // Comes after the rows, since it decides by the state they have just read.
    Select(mSelected);
}

void UIArchive::Select(int slot) {
    mSelected = slot;
    for (UIArchiveItem* row : mRows) row->ShowSelected(row == Selected());
    const bool empty = Selected()->State() == SlotState::Empty;
    mEnter->SetVisible(!empty);
    mNew->SetVisible(empty);
    mDel->SetEnabled(!empty);
}

void UIArchive::Block() {
    constexpr int message = 3006;
    mBlocked = true;
    // Nothing here lifts the block again, and the message returns every three seconds.
    Schedule("Error", 3, [](float) { Platform::Current().ShowMessage(Helper::TextFromCode(message), {}); });
}

void UIArchive::OnEnter(Node*, int) {
    if (mBlocked) return;
    if (EnterSlot(mSelected)) return Dawnhall::Open();
    UpdateInfo();  // it was sound when the list opened
    UITextTip::Say(WhyClosed(Selected()->State()));
}

void UIArchive::OnNew(Node*, int) {
    if (Selected()->State() == SlotState::Empty && !UINewArchive::Self())
        Add(UINewArchive::createNode("UIArchiveCreateDlg.ccbi"), 0, mSelected);
}

void UIArchive::OnDel(Node* sender, int) {
    if (Selected()->State() == SlotState::Empty) return;
    // A press brings a sender and only opens the question. The dialog's "yes" calls again without
    // one, and that call goes on to delete.
    if (sender) {
        if (!UIArchiveDeleteDlg::Self()) Add(UIArchiveDeleteDlg::createNode("UIArchiveDeleteDlg.ccbi"), 0, mSelected);
        return;
    }
    DelArchive(mSelected);
    UpdateInfo();
}
