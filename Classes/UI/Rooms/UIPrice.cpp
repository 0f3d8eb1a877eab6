/*
 * Draws a tag as the count of beds, a price, or question marks when the tag has no price. It draws
 * at once on entry, then every half second.
 */
#include "UIPrice.h"

#include "Fill.h"
#include "Format.h"
#include "Market.h"
#include "Roster.h"

void UIPrice::OnEntered() {
    Show();
    Schedule("price", 0.5f, [this](float) { Show(); });  // the player sets prices, and beds are taken
}

void UIPrice::Show() {
    constexpr int rooms = -1;
    if (Tag() == rooms) {
        UpdateFrame(mSign, "bed.png");
        UpdateLable(mCoin, Format("%d/%d", Helper::CurRestCount(), Helper::MaxRestCount()));
    } else if (const auto price = Helper::PriceOnTag(Tag())) {
        UpdateCoin(mCoin, *price);
    } else {
        UpdateLable(mCoin, "???");
    }
}
