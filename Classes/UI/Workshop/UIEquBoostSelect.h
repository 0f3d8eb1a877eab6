// What is sacrificed for a boost. It covers the list only: the panel beside it shows the chances at every change.
#pragma once
#include "GearList.h"
#include "Label.h"
#include "Screen.h"

class UIEquBoostSelect : public Screen<UIEquBoostSelect> {
public:
    static void Bind(Binder<UIEquBoostSelect>& layout);
    UIEquBoostSelect() { TakeAllTouches(); }
    void OnBack(Node* sender, int event);   // nothing is sacrificed
    void OnBoost(Node* sender, int event);  // goes through with it

private:
    void OnEntered() override;
    void ShowNumber();

    CellGrid* mContainer = nullptr;
    Label* mNum = nullptr;
    GearList mList;
};
