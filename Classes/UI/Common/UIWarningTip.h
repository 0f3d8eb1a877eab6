// The badge on whatever waits for the player: a house on the map, a button of its room. On the map it stands beside the
// house's name and can be tapped, too.
#pragma once
#include <functional>

#include "Fill.h"
#include "Format.h"
#include "Screen.h"
#include "Signs.h"
#include "Sprite.h"

class UIWarningTip : public Screen<UIWarningTip> {
public:
    static void Bind(Binder<UIWarningTip>& layout) {
        layout.Member("mTip", &UIWarningTip::mTip);
        layout.Press("OnTap", &UIWarningTip::OnTap);
    }
    void OnTap(Node*, int) {
        if (onTap) onTap();
    }
    void SetWarningType(int type) { UpdateFrame(mTip, Format("icon_warning_%d.png", type)); }

    std::function<void()> onTap;

    // Puts one on the node, changes it, or takes it away; answers the one that is there. The layout says how large it
    // is.
    static UIWarningTip* Show(Node& on, Vec2 position, Helper::Sign sign, std::string_view layout);

private:
    Sprite* mTip = nullptr;
};
