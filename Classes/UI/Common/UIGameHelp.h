// A small help button beside what it explains. Its tag in the layout chooses the text: 1 about save slots, 2 about the
// capsule machine.
#pragma once
#include "Label.h"
#include "Screen.h"

class UIGameHelp : public Screen<UIGameHelp> {
public:
    static void Bind(Binder<UIGameHelp>& layout);
    void OnInfo(Node* sender, int event);  // shows or hides it

protected:
    void OnEntered() override;

private:
    Label* mInfoText = nullptr;
};
