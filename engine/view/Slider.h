// A thumb on a track, for real values without steps. It reports ValueChanged whenever a value is set, by a finger or by
// code, also when it stays the same. Any range is legal: equal ends or a maximum below the minimum hold one value.
#pragma once
#include <memory>
#include <string_view>

#include "Control.h"

class NineSlice;
class Sprite;

class Slider : public Control {
public:
    // Null when one of the pictures is missing.
    static std::unique_ptr<Slider> Create(std::string_view track, std::string_view filled, std::string_view thumb);

    float Value() const { return mValue; }
    void SetValue(float value);
    float Maximum() const { return mMaximum; }
    // The ends of the track. The value is held within.
    void SetMinimum(float minimum);
    void SetMaximum(float maximum);

    // While a finger is on it: a question with a slider stands still until it is released, or until another finger
    // confirms what it says, which lets go first.
    bool Held() const { return mHeld; }
    void LetGo() { mHeld = false; }

    void SetContentSize(Size size) override;  // as long as that; the height stays that of the pictures

private:
    Slider();
    void Drag(Vec2 world);
    void PlaceThumb();

    NineSlice *mTrack = nullptr, *mFilled = nullptr;
    Sprite* mThumb = nullptr;
    float mMinimum = 0, mMaximum = 1, mValue = 0;
    bool mHeld = false;
};
