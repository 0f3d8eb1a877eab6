// What a hero has just bought, over his figure. Its tag is the item.
#pragma once
#include "Fill.h"
#include "Format.h"
#include "Screen.h"
#include "Sprite.h"

class UIGetEquTip : public Screen<UIGetEquTip> {
public:
    static void Bind(Binder<UIGetEquTip>& layout) {
        layout.Member("mIcon", &UIGetEquTip::mIcon);
        layout.Call("OnClose", &UIGetEquTip::OnClose);
    }
    void OnClose(Node*) { Remove(); }

private:
    void OnEntered() override { UpdateFrame(mIcon, Format("%d.png", Tag())); }

    Sprite* mIcon = nullptr;
};
