/*
 * Runs two exchanges with the server, driven by its answers. To send, OnSend checks the password
 * and asks for the guest list, OnGuests waits until no decided guest is left in it, and Send
 * uploads the packed towns; the answer brings the code. To fetch, OnFetch sends code and password,
 * the answer fills mTowns, and OnYes unpacks them. mSends and mAsked tell whether an answer is
 * meant for this dialog, so they are set before the request goes out.
 */
#include "UITransferArchive.h"

#include <algorithm>
#include <utility>

#include "Characters.h"
#include "Fill.h"
#include "HttpHelper.h"
#include "Messages.h"
#include "News.h"
#include "SaveSlots.h"
#include "ServerReply.h"
#include "TypeName.h"
#include "UIArchiveItem.h"
#include "UITextTip.h"
#include "Visits.h"
#include "ZLibHelper.h"

namespace {

constexpr int kCodeLength = 10, kPasswordLength = 6;
constexpr int kUnusable = 2162;

// Lengths are compared in characters, not bytes, so one that takes several bytes counts once.
int Characters(const std::string& text) {
    return static_cast<int>(std::ranges::count_if(text, StartsCharacter));
}

}  // namespace

void UITransferArchive::Bind(Binder<UITransferArchive>& layout) {
    layout.Members("mPage", &UITransferArchive::mPage);
    layout.Members("mLine", &UITransferArchive::mLine);
    layout.Members("mCode", &UITransferArchive::mCode);
    layout.Press("OnExport", [](UITransferArchive& dialog, Node*, int) { dialog.Begin(Export); });
    layout.Press("OnImport", [](UITransferArchive& dialog, Node*, int) { dialog.Begin(Import); });
    layout.Press("OnInput", &UITransferArchive::OnInput);
    layout.Press("OnSend", &UITransferArchive::OnSend);
    layout.Press("OnFetch", &UITransferArchive::OnFetch);
    layout.Press("OnYes", &UITransferArchive::OnYes);
    layout.Press("OnNo", [](UITransferArchive& dialog, Node*, int) { dialog.Remove(); });
}

void UITransferArchive::OnEntered() {
    constexpr int sent = 2163, notTaken = 2159;
    const auto showCode = [this](const Event& answer) {
        std::string code;
        ReadSuccess(answer, [&code](const Json& data) { code = data["userCode"].Text(); });
        for (Label* label : mCode) {
            label->Parent()->Parent()->SetVisible(!code.empty());
            UpdateLable(label, code);
        }
        return !code.empty();
    };
    // An empty answer holds no code, so the places for it start hidden.
    showCode(Event());
    Hear(Answers::KnownTransferCode, [this, showCode](const Event& answer) {
        if (!mPage[Sent]->Visible()) showCode(answer);  // else it comes late, and tells what was before
    });
    Hear(Answers::TransferCode, [this, showCode](const Event& answer) {
        // The first answer takes the flag away, so a second one, or one that this dialog never
        // asked for, is ignored.
        if (!std::exchange(mAsked, false)) return;
        if (!showCode(answer))
            return UITextTip::Say(answer.Text().empty() ? HttpHelper::Instance()->WhyNobody() : notTaken);
        Show(Sent);
        UITextTip::Say(sent);
    });
    Hear(Answers::Transfer, [this](const Event& answer) {
        constexpr int wrong = 3296, rests = 3092;
        if (!std::exchange(mAsked, false)) return;
        // Towns from an earlier fetch must not outlive a failed one.
        mTowns.clear();
        // This reason stands unless the reply gives another; 0 means that the towns could be
        // uncompressed, and leads to the page Agree.
        int problem = HttpHelper::Instance()->WhyNobody();
        ReadReply(answer, [&](int code, const Json& data) {
            if (code == Refusal::NoCode || code == Refusal::WrongPassword) problem = wrong;
            if (code == Refusal::LimitReached) problem = rests;
            if (code != kServerSuccess) return;
            mTowns = data["ArchiveData"].Text();
            problem = ZLibHelper::zlibUncompress(mTowns) ? 0 : kUnusable;
        });
        problem ? UITextTip::Say(problem) : Show(Agree);
    });
    Hear(Answers::Friends, [this](const Event& answer) {
        if (mSends) OnGuests(answer);
    });
    Hear(Answers::VisitEnded, [this](const Event& answer) {
        // With three guests to tell of, the first two answers just count down; the third asks for
        // the list again, and OnGuests sends once that names no decided guest. An empty answer
        // goes straight to OnGuests, which then gives up and says why.
        if (!mSends || --mUntold > 0) return;
        answer.Text().empty() ? OnGuests(answer) : HttpHelper::Instance()->GetFriendList({});
    });
    Show(Choice);
    HttpHelper& server = *HttpHelper::Instance();
    // Asked last, when the listeners above are in place for the answer.
    if (server.userID != -1 && !HttpHelper::isServerHere) server.archiveCode(server.userID, "");
}

