/*
 * Shows one piece on sale in a shop and refreshes it twice a second. Hidden first, it reappears if
 * the shelf still holds enough matching pieces.
 */
#include "WallPiece.h"

#include "DataManager.h"
#include "Fill.h"
#include "Offers.h"
#include "Storekeeping.h"
#include "itemConfig.h"

void WallPiece::OnEntered() {
    Show();
    Schedule("sales", 0.5f, [this](float) { Show(); });  // heroes buy while one looks on
}

void WallPiece::Show() {
    const int shop = Tag() / 10;
    int further = Tag() % 10;
    SetVisible(false);
    for (const ShopItem& piece : DataManager::Instance()->shop[kPlayer]) {
        if (!Helper::IsOnSale(*piece) || Helper::ShopOf(itemConfig::Of(piece->itemKey).part) != shop) continue;
        // Tag 51 passes over one match and shows the next.
        if (further-- > 0) continue;
        SetVisible(true);
        UpdateFrame(mPicture, GoodsPicture(piece->itemKey));
        return UpdateCoin(mCoin, piece->price);
    }
}
