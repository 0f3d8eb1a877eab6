#include "ClipNode.h"

#include "Canvas.h"

std::unique_ptr<ClipNode> ClipNode::Create(Size size) {
    auto node = std::make_unique<ClipNode>();
    node->SetContentSize(size);
    return node;
}

void ClipNode::BeforeChildren(Canvas& canvas) {
    if (mClips) canvas.PushClip({{}, ContentSize()});
}

void ClipNode::AfterChildren(Canvas& canvas) {
    if (mClips) canvas.PopClip();
}

bool ClipNode::LetsTouchIn(Vec2 worldPoint) const {
    return !mClips || Rect{{}, ContentSize()}.Contains(WorldToNode(worldPoint));
}
