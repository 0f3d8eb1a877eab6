/*
 * Scrolls a content node inside a clipped window by moving that node's position, which is the
 * offset. Touches start a drag, Drag moves the content with the first finger, and Glide runs while
 * scheduled: it measures speed under the finger, then rolls the content out or springs it back.
 * Movement within this class ends in MoveTo, so OnScrolled hears of it. SetOffset, the resizing
 * calls and the wheel stay within the limits; only a bouncing drag may leave them.
 */
#include "ScrollView.h"

#include <cmath>

#include "Director.h"

namespace {
constexpr float kDragStarts = 10;  // a finger that rests wanders less
// Rates per second, and a speed. At 14, the way beyond an end halves in about 0.05 s; at 4, a roll
// that starts at 800 units a second goes on for about 200.
constexpr float kSlowdown = 4, kSpring = 14, kAtRest = 12;
constexpr float kRolls = 100;  // faster than that, nobody aims at what comes under his finger
}  // namespace

ScrollView::ScrollView(Size view, Direction direction) : ClipNode(view), mDirection(direction) {
    mContent = AddPart(std::make_unique<Node>());
    HoldChildrenIn(mContent);
    mContent->SetContentSize(view);
    Listen(TouchListener{
        .began =
            [this](const TouchPtr& touch) {
                if (!Covers(touch->Location())) return false;
                if (mTouch) return true;  // the first finger scrolls
                mTouch = touch;
                mDragging = false;
                const bool rolls = std::hypot(mSpeed.x, mSpeed.y) > kRolls;
                // Counts the quick taps after one that stopped a roll, which itself sets 0: the
                // next two give 1 and 2 and are kept from pressing, while the third gives 3 and
                // gets through.
                mAgain = !rolls && Touches::IsSoonAfter(mStopped) ? mAgain + 1 : 0;
                mStops = rolls || mAgain == 1 || mAgain == 2;  // who goes on after a triple tap is heard
                if (mStops) Touches::Instance().Steal(touch, this);
                mLast = Offset();
                mSpeed = {};
                return true;
            },
        .moved =
            [this](const TouchPtr& touch) {
                if (touch == mTouch)
                    Drag(*touch);
                else if (IsDrag(*touch))
                    Touches::Instance().Steal(touch, this);
            },
        .ended =
            [this](const TouchPtr& touch) {
                if (touch != mTouch) return;
                mTouch = nullptr;
                if (mStops && !mDragging) mStopped = Director::Instance().FrameNumber();
            },
        .cancelled =
            [this](const TouchPtr& touch) {
                if (touch != mTouch) return;
                mTouch = nullptr;
                // Without speed the content does not roll on, but a Glide already scheduled still
                // springs it back from beyond an end.
                mSpeed = {};
            },
        .overChildren = true,
    });
}

void ScrollView::SetViewSize(Size size) {
    // The base version sets the window; the override would resize the content. Setting the offset
    // again then holds it within the new limits.
    Node::SetContentSize(size);
    SetOffset(Offset());
}

void ScrollView::SetContentSize(Size size) {
    mContent->SetContentSize(size);
    SetOffset(Offset());
}

Vec2 ScrollView::MinOffset() const {
    const Size view = ViewSize(), content = ContentSize();
    // Only x is capped at 0. With a view 300 high and content 200 high, y is 100, and MaxOffset
    // gives 100 too, so short content hangs from the top. Minimum never exceeds maximum, which the
    // clamp in Held needs.
    return {std::min(view.width - content.width, 0.0f), view.height - content.height};
}

Vec2 ScrollView::MaxOffset() const {
    return {0, std::max(MinOffset().y, 0.0f)};  // content that fits stands at the top left
}

Vec2 ScrollView::Held(Vec2 offset) const {
    const Vec2 min = MinOffset(), max = MaxOffset();
    return {std::clamp(offset.x, min.x, max.x), std::clamp(offset.y, min.y, max.y)};
}

Vec2 ScrollView::Along(Vec2 way) const {
    const Vec2 room = MaxOffset() - MinOffset();
    return {mDirection == Direction::Vertical || room.x <= 0 ? 0 : way.x,
            mDirection == Direction::Horizontal || room.y <= 0 ? 0 : way.y};
}

void ScrollView::SetOffset(Vec2 offset) {
    mSpeed = {};
    MoveTo(Held(offset));
    if (mTouch && mDragging) DragFromHere();  // a list that is filled anew under the finger stays with it
}

// Makes the finger's present place the zero point of the drag, so the distance that was needed to
// recognise it causes no jump. Needs mTouch.
void ScrollView::DragFromHere() {
    mDragFrom = WorldToNode(mTouch->Location());
    mOffsetFrom = mLast = Offset();
}

void ScrollView::MoveTo(Vec2 offset) {
    mContent->SetPosition(offset);
    OnScrolled();
}

bool ScrollView::IsDrag(const Touch& touch) const {
    const Vec2 way = Along(touch.Location() - touch.Start());
    return std::hypot(way.x, way.y) >= kDragStarts;
}

void ScrollView::Drag(const Touch& touch) {
    if (!mDragging) {
        if (!IsDrag(touch)) return;
        mDragging = true;
        DragFromHere();
        Schedule("glide", 0, [this](float dt) { Glide(dt); });
        Touches::Instance().Steal(mTouch, this);
        return;
    }
    // Reckoned from the start of the drag, not from the last move, so the finger keeps its place
    // on the content. Pulled 40 beyond an end, the content goes only 20.
    const Vec2 wanted = mOffsetFrom + Along(WorldToNode(touch.Location()) - mDragFrom);
    const Vec2 held = Held(wanted);
    MoveTo(mBounces ? held + (wanted - held) * 0.5f : held);
}

// While the finger drags, this measures its speed; afterwards the content runs out and springs back from its ends.
void ScrollView::Glide(float dt) {
    if (dt <= 0) return;
    if (mTouch) {
        // Smooths the speed: at a steady 500 units a second it reads 300, 420, 468. A finger that
        // rests before it lifts lets it fade, so nothing rolls. A dt of 0 would divide by zero
        // here.
        mSpeed = mSpeed * 0.4f + (Offset() - mLast) * (0.6f / dt);
        mLast = Offset();
        return;
    }
    const Vec2 now = Offset(), held = Held(now);
    if (now != held) {
        const Vec2 left = (now - held) * std::exp(-kSpring * dt);
        // Once less than 0.5 is left, this speed is below 7 and so under kAtRest, and the next
        // call ends the glide.
        mSpeed = left * -kSpring;
        MoveTo(std::hypot(left.x, left.y) < 0.5f ? held : held + left);
    } else if (std::hypot(mSpeed.x, mSpeed.y) > kAtRest) {
        MoveTo(Held(now + mSpeed * dt));
        mSpeed = Offset() == now ? Vec2{} : mSpeed * std::exp(-kSlowdown * dt);
    } else {
        Unschedule("glide");
    }
}

void ScrollView::OnGone() {
    // A touch kept here would make the next press count as a second finger, which cannot scroll.
    mTouch = nullptr;
    mSpeed = {};
}

bool ScrollView::OnWheel(Vec2 at, float notches) {
    constexpr float kNotch = 60;
    const Vec2 way = Along({notches * kNotch, -notches * kNotch});
    if (!Covers(at) || way == Vec2{}) return false;
    SetOffset(Offset() + way);
    return true;
}
