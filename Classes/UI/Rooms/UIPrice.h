// A price tag beside something that a room offers. The tag's number says what it is (Market.h); -1 are the inn's rooms.
#pragma once
#include <string_view>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIPrice : public Screen<UIPrice> {
public:
    static void Bind(Binder<UIPrice>& layout) {
        layout.Member("mCoin", &UIPrice::mCoin);
        layout.Member("mSign", &UIPrice::mSign);
    }

private:
    void OnEntered() override;
    void Show();

    Label* mCoin = nullptr;
    Sprite* mSign = nullptr;
};
