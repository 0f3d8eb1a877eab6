// What a building has just earned, rising over it.
#pragma once
#include "Format.h"
#include "Label.h"
#include "Screen.h"

class UIAddCoin : public Screen<UIAddCoin> {
public:
    static void Bind(Binder<UIAddCoin>& layout) {
        layout.Member("mCoin", &UIAddCoin::mCoin);
        layout.Call("OnClose", &UIAddCoin::OnClose);
    }
    void UpdateInfo(int coins) { mCoin->SetText(Format("+%'d", coins)); }
    void OnClose(Node*) { Remove(); }

private:
    Label* mCoin = nullptr;
};
