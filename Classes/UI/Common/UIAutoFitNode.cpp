/*
 * Shifts a node sideways by the window's extra width, taking back its previous shift first, so
 * that repeated calls don't add up.
 */
#include "UIAutoFitNode.h"

#include <utility>

#include "FullScreenFit.h"

void UIAutoFitNode::AutoFit() {
    const float offset = static_cast<float>(g_fullScreenFitOffsetX);
    // With tag 1, an offset that goes from 100 to 60 moves the node back by 40.
    const float before = std::exchange(mWay, Tag() == NoTag ? -offset : Tag() == 1 ? offset : 0);
    SetPosition(Position().x + mWay - before, Position().y);
}
