// A message from outside the game, in a box that the player has to close. A newer one takes its place.
#pragma once
#include <string>

#include "Label.h"
#include "Screen.h"

class UIMessage : public Screen<UIMessage> {
public:
    static void Bind(Binder<UIMessage>& layout);
    static void Show(const std::string& text, const std::string& title);  // the title may be empty
    void OnClose(Node*, int) { Remove(); }

private:
    Label *mText = nullptr, *mTitle = nullptr;
};
