/*
 * Fills two columns, one for the copy and one for the slot, and colours the side that would stay
 * by how it compares with the side that would go. The tag gives the direction and must be set
 * before UpdateInfo, which runs before the dialog is added. "Yes" hands the work back to the
 * selected row, which does the transfer.
 */
#include "UIArchiveSaveDlg2.h"

#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "SlotSummary.h"
#include "TimeHelper.h"
#include "UIArchive.h"
#include "UIArchiveItem.h"

// These are indices into each pair of labels, so their order must match the order of the pairs.
enum Side { Copy, Slot };

void UIArchiveSaveDlg2::Bind(Binder<UIArchiveSaveDlg2>& layout) {
    layout.Members("mLevel", &UIArchiveSaveDlg2::mLevel);
    layout.Members("mTownName", &UIArchiveSaveDlg2::mTownName);
    layout.Members("mVip", &UIArchiveSaveDlg2::mVip);
    layout.Members("mCoin", &UIArchiveSaveDlg2::mCoin);
    layout.Members("mDiamond", &UIArchiveSaveDlg2::mDiamond);
    layout.Members("mHeroCount", &UIArchiveSaveDlg2::mHeroCount);
    layout.Members("mSPHeroCount", &UIArchiveSaveDlg2::mSPHeroCount);
    layout.Members("mLastPlayTime", &UIArchiveSaveDlg2::mLastPlayTime);
    layout.Member("mLoss", &UIArchiveSaveDlg2::mLoss);
    layout.Press("OnYes", &UIArchiveSaveDlg2::OnYes);
    layout.Press("OnNo", &UIArchiveSaveDlg2::OnNo);
}

void UIArchiveSaveDlg2::OnEntered() {
    Play(Tag() == 0 ? "Upload" : "Download");
}

bool UIArchiveSaveDlg2::UpdateInfo(int slot, const std::string& copy) {
    // Both cards are hidden first, because the copy's column may never be filled.
    for (Node* card : mVip) card->SetVisible(false);
    const SlotSummary here = SummaryOf(slot);
    Fill(Slot, here);
    // Without a copy nothing is replaced: only the slot's column is filled, and the warning stays
    // as it was.
    if (copy.empty()) return true;
    constexpr int copyGoes = 4143, townGoes = 4142, unreadableGoes = 4147;
    const std::optional<SlotSummary> there = SummaryOf(copy);
    if (!there) {
        UpdateLable(mLoss, Helper::TextFromCode(unreadableGoes));
        // An unreadable copy may still be overwritten by an upload, but it can't be downloaded.
        return Tag() == 0;
    }
    Fill(Copy, *there);
    UpdateLable(mLoss, Helper::TextFromCode(Tag() == 0 ? copyGoes : townGoes));

    // Of the side that stays: is it worth it?
    const int side = Tag() == 0 ? Slot : Copy;
    // On an upload the slot stays and the copy goes. With level 12 in the slot and 15 in the copy,
    // the slot's level turns red; the copy's own label gets no colour.
    const SlotSummary &stays = side == Slot ? here : *there, &goes = side == Slot ? *there : here;
    Helper::UpdateColor(mLevel[side], stays.level, goes.level);
    Helper::UpdateColor(mCoin[side], stays.coins, goes.coins);
    Helper::UpdateColor(mDiamond[side], stays.diamonds, goes.diamonds);
    Helper::UpdateColor(mHeroCount[side], stays.heroes, goes.heroes);
    Helper::UpdateColor(mSPHeroCount[side], stays.specialHeroes, goes.specialHeroes);
    Helper::UpdateColor(mLastPlayTime[side], stays.lastSaveTime, goes.lastSaveTime);
    // One such side is enough, even if it is only the copy.
    if ((here.isForged || there->isForged) && UIArchive::Self()) UIArchive::Self()->Block();
    return true;
}

void UIArchiveSaveDlg2::Fill(int side, const SlotSummary& town) {
    // Values marked by show become "-" when the time is 0. The two hero counts are written
    // regardless.
    const bool isKnown = town.lastSaveTime != 0;  // else the page that tells all of it is damaged
    const auto show = [isKnown](Label* label, const std::string& value) { UpdateLable(label, isKnown ? value : "-"); };
    show(mLevel[side], Format("Lv.%d", town.level));
    show(mTownName[side], town.townName);
    show(mCoin[side], Format("%'d", town.coins));
    show(mDiamond[side], Format("%'d", town.diamonds));
    UpdateLable(mHeroCount[side], Format("%'d", town.heroes));
    UpdateLable(mSPHeroCount[side], Format("%'d", town.specialHeroes));
    show(mLastPlayTime[side], Helper::ToTimeString(town.lastSaveTime));
    mVip[side]->SetVisible(town.hasLastingCard);
}

void UIArchiveSaveDlg2::OnYes(Node*, int) {
    // The direction and the list are read before Remove, so the dialog isn't needed afterwards.
    // The row gets no sender and therefore acts instead of comparing again.
    const bool up = Tag() == 0;
    UIArchive* list = UIArchive::Self();
    Remove();
    if (!list) return;
    if (up)
        list->Selected()->OnUpload(nullptr, Released);
    else
        list->Selected()->OnDownload(nullptr, Released);
}

void Helper::UpdateColor(Label* label, std::int64_t value, std::int64_t other) {
    // Equal values keep the colour they have, and a label the layout lacks is passed over.
    if (label && value != other) label->SetTint(value > other ? Color::Green : Color::Red);
}
