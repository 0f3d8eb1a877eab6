// Carries the town map: one finger drags it, two pinch it, and so does a wheel. It keeps the map over the window and
// its scale within limits, and scales the building buttons the other way, so that they can be read from afar.
//
// SetPosition and SetScale of this class hold the map within its bounds; layouts and actions place it as they like.
#pragma once
#include <functional>
#include <vector>

#include "ColorLayer.h"
#include "Touches.h"

class PanZoomLayer : public ColorLayer {
public:
    PanZoomLayer();

    // In the layer's own units, before its scale. Sets the limits of the scale too, but neither scales nor moves.
    void SetPanBoundsRect(const Rect& bounds);
    void SetMinScale(float scale) { mMinScale = scale; }
    void SetMaxScale(float scale) { mMaxScale = scale; }
    float GetMinScale() const { return mMinScale; }
    float GetMaxScale() const { return mMaxScale; }
    void Holding() { mHolding = true; }  // fingers do nothing until UnHolding
    void UnHolding() { mHolding = false; }

    void SetScale(float scale) override;
    void SetPosition(Vec2 position);

    // The open town map's building button with that tag, or null; the town map sets it while it is open.
    static inline std::function<Node*(int tag)> GetBuildBtn;

protected:
    void OnGone() override { mHeld.clear(); }
    void OnReshaped(Size before) override;
    bool OnWheel(Vec2 at, float notches) override;

private:
    void Began(std::span<const TouchPtr> touches);
    void Moved(std::span<const TouchPtr> touches);
    void Ended(std::span<const TouchPtr> touches);
    void Pinch(const Touch& a, const Touch& b);
    float ScaleToCover(Size window) const;
    void Zoom(Vec2 at, float factor);  // that point of the window keeps its place on the map

    std::vector<TouchPtr> mHeld;
    Rect mBounds;
    float mMinScale = 0.1f, mMaxScale = 8;
    bool mHolding = false;
};
