// How active the monsters of a land are: one to five marks. A press says what that is good for.
#pragma once
#include <array>

#include "Screen.h"

class UIBossStateLevel : public Screen<UIBossStateLevel> {
public:
    static void Bind(Binder<UIBossStateLevel>& layout);
    void UpdateInfo(int area);

private:
    std::array<Node*, 5> mIcon{};
};
