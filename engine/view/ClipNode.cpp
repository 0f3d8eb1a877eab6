/*
 * Pushes a clip before the children are drawn and pops it after; mClips must not change between.
 */
#include "ClipNode.h"

#include "Canvas.h"

ClipNode::ClipNode(Size size) {
    Node::SetContentSize(size);
}

void ClipNode::BeforeChildren(Canvas& canvas) {
    if (mClips) canvas.PushClip({{}, ContentSize()});
}

void ClipNode::AfterChildren(Canvas& canvas) {
    if (mClips) canvas.PopClip();
}
