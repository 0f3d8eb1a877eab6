#include "UIAutoFitNode.h"

#include "FullScreenFit.h"

void UIAutoFitNode::AutoFit() {
    const float offset = static_cast<float>(g_fullScreenFitOffsetX);
    const float way = Tag() == NoTag ? -offset : Tag() == 1 ? offset : 0;
    SetPosition(Position().x + way, Position().y);
}
