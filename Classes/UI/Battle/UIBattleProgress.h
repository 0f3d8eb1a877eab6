// How far a party has come on its way through a layer: a mark for each group of monsters, and a lantern that wanders
// from one to the next.
#pragma once
#include <vector>

#include "BattleView.h"
#include "Screen.h"
#include "Sprite.h"

class UIBattleProgress : public Screen<UIBattleProgress> {
public:
    static void Bind(Binder<UIBattleProgress>& layout);
    void LoadBattle(const BattleView::Way& way);

private:
    void Show(float share);

    struct Mark {
        Sprite* node;
        float share;  // of the whole way
    };
    Node *mBegin = nullptr, *mBar = nullptr, *mEnd = nullptr, *mTip = nullptr;
    std::vector<Mark> mMarks;
};
