// One amount for everything that a board lists.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Slider.h"

class UIResQuestNumDlg : public Screen<UIResQuestNumDlg> {
public:
    static void Bind(Binder<UIResQuestNumDlg>& layout);
    void SetRange(float most, float value, int costEach);  // coins for one of everything

    void valueChanged(Node* sender, int event);
    void OnNum(Node* sender, int event);  // by tag: a quarter, half, all of it
    void OnOk(Node* sender, int event);
    void OnCancel(Node*, int) { Remove(); }

private:
    Label *mText = nullptr, *mCurNum = nullptr, *mCost = nullptr;
    int mCostEach = 0;
    Slider* mSlider = nullptr;
};
