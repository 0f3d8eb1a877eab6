/*
 * Sells capsules for runes, one or ten at a time. DrawCapsules checks and takes the price, draws,
 * saves the town and then hands the results to CapsuleShow, so the show comes after everything is
 * settled.
 */
#include "UIGashapon.h"

#include <utility>

#include "CapsuleShow.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "GashaponHelper.h"
#include "KeepUp.h"
#include "Messages.h"
#include "UITextTip.h"

namespace {
// Any number but 1 gets the price of ten.
int Cost(int capsules) {
    return Helper::Whole(capsules == 1 ? "World.Cacha1Cost" : "World.Cacha10Cost");
}
}  // namespace

void UIGashapon::Bind(Binder<UIGashapon>& layout) {
    layout.Member("mTip", &UIGashapon::mTip);
    layout.Member("mCost1", &UIGashapon::mCost1);
    layout.Member("mCost10", &UIGashapon::mCost10);
    layout.Press("OnOne", [](UIGashapon& machine, Node*, int) { machine.DrawCapsules(1); });
    layout.Press("OnTen", [](UIGashapon& machine, Node*, int) { machine.DrawCapsules(10); });
}

void UIGashapon::OnEntered() {
    UpdateLable(mTip, Helper::TextFromCode(Helper::kInTheCapsules));
    KeepUp(*this, [this] { ShowCosts(); });
}

void UIGashapon::ShowCosts() {
    for (const auto& [label, capsules] : {std::pair(mCost1, 1), std::pair(mCost10, 10)}) {
        // Each price is judged on its own: with runes for one of them but not the other, one label
        // is green and the other red.
        const bool enough = DataManager::Instance()->IsEnoughRune(Cost(capsules));
        UpdateLableWithColor(label, Format("%d", Cost(capsules)), enough ? Color::Green : Color::Red);
    }
}

void UIGashapon::DrawCapsules(int capsules) {
    constexpr int noRunes = 3008;
    DataManager& town = *DataManager::Instance();
    if (!town.IsEnoughRune(Cost(capsules))) return UITextTip::Say(noRunes);
    // The cost is passed as it stands; Flow::Spend makes it a deduction.
    town.AddRune(Cost(capsules), Flow::Spend);
    GashaponHelper::Instance()->DoGashaponing(capsules);
    // Follows both the payment and the draw, so the save holds the two together.
    town.Save(true);
    ShowCosts();
    Play("turn");
    if (CapsuleShow* show = Add(CapsuleShow::createNode("CapsuleShow.ccbi")))
        show->Show(GashaponHelper::Instance()->Results());
}
