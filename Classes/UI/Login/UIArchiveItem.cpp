/*
 * Shows what a save slot and its copy on the server hold, and carries out upload, download and
 * repair. Each of these first selects the slot, which opens it and reads its state anew, then goes
 * through the reasons to refuse, and says the first that applies. A press then leads to a
 * question; the answer calls the same method without a sender, so all the checks run again before
 * anything is replaced.
 */
#include "UIArchiveItem.h"

#include "CloudKitManager_Bridge.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "HttpHelper.h"
#include "Messages.h"
#include "NewGame.h"
#include "Platform.h"
#include "SlotSummary.h"
#include "TimeHelper.h"
#include "UIArchive.h"
#include "UIArchiveSaveDlg2.h"
#include "UIDomobDlg.h"
#include "UITextTip.h"
#include "UserData.h"

// States without a message give 0, so callers can use the result as a condition.
int WhyClosed(SlotState state) {
    constexpr int repairFirst = 3005, otherKey = 3976, updateFirst = 3084;
    return state == SlotState::Damaged     ? repairFirst
           : state == SlotState::OtherKey  ? otherKey
           : state == SlotState::NewerGame ? updateFirst
                                           : 0;
}

// Tells three results apart: no damaged keys at all, damage that cost nothing, and damage with
// losses, which are listed one to a line.
static void TellOfRepair(const Damage& damage) {
    constexpr int sound = 3185, nothingMissing = 3891, missing = 3071;
    if (damage.keys.empty()) return UITextTip::Say(sound);
    std::string text = Helper::TextFromCode(damage.missing.empty() ? nothingMissing : missing);
    for (const std::string& each : damage.missing) text += "\n" + each;
    Platform::Current().ShowMessage(text, {});
}

// Changes the colour only. A grey button can still be pressed, and its handler then says why it
// refuses. The signs on it are its children and are tinted one by one.
static void Permit(Button& button, bool permitted) {
    const Color tint = permitted ? Color::White : Color::Grey;
    button.SetTint(tint);
    for (Node* sign : button.Children()) sign->SetTint(tint);
}

void UIArchiveItem::Bind(Binder<UIArchiveItem>& layout) {
    layout.Member("mGround", &UIArchiveItem::mGround);
    layout.Member("mArchiveTag", &UIArchiveItem::mArchiveTag);
    layout.Member("mName", &UIArchiveItem::mName);
    layout.Member("mNum", &UIArchiveItem::mNum);
    layout.Member("mTime", &UIArchiveItem::mTime);
    layout.Member("mDamaged", &UIArchiveItem::mDamaged);
    layout.Member("mNewTip", &UIArchiveItem::mNewTip);
    layout.Member("mCopyName", &UIArchiveItem::mCopyName);
    layout.Member("mCopyInfo", &UIArchiveItem::mCopyInfo);
    layout.Member("mUpload", &UIArchiveItem::mUpload);
    layout.Member("mDownload", &UIArchiveItem::mDownload);
    layout.Member("mNoUsed", &UIArchiveItem::mNoUsed);
    layout.Member("mRepair", &UIArchiveItem::mRepair);
    layout.Press("OnArchive", &UIArchiveItem::OnArchive);
    layout.Press("OnNew", [](UIArchiveItem&, Node* sender, int event) {
        if (UIArchive::Self()) UIArchive::Self()->OnNew(sender, event);  // asks only where nothing is kept yet
    });
    layout.Press("OnUpload", &UIArchiveItem::OnUpload);
    layout.Press("OnDownload", &UIArchiveItem::OnDownload);
    layout.Press("OnNoUsed", [](UIArchiveItem&, Node*, int) { UITextTip::Say(HttpHelper::Instance()->WhyNobody()); });
    layout.Press("OnRepair", &UIArchiveItem::OnRepair);
}

void UIArchiveItem::UpdateInfo() {
    // The other methods decide by this stored state, so they need a refresh before they can rely
    // on it.
    mState = StateOf(Slot());
    const bool empty = mState == SlotState::Empty;
    UpdateFrame(mArchiveTag, Format("archive_tag_%d.png", Slot() + 1));
    mNewTip->SetVisible(empty);
    mName->Parent()->SetVisible(!empty);
    const std::string copy = CloudKitManager_Bridge::GetArchive(Slot());
    mDownload->SetVisible(!copy.empty());
    // The copy is described only where the slot is empty. One that can't be read gives no summary
    // and hides its labels, though the download button stays visible for any copy that isn't
    // empty.
    const auto there = empty ? SummaryOf(copy) : std::nullopt;
    mCopyName->Parent()->SetVisible(there.has_value());
    if (there) {
        UpdateLable(mCopyName, there->townName);
        UpdateLable(mCopyInfo, Format("Lv.%d  %s", there->level, Helper::ToTimeString(there->lastSaveTime)));
    }
    mRepair->SetVisible(!empty);
    mUpload->SetVisible(!empty);
    mNoUsed->SetVisible(HttpHelper::Instance()->userID == -1);
    Permit(*mUpload, MayUpload(Slot()));
    Permit(*mDownload, MayDownload(Slot()));
    if (empty) return;

    constexpr int needsItsKey = 3975;
    const SlotSummary town = SummaryOf(Slot());
    const bool isKnown = mState != SlotState::OtherKey, damaged = mState == SlotState::Damaged;
    // A slot that needs another key shows that message in place of the name, and neither level nor
    // time. A damaged one keeps its name and level, but shows the sign of damage instead of the
    // time.
    UpdateLable(mName, isKnown ? town.townName : Helper::TextFromCode(needsItsKey));
    UpdateLable(mNum, Format("Lv.%d", town.level));
    UpdateLable(mTime, Helper::ToTimeString(town.lastSaveTime));
    mNum->Parent()->SetVisible(isKnown);
    mTime->Parent()->SetVisible(isKnown && !damaged);
    mDamaged->SetVisible(damaged);
    // Merely showing such a slot is enough to close the whole list to entering.
    if (town.isForged && UIArchive::Self()) UIArchive::Self()->Block();
}

