/*
 * Moves and scales a map by fingers and wheel. Began and Ended keep the list of fingers that are
 * down; Moved makes a drag of one and a pinch of the first two, and the wheel goes straight to
 * Zoom. All of these end in SetScale and SetPosition, which apply the limits; until
 * SetPanBoundsRect has been called, positions are not limited.
 */
#include "PanZoomLayer.h"

#include <algorithm>
#include <cmath>

#include "Director.h"
#include "FullScreenFit.h"

namespace {
constexpr float kDragStarts = 10;  // until then the finger may still press a building
constexpr int kBuildings = 27;
}  // namespace

PanZoomLayer::PanZoomLayer() {
    SetTint(Color::Red);
    SetOpacity(0);
    SetAnchor({0, 0});
    using Fingers = std::span<const TouchPtr>;
    const auto ended = [this](Fingers touches) { Ended(touches); };
    Listen(MultiTouchListener{
        .began = [this](Fingers touches) { Began(touches); },
        .moved = [this](Fingers touches) { Moved(touches); },
        .ended = ended,
        .cancelled = ended,
        .overChildren = true,
    });
}

void PanZoomLayer::SetPanBoundsRect(const Rect& bounds) {
    mBounds = bounds;
    mMaxScale = 1.25f;
    mMinScale = ScaleToCover(Director::Instance().DesignSize());
}

float PanZoomLayer::ScaleToCover(Size window) const {
    // The larger ratio wins, so that both directions are covered: bounds of 2000 x 1000 and a
    // window of 1000 x 600 give 0.6, not 0.5.
    return std::max(window.width / mBounds.size.width, window.height / mBounds.size.height);
}

void PanZoomLayer::OnReshaped(Size before) {
    if (mBounds == Rect{}) return;
    // A minimum that was worked out for the old window follows the new one; a different one from
    // SetMinScale stays.
    if (mMinScale == ScaleToCover(before)) mMinScale = ScaleToCover(Director::Instance().DesignSize());
    SetScale(Scale());
}

void PanZoomLayer::SetScale(float scale) {
    const float before = Scale();
    ColorLayer::SetScale(std::min(std::max(scale, mMinScale), mMaxScale));
    // The permitted positions depend on the scale, so the old position has to be checked again.
    SetPosition(Position());
    if (Scale() == before || !GetBuildBtn) return;
    // At a scale of 0.8 the buttons get 1.25; below about 0.56 they stay at 1.8.
    const float readable = std::min(1 / Scale(), 1.8f);
    for (int tag = 0; tag < kBuildings; ++tag)
        if (Node* button = GetBuildBtn(tag)) button->SetScale(readable);
}

void PanZoomLayer::SetPosition(Vec2 position) {
    Node::SetPosition(position);
    if (mBounds == Rect{}) return;
    const float wider = static_cast<float>(g_fullScreenFitOffsetX);
    const float scale = Scale();
    const Size view = ContentSize();
    // The bounds limit the layer's position. At scale 1, with x from -1500 to 500, a view 1000
    // wide and no extra width, it may lie between -500 and 500.
    const float left = mBounds.MinX() * scale + view.width + wider, right = mBounds.MaxX() * scale - wider;
    const float bottom = mBounds.MinY() * scale + view.height, top = mBounds.MaxY() * scale;
    Node::SetPosition(position.x > right ? right : std::max(position.x, left),
                      position.y < bottom ? bottom : std::min(position.y, top));
}

void PanZoomLayer::Began(std::span<const TouchPtr> touches) {
    if (!mHolding) mHeld.insert(mHeld.end(), touches.begin(), touches.end());
}

void PanZoomLayer::Ended(std::span<const TouchPtr> touches) {
    // This also happens while holding, so a finger lifted in that time is not left in the list.
    for (const TouchPtr& touch : touches) std::erase(mHeld, touch);
}

void PanZoomLayer::Moved(std::span<const TouchPtr> touches) {
    if (mHolding || mHeld.empty()) return;
    // A finger that has gone far enough is taken from whatever it pressed. The map itself follows
    // from the first movement on.
    for (const TouchPtr& touch : touches)
        if (touch->Location().Distance(touch->Start()) > kDragStarts) Touches::Instance().Steal(touch, this);
    if (mHeld.size() == 1)
        SetPosition(Position() + mHeld[0]->Delta());
    else
        Pinch(*mHeld[0], *mHeld[1]);
}

void PanZoomLayer::Pinch(const Touch& a, const Touch& b) {
    const Vec2 middle = (a.Location() + b.Location()) * 0.5f, previous = (a.Previous() + b.Previous()) * 0.5f;
    const float before = a.Previous().Distance(b.Previous());
    // Two fingers on one point have no distance to divide by, so that step only shifts the map.
    if (before > 0) Zoom(middle, a.Location().Distance(b.Location()) / before);
    if (middle != previous) SetPosition(Position() + middle - previous);
}

void PanZoomLayer::Zoom(Vec2 at, float factor) {
    const float old = Scale();
    SetScale(old * factor);
    if (Scale() != old) SetPosition(Position() - WorldToNodeFromAnchor(at) * (Scale() - old));
}

bool PanZoomLayer::OnWheel(Vec2 at, float notches) {
    // Each notch is a factor of 1.1: two make 1.21, and the same number back restores the scale,
    // unless a limit cut in.
    if (!mHolding) Zoom(at, std::pow(1.1f, notches));
    return true;
}
