// The privacy policy: twelve pages to scroll through, and the buttons to agree or not.
#pragma once
#include "NineSlice.h"
#include "Screen.h"
#include "ScrollView.h"
#include "Sprite.h"

class UIPrivacyStep1 : public Screen<UIPrivacyStep1> {
public:
    static void Bind(Binder<UIPrivacyStep1>& layout);
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }
    void OnNoUsed(Node*, int) {}

private:
    void OnEntered() override;
    void Update(float dt) override;

    ScrollView* mContainer = nullptr;
    Node* mTipBg = nullptr;  // says that there is more to read
    Sprite* mTip = nullptr;
    NineSlice *mSliderBg = nullptr, *mSlider = nullptr;
};
