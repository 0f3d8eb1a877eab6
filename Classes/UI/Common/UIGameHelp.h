// A small help button beside what it explains. Its tag in the layout chooses the text: 1 about save slots, 2 about the
// capsule machine; with any other tag the screen around it gives one.
#pragma once
#include <string>

#include "Label.h"
#include "Screen.h"

class UIGameHelp : public Screen<UIGameHelp> {
public:
    static void Bind(Binder<UIGameHelp>& layout);
    void SetText(std::string text) { mText = std::move(text); }
    void OnInfo(Node* sender, int event);  // shows or hides it

protected:
    void OnEntered() override;

private:
    void Show(bool shown);

    Label* mInfoText = nullptr;
    std::string mText;
};
