// Where a town could be shown to friends. This build reaches none of these places, and says so.
#pragma once
#include "Screen.h"
#include "UITextTip.h"

class UIShare : public Screen<UIShare> {
public:
    static void Bind(Binder<UIShare>& layout) {
        for (const char* place : {"OnShare0", "OnShare1", "OnShare2"})
            layout.Press(place, [](UIShare&, Node*, int) { UITextTip::Say(noPlace); });
        layout.Press("OnClose", [](UIShare& dialog, Node*, int) { dialog.Remove(); });
    }

private:
    static constexpr int noPlace = 3032;
};
