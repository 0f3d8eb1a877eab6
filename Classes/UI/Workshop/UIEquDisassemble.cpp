/*
 * Breaks chosen kept pieces down into materials. The side panel owns the selection and the yields
 * worked out from it; the list screen copies that selection, changes the copy and hands it back
 * through UpdateInfo. The list reads its marks from the panel, so the panel is updated before the
 * list is drawn.
 */
#include "UIEquDisassemble.h"

#include <algorithm>
#include <ranges>

#include "Disassemble.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "GoodsCells.h"
#include "KeepUp.h"
#include "Messages.h"
#include "Storekeeping.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "itemConfig.h"

namespace {

// A map is sorted by key, so the materials with the lowest ids are named. Of six materials the
// first four are listed, and the text for more is put around them; with four or fewer the plain
// list is returned.
std::string InWords(const std::map<int, int>& yields) {
    constexpr int more = 3485;
    constexpr size_t named = 4;  // as many as a question has room for; the panel shows them all
    std::string list;
    for (const auto& [material, number] : yields | std::views::take(named))
        list = Helper::Listed(list, Format("%s x%d", DataHelper::FindMaterial(material)->name, number));
    return yields.size() > named ? Helper::TextFromCode(more, list) : list;
}

}  // namespace

void UIEquDisassemble::Bind(Binder<UIEquDisassemble>& layout) {
    layout.Member("mContainer", &UIEquDisassemble::mContainer);
    layout.Member("mText", &UIEquDisassemble::mText);
    layout.Member("mInfo", &UIEquDisassemble::mInfo);
}

void UIEquDisassemble::OnEntered() {
    mList.Open(mContainer,
               {.chosen = [this](const ShopItem& piece) { return std::ranges::count(mInfo->Chosen(), piece) > 0; },
                .press = [this](const ShopItem& piece) { Toggle(piece); }});
    KeepUp(*this, [this] { LoadItems(); });
}

void UIEquDisassemble::LoadItems() {
    ShopItems chosen = mInfo->Chosen();
    // Pieces may have left since they were chosen, through disassembling among other ways, and
    // must not count in the yields.
    Helper::DropGone(chosen);
    mInfo->UpdateInfo(std::move(chosen));
    mList.Show(Helper::KeptGear());
    mContainer->SetVisible(!mList.Pieces().empty());
    UpdateEmpty(mText, Helper::kTakeSomeDown, mList.Pieces().empty());
}

void UIEquDisassemble::Toggle(const ShopItem& piece) {
    ShopItems chosen = mInfo->Chosen();
    // Erasing doubles as the test: 0 removed means that the piece was not chosen, so it is added.
    // At the limit the press is ignored. A piece that yields nothing is still added, with a
    // message to say so.
    if (std::erase(chosen, piece) == 0) {
        if (chosen.size() >= Helper::kMostDisassembled) return;
        chosen.push_back(piece);
        constexpr int nothing = 3248;
        if (Helper::EquDisassembleAlgo({piece}).empty())
            UITextTip::Say(Helper::TextFromCode(nothing, itemConfig::Of(piece->itemKey).name));
    }
    mInfo->UpdateInfo(std::move(chosen));
    mList.Refresh();
}

void UIEquDisassembleInfo::Bind(Binder<UIEquDisassembleInfo>& layout) {
    layout.Member("mContainer", &UIEquDisassembleInfo::mContainer);
    layout.Member("mNum", &UIEquDisassembleInfo::mNum);
    layout.Member("mBtnStart", &UIEquDisassembleInfo::mBtnStart);
    layout.Press("OnDisassemble", &UIEquDisassembleInfo::OnDisassemble);
}

void UIEquDisassembleInfo::OnLoaded() {
    // Cells look up mYields by index when they are filled, so it has to be replaced before
    // mContainer->Show.
    mContainer->SetCells<UIHeroBagItemM>("UIHeroBagItemM.ccbi", [this](UIHeroBagItemM& cell, int index) {
        cell.UpdateInfo(mYields[index].first, mYields[index].second);
    });
}

void UIEquDisassembleInfo::UpdateInfo(ShopItems chosen) {
    mChosen = std::move(chosen);
    const auto yields = Helper::EquDisassembleAlgo(mChosen);
    mYields.assign(yields.begin(), yields.end());
    UpdateLable(mNum, Format("%d/%d", mChosen.size(), Helper::kMostDisassembled));
    mContainer->Show(mYields, &std::pair<int, int>::first);
    mBtnStart->SetEnabled(!mYields.empty());
}

// Runs twice: a press brings a sender and only asks, and the dialog then calls it without one to
// do the work. The yields are checked both times, since the selection can change in between.
void UIEquDisassembleInfo::OnDisassemble(Node* sender, int) {
    constexpr int question = 3042, received = 3375;
    if (mYields.empty()) return;
    if (sender)
        return UIConfirmDlg::Ask(
            Helper::TextFromCode(question, mChosen.size(), InWords(Helper::EquDisassembleAlgo(mChosen))), this,
            &UIEquDisassembleInfo::OnDisassemble);
    UITextTip::Say(Helper::TextFromCode(received, InWords(Helper::Disassemble(mChosen))));
    if (UIEquDisassemble::Self()) UIEquDisassemble::Self()->LoadItems();
}
