// Covers the screen while a save slot is on its way to the server or back, and gives up after a while. The tag says
// what it waits for: 1 copies from there, 2 an upload.
#pragma once
#include "CloudKitManager_Bridge.h"
#include "Fill.h"
#include "Screen.h"
#include "WaitingCover.h"

class UIArchiveWaiting : public Screen<UIArchiveWaiting, WaitingCover> {
public:
    static void Bind(Binder<UIArchiveWaiting>& layout) {
        layout.Member("mText", &UIArchiveWaiting::mText);
        layout.Call("OnTimeOut", &UIArchiveWaiting::OnTimeOut);
    }
    void SetText(std::string_view text) { UpdateLable(mText, text); }
    void OnTimeOut(Node*) {
        constexpr int tooLate = 4;
        if (Tag() == 1) CloudKitManager_Bridge::ShowMessge(tooLate);
        Remove();
    }

private:
    Label* mText = nullptr;
};
