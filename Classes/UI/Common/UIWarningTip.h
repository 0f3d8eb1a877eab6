// The badge on whatever waits for the player: a house on the map, a button of its room.
#pragma once
#include "Fill.h"
#include "Format.h"
#include "Screen.h"
#include "Signs.h"
#include "Sprite.h"

class UIWarningTip : public Screen<UIWarningTip> {
public:
    static void Bind(Binder<UIWarningTip>& layout) { layout.Member("mTip", &UIWarningTip::mTip); }
    void SetWarningType(int type) { UpdateFrame(mTip, Format("icon_warning_%d.png", type)); }

    // Puts one on the node, changes it, or takes it away. The layout says how large it is.
    static void Show(Node& on, Vec2 position, Helper::Sign sign, std::string_view layout);

private:
    Sprite* mTip = nullptr;
};
