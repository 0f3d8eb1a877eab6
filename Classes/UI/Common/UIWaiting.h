// Covers the screen until the server has answered.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "WaitingCover.h"

class UIWaiting : public Screen<UIWaiting, WaitingCover> {
public:
    static void Bind(Binder<UIWaiting>& layout) { layout.Member("mText", &UIWaiting::mText); }
    UIWaiting() { LetTouchesThrough(); }  // as far as the cover does

private:
    Label* mText = nullptr;
};
