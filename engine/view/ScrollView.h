// A window onto something larger.
//
// The offset is where the content's lower left corner stands in the view: (0, view height - content height) shows the
// top, (0, 0) the bottom. Children are added to the content, and looked up and removed there. A press that turns into
// a drag lets go of whatever was pressed and scrolls. A tap that stops it while it rolls presses nothing, nor does the
// rest of a double or triple tap.
#pragma once

#include "ClipNode.h"
#include "Touches.h"

enum class Direction { Horizontal, Vertical, Both };

class ScrollView : public ClipNode {
public:
    explicit ScrollView(Size view, Direction direction = Direction::Vertical);

    Size ViewSize() const { return Node::ContentSize(); }
    virtual void SetViewSize(Size size);
    // The size of all that can be scrolled to; the children stay where they are.
    Size ContentSize() const { return mContent->ContentSize(); }
    void SetContentSize(Size size) override;
    Direction ScrollDirection() const { return mDirection; }
    virtual void SetDirection(Direction direction) { mDirection = direction; }

    Vec2 Offset() const { return mContent->Position(); }
    void SetOffset(Vec2 offset);  // at once, held within the limits
    Vec2 MinOffset() const;       // the content's right and top ends are in view
    Vec2 MaxOffset() const;       // its left and bottom ends
    // May a finger pull the content beyond its ends? It then springs back.
    void SetBounces(bool bounces) { mBounces = bounces; }

    Node* Content() const { return mContent; }

protected:
    virtual void OnScrolled() {}
    void OnGone() override;
    bool OnWheel(Vec2 at, float notches) override;

private:
    Vec2 Held(Vec2 offset) const;
    Vec2 Along(Vec2 way) const;  // what of it this view can scroll
    void MoveTo(Vec2 offset);
    bool IsDrag(const Touch& touch) const;
    void Drag(const Touch& touch);
    void DragFromHere();
    void Glide(float dt);

    Node* mContent;
    Direction mDirection;
    TouchPtr mTouch;
    Vec2 mDragFrom, mOffsetFrom, mLast, mSpeed;
    bool mDragging = false, mStops = false, mBounces = true;
    int mStopped = -100;  // the frame in which the last finger has left that it kept from pressing
    int mAgain = 0;       // taps at once after that
};
