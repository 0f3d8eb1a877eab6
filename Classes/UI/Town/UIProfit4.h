// The loading bar with its tips: while an absence is replayed it shows how much is left, at any other start it fills by
// itself in two or three seconds.
#pragma once
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"

class UIProfit4 : public Screen<UIProfit4> {
public:
    static void Bind(Binder<UIProfit4>& layout);
    UIProfit4() { TakeAllTouches(); }

    void ShowLoading();
    void UpdateBar(float left);  // from 1 to 0; the bar never shows less than a bit
    void ShowRandomTip();
    // With the time since the last call: after a while the line shows another tip, or the message with that code again.
    void ShowRandomTip(float dt, int tipCode);

private:
    Label* mTip = nullptr;
    NineSlice* mBar = nullptr;
    float mTipLeft = 0;  // seconds
    int mLeft = 100;     // percent
};
