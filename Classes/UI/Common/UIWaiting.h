// Covers the screen until the server has answered.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "WaitingCover.h"

class UIWaiting : public Screen<UIWaiting, WaitingCover> {
public:
    static void Bind(Binder<UIWaiting>& layout) { layout.Member("mText", &UIWaiting::mText); }

private:
    Label* mText = nullptr;
};
