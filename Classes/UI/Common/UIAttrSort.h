// Chooses what a list of equipment is sorted by. Lists hear News::OrderChosen with the kind that ShowEquAttr writes, 0
// to 7, or 0 to 10 where the layout has them.
#pragma once
#include "Button.h"
#include "Screen.h"

class UIAttrSort : public Screen<UIAttrSort> {
public:
    static void Bind(Binder<UIAttrSort>& layout);
    void OnSort(Node* sender, int event);   // opens and closes the choices
    void OnSort_(Node* sender, int event);  // by tag

private:
    void OnLoaded() override;
    Node* mSortBk = nullptr;
    Button* mSortBtn = nullptr;
};
