/*
 * Shows kept gear in a grid and passes a press on only if the piece is allowed; otherwise a tip
 * names the laboratory level it needs. Open must come before Show, as it sets the grid and the
 * rules.
 */
#include "GearList.h"

#include "Craft.h"
#include "DataHelper.h"
#include "GoodsCells.h"
#include "KeepUp.h"
#include "Label.h"
#include "Messages.h"
#include "UITextTip.h"
#include "buildingConfig.h"

void GearList::Open(CellGrid* grid, Rules rules) {
    constexpr int byLevel = 0;
    mGrid = grid;
    mRules = std::move(rules);
    mGrid->SetCells<UIHouseBagItem>("UIHouseBagItem.ccbi", [this](UIHouseBagItem& cell, int index) {
        const ShopItem& piece = mPieces[index];
        cell.UpdateInfo(piece->itemKey, byLevel, mRules.chosen(piece));
        const bool possible = mRules.anyLevel || Helper::IsRefinable(piece->itemKey);
        if (cell.Text()) cell.Text()->SetTint(possible ? Color::White : Color::Red);
    });
    mGrid->SetPress([this](int index) { Press(mPieces[index]); });
}

void GearList::Show(const ShopItems& pieces) {
    // Stored before the grid is shown, since the cells read mPieces by index.
    mPieces = InPlace(mPieces, pieces);
    mGrid->Show(mPieces);
}

void GearList::Press(const ShopItem& piece) const {
    // Passes a copy, because the handler may call Show and replace the list this reference points
    // into.
    if (mRules.anyLevel || Helper::IsRefinable(piece->itemKey)) return mRules.press(ShopItem(piece));
    const int level = formulaConfigMgr::Instance()[piece->itemKey].lv / 10;
    UITextTip::Say(Helper::LevelAndName(level, Helper::GetBuildName(Building::Laboratory)));
}
