// The tabs above a list of equipment and materials. A tab sends News::TabChosen with its category: a part that
// equipment is worn on (1 to 6) or the materials (9). Whoever lists goods hears it and lists anew.
//
// The tabs are hidden until the screen asks for them: ShowMenu(Tag()) right after it has entered. The step that its
// opener chose by that tag opens a first tab, a frame later.
#pragma once
#include <array>

#include "Button.h"
#include "Screen.h"

class UIEquipLabel : public Screen<UIEquipLabel> {
public:
    static void Bind(Binder<UIEquipLabel>& layout);
    void ShowMenu(int step);                   // 1 weapons, 2 armour, 3 jewellery, 4 and 18 materials, 5 all equipment
    void StartAt(int part) { mFirst = part; }  // rather than at the step's own tab
    void HideMaterials() { mBtns.back()->SetVisible(false); }  // where there are none

protected:
    void OnEntered() override { SetVisible(false); }

private:
    template <int tab>
    void OnBtn(Node*, int) {
        Open(tab);
    }
    template <int tab>
    void OnStepFinish(Node*) {
        Open(mFirst > 0 ? mFirst - 1 : tab);
    }
    void OnStep5Finish(Node*);
    void Open(int tab);
    void Choose(Node* sender, int category);

    std::array<Button*, 7> mBtns{};
    int mFirst = 0;
};