// A code that only this device knows would save nobody's towns.
void UITransferArchive::Begin(Page page) {
    if (HttpHelper::isServerHere) return UITextTip::Say(kNoServer);
    Show(page);
}

void UITransferArchive::Show(Page page) {
    // The index is compared with the enum, so the nodes in mPage must stand in the order of Page.
    for (int i = 0; i < static_cast<int>(mPage.size()); ++i) mPage[i]->SetVisible(i == page);
}

void UITransferArchive::OnInput(Node* sender, int) {
    // The tag is a Line, 0 to 3, and picks the label, the text and the limit: 10 characters for 2,
    // the code, and 6 for the three password lines.
    const int line = sender->Tag();
    TypeLine(*this, *sender, mLine[line], line == Code ? kCodeLength : kPasswordLength,
             [this, line](const std::string& text) {
                 mTyped[line] = text;
                 if (!text.empty()) UpdateLable(mLine[line], text);
             });
}

void UITransferArchive::OnSend(Node*, int) {
    HttpHelper& server = *HttpHelper::Instance();
    constexpr int different = 4081;
    if (Characters(mTyped[Password]) != kPasswordLength) return UITextTip::Say(Helper::kWrongInput);
    if (mTyped[Password] != mTyped[PasswordAgain]) return UITextTip::Say(different);
    if (server.userID == -1) return UITextTip::Say(server.WhyNobody());
    mSends = true;
    server.GetFriendList({});
}

// Whoever was let in here must not wait at the gate of the new device, too: the towns are copied once the server has
// heard of him. It is told whenever it names him as a guest.
void UITransferArchive::OnGuests(const Event& answer) {
    mUntold = 0;
    const bool read = ReadSuccess(answer, [this](const Json& data) {
        for (const Json& guest : data["visits"]) mUntold += Visits::IsDecided(guest["visitID"].Text());
    });
    // mSends stays set here, so that the listener for VisitEnded goes on counting down.
    if (mUntold > 0) return;
    mSends = false;
    read ? Send() : UITextTip::Say(HttpHelper::Instance()->WhyNobody());
}

void UITransferArchive::Send() {
    constexpr int nothing = 3297;
    const std::string towns = PackTowns();
    if (towns.empty()) {
        int problem = nothing;
        // With several closed slots the last one gives the reason; with none there is just nothing
        // to send.
        for (int slot = 0; slot < SlotsOnOffer; ++slot)
            if (const int closed = WhyClosed(StateOf(slot))) problem = closed;
        return UITextTip::Say(problem);
    }
    HttpHelper& server = *HttpHelper::Instance();
    mAsked = true;
    server.archiveCode(server.userID, mTyped[Password], towns);
}

void UITransferArchive::OnFetch(Node*, int) {
    HttpHelper& server = *HttpHelper::Instance();
    if (Characters(mTyped[Code]) != kCodeLength || Characters(mTyped[CodePassword]) != kPasswordLength)
        return UITextTip::Say(Helper::kWrongInput);
    mAsked = true;
    server.archiveTransfer(server.userID, mTyped[Code], mTyped[CodePassword]);
}

void UITransferArchive::OnYes(Node*, int) {
    constexpr int done = 2161, updateFirst = 3084;
    const bool taken = UnpackTowns(mTowns);
    UITextTip::Say(taken ? done : AreFromNewerGame(mTowns) ? updateFirst : kUnusable);
    // The server is told only when the towns were unpacked here. Remove comes last, as the lines
    // before it still read the dialog's members.
    if (taken) HttpHelper::Instance()->archiveTaken(mTyped[Code]);
    Remove();
}
