/*
 * Shows three gains of a dish and explains each on a press. UpdateInfo() keeps the numbers in
 * mGains, from which OnInfo() later builds its text.
 */
#include "UIFoodExpGroup.h"

#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "UITextTip.h"
#include "itemConfig.h"

void UIFoodExpGroup::Bind(Binder<UIFoodExpGroup>& layout) {
    layout.Members("mNum", &UIFoodExpGroup::mNums);
    layout.Press("OnInfo", &UIFoodExpGroup::OnInfo);
}

void UIFoodExpGroup::UpdateInfo(const itemConfig& dish) {
    // This order is shared by the labels, the button tags 0 to 2 and the texts in OnInfo().
    mGains = {dish.experience, dish.fatigue, dish.mood};
    for (size_t i = 0; i < mNums.size(); ++i) {
        UpdateLable(mNums[i], Format("+%d", mGains[i]));
        // The parent is hidden along with the number, so that a gain of 0 leaves no "+0" behind.
        if (mNums[i]) mNums[i]->Parent()->SetVisible(mGains[i] > 0);
    }
}

void UIFoodExpGroup::OnInfo(Node* sender, int) {
    constexpr Helper::Message<int> texts[] = {2316, 2317, 2318};
    const int which = sender ? sender->Tag() : -1;
    if (which < 0 || which >= static_cast<int>(mGains.size())) return;
    UITextTip::Say(Helper::TextFromCode(texts[which], mGains[which]));
}
