// What is sacrificed for a boost. It covers the list only: the panel beside it shows the chances at every change, and
// its button goes through with the boost.
#pragma once
#include "GearList.h"
#include "Label.h"
#include "Screen.h"

class UIEquBoostSelect : public Screen<UIEquBoostSelect> {
public:
    static void Bind(Binder<UIEquBoostSelect>& layout);
    UIEquBoostSelect() { LetTouchesThrough(); }
    void OnBack(Node* sender, int event);  // nothing is sacrificed

private:
    void OnEntered() override;
    void ShowNumber();

    CellGrid* mContainer = nullptr;
    Label* mNum = nullptr;
    Label* mText = nullptr;
    Node* mWindow = nullptr;  // below which nothing gets a touch
    GearList mList;
};
