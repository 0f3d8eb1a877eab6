/*
 * Keeps a slider on a track in step with a scroll view, both ways. updateSlider sizes the slider
 * by the share of the content that is in view, and Follow places it by the view's offset; Update
 * repeats this while the bar lives. A touch goes the other way: Began and Moved change the view's
 * offset through ScrollBy, and the slider itself follows with the next Update.
 */
#include "ScrollBar.h"

#include <algorithm>

#include "NineSlice.h"
#include "ScrollView.h"

std::unique_ptr<ScrollBar> ScrollBar::create(std::string_view trackImage, std::string_view sliderImage,
                                             ScrollView* scrollView, SclBarDirection direction) {
    const FramePtr track = FindPicture(trackImage), slider = FindPicture(sliderImage);
    if (!track || !slider) return nullptr;
    return create(NineSlice::Create(track), NineSlice::Create(slider), scrollView, direction);
}

std::unique_ptr<ScrollBar> ScrollBar::create(std::unique_ptr<NineSlice> track, std::unique_ptr<NineSlice> slider,
                                             ScrollView* scrollView, SclBarDirection direction) {
    auto bar = std::make_unique<ScrollBar>();
    if (!bar->myInit(std::move(track), std::move(slider), scrollView, direction)) return nullptr;
    return bar;
}

bool ScrollBar::myInit(std::unique_ptr<NineSlice> track, std::unique_ptr<NineSlice> slider, ScrollView* scrollView,
                       SclBarDirection direction) {
    // This is checked before anything is added, so a bar that fails has no children yet.
    if (!track || !slider || !scrollView) return false;
    mView = scrollView;
    mDirection = direction;
    mTrack = Add(std::move(track), 0);
    mSlider = Add(std::move(slider), 1);
    const Size own = mTrack->ContentSize();
    if (direction == SclBarDirection::Vertical) {
        mTrack->SetPreferredSize({own.width, mView->ViewSize().height});
        mTrack->SetPosition(own.width * 0.5f, 0);
    } else {
        mTrack->SetPreferredSize({mView->ViewSize().width, own.height});
        mTrack->SetPosition(0, -own.height * 0.5f);
    }
    // The slider starts in the middle of the track. Follow changes only the coordinate along the
    // track, so the other one stays as set here.
    mSlider->SetPosition(mTrack->Position());
    // The length has to be known before Follow, which reckons with Room and Hidden.
    updateSlider();
    Follow();
    ScheduleUpdate();
    const auto letGo = [this](const TouchPtr&) { mDragging = false; };
    Listen(TouchListener{
        .began = [this](const TouchPtr& touch) { return Began(*touch); },
        .moved = [this](const TouchPtr& touch) { Moved(*touch); },
        .ended = letGo,
        .cancelled = letGo,
        .swallow = false,
    });
    return true;
}

// How far the slider can travel, as Hidden is how far the content can. A view of 300 with content
// of 900 has a slider of 100, so Room is 200 and Hidden 600.
float ScrollBar::Room() const {
    return Along(mView->ViewSize()) - Along(mSlider->ContentSize());
}

float ScrollBar::Hidden() const {
    return Along(mContentSize) - Along(mView->ViewSize());
}

void ScrollBar::updateSlider() {
    mContentSize = mView->ContentSize();
    const float view = Along(mView->ViewSize()), content = Along(mContentSize);
    // Content that fits hides the bar. This also keeps Follow from dividing by a Hidden of 0,
    // since it returns when the bar is not visible.
    const bool scrolls = view > 0 && content > view;
    SetVisible(scrolls);
    if (!scrolls) return;
    const float length = view * view / content;
    const Size own = mSlider->ContentSize();
    mSlider->SetPreferredSize(mDirection == SclBarDirection::Vertical ? Size{own.width, length}
                                                                      : Size{length, own.height});
}

void ScrollBar::Update(float) {
    if (mView->ContentSize() != mContentSize) updateSlider();
    Follow();
}

// The offset runs from -Hidden (the content's far end is in view) to 0; the slider the other way, around the middle.
void ScrollBar::Follow() {
    if (!Visible()) return;
    // With Room 200 and Hidden 600, offset 0 puts the slider at -100, -300 at 0 and -600 at 100.
    const float at = -(Hidden() / 2 + Along(mView->Offset())) / Hidden() * Room();
    if (std::abs(at) > Room() / 2 + 0.01f) return;  // pulled beyond its end
    if (mDirection == SclBarDirection::Vertical)
        mSlider->SetPosition(mSlider->Position().x, at);
    else
        mSlider->SetPosition(at, mSlider->Position().y);
}

void ScrollBar::ScrollBy(float way) {
    // The way counts from where the touch began, not from the last move. With the numbers above,
    // 50 along the track changes the offset by -150.
    const float offset = Along(mOffsetFrom) - way / Room() * Hidden();
    mView->SetOffset(mDirection == SclBarDirection::Vertical ? Vec2{0, offset} : Vec2{offset, 0});
}

bool ScrollBar::Began(const Touch& touch) {
    // ScrollBy divides by Room, so a slider that fills the track takes no touch.
    if (!Visible() || Room() <= 0) return false;
    const Vec2 at = WorldToNode(touch.Location());
    if (!mTrack->BoundingBox().Contains(at)) return false;
    mTouchFrom = touch.Location();
    mSliderFrom = Along(mSlider->Position());
    mOffsetFrom = mView->Offset();
    mDragging = mSlider->BoundingBox().Contains(at);
    if (mDragging) return true;
    // A tap beside the slider brings its nearer end there.
    const float half = Along(mSlider->ContentSize()) * 0.5f;
    // A tap at 80, with the slider of 100 in the middle, gives a way of 30, and its end comes to
    // 80. The half of the track that was tapped decides which end, so even a tap at 150, the
    // track's end, leaves the slider within it.
    ScrollBy(Along(at) - mSliderFrom + (Along(at) <= 0 ? half : -half));
    return true;
}

void ScrollBar::Moved(const Touch& touch) {
    if (!mDragging) return;
    const float end = Room() * 0.5f;
    const float wanted = Along(touch.Location()) - Along(mTouchFrom) + mSliderFrom;
    // The slider's middle stays within half of Room on either side. Past that the content stops,
    // and it moves again once the finger is back in range.
    ScrollBy(std::clamp(wanted, -end, end) - mSliderFrom);
}
