#include "UIPrice.h"

#include "Fill.h"
#include "Format.h"
#include "Market.h"
#include "Roster.h"

void UIPrice::OnEntered() {
    constexpr int rooms = -1;
    if (Tag() == rooms) {
        UpdateFrame(mSign, "bed.png");
        UpdateLable(mCoin, Format("%d/%d", static_cast<int>(Helper::FilterByRest().size()), Helper::MaxRestCount()));
    } else if (const auto price = Helper::PriceOnTag(Tag())) {
        UpdateCoin(mCoin, *price);
    } else {
        UpdateLable(mCoin, "???");
    }
}
