// The capsule machine: a summon rune for a surprise, and fewer for ten at once.
#pragma once
#include "Label.h"
#include "Screen.h"

class UIGashapon : public Screen<UIGashapon> {
public:
    static void Bind(Binder<UIGashapon>& layout);
    void DrawCapsules(int capsules);

private:
    void OnEntered() override;
    void ShowCosts();
    Label *mTip = nullptr, *mCost1 = nullptr, *mCost10 = nullptr;
};
