// "+250" beside a balance, whenever coins (tag 0) or diamonds (tag 1) are earned.
#pragma once
#include "Label.h"
#include "Screen.h"

class UINumEffect : public Screen<UINumEffect> {
public:
    static void Bind(Binder<UINumEffect>& layout) { layout.Member("nNum", &UINumEffect::nNum); }

protected:
    void OnEntered() override;

private:
    Label* nNum = nullptr;
};
