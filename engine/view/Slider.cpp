/*
 * Turns touches into a value between two ends and shows it by a thumb and a filled strip. Drag
 * converts a finger's place into a value, and the setters for value and ends all go through
 * SetValue, which limits it, has PlaceThumb lay out the parts and then reports the change. The
 * parts must exist before any of this runs, so Create adds them before it sets a size.
 */
#include "Slider.h"

#include "NineSlice.h"
#include "Sprite.h"
#include "Touches.h"

Slider::Slider() {
    SetAnchor({0.5f, 0.5f});
    SetCascades(true);
    Listen(TouchListener{
        .began =
            [this](const TouchPtr& touch) {
                const Vec2 at = touch->Location();
                // The thumb is asked separately, as it may reach beyond the slider's own area.
                if (!Enabled() || !(Covers(at) || mThumb->Covers(at))) return false;
                // Set before Drag, so that a listener of ValueChanged already finds the slider
                // held.
                mHeld = true;
                Drag(at);
                return true;
            },
        .moved =
            [this](const TouchPtr& touch) {
                if (Enabled()) Drag(touch->Location());
            },
        .ended = [this](const TouchPtr&) { LetGo(); },
        .cancelled = [this](const TouchPtr&) { LetGo(); },
    });
}

std::unique_ptr<Slider> Slider::Create(std::string_view track, std::string_view filled, std::string_view thumb) {
    const FramePtr pictures[] = {FindPicture(track), FindPicture(filled), FindPicture(thumb)};
    for (const FramePtr& picture : pictures)
        if (!picture) return nullptr;
    std::unique_ptr<Slider> slider(new Slider);
    slider->mTrack = slider->AddPart(NineSlice::Create(pictures[0]));
    slider->mFilled = slider->AddPart(NineSlice::Create(pictures[1]));
    slider->mThumb = slider->AddPart(Sprite::Create(pictures[2]));
    // Anchored at its left edge, the strip grows to the right only.
    slider->mFilled->SetAnchor({0, 0.5f});
    slider->SetContentSize(slider->mTrack->PictureSize());
    return slider;
}

void Slider::SetContentSize(Size size) {
    const Size own = mTrack->PictureSize();
    Node::SetContentSize({size.width, own.height});
    mTrack->SetPreferredSize(ContentSize());
    mTrack->SetPosition(size.width / 2, own.height / 2);
    // Half the difference of the two pictures' widths is the margin on the left: 5 for a track of
    // 200 and a strip of 190. It stays the same when the slider is stretched.
    mFilled->SetPosition((own.width - mFilled->PictureSize().width) / 2, own.height / 2);
    PlaceThumb();
}

void Slider::SetValue(float value) {
    mValue = std::max(mMinimum, std::min(value, mMaximum));  // in this order no number is the minimum
    PlaceThumb();
    Press(ValueChanged);
}

void Slider::SetMinimum(float minimum) {
    mMinimum = minimum;
    // Setting the value again brings it inside the new range: with 0 to 1, a minimum of 10 makes
    // it 10.
    SetValue(mValue);
}

void Slider::SetMaximum(float maximum) {
    mMaximum = maximum;
    SetValue(mValue);
}

void Slider::Drag(Vec2 world) {
    const float width = ContentSize().width;
    const float share = width > 0 ? std::clamp(WorldToNode(world).x / width, 0.0f, 1.0f) : 0;
    SetValue(mMinimum + (mMaximum - mMinimum) * share);
}

void Slider::PlaceThumb() {
    const float range = mMaximum - mMinimum;
    const float share = range > 0 ? std::clamp((mValue - mMinimum) / range, 0.0f, 1.0f) : 0;
    const float x = ContentSize().width * share;
    mThumb->SetPosition(x, ContentSize().height / 2);
    const Size filled = mFilled->PictureSize();
    const float longer = ContentSize().width - mTrack->PictureSize().width;
    // The strip stretches by as much as the track. With the pictures above and a slider 300 wide,
    // half way gives (190 + 100) * 0.5 = 145; from its margin of 5 it ends at 150, where the thumb
    // is.
    mFilled->SetPreferredSize({(filled.width + longer) * share, filled.height});
    const Insets ends = mFilled->BorderInsets();
    // The strip cannot be narrower than its two fixed ends, so it disappears instead.
    mFilled->SetVisible(mFilled->PreferredSize().width > ends.left + ends.right);
}
