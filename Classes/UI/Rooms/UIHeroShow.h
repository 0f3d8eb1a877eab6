// Somebody who practises at the wall of a class hall, grey like a statue. The tag is his class x 10 + his gender.
#pragma once
#include "Screen.h"

class UIHeroShow : public Screen<UIHeroShow> {
public:
    static void Bind(Binder<UIHeroShow>&) {}

private:
    void OnEntered() override;
};
