/*
 * Keeps one badge per node, found again by its tag.
 */
#include "UIWarningTip.h"

UIWarningTip* UIWarningTip::Show(Node& on, Vec2 position, Helper::Sign sign, std::string_view layout) {
    constexpr int kTag = 1000;
    if (sign == Helper::Sign::None) {
        on.RemoveChild(kTag);
        return nullptr;
    }
    auto* badge = on.Child<UIWarningTip>(kTag);
    if (!badge) {
        badge = on.Add(createNode(layout), 0, kTag);
        // Only a new badge is placed; later calls change its sign, not its position.
        badge->SetPosition(position);
    }
    badge->SetWarningType(static_cast<int>(sign));
    return badge;
}
