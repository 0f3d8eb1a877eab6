// Shows where a scroll view is scrolled, beside it, and lets a finger drag it: a slider as long as the part in view, on
// a track as long as the view. It hides while there is nothing to scroll. The view must live as long as the bar.
#pragma once
#include <memory>
#include <string_view>

#include "Node.h"

class NineSlice;
class ScrollView;
class Touch;

enum class SclBarDirection { Vertical = 1, Horizontal = 2 };

class ScrollBar : public Layer {
public:
    // Null when a picture is missing.
    static std::unique_ptr<ScrollBar> create(std::string_view trackImage, std::string_view sliderImage,
                                             ScrollView* scrollView, SclBarDirection direction);
    static std::unique_ptr<ScrollBar> create(std::unique_ptr<NineSlice> track, std::unique_ptr<NineSlice> slider,
                                             ScrollView* scrollView, SclBarDirection direction);
    void updateSlider();

protected:
    void Update(float dt) override;

private:
    bool myInit(std::unique_ptr<NineSlice> track, std::unique_ptr<NineSlice> slider, ScrollView* scrollView,
                SclBarDirection direction);
    // Everything along the bar, whichever way it lies.
    float Along(Vec2 point) const { return mDirection == SclBarDirection::Vertical ? point.y : point.x; }
    float Along(Size size) const { return mDirection == SclBarDirection::Vertical ? size.height : size.width; }
    float Room() const;  // that the slider has on the track
    float Hidden() const;
    void Follow();
    void ScrollBy(float way);
    bool Began(const Touch& touch);
    void Moved(const Touch& touch);

    ScrollView* mView = nullptr;
    NineSlice *mTrack = nullptr, *mSlider = nullptr;
    SclBarDirection mDirection = SclBarDirection::Vertical;
    Size mContentSize;
    Vec2 mTouchFrom, mOffsetFrom;
    float mSliderFrom = 0;
    bool mDragging = false;
};