void UIArchiveItem::ShowSelected(bool selected) {
    UpdateFrame(mGround, selected ? "archive_item_bg1.png" : "archive_item_bg0.png");
}

// From here on the slot is the open one, which is what transfers and repairs work on.
void UIArchiveItem::Select() {
    // The order matters: the slot is opened, then this row reads its state, and only then does the
    // list choose its buttons by that state.
    SelectSlot(Slot());
    UpdateInfo();
    if (UIArchive::Self()) UIArchive::Self()->Select(Slot());
}

void UIArchiveItem::OnArchive(Node*, int) {
    Select();
}

void UIArchiveItem::OnUpload(Node* sender, int) {
    Select();
    // An empty slot has to be caught here, because WhyClosed gives 0 for it as it does for a sound
    // one.
    if (mState == SlotState::Empty) return;
    if (const int problem = WhyClosed(mState)) return UITextTip::Say(problem);
    if (HttpHelper::isServerHere) return UITextTip::Say(kNoServer);
    if (!Helper::TimeHelper::Instance()->bServerTimeKnown) return UITextTip::Say(HttpHelper::Instance()->WhyNobody());
    if (!MayUpload(Slot())) return UITextTip::Say(Helper::kOnceADay);
    // What would it replace?
    if (const int problem = CloudKitManager_Bridge::WhyCopiesUnknown()) return UITextTip::Say(problem);
    if (sender)
        Compare(false);
    else
        CloudKitManager_Bridge::Instance()->SaveArchive(Slot());
}

void UIArchiveItem::OnDownload(Node* sender, int) {
    constexpr int noCopy = 2055, unusable = 2162;
    constexpr Helper::Message<std::string_view> notBefore = 4141;
    Select();
    // The copy is judged before the slot. A slot that is damaged or from a newer game may still be
    // replaced by a copy; only one that needs another key is refused.
    const SlotState copy = StateOf(CloudKitManager_Bridge::GetArchive(Slot()));
    if (copy == SlotState::Empty) return UITextTip::Say(noCopy);
    if (copy == SlotState::Damaged) return UITextTip::Say(unusable);
    if (copy == SlotState::NewerGame) return UITextTip::Say(WhyClosed(copy));
    if (mState == SlotState::OtherKey) return UITextTip::Say(WhyClosed(mState));
    if (!Helper::TimeHelper::Instance()->bServerTimeKnown) return UITextTip::Say(HttpHelper::Instance()->WhyNobody());
    if (!MayDownload(Slot())) {
        const std::int64_t next = Helper::GetLongData(SlotKey::NextDownload, Slot(), 0);
        return UITextTip::Say(Helper::TextFromCode(notBefore, Helper::ToTimeString(next)));
    }
    // An empty slot has nothing to lose, so even a press fetches the copy at once, without the
    // comparison.
    if (sender && mState != SlotState::Empty) return Compare(true);
    if (!CloudKitManager_Bridge::Instance()->LoadArchive(Slot())) UITextTip::Say(unusable);
    SelectSlot(Slot());  // it keeps its date until somebody plays it
}

void UIArchiveItem::Compare(bool download) {
    auto both = UIArchiveSaveDlg2::createNode("UIArchiveSaveDlg3.ccbi");
    // Only one comparison can be open, and it needs the list to stand on.
    if (!UIArchive::Self() || UIArchiveSaveDlg2::Self() || !both) return;
    // UpdateInfo reads the tag, so it must be set before: false becomes 0 for up, true becomes 1
    // for down.
    both->SetTag(download);
    // When the copy can't be fetched because it can't be read, the dialog is never added and
    // nothing opens.
    if (both->UpdateInfo(Slot(), CloudKitManager_Bridge::GetArchive(Slot()))) UIArchive::Self()->Add(std::move(both));
}

void UIArchiveItem::OnRepair(Node* sender, int) {
    constexpr int askForRepair = 3, whatItDoes = 3840;
    Select();
    if (mState == SlotState::Empty) return;
    if (mState == SlotState::OtherKey) return UITextTip::Say(WhyClosed(mState));
    // Only a call without a sender repairs. No result means that the repair couldn't be saved; the
    // row is read again either way, as the state may have changed.
    if (!sender) {
        if (const auto damage = RepairSlot(Slot()))
            TellOfRepair(*damage);
        else
            UITextTip::Say(Helper::kSavingFailed);
        return UpdateInfo();
    }
    auto question = UIDomobDlg::Self() ? nullptr : UIDomobDlg::createNode("UIDomobDlg.ccbi");
    if (!question) return;
    // The answer comes back to this same method, which selects the slot and checks its state once
    // more.
    question->SetCallBk(this, &UIArchiveItem::OnRepair);
    // The question is moved into the scene, so from here on it is reached through the pointer that
    // Add returns. The explanation is appended to the text it has by then.
    const auto* asked = Director::Instance().RunningScene()->Add(std::move(question), 0, askForRepair);
    UpdateLable(asked->Question(), asked->Question()->Text() + "\n" + Helper::TextFromCode(whatItDoes));
}
