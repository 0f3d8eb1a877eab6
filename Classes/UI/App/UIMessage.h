// A message from outside the game, in a box that the player has to close. A newer one takes its place.
#pragma once
#include <functional>
#include <string>

#include "Label.h"
#include "Screen.h"

class UIMessage : public Screen<UIMessage> {
public:
    static void Bind(Binder<UIMessage>& layout);
    // The title may be empty. `confirm` runs for the button, but not for the cross or the back key.
    static void Show(const std::string& text, const std::string& title, std::function<void()> confirm = {});
    void OnClose(Node*, int) { Remove(); }
    void OnConfirm(Node*, int);

private:
    std::function<void()> mConfirm;
    Label *mText = nullptr, *mTitle = nullptr;
};
