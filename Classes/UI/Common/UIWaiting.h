// Covers the screen while the server is asked: nothing below it can be touched.
#pragma once
#include "Label.h"
#include "Screen.h"

class UIWaiting : public Screen<UIWaiting> {
public:
    static void Bind(Binder<UIWaiting>& layout) { layout.Member("mText", &UIWaiting::mText); }
    UIWaiting() { TakeAllTouches(); }

private:
    Label* mText = nullptr;
};
